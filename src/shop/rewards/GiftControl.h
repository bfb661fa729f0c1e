#pragma once

#include <string>
#include <string_view>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"
#include "shop/rewards/Rewards.h"

namespace engine {
class CanvasGroup;
class Image;
class Particles;
class Text;
}  // namespace engine
class LocalizationText;
class RewardRow;
class SceneTransition;

// A box that springs open and shows a reward. Its goods are the player's from the moment it is filled; taking
// them only lets them fly to the bag. Open it with RewardPopups::OpenGift and fill it in the same frame.
class GiftControl : public Subscriber<>, public engine::BackHandler {
 public:
  struct Info {
    std::string itemList;
    EnumAll::OutputType outPutType = EnumAll::OutputType::none;
    bool GetItem = false;     // grant it; else it is only shown
    std::string sceneName{};  // where taking it leads
    float IsGoldAddWait = 0;  // only SetCommonInfo_GoldAndLife asks for it
    bool IsWait = false;      // the box stays closed until the player opens it
    bool noFly = false;       // a lone coin or life item goes to the bag, not to its counter
    bool toCounters = false;  // coins and lives leave for their counters when it closes, all else stays
    std::string AniName{};
    bool ShowDouble = false;
    std::string chest{};  // the picture of what it comes in, if that is no parcel
  };

  GiftControl();

  // --- One of these fills it ---
  void SetCommonInfo(const Info& info);
  void Show(const Goods& goods) { Show(goods, Info{}); }  // what Rewards::Grant answered
  void Show(const Goods& goods, const Info& manner);
  void SetInfo(int level, const Goods& goods);  // the gift of a level
  void SetActivityInfo();                       // Configure::ActivityGiftId; granted when it is taken

  void SetTitleStr(std::string_view key = "IDS_COMMON_GIFT_GET_RETURN");
  void SetTitleStr2(std::string_view text);
  void UpdateHardLevelPic(int type);  // a chest, 1 to 3
  void PlayAni(std::string_view AniName);
  void GetActivityWait() { PlayAni("Gift_Wait1"); }

  // --- The player, and the clips ---
  void GetActivityOpen();
  void GetActivityGift();
  void RequestDoubleByVideo();
  void GetDoubleByVideo();
  void Reveal();
  void PlayAniEnd();
  bool OnBack() override;
  void EventProcess(std::string_view cmd, const Value& p) override;

  bool IsPlayAni = true;
  bool IsFlying = false;
  bool IsGoldAndLifeGet2 = false;  // nothing flies to the counters when it closes
  bool ShowHand = false;
  float PlayPackageMusic = 0.5f;
  std::string CurAniName;

  Ref<RewardRow> GiftItemsGrid;
  Ref<SceneTransition> transition;
  Look<Animator> Ani;
  Look<engine::Image> GiftBoxObj;
  Look<engine::Particles> burst;
  Look<SceneObject> Shield;         // takes the touches, also while the goods fly
  Look<engine::CanvasGroup> dress;  // all but the goods
  Look<SceneObject> ButtonObj, PackageObj, HandObj;
  Look<SceneObject> OpenBtn, GetBtn, DoubleGiftBtn, DoubleGiftGetBtn;
  Look<LocalizationText> TaskText, GiftNameText, InfoText;

 protected:
  void Started() override;
  void Deactivated() override;

 private:
  void ShowButtons();
  void GrantActivityGift();
  void Leave(bool doubled);
  void PlayGame();
  Steps WaitPlayDoubleEffect();
  Steps ShowGoToPackage();
  void IsClose();

  Incoming IncomingOf(EnumAll::ITEM_ID item) const;

  Goods _goods, _extra;  // what a video has added
  Info _manner;
  Row AwardList;  // of an activity's gift
  int giftLevelForChest = 0;
  std::string _box = "shop/box";
  bool IsGoldAndLifeGet = false;  // and lives
  int IsOneGold = 0;              // the lone item that flies to its counter instead of the bag
  bool _taken = false;

 public:
  // --- Neither the game nor a tool calls these ---
  void SetCommonInfo_GoldAndLife(const Info& info);  // coins and lives fly to their counters
  void SetCommonInfoWithFly(std::string_view itemList, bool GetItem = true);  // what a level has left to give
  void SetGiftName(std::string_view giftName);
  void SetGiftLevelForChest(int level) { giftLevelForChest = level; }
  void SetItemInfo(std::string_view itemid);  // shows what a gift pack holds
};

void BuildGift(SceneObject& window);
