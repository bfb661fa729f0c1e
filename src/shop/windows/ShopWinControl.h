#pragma once

#include <string>
#include <vector>

#include "core/bus/Subscriber.h"
#include "engine/ui/Build.h"
#include "shop/catalogue/PayTable.h"

class LocalizationText;
class RewardRow;

// A pack of coins on the shelf.
class ShopItemControl : public Component {
 public:
  std::string id;
  Look<engine::Text> GoldText, MoneyText, AddPerText, collectText;
  Look<SceneObject> AddPerIcon, TiLiIcon, CollectObj;
  Look<LocalizationText> TiLiText;

  virtual void SetInit(const PayRow& row);
  void BuyButtonClick();
};

// A gift pack: coins, and boosters beside them.
class ShopItemGiftControl : public ShopItemControl {
 public:
  Look<LocalizationText> NameText;
  Ref<RewardRow> ItemViewList;

  void SetInit(const PayRow& row) override;
};

// The coin shop. It shows the small packs and one gift pack until the player asks for more.
class ShopWinControl : public Subscriber<>, public engine::BackHandler {
 public:
  ShopWinControl();

  Look<SceneObject> SeasonObj, PigObj, VideoObj;
  Look<SceneObject> Advertisement;  // says that a purchase ends the adverts
  std::vector<Ref<ShopItemControl>> ShopItemList, ShopItemGiftList;
  Look<LocalizationText> ShopItemMore;
  Ref<engine::ScrollView> shelves;
  Look<engine::Text> NewCoinText;
  Look<SceneObject> GoldObj;     // coins fly there
  bool ShopItemMoreShow = true;  // there is more than it shows

  void ShowOneGift();
  void ShowNextGift(bool ShowEffect);  // whichever view is the current one
  void ShowAllGift(bool ShowEffect);
  void CloseWin();
  void GoldPigBuy();
  void SeasonBuy();
  void SeasonBuyQuest();
  void WatchAd();
  static void BuyGoldShow(std::string_view iteminfo);
  bool OnBack() override;
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Created() override;

 private:
  void ShowOtherBuy();
  void IsFirstPay();
  void ShowAni(std::string_view clip);

  bool _closes = false;
};

void BuildShopWin(SceneObject& window);
