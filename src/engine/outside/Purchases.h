#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine {

// What the shop reports. Its texts are taken as they come, so that the game's own checks work with any shop.
struct PurchaseEvents {
  using Listener = std::function<void(const std::string&)>;
  Listener connection;    // "CONNECTED|0|false": status, a number, whether it is a repetition
  Listener detailsReady;  // "SUCCESS", or why the products are not known
  Listener ownedReady;
  Listener bought;    // a purchase as JSON
  Listener consumed;  // {"ResponseCode":0,"PurchaseToken":"..."}
  Listener failed;    // "1": the player changed his mind
};

// The shop where real money is spent. A purchase stays owned until it is consumed, so one that the game could
// not hand out comes back at the next start.
class Purchases {
 public:
  struct Product {
    std::string id;
    std::string type = "inapp";  // or "subs"
  };

  virtual ~Purchases() = default;
  virtual void Listen(PurchaseEvents events) = 0;
  virtual void Connect(std::vector<Product> products) = 0;

  // First a status, "SUCCESS" when the rest is there; then JSON: arrays of products, or one purchase a text.
  virtual std::vector<std::string> Details() = 0;
  virtual std::vector<std::string> Owned(bool refresh) = 0;

  virtual void Launch(std::string product, std::string plan = "", std::string offer = "") = 0;
  virtual void Consume(std::string token) = 0;
};

}  // namespace engine
