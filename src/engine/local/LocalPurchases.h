#pragma once

#include <deque>

#include "engine/local/Orders.h"
#include "engine/outside/Purchases.h"

namespace engine {

// A shop that takes no money. It is never offered beside a real one. It signs what it sells, with a key that
// it makes at its first use, so that the game's checks are the same as with a real one.
class LocalPurchases : public Purchases {
 public:
  static constexpr const char* kPending = "pending";  // in the script: ordered, but not paid yet

  // The prices are texts by the last part of a product's id: {"coins1000": "$1.99"}.
  LocalPurchases(const LocalGround& ground, Json prices);

  void Listen(PurchaseEvents events) override { _events = std::move(events); }
  void Connect(std::vector<Product> products) override;
  std::vector<std::string> Details() override;
  std::vector<std::string> Owned(bool refresh) override;
  void Launch(std::string product, std::string plan, std::string offer) override;
  void Consume(std::string token) override;

  std::string PublicKey();

  // What tests and developers let happen.
  std::deque<std::string> script;  // how the next purchases fail without a panel, "" for one that succeeds
  bool silent = false;             // it never answers a connection
  int failDetails = 0, failOwned = 0, failConsume = 0;  // so many of the next ones fail
  void PayPending();
  void Disconnect();  // it connects again by itself when it is needed

 private:
  void Report(PurchaseEvents::Listener PurchaseEvents::* event, std::string text, float delay = 0);
  std::string PriceOf(const std::string& product) const;
  const std::string& Key();
  Json Signed(const Json& receipt);
  void Buy(const std::string& product, int state);

  const LocalGround& _ground;
  Json _prices;
  PurchaseEvents _events;
  std::vector<Product> _products;
  Json _owned;  // ordered and not yet consumed; kept from run to run
  std::string _key;
};

}  // namespace engine
