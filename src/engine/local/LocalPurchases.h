#pragma once

#include <deque>

#include "engine/local/Orders.h"
#include "engine/outside/Purchases.h"

namespace engine {

// A shop that takes no money. It is never offered beside a real one.
class LocalPurchases : public Purchases {
 public:
  // The prices are texts by the last part of a product's id: {"coins1000": "$1.99"}.
  LocalPurchases(const LocalGround& ground, Json prices);

  void Listen(PurchaseEvents events) override { _events = std::move(events); }
  void Connect(std::vector<Product> products) override;
  std::vector<std::string> Details() override;
  std::vector<std::string> Owned(bool refresh) override;
  void Launch(std::string product, std::string plan, std::string offer) override;
  void Consume(std::string token) override;

  std::deque<std::string> script;  // how the next purchases fail without a panel, "" for one that succeeds

 private:
  void Report(PurchaseEvents::Listener PurchaseEvents::*event, std::string text, float delay = 0);
  std::string PriceOf(const std::string& product) const;
  void Buy(const std::string& product);

  const LocalGround& _ground;
  Json _prices;
  PurchaseEvents _events;
  std::vector<Product> _products;
  Json _owned;  // paid for, not yet consumed; kept from run to run
};

}  // namespace engine
