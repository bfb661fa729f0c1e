#pragma once

#include "engine/outside/ServicePanels.h"
#include "engine/scene/Ref.h"

namespace engine {

class SceneObject;

// The stand-ins' panels in the window. They say what they are, so that nobody takes them for a real shop.
class LocalPanels : public ServicePanels {
 public:
  struct Words {
    std::string title, text, yes, no;
  };
  // The game's own words for a purchase, in the player's language; without it they are English.
  std::function<Words(const std::string& product, const std::string& price)> purchaseWords;

  void ShowBanner(bool shown) override;
  void PlayAdvert(AdFormat format, std::function<void(AdOutcome)> closed) override;
  void OfferPurchase(const std::string& title, const std::string& price,
                     std::function<void(bool bought)> closed) override;
  void AskConsent(std::function<void(bool given)> closed) override;

 private:
  SceneObject& Canvas();

  Ref<SceneObject> _canvas;  // kept across scenes, as an advert is
  Ref<SceneObject> _banner;
};

}  // namespace engine
