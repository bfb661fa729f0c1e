#include <fmt/format.h>

#include <algorithm>
#include <span>

#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "engine/outside/LocalServices.h"
#include "engine/scene/Scenes.h"
#include "shop/catalogue/Grants.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/catalogue/Receipt.h"
#include "state/reports/UserEventHandle.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

using engine::Json;
using Step = UserEventHandle::IAPEventStep;

namespace {

// What the store says, and how reports name it. All else is "Error".
struct Word {
  std::string_view said, name;
};
constexpr Word kStatuses[] = {{"CONNECTED", "Connected"},    {"DISCONNECTED", "ServiceDisconnected"},
                              {"-1", "ServiceDisconnected"}, {"CONNECTION_FAILED", "ConnectFailed"},
                              {"-2", "FeatureNotSupported"}, {"2", "ServiceUnavailable"},
                              {"3", "BillingUnavailable"},   {"5", "DeveloperError"},
                              {"12", "NetworkError"}};
constexpr Word kFailures[] = {{"PRODUCT_DETAILS_NOT_SET", "ProductDetailsNotSet"},
                              {"SUBS_PLAN_FOR_INAPP", "SubscriptionDetailsGivenForInAppProduct"},
                              {"SUBS_PLAN_NULL", "SubscriptionDetailsNotGiven"},
                              {"OFFER_OR_PLAN_NOT_FOUND", "SubscriptionOfferOrPlanNotFound"},
                              {"PRODUCT_DETAILS_NOT_FOUND", "ProductDetailsNotFound"},
                              {"PRODUCT_NOT_DEFINED", "ProductNotDefined"},
                              {"BILLING_NOT_READY", "BilingClientNotReady"},
                              {"-2", "FeatureNotSupported"},
                              {"-1", "ServiceDisconnected"},
                              {"1", "UserCancelled"},
                              {"2", "ServiceUnavailable"},
                              {"3", "BillingUnavailable"},
                              {"4", "ItemUnavailable"},
                              {"5", "DeveloperError"},
                              {"7", "ItemAlreadyOwned"},
                              {"8", "ItemNotOwned"},
                              {"12", "NetworkError"}};

std::string_view NameOf(std::span<const Word> words, std::string_view said) {
  const auto found = std::ranges::find(words, said, &Word::said);
  return found == words.end() ? "Error" : found->name;
}

void Tell(Step step, std::string_view more = {}) { UserEventHandle::SendPaySDKEvent(step, more); }

engine::Purchases& Client() { return *engine::services().purchases; }

// A real store's key stands in the settings; the practice store has made its own.
std::string PublicKey() {
  const std::optional<engine::Services>& real = engine::world().options.services;
  const bool isPractice = !real || !real->purchases;
  const std::string configured = engine::settings()["store_key"].Text();
  return configured.empty() && isPractice ? engine::services().local->purchases.PublicKey() : configured;
}

bool IsStarting() { return engine::scenes().Name() == "Start"; }

bool IsAtHand(const std::vector<std::string>& answer) { return !answer.empty() && answer[0] == "SUCCESS"; }

}  // namespace

// --- The connection ---

void Purchaser::ZqIapInit() {
  Tell(Step::InitBegin);
  if (!engine::services().purchases) return MarkInitFailed("this build has no store");
  const auto to = [self = Ref<Purchaser>(this)](void (Purchaser::*method)(const std::string&)) {
    return [self, method](const std::string& text) {
      if (self) ((*self).*method)(text);
    };
  };
  Client().Listen({.connection = to(&Purchaser::_OnBillingClientStatusUpdate),
                   .detailsReady = to(&Purchaser::_OnGetProductDetailsStatusUpdate),
                   .ownedReady = to(&Purchaser::_OnGetUserPurchasesStatusUpdate),
                   .bought = to(&Purchaser::_HandlePurchase),
                   .consumed = to(&Purchaser::_OnGotConsumePurchaseResult),
                   .failed = to(&Purchaser::_OnPurchaseFailed)});
  Tell(Step::InitEnd);
  ZqIapSetupBillingClient(ZqIapGetProducts());
}

void Purchaser::ZqIapSetupBillingClient(std::vector<ZqIapProduct> products) {
  _detailsAnswered = _ownedAnswered = false;
  Client().Connect(std::move(products));
}

void Purchaser::_OnBillingClientStatusUpdate(const std::string& content) {
  std::vector<std::string> fields = engine::Split(content, '|');
  fields.resize(3);
  const std::string_view status = NameOf(kStatuses, fields[0]);
  const bool repeated = fields[2] == "true" || fields[2] == "True";
  if (status == "Connected") {
    if (!repeated && !std::exchange(_sendSuccessEvent, true)) Tell(Step::InitSuc);
  } else if (engine::ToInt(fields[1]) == 5 && !repeated && !std::exchange(_sendFailureEvent, true)) {
    Tell(Step::InitFail);
  }
  OnBillingClientStatusUpdateHandler(status);
}

void Purchaser::OnBillingClientStatusUpdateHandler(std::string_view status) {
  if (status != "Connected") return MarkInitFailed("BillingClientStatus: " + std::string(status));
  if (!IsInitialized()) _iapInitState = IapInitState::Initializing;
}

void Purchaser::_OnGetProductDetailsStatusUpdate(const std::string& status) {
  OnQueryAnswered(_detailsAnswered, "GetProductDetails", status);
}

void Purchaser::_OnGetUserPurchasesStatusUpdate(const std::string& status) {
  OnQueryAnswered(_ownedAnswered, "GetUserPurchases", status);
}

void Purchaser::OnQueryAnswered(bool& succeeded, std::string_view query, const std::string& status) {
  succeeded = status == "SUCCESS" || status == "SUCCESS_INAPP" || status == "SUCCESS_SUBS";
  if (!succeeded) return MarkInitFailed(fmt::format("ZQ_IAP {} failed: {}", query, status));
  UpdateCacheInitialized();
}

void Purchaser::UpdateCacheInitialized() {
  if (!_detailsAnswered || !_ownedAnswered) return;
  if (!GetProductDetails()) return MarkInitFailed("ZQ_IAP GetProductDetails failed: no details");
  _cacheInitialized = true;
  MarkInitSucceeded();
  IsStarting() ? void(Start(GiveAfterStart(), "GiveAfterStart")) : ProcessUserPurchases();
}

// A map or a level knows which events add to the goods, and shows them.
Steps Purchaser::GiveAfterStart() {
  co_await While(IsStarting);
  ProcessUserPurchases();
}

// --- Products ---

std::vector<Purchaser::ZqIapProduct> Purchaser::ZqIapGetProducts() {
  std::vector<ZqIapProduct> products;
  for (const Product& product : Products::All()) products.push_back({product.StoreId()});
  return products;
}

bool Purchaser::GetProductDetails() {
  const std::vector<std::string> answer = Client().Details();
  if (!IsAtHand(answer)) return false;
  _productDetails.clear();
  for (const std::string& text : std::span(answer).subspan(1)) {
    const Json products = Json::Parse(text);
    for (const Json& product : products.Items()) {
      _productDetails.push_back({product["ProductID"].Text(), product["Title"].Text(),
                                 product["Description"].Text(), product["Price"].Text(),
                                 product["PriceCurrencyCode"].Text()});
    }
  }
  return true;
}

const Purchaser::ProductDetails* Purchaser::ZqIapGetProductDetails(std::string_view storeId) const {
  const auto found = std::ranges::find(_productDetails, storeId, &ProductDetails::ProductID);
  return found == _productDetails.end() ? nullptr : &*found;
}

std::string Purchaser::PriceOf(std::string_view productID) {
  const Product* product = Products::Find(productID);
  const ProductDetails* details = product ? current()->ZqIapGetProductDetails(product->StoreId()) : nullptr;
  return details ? details->Price : engine::settings()["local_prices"][productID].Text();
}

// --- Purchases ---

void Purchaser::PurchaseProduct(const std::string& storeId) {
  Tell(Step::BuyStart);
  Client().Launch(storeId);
}

void Purchaser::_OnPurchaseFailed(const std::string& reason) {
  OnZqIapPurchaseFailedHandler(NameOf(kFailures, reason));
}

void Purchaser::OnZqIapPurchaseFailedHandler(std::string_view reason) {
  Tell(Step::BuyFailed, reason);
  ProcessWhenPurchaseFailed();
  if (reason == "ItemAlreadyOwned") ProcessUserPurchases();
}

void Purchaser::ProcessWhenPurchaseFailed() { GameData::instance()->ClosePayLoading(); }

std::vector<Receipt> Purchaser::GetUserPurchases() {
  const std::vector<std::string> answer = Client().Owned(true);
  if (!IsAtHand(answer)) return {};
  std::vector<Receipt> receipts;
  for (const std::string& text : std::span(answer).subspan(1)) {
    if (std::optional<Receipt> receipt = Receipt::Read(text, PublicKey()))
      receipts.push_back(std::move(*receipt));
  }
  return receipts;
}

void Purchaser::ProcessUserPurchases() {
  for (const Receipt& receipt : GetUserPurchases()) ZqIapProcessPurchase(receipt);
}

void Purchaser::_HandlePurchase(const std::string& purchaseJSON) {
  GameData::instance()->ClosePayLoading();
  if (const std::optional<Receipt> receipt = Receipt::Read(purchaseJSON, PublicKey()))
    ZqIapProcessPurchase(*receipt);
}

// The store keeps a purchase until it is consumed, and it is consumed only when its goods and its mark are on
// the disk. So whatever is not finished here comes back, and nothing comes twice.
void Purchaser::ZqIapProcessPurchase(const Receipt& receipt) {
  Tell(Step::SDKPurchaseCallback);
  const Ref<GameData> player = GameData::instance();
  const Product* product = Products::FindInStore(receipt.productId);
  if (!receipt.isPaid || !product || receipt.packageName != Products::Package() || !MayWriteSave()) return;
  if (!receipt.IsProcessed()) {
    const std::optional<Goods> goods = Grants::ContentsOf(*product);
    if (!goods)
      return engine::Log::Warning("\"{}\" is paid and waits until its contents are known", product->id);
    Tell(Step::SendItemSuccess);
    receipt.MarkProcessed();
    Grants::PurchaserBack(*product, *goods);
    player->LogEventPay(receipt.orderId, receipt.productId, "");
  }
  if (engine::store().Write()) ConsumePurchase(receipt);
}

void Purchaser::ConsumePurchase(const Receipt& receipt) {
  Tell(Step::Consume);
  Client().Consume(receipt.token);
}

// What was not consumed is still owned, and is consumed when the store next tells of it.
void Purchaser::_OnGotConsumePurchaseResult(const std::string& responseJSON) {
  if (const int code = Json::Parse(responseJSON)["ResponseCode"].Int(); code != 0)
    engine::Log::Info("The store did not consume a purchase: code {}", code);
}
