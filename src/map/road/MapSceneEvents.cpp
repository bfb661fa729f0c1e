// What the map does when it hears something on the bus.
#include <algorithm>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/bus/EventNameConfig.h"
#include "core/windows/PopupOpener.h"
#include "events/season/SeasonBuyControl.h"
#include "map/MapWindows.h"
#include "map/hard/HardLevel.h"
#include "map/road/MapScene.h"
#include "map/road/Pass.h"
#include "shop/lives/Lives.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using EnumAll::OutputType;

namespace {

template <auto action>
void Do(MapScene& map, const Value&) {
  (map.*action)();
}

void Nothing(MapScene&, const Value&) {}

void ShowGiftWindow(MapScene& map, const Value& p) {
  map.FreeGift2ButtonClick(static_cast<OutputType>(p[0].Int()), p[1].Text(), p[2].Bool(), p[3].Text(),
                           p[4].Float(), p[5].Bool());
}

void ShowAward(MapScene& map, const std::string& award, OutputType source) {
  map.ActivityCollectAward(award, source);
  map.updateActivityIconListWait();
}

void OpenSeason(MapScene& map, const Value& p) {
  constexpr int kLastLevelOfAll = 121;  // after it only for those who are given seasons
  if (Configure::instance()->s5_ab_season == 0 && GameData::instance()->openedLevel > kLastLevelOfAll) return;
  map.ActivityButtonClick(p.Int(GameData::FirstSeason));
}

void OpenHardChapter(MapScene& map, const Value& p) {
  GameData::instance()->ChooseHardLevel = p.Record<HardLevel>();
  map.OpenHardLevelWin(p.Record<HardLevel>(), false);
}

void OpenFreeGift(MapScene& map, const Value&) {
  if (Configure::instance()->s5_ab_freegift_justgold == 1) return map.OnClickFreeGiftGold();
  map.FreeGiftButtonClick();
}

void ShowStarChest(MapScene& map, const Value&) {
  map.StarBtnObj->SetActive(true);
  map.updateStarAward();
}

// Events begin and end at midnight. The next season waits for the next map.
void ShowToday(MapScene& map, const Value&) {
  ActivityManager::instance()->OpenToday();
  map.UpdateBtnShow();
  map.updateActivityIconList();
}

// In the middle of a pass the figure is on its way.
void ComeBack(MapScene& map, const Value&) {
  if (GameData::instance()->CurrentSence == "MapScene" && !Pass::IsUnderWay())
    map.RefreshPersonPositionToCurrentLevel();
}

}  // namespace

const std::vector<MapScene::Answer>& MapScene::Answers() {
  using E = EventNameConfig;
  using M = MapScene;
  using P = const Value&;
  static const std::vector<Answer> answers = {
      // The bars.
      {E::EVENT_ANOTHER_DAY, ShowToday},
      {E::EVENT_UPDATE_MAPSENCE_COIN, Nothing},  // the purse counts by itself
      {E::EVENT_FROM_ADSERVICE_BAR_SHOW, [](M& map, P) { map.IsShowAdServiceEffect(true); }},
      {E::EVENT_FROM_ADSERVICE_BAR_HIDE, [](M& map, P) { map.IsShowAdServiceEffect(false); }},
      {E::EVENT_STAR_AWARD, ShowStarChest},
      {E::EVENT_StarFlyEndStarShow, Do<&M::RefthStar>},
      {E::EVENT_MAPSCENE_PIG_BUY, Do<&M::UpdateBtnShow>},
      {E::EVENT_MAPSCENE_LUCKSPIN_GETLIFE,
       [](M& map, P p) { map.ShowShootingEffect(p.Object<SceneObject>(), map.TopsLife, 1); }},
      {E::EVENT_MAPSCENE_LUCKSPIN_GETCOIN,
       [](M& map, P p) { map.ShowShootingEffect(p.Object<SceneObject>(), map.TopsGold, 0); }},

      // The road and its levels.
      {E::EVENT_BACKGROUND_ONAPPLICATION, ComeBack},
      {E::EVENT_OPEN_DAILYREWARDS,
       [](M& map, P) { map.Start(map.AutoOpenSevenDayGift(), "AutoOpenSevenDayGift"); }},
      {E::EVENT_OPEN_OBJECTIVESNEW, [](M& map, P p) { map.ObjectivesButtonClick(p.Int()); }},
      {E::EVENT_OPEN_OBJECTIVESNEW_DRAGON, Do<&M::ObjectivesDragonButtonClick>},
      {E::EVENT_GOTO_MAP_WITH_LEVEL, [](M& map, P p) { map.GoToHardLevelMap(p.Int(1)); }},
      {E::EVENT_GOTO_MAP_WITH_HARDLEVEL, [](M& map, P p) { map.GoToHardLevelMap(p.Record<HardLevel>()); }},
      {E::EVENT_MAPSCENE_OPEN_HARDLEVEL_BOX, Do<&M::HardLevelMoreButtonClick1>},
      {E::EVENT_OPEN_HARDLEVEL, OpenHardChapter},

      // Shops, gifts and settings.
      {E::EVENT_LIFEBUTTON_CLICK, [](M& map, P p) { map.LifeButtonClick(p.Bool()); }},
      {E::EVENT_OPEN_SHOP, Do<&M::ShopWinButtonClick>},
      {E::EVENT_COMMON_GIFT_SHOW, ShowGiftWindow},
      {E::EVENT_OPEN_FREEGIFT, OpenFreeGift},
      {E::EVENT_OPEN_SYSTEM_INFO, Do<&M::EditHeadInfo>},
      {E::EVENT_GOT_GDPR, Do<&M::OpenResetGDPRDlg>},

      // Events and tasks.
      {E::EVENT_ACTIVITY_RAINBOW_AWARD, [](M& map, P p) { ShowAward(map, p.Text(), OutputType::moon); }},
      {E::EVENT_ACTIVITY_SEASON_AWARD,
       [](M& map, P p) {
         ShowAward(map, p[1].Text(), p[0].Int() == 1 ? OutputType::season : OutputType::season_1);
       }},
      {E::EVENT_MAPSCENE_SEASON_OPEN, [](M& map, P) { map.Start(map.OpenSeasonPass(), "OpenSeasonPass"); }},
      {E::EVENT_MAPSCENE_SEASON_WINOPEN, OpenSeason},
      {E::EVENT_OPEN_PIRATE_KING, Do<&M::PirateKingClick>},
      {E::EVENT_PLAY_PIRATEKING_OPEN,
       [](M& map, P) { map.Start(map.PirateKingClickWait(), "PirateKingClickWait"); }},
      {E::EVENT_MAPSCENE_PIRATE_KING_OPEN, Nothing},
      {E::EVENT_OPEN_TASK, Do<&M::TasksButtonClick>},
      {E::EVENT_UPDATE_TASK, Do<&M::UpdateTask>},
      {E::EVENT_TASK_REDDOT_ADD, Nothing},
      {E::EVENT_GEOCACHING_SECONDSTART, [](M& map, P) { map.Start(map.Geocaching(), "Geocaching"); }},
      {E::EVENT_VOLCANO_OPEN, Do<&M::OpenVolcanoData>},
      {E::EVENT_VOLCANO_TIP, [](M& map, P) { map.Start(map.OfferVolcano(), "OfferVolcano"); }},
      {E::EVENT_VOLCANO_OPENLEVEL, Do<&M::OpenVolcanoLevel>},
  };
  return answers;
}

MapScene::EventList MapScene::Events() {
  EventList events;
  for (const Answer& answer : Answers()) events.push_back(answer.event);
  return events;
}

void MapScene::EventProcess(std::string_view cmd, const Value& p) {
  const auto answer = std::ranges::find(Answers(), cmd, &Answer::event);
  if (answer != Answers().end()) answer->action(*this, p);
}

// A season begins: its pass is offered.
Steps MapScene::OpenSeasonPass() {
  Configure& settings = *Configure::instance();
  if (settings.s5_ab_season == 0) co_return;
  co_await WinShown();
  co_await MapWindows::AllClosed();
  const GameData& player = *GameData::instance();
  const Row* season = player.GetActivityInfo(player.CurOpenSeasonId);
  settings.ActivityInfo = season ? *season : Row();
  CurOpenWin = OpenWindow(Configure::SeasonBuy(), "CanvasH");
  if (!CurOpenWin) co_return;
  if (const Ref<SeasonBuyControl> window = CurOpenWin->Get<SeasonBuyControl>()) window->ShowOpenBtn(1);
}

// A race may begin, or its time is up.
Steps MapScene::OfferVolcano() {
  co_await Until([] { return MapWindows::MayCome() && !Configure::instance()->HaveWaitOpen(); });
  OpenVolcanoDlg();
}

void MapScene::OpenVolcanoLevel() {
  if (!Lives::CanPlay()) {
    OpenWindow(Configure::ShopLifeWin(), "CanvasH");
    return;
  }
  ObjectivesButtonClick(LevelFactory::GetLevel(LevelFactory::CurrentLevel)->DifficultyLevelGrade);
}
