#include "events/volcano/VolcanoPanel.h"

#include "core/bus/EventNameConfig.h"
#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"
#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/scene/Scenes.h"
#include "events/RaceStage.h"
#include "events/volcano/VolcanHeads.h"
#include "events/volcano/VolcanoData.h"
#include "map/entry/ObjectivesNewControl.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Motion;
using engine::Vec2;

namespace {

const char* TitleOf(const VolcanoData& race) {
  if (race.ISTextEnd) return "IDS_VOLCANO_WIN_18";
  if (race.IsLose) return "IDS_VOLCANO_WIN_16";
  if (race.IsFulfill) return "IDS_VOLCANO_WIN_17";
  return race.PassLevel() == 0 ? "IDS_VOLCANO_WIN_9" : "IDS_VOLCANO_WIN_15";
}

}  // namespace

void VolcanoPanel::Created() {
  VolcanoData& race = *VolcanoData::Instance();
  if (!race.IsPass || !race.IsFulfill) race.SetLastTime();  // who arrives a little late has arrived
  ShowField();
  EndPeopleText->text = std::to_string(race.PeopleNum);
  LevelNum->text = std::to_string(race.nowPlassLevel);
  TitleText->Say(TitleOf(race));
}

void VolcanoPanel::ShowField() {
  const VolcanoData& race = *VolcanoData::Instance();
  for (int i = 0; const Look<Animator>& island : FloatingIsland)
    island->Object().SetActive(i++ >= race.nowPlassLevel);
  const int gone =
      race.IsFulfill ? static_cast<int>(headsPass.size()) - std::max(1, race.EndPeople) : race.nowPlassLevel;
  for (int i = 0; const Ref<VolcanHeads>& head : headsPass) head->Object().SetActive(i++ >= gone);
}

void VolcanoPanel::Started() {
  VolcanoData& race = *VolcanoData::Instance();
  PlayBtnObj->SetActive(std::exchange(race.IsShowOpenLevelbtn, false));
  const bool hasResult = race.IsLose || race.IsPass;
  if (std::exchange(race.IsGuide, false) && !hasResult) return ShowGuide();
  if (!hasResult) return PlayBtnObj->SetActive(!race.IsFulfill);

  for (const Ref<VolcanHeads>& head : headsClass) head->Object().SetActive(true);
  if (race.IsLose) {
    headsClass.front()->Object().SetActive(false);
    headsPass.back()->Object().SetActive(false);
    race.SetOpen(false);
  } else {
    headsClass.back()->Object().SetActive(false);
    isClose = race.IsFulfill;
  }
  race.IsPass = false;
  Start(LevelAnima(race.nowPlassLevel, race.PassLevel()), "LevelAnima");
}

void VolcanoPanel::Update() {
  VolcanoData& race = *VolcanoData::Instance();
  if (!race.IsFulfill) race.SetLastTime();
  const bool isOver = race.ActivityState == VolcanoData::TimedOut;
  if (isOver && PlayBtnObj->ActiveSelf()) OnCloseBtn();  // a level would bring no jump any more
  TimeText->text = race.LastTime();
  TimeText->Object().Parent()->SetActive(race.nowPlassLevel < VolcanoData::kStages);
}

Steps VolcanoPanel::LevelAnima(int from, int to) {
  VolcanoData& race = *VolcanoData::Instance();
  co_await Seconds(0.5);
  CountUp(EndPeopleText, std::exchange(race.PeopleNum, race.ClossPeople), race.ClossPeople, 0.5);
  if (!race.IsLose) CountUp(LevelNum, from, to, 0.5);
  for (const Ref<VolcanHeads>& head : headsPass) {
    if (!head->Object().ActiveSelf()) continue;
    SoundManager::current()->PlaySound("VolcanoHeadTiaoSound");
    head->Start(head->EndAnima(to - 1, true));
    co_await Seconds(0.1);
  }
  for (const Ref<VolcanHeads>& head : headsClass) head->StepDown();
  co_await FloatingIsland.at(static_cast<std::size_t>(to))->Play("Island_Hit");
  for (const Ref<VolcanHeads>& head : headsPass) head->IdleAnima();
  co_await Seconds(0.5);

  SoundManager::current()->PlaySound("VolcanoHeadTiaoSound");
  for (const Ref<VolcanHeads>& head : headsClass) head->Start(head->EndAnima(from, false));
  co_await Seconds(1.5);
  for (int left = from; left < to; ++left)
    FloatingIsland.at(static_cast<std::size_t>(left))->Play("Island_Die");
  if (isClose) OpenReward();
  race.nowPlassLevel = race.PassLevel();
  GoOnBtnObj->SetActive(!PlayBtnObj->ActiveSelf());
}

void VolcanoPanel::OpenReward() {
  isClose = false;
  VolcanoData::Instance()->SetOpen(false);
  OpenWindow(Configure::VolcanoClosing(), Object().Parent()->Name());
}

void VolcanoPanel::OnCloseBtn() {
  VolcanoData& race = *VolcanoData::Instance();
  race.PeopleNum = race.ClossPeople;
  if (isClose) return OpenReward();
  if (race.LevelLost && !LeaveLevel()) return;
  race.nowPlassLevel = race.PassLevel();
  Get<Popup>()->Close();
}

// False: not while the curtain is down.
bool VolcanoPanel::LeaveLevel() {
  GameData& player = *GameData::instance();
  if (engine::scenes().Name() != "PlayNew") return true;
  if (player.IsLoadingShow) return false;
  SceneTransition& door = *Get<SceneTransition>();
  door.scene = player.GetLevelMapName(player.ChooseMap);
  door.PerformTransition();
  return true;
}

// Only the newest level counts.
void VolcanoPanel::OnPlayBtn() {
  if (ObjectivesNewControl::IsOpen()) return;
  ChooseLevel({});
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_VOLCANO_OPENLEVEL);
}

void VolcanoPanel::Destroyed() {
  VolcanoData& race = *VolcanoData::Instance();
  race.IsPlayAppear = false;
  if (!race.IsFulfill) return;
  race.share = {};
  race.SetActivityState(VolcanoData::Finished);
  race.SetLastTime();
}

void VolcanoPanel::ShowGuide() {
  const bool isOver = BtnMaskCount >= std::ssize(GuideTest);
  for (int step = 0; const Look<SceneObject>& words : GuideTest) words->SetActive(step++ == BtnMaskCount);
  MaskIcon->SetActive(!isOver);
  PlayBtnObj->SetActive(isOver);
}

void VolcanoPanel::OnMaskBtn() {
  ++BtnMaskCount;
  ShowGuide();
}

// --- Its parts ---

namespace {

constexpr Vec2 kIslands[] = {{-250, -580}, {210, -560}, {330, -300}, {-40, -280},
                             {-350, -90},  {10, -20},   {350, 90},   {-20, 250}};

void AddIslands(SceneObject& window, VolcanoPanel& panel) {
  static const engine::ClipTable clips = {
      {.name = "Island_Hit", .length = 0.4, .motion = {Motion::Squash(0.12f)}},
      {.name = "Island_Die",
       .length = 0.8,
       .motion = {Motion::SlideOut({0, -70}), Motion::FadeOut()},
       .end = engine::AtEnd::Hide}};
  for (const Vec2 at : kIslands) {
    const bool isGoal = std::ssize(panel.FloatingIsland) == VolcanoData::kStages;
    engine::Image& island = AddPicture(window, "Island", {.at = at + Vec2{0, -50}, .size = {350, 250}},
                                       isGoal ? "volcano/island_goal" : "volcano/island");
    island.Object().SetSiblingIndex(1);  // the farther behind the nearer
    if (isGoal) {
      AddRays(island, {0, 160}, 480);
      AddPicture(island, "Pot", {.at = {0, 160}, .size = {270, 270}}, "shop/coins_6");
      AddFigure(island, "Coins", {.at = {0, -40}, .size = {240, 80}}).text =
          std::to_string(VolcanoData::kPot);
    } else if (!panel.FloatingIsland.empty()) {
      AddFigure(island, "Stage", {.at = {0, -30}, .size = {90, 60}}, 46).text =
          std::to_string(panel.FloatingIsland.size());
    }
    panel.FloatingIsland.emplace_back(island.Object().Add<Animator>().Use(clips));
  }
}

// `seat` is its place on every island; who falls lands in the lava on the way to the next.
VolcanHeads& AddJumper(SceneObject& window, Vec2 seat, bool isPlayer, bool falls) {
  const Vec2 here = kIslands[VolcanoData::Instance()->nowPlassLevel];
  VolcanHeads& head = VolcanHeads::Of(AddHead(window, here + seat, isPlayer ? 104 : 76, isPlayer), isPlayer);
  for (int stage = 0; stage < VolcanoData::kStages; ++stage) {
    const Vec2 from = kIslands[stage], to = kIslands[stage + 1];
    const Vec2 end = falls ? (from + to) * 0.5f + Vec2{seat.x * 0.5f, -120} : to + seat;
    head.vectors.push_back({end.x, end.y});
  }
  head.Object().SetActive(!falls);
  return head;
}

void AddField(SceneObject& window, VolcanoPanel& panel) {
  constexpr Vec2 kPlayer{0, 30};
  for (const Vec2 seat : {Vec2{0, 140}, {-66, 132}, {66, 132}, {-130, 100}, {130, 100}})
    panel.headsClass.emplace_back(AddJumper(window, seat, false, true));
  for (const Vec2 seat :
       {Vec2{0, 112}, {-92, 92}, {92, 92}, {-40, 88}, {40, 88}, {-124, 48}, {124, 48}, {-78, 26}, {78, 26}})
    panel.headsPass.emplace_back(AddJumper(window, seat, false, false));
  panel.headsPass.emplace_back(AddJumper(window, kPlayer, true, false));
  panel.headsClass.emplace_back(AddJumper(window, kPlayer, true, true));
}

void AddStanding(SceneObject& signs, VolcanoPanel& panel) {
  panel.TitleText =
      AddWords(signs, "Standing", {.anchor = ui::kTop, .at = {0, -350}, .size = {940, 120}}, "", 46)
          .Get<LocalizationText>();
  const auto counter = [&](const char* name, float x, float width, const char* picture) -> engine::Text& {
    return AddCounter(signs, name, {.anchor = ui::kTop, .at = {x, -240}, .size = {width, 84}}, picture);
  };
  const auto outOf = [](engine::Text& count, int all) -> engine::Text& {
    engine::UiRect::Of(count.Object())->place = {.at = {-30, 0}, .size = {100, 70}};
    count.style.align = engine::Align::Right;
    ui::AddText(*count.Object().Parent(), "All", {.at = {78, 0}, .size = {112, 70}},
                "/" + std::to_string(all), {.size = 46, .outlineWidth = 5, .align = engine::Align::Left});
    return count;
  };
  panel.LevelNum = outOf(counter("Stages", -350, 300, "volcano/island"), VolcanoData::kStages);
  panel.TimeText = counter("Time", 0, 330, "ui/clock");
  panel.EndPeopleText = outOf(counter("Players", 350, 320, "profile/face_2"), VolcanoData::kPlayers);
}

void AddGuide(SceneObject& window, VolcanoPanel& panel) {
  struct Step {
    const char* words;
    Vec2 finger;
  };
  engine::Image& mask =
      ui::AddImage(window, "GuideMask", ui::Filling(), {}, engine::Color::Rgb(0x0b0628, 0.3f));
  mask.Object().Add<engine::Button>().onClick.Add(&panel, &VolcanoPanel::OnMaskBtn);
  panel.MaskIcon = Hidden(mask);
  for (const Step& step : {Step{"IDS_VOLCANO_GUIDE_1", kIslands[1]},
                           {"IDS_VOLCANO_GUIDE_2", {-20, -700}},
                           {"IDS_VOLCANO_GUIDE_3", kIslands[VolcanoData::kStages]}}) {
    engine::UiRect& page = ui::AddRect(mask, "Step", {});
    engine::Image& card =
        ui::AddImage(page, "Card", {.at = {0, -200}, .size = {940, 300}}, "ui/window_panel");
    card.catchesTouches = false;
    AddPicture(card, "Dragon", {.at = {-320, 10}, .size = {220, 220}}, "ui/dragon_idle");
    AddWords(card, "Words", {.at = {110, 0}, .size = {600, 220}}, step.words, 44);
    LetFloat(
        AddPicture(page, "Hand", {.at = step.finger, .size = {170, 170}, .pivot = {0.2f, 0.9f}}, "ui/hand"));
    panel.GuideTest.emplace_back(page.Object());
  }
}

}  // namespace

void BuildVolcanoPanel(SceneObject& window) {
  BuildSceneryWindow(window, "volcano/lake");
  window.Add<SceneTransition>();
  VolcanoPanel& panel = window.Add<VolcanoPanel>();
  AddIslands(window, panel);
  AddField(window, panel);
  SceneObject& signs = AddSigns(window);
  AddStanding(signs, panel);
  constexpr ui::Place kFoot{.anchor = ui::kBottom, .at = {0, 110}, .size = {520, 150}};
  AnimatedButton& play = AddGoldButton(signs, "RacePlayBtn", kFoot, "IDS_PLAY");
  play.onClick.Add(&panel, &VolcanoPanel::OnPlayBtn);
  panel.PlayBtnObj = Hidden(play);
  AnimatedButton& goOn = AddGoldButton(signs, "RaceGoOnBtn", kFoot, "IDS_COMMON_CONTINUE");
  goOn.onClick.Add(&panel, &VolcanoPanel::OnCloseBtn);
  panel.GoOnBtnObj = Hidden(goOn);
  AddRaceTitle(window, "IDS_VOLCANO_TITLE", [&panel] { panel.OnCloseBtn(); });
  AddGuide(window, panel);
}
