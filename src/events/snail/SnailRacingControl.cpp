#include "events/snail/SnailRacingControl.h"

#include "board/LevelFactory.h"
#include "core/tables/JsonLoader.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Templates.h"
#include "engine/ui/WideImage.h"
#include "events/RaceStage.h"
#include "events/Scenery.h"
#include "events/snail/SnailControl.h"
#include "events/snail/SnailFloorControl.h"
#include "events/snail/SnailRacingShopLifeControl.h"
#include "hud/windows/SeasonTipsControl.h"
#include "shop/rewards/RewardPopups.h"
#include "state/ChosenLevel.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using E = EventNameConfig;
using engine::Tween;

namespace {

// Heights count from the middle of the tower's picture.
constexpr float GROUND_Y = -6238, TOWER_FIRST_FLOOR_HEIGHT = 800, TOWER_FLOOR_HEIGHT = 1160;
constexpr float TOWER_GROUND_Y = 6926;  // scrolled so far, the ground is in view
constexpr double snial_uptime = 2;

SnailRacingData& Race() { return Configure::instance()->GetSnailRacingData(); }

float HeightOf(int floor) { return floor == 1 ? TOWER_FIRST_FLOOR_HEIGHT : TOWER_FLOOR_HEIGHT; }

float HeightBelow(int floor) {
  return floor <= 1 ? 0 : TOWER_FIRST_FLOOR_HEIGHT + TOWER_FLOOR_HEIGHT * static_cast<float>(floor - 2);
}

float GetContentY(int floor) { return TOWER_GROUND_Y - HeightBelow(floor); }

float GetSnailPosY(const SnailRacingDataTemp& snail) {
  const int floor = snail.curFloorIndex;
  const float share = floor > Race().maxCount ? 0 : Race().ShareOfFloor(floor, snail.curFloorProgress);
  return GROUND_Y + HeightBelow(floor) + share * HeightOf(floor);
}

// The bubble of a chest at the upper edge of the screen.
void HangBelow(SceneObject& tips) {
  constexpr float kChest = 260;
  engine::UiRect::Of(tips)->place.at.y -= kChest;
  engine::Vec2& bubble = engine::UiRect::Of(*tips.Child("Bubble"))->place.at;
  engine::Vec2& tail = engine::UiRect::Of(*tips.Child("Tail"))->place.at;
  bubble.y = -bubble.y;
  tail.y = -tail.y;
  tips.Child("Tail")->SetLocalRotation(180);
}

}  // namespace

SnailRacingControl::SnailRacingControl()
    : Subscriber(
          {E::EVENT_LIFEBAR_ACT_UPDATE, E::EVENT_OPEN_SNAILRACING_TIP, E::EVENT_GET_SNAILRACINT_AWARD}) {}

void SnailRacingControl::Started() {
  SnailRacingData& race = Race();
  _race = ActivityManager::instance()->DragonId;
  if (race.PassLevel == SnailRacingData::Outcome::None) race.TakeSnapshot();
  _shown = race.LastShowData;
  InitFloor();
  InitContentY();
  InitSnail();
  CheckChanged();
  RefreshLife();
  UpdateTimeText();
  Every(1, [this] {
    UpdateTimeText();
    RefreshLife();
  });
}

void SnailRacingControl::InitFloor() {
  for (const Ref<SnailFloorControl>& floor : snailFloorCtrlArray) floor->Init(_shown.curFloorProgress);
}

void SnailRacingControl::InitContentY() { ScrollTo(GetContentY(_shown.curFloorIndex)); }

void SnailRacingControl::InitSnail() {
  snail->Object().SetLocalPosition({snail->Object().LocalPosition().x, GetSnailPosY(_shown)});
  snail->Init(_shown.BalloonCount, _shown.curFloorProgress == 0, Race().IsTop());
}

void SnailRacingControl::Update() {
  if (_race != ActivityManager::instance()->DragonId) return Get<Popup>()->Close();  // another has begun
  constexpr float kTopInView = -4300;
  const float y = scrollView->Position().y;
  HelpObj->SetActive(y > kTopInView && !Race().IsGet(Race().maxCount));
  bg1Content->SetLocalPosition({0, (y - TOWER_GROUND_Y) * 0.1f});
  bg2Content->SetLocalPosition({0, (y - TOWER_GROUND_Y) * 0.05f});
}

void SnailRacingControl::EventProcess(std::string_view cmd, const Value& p) {
  if (cmd == E::EVENT_LIFEBAR_ACT_UPDATE) RefreshLife();
  if (cmd == E::EVENT_OPEN_SNAILRACING_TIP) ShowTips(p);
  if (cmd == E::EVENT_GET_SNAILRACINT_AWARD) GetAward(p[0].Int());
}

void SnailRacingControl::UpdateTimeText() {
  const ActivityManager& events = *ActivityManager::instance();
  timeText->text = GameData::ChangeTimeToString(events.GetActivityTime(events.DragonId));
}

void SnailRacingControl::RefreshLife() {
  for (int i = 0; const Look<SceneObject>& heart : lifeAct)
    heart->SetActive(i++ < Configure::instance()->lifeAct);
}

Ref<SnailFloorControl> SnailRacingControl::GetSnailFloorCtrl(int floor) const {
  for (const Ref<SnailFloorControl>& each : snailFloorCtrlArray) {
    if (each->platformIndex == floor) return each;
  }
  return nullptr;
}

void SnailRacingControl::ScrollTo(float y) {
  const float highest = scrollView->Get<engine::UiRect>()->Height() - TOWER_GROUND_Y;
  scrollView->SetPosition({0, std::max(y, highest)});
}

// --- What the last level did ---

void SnailRacingControl::CheckChanged() {
  using enum SnailRacingData::Outcome;
  const SnailRacingData::Outcome outcome = std::exchange(Race().PassLevel, None);
  if (outcome == Won) Climb();
  if (outcome == Lost) Sink();
}

int SnailRacingControl::GetBallonChanged() const {
  return Race().curFloorIndex < _shown.curFloorIndex ? -1 : Race().BalloonCount - _shown.BalloonCount;
}

void SnailRacingControl::ChangeBalloon() { snail->SetBalloonChanged(GetBallonChanged()); }

void SnailRacingControl::Climb() {
  snail->SetMoveSpeed(1);
  Tween::MoveLocalY(snail, GetSnailPosY(Race()), snial_uptime)
      .Ease(engine::Ease::InOutQuad)
      .OnDone(this, [this] {
        snail->SetOnGround(false);
        if (GetBallonChanged() > 0) snail->PlayBalloonAdd(Race().IsTop());
      });
  MoveBar(snial_uptime / 2);
}

void SnailRacingControl::Sink() {
  MoveBar(0.5);
  if (GetBallonChanged() < 0) return ChangeBalloon();
  snail->PlayBalloonMiss(_shown.BalloonCount);  // the last, and the next three are counted already
  Tween::MoveLocalY(snail, GetSnailPosY(Race()), 1).Ease(engine::Ease::InOutCubic).OnDone(this, [this] {
    snail->SetOnGround(true);
    snail->PlayBalloonAdd(Race().IsTop());
  });
}

void SnailRacingControl::MoveBar(double seconds) {
  const Ref<SnailFloorControl> floor = GetSnailFloorCtrl(_shown.curFloorIndex);
  if (!floor) return;
  const int progress = Race().curFloorProgress;
  const bool isComplete = progress >= floor->floorInfo->maxCount;
  Tween::Value(floor, floor->slider->filled, Race().ShareOfFloor(floor->platformIndex, progress), seconds,
               [floor](float share) { floor->UpdateSlider(share); })
      .Ease(engine::Ease::Linear)
      .OnDone(this, [floor, progress, isComplete] { floor->UpdteFloorIndexText(progress, isComplete); });
  if (!isComplete) return;
  Tween::Value(this, scrollView->Position().y, GetContentY(floor->platformIndex + 1), seconds,
               [this](float y) { ScrollTo(y); })
      .Ease(engine::Ease::Linear);
}

// --- The chests ---

void SnailRacingControl::GetAward(int floor) {
  SnailRacingData& race = Race();
  const Ref<SnailFloorControl> control = GetSnailFloorCtrl(floor);
  if (!control || floor >= race.curFloorIndex || race.IsGet(floor)) return;
  race.Set_AwardList(floor);
  RewardPopups::Give(control->floorInfo->Award, EnumAll::OutputType::pirateGift);
  control->UpdateChest(SnailFloorControl::chestState::opened);
}

void SnailRacingControl::ShowTips(const Value& p) {
  const Ref<SceneObject> anchor = p[0].Object<SceneObject>();
  if (!anchor || p.Items().size() != 2) return;
  const std::size_t items = Rewards::Read(p[1].Text()).size();
  const std::string_view bubble = items <= 3   ? Configure::DailyTaskTips3()
                                  : items == 4 ? Configure::DailyTaskTips4()
                                               : Configure::DailyTaskTips5();
  const Ref<SceneObject> tips = engine::Instantiate(bubble, {.parent = anchor.get()});
  if (!tips) return;
  tips->Get<SeasonTipsControl>()->SetInfo(p[1].Text());
  LiftOutOfList(*tips);
  constexpr float kHeight = 320;
  if (tips->LocalPosition().y + kHeight > tips->Parent()->Get<engine::UiRect>()->Height() / 2)
    HangBelow(*tips);
}

// --- The buttons ---

void SnailRacingControl::StartGame() {
  constexpr int kFirstReportId = 25001;
  SnailRacingData& race = Race();
  const SnailRacingFloorInfo* floor = race.Get_FloorInfo(race.curFloorIndex);
  if (!floor || floor->Levels.empty() || race.IsTop()) return;
  if (Configure::instance()->lifeAct < 1) return LifeShopClick();

  const auto step = static_cast<std::size_t>(race.curFloorProgress - floor->minCount);
  const int currentLevel = floor->Levels[std::min(step, floor->Levels.size() - 1)];
  ChooseLevel({.kind = LevelKind::Snail,
               .number = currentLevel,
               .name = std::to_string(race.curFloorProgress + 1),
               .reportedAs = kFirstReportId + race.curFloorProgress});
  EventSystem::PushDelayEvent(E::EVENT_OPEN_OBJECTIVESNEW_DRAGON);
  race.TakeSnapshot();
}

void SnailRacingControl::CloseWin() {
  ChooseLevel({});
  Race().TakeSnapshot();
  Get<Popup>()->Close();
}

void SnailRacingControl::LifeShopClick() {
  if (!lifeActBuyWin) lifeActBuyWin = OpenWindow(Configure::SnailRacingShopLife(), "CanvasH");
}

void SnailRacingControl::HelpClick() { OpenWindow(Configure::SnailRacingHelp(), "CanvasH"); }

// --- Its parts ---

namespace {

// A tall window also shows what lies below it: the same, upside down.
void AddGround(SceneObject& parent, std::string_view name, ui::Place place, const std::string& sprite) {
  for (const float up : {1.f, -1.f}) {
    engine::Image& ground = ui::AddWideImage(parent, name, place, sprite, 2);
    ground.catchesTouches = false;
    ground.Object().SetLocalScale({1, up, 1});
    place.at.y -= place.size.y;
  }
}

void AddSky(SceneObject& window, SnailRacingControl& race) {
  SceneObject& sky = ui::AddRect(window, "Sky", {}).Object();
  race.bg2Content = ui::AddRect(sky, "Far", {}).Object();
  AddGround(*race.bg2Content, "Hills", {.at = {0, -560}, .size = {1080, 1000}}, "snail/hills");
  race.bg1Content = ui::AddRect(sky, "Near", {}).Object();
  for (float y = -200; y < 2200; y += 260)
    AddPicture(*race.bg1Content, "Cloud", {.at = {0, y}, .size = {480, 180}}, "map/cloud")
        .Object()
        .Add<SnailRacingCloundMove>();
}

void AddTower(SceneObject& window, SnailRacingControl& race) {
  constexpr float kLowered = -400;  // so that a whole floor and its chest fit below the title
  race.scrollView = ui::AddScrollView(window, "Tower", ui::Filling());
  engine::UiRect& content = *race.scrollView->content;
  content.place = {.anchor = ui::kBottom, .at = {0, TOWER_GROUND_Y}, .size = {1080, 2 * TOWER_GROUND_Y}};
  ui::AddImage(content, "Grip", ui::Filling(), {}, engine::Color::Rgb(0, 0));
  SceneObject& tower = ui::AddRect(content, "Floors", {.at = {0, kLowered}}).Object();
  for (const auto& [id, floor] : JsonLoader::instance()->DragonLevelDict) {
    race.snailFloorCtrlArray.emplace_back(
        AddSnailFloor(tower, floor, GROUND_Y + HeightBelow(id), HeightOf(id), id == Race().maxCount));
  }
  AddGround(tower, "Meadow", {.at = {0, GROUND_Y - 160}, .size = {1080, 440}}, "snail/meadow");
  race.snail = AddSnail(tower, -330);
  race.snail->StartBtn->Get<engine::Button>()->onClick.Add(&race, &SnailRacingControl::StartGame);
}

void AddLives(SceneObject& signs, SnailRacingControl& race) {
  if (Race().IsTop()) return;  // there is nothing left to play with them
  engine::Image& well =
      AddWell(signs, "SnailLives", {.anchor = ui::kBottomRight, .at = {-210, 70}, .size = {370, 96}});
  well.Object().Add<engine::Button>().onClick.Add(&race, &SnailRacingControl::LifeShopClick);
  for (const float x : {-125.f, -45.f, 35.f}) {
    const ui::Place place{.at = {x, 0}, .size = {76, 76}};
    AddPicture(well, "Spent", place, "snail/life").color = engine::Color::Rgb(0, 0.5f);
    race.lifeAct.emplace_back(AddPicture(well, "Life", place, "snail/life").Object());
  }
  AddPicture(well, "Add", {.at = {130, 0}, .size = {76, 76}}, "map/add");
}

void BuildTower(SceneObject& window) {
  BuildSceneryWindow(window, "snail/sky");
  SnailRacingControl& race = window.Add<SnailRacingControl>();
  AddSky(window, race);
  AddTower(window, race);
  SceneObject& signs = AddSigns(window);
  AddLives(signs, race);
  race.timeText =
      AddCounter(signs, "Time", {.anchor = ui::kTopLeft, .at = {180, -240}, .size = {320, 84}}, "ui/clock");
  engine::Image& hint = AddPicture(
      signs, "AtTheTop", {.anchor = ui::kTopRight, .at = {-84, -260}, .size = {140, 140}}, "ui/button_round");
  AddPicture(hint, "Dragon", ui::Filling(22), "ui/dragon_doze");
  AddPicture(hint, "Chest", {.at = {-40, -46}, .size = {76, 76}}, "shop/chest_3");
  LetFloat(hint, 6);
  race.HelpObj = hint.Object();
  AddRaceTitle(window, "IDS_SNAIL_TITLE", [&race] { race.CloseWin(); });
  AddHelpButton(window).onClick.Add(&race, &SnailRacingControl::HelpClick);
}

void BuildRules(SceneObject& window) {
  const Scenery scenery = BuildHelp(window, {"IDS_SNAIL_TITLE", "snail/lookout"},
                                    {{"snail/snail", "IDS_SNAIL_HELP_1"},
                                     {"ui/balloons_3", "IDS_SNAIL_HELP_2"},
                                     {"snail/life", "IDS_SNAIL_HELP_4"},
                                     {"shop/chest_2", "IDS_SNAIL_HELP_3"}});
  AddPicture(scenery.picture, "Balloons", {.at = {-190, 50}, .size = {200, 200}}, "ui/balloons_3");
  AddPicture(scenery.picture, "Snail", {.at = {-165, -95}, .size = {200, 160}}, "snail/snail");
}

}  // namespace

void AddSnailTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::SnailRacingPopup()), BuildTower);
  templates.Add(std::string(Configure::SnailRacingHelp()), BuildRules);
  templates.Add(std::string(Configure::SnailRacingShopLife()), BuildSnailLifeShop);
}
