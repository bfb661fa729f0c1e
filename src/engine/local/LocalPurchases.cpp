/*
 * Plays the part of a shop: it keeps a list of signed purchases in a JSON file and answers through
 * the ground's queue of delayed answers. Connect takes the products, and Launch refuses those it
 * was not given. A purchase goes from Launch through Buy into the list, and Consume takes it out
 * again. Each change of the list is saved in the same step, so the file and the memory agree from
 * run to run.
 */
#include "engine/local/LocalPurchases.h"

#include <fmt/format.h>

#include <algorithm>
#include <random>

#include "engine/World.h"
#include "engine/base/Signature.h"
#include "engine/device/Device.h"
#include "engine/outside/ServicePanels.h"

namespace engine {
namespace {

constexpr const char* kOwnedFile = "purchases.json";
constexpr const char* kKeyFile = "purchases_key.json";
constexpr int kPaid = 1, kNotPaidYet = 2;
constexpr const char* kCancelled = "1";
constexpr const char* kUnknownProduct = "PRODUCT_DETAILS_NOT_FOUND";
constexpr const char* kAlreadyOwned = "7";

// "a.b.coins1000" gives "coins1000". Without a dot, rfind gives npos, npos + 1 wraps to 0, and the
// whole id comes back.
std::string ShortId(const std::string& product) { return product.substr(product.rfind('.') + 1); }

// In the form by which reports know an order that brought money.
std::string NewOrderId() {
  std::random_device dice;
  return fmt::format("GPA.{:04}-{:04}-{:04}-{:05}", dice() % 10000, dice() % 10000, dice() % 10000,
                     dice() % 100000);
}

// Uses up one ordered failure for each call: with 2 it gives true, true, then false. At zero the
// counter is left alone.
bool Fails(int& times) { return times > 0 && times-- > 0; }

}  // namespace

// What earlier runs bought is read here, so Launch and Owned know of it before a connection.
LocalPurchases::LocalPurchases(const LocalGround& ground, Json prices)
    : _ground(ground), _prices(std::move(prices)), _owned(ground.Load(kOwnedFile)) {}

void LocalPurchases::Connect(std::vector<Product> products) {
  _products = std::move(products);
  const float delay = _ground.orders.delay;
  // The products are stored by now, so Launch and Details work even when no connection is
  // reported.
  if (silent) return;
  // After a failed connection neither of the two ready events follows, and their failure counters
  // are not touched.
  if (!_ground.TakeError().empty())
    return Report(&PurchaseEvents::connection, "CONNECTION_FAILED|5|false", delay);
  Report(&PurchaseEvents::connection, "CONNECTED|0|false", delay);
  Report(&PurchaseEvents::detailsReady, Fails(failDetails) ? "6" : "SUCCESS", delay);
  Report(&PurchaseEvents::ownedReady, Fails(failOwned) ? "6" : "SUCCESS", delay);
}

// The first text is the status, the second a single JSON array with all products.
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

// The status comes first, then one text for each purchase, those not paid yet included. The flag
// changes nothing, as the list in memory is always current.
std::vector<std::string> LocalPurchases::Owned(bool) {
  std::vector<std::string> texts = {"SUCCESS"};
  for (const Json& purchase : _owned.Items()) texts.push_back(purchase.Write());
  return texts;
}

void LocalPurchases::Disconnect() { Report(&PurchaseEvents::connection, "DISCONNECTED|5|false"); }

// Goes through the refusals in order: unknown product, product already owned, then an ordered
// error or a missing network. The first two come without delay and use up no ordered failure. Only
// then does the panel or, without panels, the script decide.
void LocalPurchases::Launch(std::string product, std::string, std::string) {
  const auto isIt = [&](const Product& known) { return known.id == product; };
  if (std::none_of(_products.begin(), _products.end(), isIt))
    return Report(&PurchaseEvents::failed, kUnknownProduct);
  // A pending purchase is in this list too, so its product cannot be ordered a second time while
  // it waits for payment.
  for (const Json& purchase : _owned.Items())
    if (purchase["ProductIDs"][0].Text() == product) return Report(&PurchaseEvents::failed, kAlreadyOwned);
  // Being offline gives "12"; an ordered failure while online gives "6".
  if (!_ground.TakeError().empty())
    return Report(&PurchaseEvents::failed, device().IsOnline() ? "6" : "12", _ground.orders.delay);

  if (_ground.orders.panels) {
    // The player answers later, so the callback keeps its own copy of the product. The script is
    // not read when there are panels.
    return _ground.orders.panels->OfferPurchase(ShortId(product), PriceOf(product),
                                                [this, product](bool bought) {
                                                  if (bought)
                                                    Buy(product, kPaid);
                                                  else
                                                    Report(&PurchaseEvents::failed, kCancelled);
                                                });
  }
  std::string failure;
  // Each launch takes one entry, and an empty script means success. With "pending" and "1" in it,
  // the first launch buys without payment, the second fails with "1", and the third is paid.
  if (!script.empty()) {
    failure = std::move(script.front());
    script.pop_front();
  }
  if (failure.empty() || failure == kPending)
    Buy(product, failure.empty() ? kPaid : kNotPaidYet);
  else
    Report(&PurchaseEvents::failed, std::move(failure), _ground.orders.delay);
}

// Looks in memory, then in the file, and makes a new key if neither gives one from which a public
// key can be derived. Receipts signed with an earlier key do not match the new one.
const std::string& LocalPurchases::Key() {
  if (_key.empty()) _key = _ground.Load(kKeyFile)["private"].Text();
  if (!PublicKeyOf(_key).empty()) return _key;
  _key = MakePrivateKey();
  _ground.Save(kKeyFile, Json::Object().Set("private", _key));
  // With an error code the call does not throw, so the key is still returned where permissions
  // cannot be set.
  std::error_code ignored;
  std::filesystem::permissions(_ground.folder / kKeyFile,
                               std::filesystem::perms::owner_read | std::filesystem::perms::owner_write,
                               ignored);
  return _key;
}

std::string LocalPurchases::PublicKey() { return PublicKeyOf(Key()); }

// The receipt is written out once, and that same text is both stored and signed. Writing it
// differently in the two places would spoil the check of the signature. The other fields repeat
// parts of it for the reader.
Json LocalPurchases::Signed(const Json& receipt) {
  const std::string text = receipt.Write();
  return Json::Object()
      .Set("OrderID", receipt["orderId"])
      .Set("PackageName", receipt["packageName"])
      .Set("ProductIDs", Json::Array({receipt["productId"]}))
      .Set("PurchaseState", receipt["purchaseState"])
      .Set("PurchaseToken", receipt["purchaseToken"])
      .Set("Quantity", 1)
      .Set("OriginalJSON", text)
      .Set("Signature", Sign(text, Key()))
      .Set("IsAcknowledged", false)
      .Set("IsAutoRenewing", false);
}

// Written down before anyone hears of it, so that a purchase outlives whatever happens next.
void LocalPurchases::Buy(const std::string& product, int state) {
  // The package is the id up to its last dot: "a.b.coins1000" gives "a.b". An id without a dot is
  // used whole.
  const Json purchase = Signed(Json::Object()
                                   .Set("orderId", NewOrderId())
                                   .Set("packageName", product.substr(0, product.rfind('.')))
                                   .Set("productId", product)
                                   .Set("purchaseState", state)
                                   .Set("purchaseToken", RandomId()));
  _ground.Save(kOwnedFile, _owned.Add(purchase));
  Report(&PurchaseEvents::bought, purchase.Write(), _ground.orders.delay);
}

// The state is part of the signed text, so an unpaid receipt is parsed, set to paid and signed
// anew. Its order id and token stay the same, and paid purchases keep their place in the list
// unchanged.
void LocalPurchases::PayPending() {
  Json all = Json::Array();
  for (Json purchase : _owned.Items()) {
    if (purchase["PurchaseState"].Int() == kNotPaidYet) {
      purchase = Signed(Json::Parse(purchase["OriginalJSON"].Text()).Set("purchaseState", kPaid));
      Report(&PurchaseEvents::bought, purchase.Write(), _ground.orders.delay);
    }
    all.Add(std::move(purchase));
  }
  _ground.Save(kOwnedFile, _owned = std::move(all));
}

void LocalPurchases::Consume(std::string token) {
  constexpr int kDone = 0, kError = 6, kNotOwned = 8;
  Json left = Json::Array();
  for (const Json& purchase : _owned.Items())
    if (purchase["PurchaseToken"].Text() != token) left.Add(purchase);
  // An ordered failure comes first and is used up even for an unknown token. Otherwise the sizes
  // tell: with two purchases and one match, one is left and the code is 0; if two are left,
  // nothing matched and it is 8. The list changes only for 0.
  const int code = Fails(failConsume) ? kError : left.Size() == _owned.Size() ? kNotOwned : kDone;
  if (code == kDone) _ground.Save(kOwnedFile, _owned = std::move(left));
  Report(&PurchaseEvents::consumed,
         Json::Object().Set("ResponseCode", code).Set("PurchaseToken", token).Write(), _ground.orders.delay);
}

// The event is a pointer to a member, looked up when the answer is due. So listeners set after the
// report was queued still hear it, and an event without a listener is dropped.
void LocalPurchases::Report(PurchaseEvents::Listener PurchaseEvents::* event, std::string text, float delay) {
  _ground.answers.Add(
      [this, event, text = std::move(text)] {
        if (const PurchaseEvents::Listener& listener = _events.*event) listener(text);
      },
      delay);
}

std::string LocalPurchases::PriceOf(const std::string& product) const {
  // A product missing from the price table costs $0.99.
  return _prices[ShortId(product)].Text("$0.99");
}

}  // namespace engine
