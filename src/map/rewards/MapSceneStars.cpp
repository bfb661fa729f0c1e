// Stars fill one chest after another.
#include <algorithm>

#include "core/windows/PopupOpener.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "map/MapWindows.h"
#include "map/rewards/StarChest.h"
#include "map/road/MapScene.h"
#include "shop/rewards/GiftControl.h"
#include "shop/rewards/NewGiftControl.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using EnumAll::OutputType;

// --- The counter ---

void MapScene::updateStarAward() {
  GameData& player = *GameData::instance();
  const std::optional<StarChest> chest = StarChest::Next();
  player.UpdateStarAllNumber();
  const int stars = std::max(0, player.StarAllNumber - player.PassLevelAddStarNum);
  const int needed = chest ? chest->stars : 0;
  StarNum = chest && stars >= needed ? player.GetStarAwardNum(stars, needed) : 0;
  starText->text = chest ? std::to_string(stars) : "";
  starGoalText->text = chest && stars <= needed ? "/" + std::to_string(needed) : "";
  if (starText) {  // without a goal behind it, it stands in the middle of the bar
    const bool alone = starGoalText->text.empty();
    starText->style.align = alone ? engine::Align::Center : engine::Align::Right;
    engine::UiRect::Of(starText->Object())->place.at.x = alone ? 38 : -20;
  }
  StarBar->filled = chest ? chest->Share(stars) : 1;
  StarRed->SetActive(StarNum > 0);
  StarRedText->text = std::to_string(StarNum);

  const Look<Animator> button = StarBtn->Get<Animator>();
  if (StarNum > 0 && player.PassLevelAddStarNum == 0) {
    if (!button->IsPlaying("StarAniCanGet")) button->Play("StarAniCanGet");
  } else if (button->IsPlaying("StarAniCanGet")) {
    button->Stop();
  }
}

void MapScene::RefthStar() {
  int& underWay = GameData::instance()->PassLevelAddStarNum;
  underWay = std::max(0, underWay - 1);
  updateStarAward();
}

void MapScene::AddStarNum() { StarBtn->Get<Animator>()->Play("StarAniAdd"); }

void MapScene::CountAllStars() {
  GameData::instance()->PassLevelAddStarNum = 0;
  updateStarAward();
}

// --- The chests ---

void MapScene::StarAwardButtonClick() {
  if (MapWindows::RewardInTheWay() || IsChangingScene()) return;
  updateStarAward();
  if (StarNum == 0) return OpenOnce(StarAwardWin, Configure::StarAward());
  GameData& player = *GameData::instance();
  const std::string list = StarChest::Next()->Contents();
  if (list.empty()) {  // a damaged row, which was logged, must not stand in the way of all later ones
    player.SaveStartAwardId(player.startAwardId + 1);
    return updateStarAward();
  }
  FreeGiftWin = nullptr;  // the goods of the last chest may still be landing
  FreeGift3ButtonClick();
  ShowGift(list);
}

// Goods and the mark of the chest go into the save together.
void MapScene::ShowGift(const std::string& itemInfo) {
  if (!FreeGiftWin) return;
  const Ref<GiftControl> gift = FreeGiftWin->Get<GiftControl>();
  GameData& player = *GameData::instance();
  const int doubledFrom = Configure::instance()->s5_ab_stargift_double;
  gift->GetActivityWait();
  gift->SetCommonInfo({.itemList = itemInfo,
                       .outPutType = OutputType::star,
                       .GetItem = true,
                       .IsWait = true,
                       .ShowDouble = doubledFrom != 0 && player.startAwardId >= doubledFrom - 1,
                       .chest = StarChest::kPicture});
  player.SaveStartAwardId(player.startAwardId + 1);
  updateStarAward();
  Start(Gift_Wait(), "Gift_Wait");
}

// The closed box begins to stir.
Steps MapScene::Gift_Wait() {
  const Ref<SceneObject> window = FreeGiftWin;
  co_await Seconds(1.5);
  if (!window) co_return;
  const GiftControl& gift = *window->Get<GiftControl>();
  if (gift.CurAniName == "Gift_Wait1" && !gift.Ani->IsPlaying()) gift.Ani->Play("Gift_Wait");
}

void MapScene::StarMoreButtonClick() { OpenOnce(StarMoreWin, Configure::StarMore()); }

// --- The reward of a day ---

// It is the player's, or owed, at once; only its window waits.
void MapScene::StarAwardResult(std::string itemInfo, double wait, Ref<SceneObject> sourceTransform,
                               bool useNewGift, bool isFromDailyDouble) {
  GameData& player = *GameData::instance();
  Goods goods = Rewards::Read(itemInfo.empty() ? player.CurDailyItemStr : itemInfo);
  const auto cards =
      std::erase_if(goods, [](const Good& good) { return good.item == EnumAll::ITEM_ID::puzzle_random; });
  if (cards > 0) player.AddPuzzleCollectRandom(static_cast<int>(cards));
  if (goods.empty()) return;

  if (useNewGift) {
    const int owed = OwedRewards::Add(Rewards::Write(goods), OutputType::dailySign);
    const NewGiftOptions options{.sourceTransform = sourceTransform, .isFromDailyDouble = isFromDailyDouble};
    if (isFromDailyDouble) OwedRewards::Double(owed);
    After(wait, [owed, options] { RewardPopups::ShowOwed(owed, options); });
    return;
  }
  goods = Rewards::Grant(goods, OutputType::dailySign);
  After(wait, [goods] { RewardPopups::Show(goods); });
}

// --- Neither the game nor a tool calls these ---

void MapScene::StarAward_1ButtonClick() { OpenOnce(StarAward_1Popup); }
