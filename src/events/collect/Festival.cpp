#include "events/collect/Festival.h"

#include <algorithm>

#include "board/LevelFactory.h"
#include "core/sound/SoundManager.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "engine/ui/Text.h"
#include "events/collect/CollectActivityControl.h"
#include "map/MapWindows.h"
#include "map/road/MapScene.h"
#include "services/adverts/Videos.h"
#include "shop/rewards/RewardPopups.h"
#include "state/cloud/CloudMarks.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using E = EventNameConfig;
using EnumAll::OutputType;

// --- Lanterns ---

void Festival::AddFromLevel(int lanterns) {
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  player.SaveFestivalCollect(player.GetFestivalCollect() + lanterns);
  settings.AddDayDropNum(std::clamp(settings.DropCollectInfo.DayMax - settings.CurDayDrop, 0, lanterns));
  engine::store().SetInt(Configure::festival_collect_day, settings.CurDayDrop);
  brought = brought + lanterns;
}

void Festival::AdServiceVideoBack() {
  Configure& settings = *Configure::instance();
  if (settings.DropCollectInfo.AdsAward.empty()) return;
  engine::store().SetInt(Configure::string_video_times_festival, ++settings.FestivalAdsTimes);
  RewardPopups::GiveInBox({.itemList = settings.DropCollectInfo.AdsAward, .outPutType = OutputType::level});
}

void GameDataAlbum::AddFestivalCollectByLevel() {
  const Configure& settings = *Configure::instance();
  if (!settings.IsCollectActCommon || settings.CurLevelCollect < 1) return;
  Festival::AddFromLevel(settings.CurLevelCollect);
  GameData::instance()->SendOutput(OutputType::level, Festival::kLogItem, settings.CurLevelCollect,
                                   LevelFactory::CurrentLevel);
}

namespace {

// Lanterns would buy nothing any more. The table may have fewer gifts than there are places.
bool IsSoldOut() {
  const Configure& settings = *Configure::instance();
  const auto isTaken = [](int ware) { return ware != 0; };
  if (settings.FestivalExchange.empty() || !std::ranges::all_of(settings.FestivalExchange, isTaken))
    return false;
  for (int gift = 0; gift < std::ssize(settings.FestivalGift); ++gift) {
    const bool exists = GameData::instance()->GetCollectShopGiftNeedNum(gift) > 0;
    if (exists && settings.FestivalGift.at(static_cast<std::size_t>(gift)) != CollectActivityGift::Taken)
      return false;
  }
  return true;
}

}  // namespace

// One that was closed never opens again: a clock set back would sell its goods twice.
int GameDataAlbum::GetCollectActivityTime() const {
  const Configure& settings = *Configure::instance();
  const CollectActivityData& period = settings.DropCollectInfo;
  const bool runs = GameData::current->openedLevel >= period.OpenLevel &&
                    settings.LastCollectId != period.Id && GameData::ActHaveTime(period.StartTime) == 0;
  return runs && !IsSoldOut() ? GameData::ActHaveTimeInt(period.EndTime) : 0;
}

// --- The end ---

namespace {

// Coins that still fly to the purse would seem to come from this window.
Steps TellOfTheEnd(int lanterns, Good coins) {
  co_await NextFrame();
  co_await MapScene::instance->WinShown();
  co_await MapWindows::AllClosed();
  if (const Ref<SceneObject> window = OpenWindow(Festival::kEndWindow, "CanvasH"))
    window->Get<CollectActivityWindow2>()->SetInfo(lanterns, coins);
}

}  // namespace

// Who has never held a lantern or bought anything is not told of it.
void Configure::OpenFestivalEndWindow() {
  constexpr int kLanternsACoin = 10, kMostCoins = 99;
  GameData& player = *GameData::instance();
  const int lanterns = player.GetFestivalCollect();
  if (lanterns == 0 && FestivalGiftGetNum == 0) return;
  const int coins = std::min(lanterns / kLanternsACoin, kMostCoins);
  const CloudMarks::ByItself quiet;
  player.SaveFestivalCollect(0);
  player.EarnPlayerCoin(coins);
  const Good gold{
      .item = EnumAll::ITEM_ID::Gold, .count = coins, .incoming = Incoming(EnumAll::ITEM_ID::Gold, coins)};
  if (MapScene::instance) MapScene::instance->Start(TellOfTheEnd(lanterns, gold), "TellOfTheEnd");
}

void CollectActivityWindow2::SetInfo(int lanterns, const Good& coins) {
  festivalCollectText->text = std::to_string(lanterns);
  goldText->text = std::to_string(coins.count);
  addGold = coins;
}

void CollectActivityWindow2::CloseFun() {
  if (addGold.count > 0) RewardPopups::Show({std::exchange(addGold, {})});
  Get<Popup>()->Dismiss();
}

// --- On the map ---

CollectCommonControl::CollectCommonControl() : Subscriber({E::EVENT_LOOK_VIDEO_BACK_STRING}) {}

void CollectCommonControl::Created() {
  Configure::instance()->IsCollectActCommon = GameData::instance()->GetCollectActivityTime() > 0;
}

void CollectCommonControl::Started() {
  Configure::instance()->CheckCollectActivityEnd();
  Refresh();
  Every(1, [this] { Refresh(); });
  if (Festival::brought > 0) Start(ShowGain(Festival::brought), "ShowGain");
  Festival::brought = 0;
}

void CollectCommonControl::EventProcess(std::string_view, const Value& p) {
  if (p.Text() == Festival::kVideoTag) Festival::AdServiceVideoBack();
}

// One that ends by the calendar still pays for a level whose window has promised lanterns.
void CollectCommonControl::Refresh() {
  Configure& settings = *Configure::instance();
  if (IsSoldOut()) settings.IsCollectActCommon = false;
  CollectBtn->SetActive(settings.IsCollectActCommon && GameData::instance()->GetCollectActivityTime() > 0);
  VideoObj->SetActive(GameData::instance()->HaveFestivalAdsTimes() && Videos::IsReady());
}

Steps CollectCommonControl::ShowGain(int lanterns) {
  co_await Seconds(1);
  AddNumText->text = "+" + std::to_string(lanterns);
  AddEffect->SetActive(true);
  co_await Seconds(1);
  AddEffect->SetActive(false);
  SoundManager::current()->PlayRainbowSound(0);
  Action2->Play("Collectget");
}

// --- After a level ---

CollectCoinBar::CollectCoinBar() : Subscriber({E::EVENT_LOOK_VIDEO_BACK}) {}

void CollectCoinBar::ClickVideo() {
  VideoBtn->SetActive(false);
  _asked = Videos::Show("CollectDouble");
  Start(OfferAgain(), "OfferAgain");
}

Steps CollectCoinBar::OfferAgain() {
  co_await Videos::OneIsOver();
  VideoBtn->SetActive(!JuseOne);
}

void CollectCoinBar::EventProcess(std::string_view, const Value&) {
  if (!_asked || std::exchange(JuseOne, true)) return;
  Configure& settings = *Configure::instance();
  const int lanterns = settings.CurLevelCollect;
  Festival::AddFromLevel(lanterns);
  settings.AddLevelCollectNum(lanterns);
  Start(AddEffect(lanterns, 2 * lanterns), "AddEffect");
}

Steps CollectCoinBar::AddEffect(int from, int to) {
  SoundManager::current()->CollectTargetAudio();
  for (int shown = from; shown <= to; ++shown) {
    Num->text = std::to_string(shown);
    co_await NextFrame();
  }
  co_await Seconds(1);
  EventSystem::PushDelayEvent(E::EVENT_CLOSE_LEVELENDWINDOW);
}
