// Gifts and notices that the map brings up by itself. What is given is the player's before it is shown.
#include <utility>

#include "core/text/Localization.h"
#include "core/util/TimeStamp.h"
#include "core/windows/PopupManager.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "map/rewards/LevelGifts.h"
#include "map/road/MapScene.h"
#include "map/road/UILevel.h"
#include "shop/rewards/GiftControl.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::store;
using EnumAll::OutputType;

namespace {

// Does nothing if the player has closed the window meanwhile.
template <class Fill>
void FillGift(const Ref<PopupOpener>& opener, const Fill& fill) {
  if (opener->popup) fill(*opener->popup->Get<GiftControl>());
}

void RenewJackpot() {
  const int month = engine::wallClock().Local().Month();
  if (store().GetInt(Configure::string_luckyspin2_jackpot_month) == month) return;
  Configure::instance()->luckyspin2_jackpot_isget = 0;
  store().SetInt(Configure::string_luckyspin2_jackpot_isget, 0);
  store().SetInt(Configure::string_luckyspin2_jackpot_month, month);
}

}  // namespace

// --- For logging in, coming back and updating ---

void MapScene::SocialFirstLoading() { Start(SocialFirstLoadingWait(), "SocialFirstLoadingWait"); }

Steps MapScene::SocialFirstLoadingWait() {
  constexpr int kDue = 1, kGiven = 2;
  co_await While([this] { return IsChangingScene(); });
  if (store().GetInt(Configure::fb_first_loading) != kDue) co_return;
  store().SetInt(Configure::fb_first_loading, kGiven);
  const Ref<GiftControl> gift = RewardPopups::OpenGift("Canvas");
  gift->SetCommonInfo({.itemList = "9#" + std::to_string(GameData::instance()->SocialFirstLoadingGetGold),
                       .outPutType = OutputType::socialLogin,
                       .GetItem = true});
  const std::string network = engine::settings()["social_network"].Text();
  gift->SetTitleStr2(network.empty() ? Localization::Get("IDS_ACCOUNT_SUCCESS_TITLE") : network);
}

void MapScene::ReturnGiftUpdate() {
  Configure& settings = *Configure::instance();
  if (ReturnGiftWin || !std::exchange(settings.returnGiftCanGet, false)) return;
  store().SetInt(std::string(Configure::offline_times) + engine::device().version, ++settings.offlineTimes);
  TimeStamp(Configure::offline_data_time).SetNow();
  const Ref<GiftControl> gift = RewardPopups::OpenGift("Canvas");
  gift->SetCommonInfo(
      {.itemList = "14#60:15#60:16#60", .outPutType = OutputType::dailyTask, .GetItem = true});
  gift->SetTitleStr("IDS_COMMON_GIFT_GET_RETURN");
  CurOpenWin = ReturnGiftWin = gift->Object();
  RenewJackpot();
}

Ref<SceneObject> MapScene::VersionCodeUpdate() {
  constexpr int kFromLevel = 3;
  Configure& settings = *Configure::instance();
  if (GameData::instance()->openedLevel < kFromLevel) return nullptr;
  if (Configure::cur_version_code < settings.s5_version_code && std::exchange(settings.isShowUpdate, false)) {
    store().SetText(Configure::string_another_day_update, Configure::Today());
    return OpenWindow(Configure::VersionUpdateTips(), "CanvasH");
  }
  const int old = store().GetInt(Configure::old_version_code);
  if (old == 0 || old >= Configure::cur_version_code) return nullptr;
  return OpenWindow(Configure::VersionUpdateGift(), "CanvasH");
}

// --- What levels bring ---

Ref<SceneObject> MapScene::ShowLevelGift(int level) {
  if (FreeGiftWin || !LevelGifts::IsWrapped(level)) return nullptr;
  const Goods goods = LevelGifts::Unwrap(level);
  if (const Ref<UILevel> node = NodeOf(level)) node->HidePassAwardObj();
  FreeGift3ButtonClick();
  if (FreeGiftWin) FreeGiftWin->Get<GiftControl>()->SetInfo(level, goods);
  return FreeGiftWin;
}

// A list that was left in the save comes with half an hour of lives.
Steps MapScene::AutoGetItem() {
  const std::string list = store().GetText(Configure::string_item_list);
  if (list.empty()) co_return;
  store().SetText(Configure::string_item_list, "");
  GameData::instance()->ItemsUpdate(EnumAll::ITEM_ID::LifeInfinite3, OutputType::level, 30);
  const Goods goods = Rewards::Grant(list, OutputType::level);
  if (goods.empty()) co_return;
  co_await Seconds(0.5);
  if (OpenOnce(GiftPopup)) co_await ShowCommonInfoWithFly(goods);
}

void MapScene::ShowPuzzleAdd() { Start(ShowCardsOfLevel(), "ShowPuzzleAdd"); }

// They were collected in the level. Their box would cover the pirates who come aboard, or what the
// player has opened over the bay meanwhile.
Steps MapScene::ShowCardsOfLevel() {
  Configure& settings = *Configure::instance();
  if (settings.AddPuzzle.empty()) co_return;
  co_await While([] {
    const GameData& player = *GameData::instance();
    const bool bayIsCovered = PopupManager::Instance()->All().size() > 1;
    return player.PirateKingId > 0 && (player.piratekingNumAdd > 0 || bayIsCovered);
  });
  Goods cards = Rewards::Read(std::exchange(settings.AddPuzzle, {}));
  if (cards.size() != settings.AddPuzzleIsNew.size()) co_return;
  for (std::size_t i = 0; i < cards.size(); ++i) cards[i].isNew = settings.AddPuzzleIsNew[i];
  RewardPopups::Show(cards);
}

// --- Filling the map's reward window ---

Steps MapScene::ShowCommonInfoWithFly(Goods goods) {
  co_await NextFrame();
  FillGift(GiftPopup, [&](GiftControl& gift) {
    gift.Show(goods, {.outPutType = OutputType::level, .noFly = true, .toCounters = true});
  });
}

Steps MapScene::ShowActivityInfo() {
  co_await NextFrame();
  FillGift(GiftPopup, [](GiftControl& gift) { gift.SetActivityInfo(); });
}

// --- A life on its way to the bar ---

void MapScene::InitAddLifeOne() { GameData::instance()->AdAddLifeOne = false; }

void MapScene::InitAddLifeOneWait(float waitTime) {
  After(waitTime, [this] { InitAddLifeOne(); }, "InitAddLifeOneWait2");
}

// --- Neither the game nor a tool calls these ---

Steps MapScene::ShowCommonInfo(std::string AwardList, OutputType outputtype) {
  co_await NextFrame();
  FillGift(GiftPopup, [&](GiftControl& gift) {
    gift.SetCommonInfo({.itemList = AwardList, .outPutType = outputtype, .GetItem = true});
  });
}
