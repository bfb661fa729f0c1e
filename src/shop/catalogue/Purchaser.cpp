#include "shop/catalogue/Purchaser.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "events/piggy/PiggyBank.h"
#include "shop/catalogue/Grants.h"
#include "state/save/GameData.h"

namespace {

constexpr float IapInitRetryDelays[] = {1, 2, 5, 10, 20, 30, 60, 120};

double RealTime() { return engine::clock().Unscaled(); }

}  // namespace

void Purchaser::Created() {
  SceneSingleton::Created();
  Object().SetName("Purchaser");
}

// --- Getting ready ---

void Purchaser::InitPurchaser() { EnsureInitialized({}, EnsureInitTimeoutSeconds, "InitPurchaser"); }

void Purchaser::EnsureInitialized(std::function<void(bool)> onDone, float timeoutSeconds,
                                  std::string_view reason) {
  BeginInitAttempt(reason);
  ScheduleAutoRetry();
  if (onDone) Start(Ensure(std::move(onDone), timeoutSeconds, std::string(reason)), "Ensure");
}

Steps Purchaser::Ensure(std::function<void(bool)> onDone, float timeoutSeconds, std::string reason) {
  const double deadline = RealTime() + std::max(0.1f, timeoutSeconds);
  while (!IsInitialized() && RealTime() < deadline) {
    BeginInitAttempt("ensure-retry:" + reason);
    co_await NextFrame();
  }
  if (!IsInitialized()) MarkInitFailed("ensure timeout: " + _iapInitLastError);
  onDone(IsInitialized());
}

void Purchaser::BeginInitAttempt(std::string_view reason) {
  if (IsInitialized()) return MarkInitSucceeded();
  if (_iapInitState == IapInitState::Initializing || RealTime() - _lastInitAttemptRealtime < 0.5) return;
  _iapInitState = IapInitState::Initializing;
  _lastInitAttemptRealtime = RealTime();
  ++_iapInitAttempt;
  engine::Log::Debug("Connecting to the store, attempt {}: {}", _iapInitAttempt, reason);
  ZqIapInit();
}

void Purchaser::MarkInitSucceeded() {
  _iapInitState = IapInitState::Succeeded;
  _iapInitAttempt = 0;
  _iapInitLastError.clear();
}

void Purchaser::MarkInitFailed(std::string detail) {
  engine::Log::Info("The store is not ready: {}", detail);
  _iapInitState = IapInitState::Failed;
  _iapInitLastError = std::move(detail);
  ScheduleAutoRetry();
}

void Purchaser::ScheduleAutoRetry() {
  if (!_retry) _retry = Start(AutoRetry(), "AutoRetry");
}

Steps Purchaser::AutoRetry() {
  co_await NextFrame();
  while (!IsInitialized()) {
    if (!GameData::CheckInternet()) {
      co_await UnscaledSeconds(2);
    } else if (_iapInitState == IapInitState::Initializing) {
      co_await UnscaledSeconds(0.5);
    } else {
      co_await UnscaledSeconds(IapInitRetryDelays[std::clamp(_iapInitAttempt, 1, 8) - 1]);
      BeginInitAttempt("auto-retry");
    }
  }
  MarkInitSucceeded();
}

// --- Buying ---

// What the offer holds is on the disk before the store hears of it.
void Purchaser::BuyOffer(std::string_view productID, std::string_view reward) {
  const Product* product = Products::Find(productID);
  if (product && !product->IsSoldOut()) Grants::Promise(*product, reward);
  BuyProduct(productID);
}

void Purchaser::BuyProduct(std::string_view productID) {
  const Product* product = Products::Find(productID);
  if (_buying || (product && product->IsSoldOut())) return;
  if (!product || !Grants::ContentsOf(*product)) {
    engine::Log::Error("\"{}\" is not sold: nobody knows what it holds", productID);
    return GameData::instance()->ErrorShow("IDS_COMMON_ERRORSHOW_2", true, "CanvasH");
  }
  if (GameData::instance()->ShowPayLoading()) _buying = Start(Buy(*product), "Buy");
}

// Getting ready may bring an earlier purchase of the same offer.
Steps Purchaser::Buy(Product product) {
  EnsureInitialized({}, EnsureInitTimeoutSeconds, "BuyProduct");
  co_await Ensure([](bool) {}, EnsureInitTimeoutSeconds, "BuyProduct");
  if (IsInitialized() && !product.IsSoldOut()) {
    if (product.kind == Product::Kind::Piggy) PiggyBank::KeepOffer(product.id);
    PurchaseProduct(product.StoreId());
    co_return;
  }
  ProcessWhenPurchaseFailed();
  if (!IsInitialized()) GameData::instance()->ErrorShow("IDS_COMMON_ERRORSHOW_2", true, "CanvasH");
}
