#include "engine/local/LocalPurchases.h"

#include <algorithm>

#include "engine/outside/ServicePanels.h"

namespace engine {
namespace {

constexpr const char* kOwnedFile = "purchases.json";
constexpr const char* kCancelled = "1";
constexpr const char* kUnknownProduct = "PRODUCT_DETAILS_NOT_FOUND";
constexpr const char* kAlreadyOwned = "7";

std::string ShortId(const std::string& product) { return product.substr(product.rfind('.') + 1); }

}  // namespace

LocalPurchases::LocalPurchases(const LocalGround& ground, Json prices)
    : _ground(ground), _prices(std::move(prices)), _owned(ground.Load(kOwnedFile)) {}

void LocalPurchases::Connect(std::vector<Product> products) {
  _products = std::move(products);
  const float delay = _ground.orders.delay;
  if (!_ground.orders.TakeError().empty())
    return Report(&PurchaseEvents::connection, "CONNECTION_FAILED|5|false", delay);
  Report(&PurchaseEvents::connection, "CONNECTED|0|false", delay);
  Report(&PurchaseEvents::detailsReady, "SUCCESS", delay);
  Report(&PurchaseEvents::ownedReady, "SUCCESS", delay);
}

std::vector<std::string> LocalPurchases::Details() {
  Json details = Json::Array();
  for (const Product& product : _products)
    details.Add(Json::Object()
                    .Set("ProductID", product.id)
                    .Set("ProductType", product.type)
                    .Set("Title", ShortId(product.id))
                    .Set("Description", "")
                    .Set("PriceCurrencyCode", "USD")
                    .Set("Price", PriceOf(product.id)));
  return {"SUCCESS", details.Write()};
}

std::vector<std::string> LocalPurchases::Owned(bool) {
  std::vector<std::string> texts = {"SUCCESS"};
  for (const Json& purchase : _owned.Items()) texts.push_back(purchase.Write());
  return texts;
}

void LocalPurchases::Launch(std::string product, std::string, std::string) {
  const auto isIt = [&](const Product& known) { return known.id == product; };
  if (std::none_of(_products.begin(), _products.end(), isIt))
    return Report(&PurchaseEvents::failed, kUnknownProduct);
  for (const Json& purchase : _owned.Items())
    if (purchase["ProductIDs"][0].Text() == product) return Report(&PurchaseEvents::failed, kAlreadyOwned);
  if (!_ground.orders.TakeError().empty())
    return Report(&PurchaseEvents::failed, _ground.orders.offline ? "12" : "6", _ground.orders.delay);

  if (_ground.orders.panels) {
    return _ground.orders.panels->OfferPurchase(ShortId(product), PriceOf(product),
                                                [this, product](bool bought) {
                                                  if (bought)
                                                    Buy(product);
                                                  else
                                                    Report(&PurchaseEvents::failed, kCancelled);
                                                });
  }
  std::string failure;
  if (!script.empty()) {
    failure = std::move(script.front());
    script.pop_front();
  }
  if (failure.empty())
    Buy(product);
  else
    Report(&PurchaseEvents::failed, std::move(failure), _ground.orders.delay);
}

// Written down before anyone hears of it, so that a purchase outlives whatever happens next.
void LocalPurchases::Buy(const std::string& product) {
  const std::string token = RandomId();
  Json purchase = Json::Object()
                      .Set("OrderID", "LOCAL-" + token.substr(0, 12))
                      .Set("PackageName", product.substr(0, product.rfind('.')))
                      .Set("ProductIDs", Json::Array({product}))
                      .Set("PurchaseState", 1)
                      .Set("PurchaseToken", token)
                      .Set("Quantity", 1)
                      .Set("Signature", "")
                      .Set("IsAcknowledged", false)
                      .Set("IsAutoRenewing", false);
  const std::string text = purchase.Write();
  _owned.Add(std::move(purchase));
  _ground.Save(kOwnedFile, _owned);
  Report(&PurchaseEvents::bought, text, _ground.orders.delay);
}

void LocalPurchases::Consume(std::string token) {
  Json left = Json::Array();
  for (const Json& purchase : _owned.Items())
    if (purchase["PurchaseToken"].Text() != token) left.Add(purchase);
  const int code = left.Size() == _owned.Size() ? 8 : 0;  // 8: the player does not own it
  if (code == 0) _ground.Save(kOwnedFile, _owned = std::move(left));
  Report(&PurchaseEvents::consumed,
         Json::Object().Set("ResponseCode", code).Set("PurchaseToken", token).Write(), _ground.orders.delay);
}

void LocalPurchases::Report(PurchaseEvents::Listener PurchaseEvents::*event, std::string text, float delay) {
  _ground.answers.Add(
      [this, event, text = std::move(text)] {
        if (const PurchaseEvents::Listener& listener = _events.*event) listener(text);
      },
      delay);
}

std::string LocalPurchases::PriceOf(const std::string& product) const {
  return _prices[ShortId(product)].Text("$0.99");
}

}  // namespace engine
