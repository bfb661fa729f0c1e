#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/SceneSingleton.h"
#include "engine/outside/Purchases.h"
#include "shop/catalogue/Products.h"

struct Receipt;

// Sells goods for money. It keeps the way to the store open, and grants what the store has signed exactly
// once, whenever the game is ended. Windows only start a purchase and hear of it on the bus.
class Purchaser : public SceneSingleton<Purchaser>, public ProductIds {
 public:
  enum class IapInitState { NotStarted, Initializing, Succeeded, Failed };
  using ZqIapProduct = engine::Purchases::Product;
  struct ProductDetails {
    std::string ProductID, Title, Description, Price, PriceCurrencyCode;
  };
  static constexpr float EnsureInitTimeoutSeconds = 12;

  static Ref<Purchaser> current() { return Instance(); }

  // --- Getting ready, and buying: Purchaser.cpp ---

  void InitPurchaser();  // returns at once
  bool IsInitialized() const { return _cacheInitialized; }
  IapInitState State() const { return _iapInitState; }
  void EnsureInitialized(std::function<void(bool)> onDone, float timeoutSeconds, std::string_view reason);

  void BuyProduct(std::string_view productID);
  // Offers whose window says what they hold.
  void BuyOffer(std::string_view productID, std::string_view reward);
  void BuyLimitedTimeGiftProduct(std::string_view str) { BuyOffer(product_00, str); }
  void BuyThanksGivingGiftProduct(std::string_view str) { BuyOffer(thanksgiving, str); }
  void BuyWorldCupGiftProduct(std::string_view str) { BuyOffer(worldcup, str); }
  void BuyHalloweenGiftProduct(std::string_view str) { BuyOffer(halloween, str); }
  void BuyHappyNewYearGiftProduct(std::string_view str) { BuyOffer(happynewyear, str); }
  void BuyCommonGiftProduct(std::string_view str) { BuyOffer(commongift, str); }
  void BuyCommonGiftProduct1(std::string_view str) { BuyOffer(commongift1, str); }
  void BuyCommonGiftProduct2(std::string_view str) { BuyOffer(commongift2, str); }

  // --- What the store says: PurchaserBridge.cpp ---

  static std::string PriceOf(std::string_view productID);  // for a button, also before the store has answered
  static std::vector<ZqIapProduct> ZqIapGetProducts();
  const ProductDetails* ZqIapGetProductDetails(std::string_view storeId) const;

  void _OnBillingClientStatusUpdate(const std::string& content);
  void _OnGetProductDetailsStatusUpdate(const std::string& status);
  void _OnGetUserPurchasesStatusUpdate(const std::string& status);
  void _HandlePurchase(const std::string& purchaseJSON);
  void _OnGotConsumePurchaseResult(const std::string& responseJSON);
  void _OnPurchaseFailed(const std::string& reason);

 protected:
  void Created() override;

 private:
  void BeginInitAttempt(std::string_view reason);
  void MarkInitSucceeded();
  void MarkInitFailed(std::string detail);
  void ScheduleAutoRetry();
  Steps AutoRetry();
  Steps Ensure(std::function<void(bool)> onDone, float timeoutSeconds, std::string reason);
  Steps Buy(Product product);

  void OnZqIapPurchaseFailedHandler(std::string_view reason);
  static void ProcessWhenPurchaseFailed();

  void ZqIapInit();
  void ZqIapSetupBillingClient(std::vector<ZqIapProduct> products);
  void OnBillingClientStatusUpdateHandler(std::string_view status);
  void OnQueryAnswered(bool& succeeded, std::string_view query, const std::string& status);
  void UpdateCacheInitialized();
  bool GetProductDetails();
  static std::vector<Receipt> GetUserPurchases();
  void ProcessUserPurchases();
  Steps GiveAfterStart();
  static void PurchaseProduct(const std::string& storeId);
  void ZqIapProcessPurchase(const Receipt& receipt);
  void ConsumePurchase(const Receipt& receipt);

  IapInitState _iapInitState = IapInitState::NotStarted;
  int _iapInitAttempt = 0;
  std::string _iapInitLastError;
  double _lastInitAttemptRealtime = -999;
  Running _retry, _buying;

  std::vector<ProductDetails> _productDetails;
  bool _cacheInitialized = false;
  bool _detailsAnswered = false, _ownedAnswered = false;  // with success, in this attempt
  bool _sendSuccessEvent = false, _sendFailureEvent = false;

 public:
  // --- Neither the game nor a tool calls these ---
  void BuyChristmasGiftProduct(std::string_view str) { BuyOffer(christmas, str); }
};
