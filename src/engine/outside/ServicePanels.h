#pragma once

#include <functional>
#include <string>

namespace engine {

enum class AdOutcome { Watched, ClosedEarly, Failed };

// The small panels by which the stand-ins show themselves in the window. Each calls
// back once, when the player has closed it. The user interface implements them; without it the stand-ins
// follow a script.
class ServicePanels {
 public:
  virtual ~ServicePanels() = default;
  virtual void ShowBanner(bool shown) = 0;
  virtual void PlayAdvert(std::function<void()> clicked, std::function<void(AdOutcome)> closed) = 0;
  virtual void OfferPurchase(const std::string& title, const std::string& price,
                             std::function<void(bool bought)> closed) = 0;
  virtual void AskConsent(std::function<void(bool given)> closed) = 0;
  virtual void AskLogIn(const std::string& name, std::function<void(bool agreed)> closed) = 0;
};

}  // namespace engine
