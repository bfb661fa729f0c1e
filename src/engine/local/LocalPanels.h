#pragma once

#include "engine/outside/ServicePanels.h"
#include "engine/scene/Ref.h"

namespace engine {

class SceneObject;

// The stand-ins' panels in the window. They say what they are, so that nobody takes them for a real shop.
// The game lends them its words and its picture.
class LocalPanels : public ServicePanels {
 public:
  enum class Topic { Banner, Advert, Purchase, Consent, LogIn };
  struct Words {
    std::string title, text, yes, no;
  };
  // In the player's language. The detail is a price, or the name of an account.
  std::function<Words(Topic topic, const std::string& detail)> words = [](Topic, const std::string& detail) {
    return Words{.text = detail, .yes = "Yes", .no = "No"};
  };
  // Puts a picture on the advert's screen, and gives what moves it to a moment of the five seconds.
  using Film = std::function<void(float seconds)>;
  std::function<Film(SceneObject& screen)> makeFilm;

  void ShowBanner(bool shown) override;
  void PlayAdvert(std::function<void()> clicked, std::function<void(AdOutcome)> closed) override;
  void OfferPurchase(const std::string& title, const std::string& price,
                     std::function<void(bool bought)> closed) override;
  void AskConsent(std::function<void(bool given)> closed) override;
  void AskLogIn(const std::string& name, std::function<void(bool agreed)> closed) override;

 private:
  // Both are kept across scenes.
  Ref<SceneObject> _front;
  Ref<SceneObject> _banner;

  SceneObject& Front();
};

}  // namespace engine
