#pragma once

#include <string_view>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"
#include "shop/rewards/Rewards.h"

namespace engine {
class Button;
class CanvasGroup;
}  // namespace engine
class RewardRow;

struct NewGiftOptions {
  Ref<SceneObject> sourceTransform{};  // the goods fly in from there
  bool isFromDailyDouble = false;      // it is doubled before the player's eyes
  bool isShowDouble = false;           // a video may double it
  bool isNowAddCoin = false;           // it is granted already
  bool isSortInfo = false;             // timed items first, coins last
  float ItemFlyArcHeight = 150;
};

// A reward that flies in and is the player's once it is taken. Until then it stands among the owed rewards,
// so closing the game loses nothing. RewardPopups::Give opens it.
class NewGiftControl : public Subscriber<>, public engine::BackHandler {
 public:
  NewGiftControl();

  // One of these fills it.
  void SetCommonInfo(std::string_view itemList, EnumAll::OutputType outPutType,
                     const NewGiftOptions& options = {});
  void SetOwed(int id, const NewGiftOptions& options = {});  // of OwedRewards
  void Show(Goods goods, const NewGiftOptions& options);     // what Rewards::Grant answered

  void OnGetBtnClick();
  void OnGetBtnWithAd2Click();
  void OnDoubleByVideoBack();
  bool OnBack() override;
  void EventProcess(std::string_view cmd, const Value& p) override;

  float FlyEndWaitTime = 1;
  float ItemFlyDuration = 0.3f;
  float ItemFlyToBagDuration = 1.2f;

  Ref<RewardRow> ItemListParent;
  Ref<engine::Button> tapArea;
  Look<SceneObject> GetBtn, GetBtnWithAd, GetBtnWithAd2, LoadingObj, ItemBagPos;
  Look<engine::CanvasGroup> BtnGroup;

 protected:
  void Deactivated() override;

 private:
  enum class Stage { FlyingIn, Waiting, Doubling, Taken };

  void ShowCounts();
  Steps FlyItemListParentLocalToZeroAndShowButtons();
  void UpdateAdBtnState();
  void ShowButtons(bool once, bool twice);
  Steps DoubleEffectAndProcess();
  Steps ProcessRewardAndClose();
  void FlyToBag();
  void PlayGoldFlyEffect(int goldNum);
  void IsClose();

  Goods _goods;
  NewGiftOptions _options;
  int _owed = 0;  // 0: the player has it already
  Stage _stage = Stage::FlyingIn;
  bool isLuckDouble = false;
};

void BuildNewGift(SceneObject& window);
