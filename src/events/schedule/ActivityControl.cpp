/*
 * Runs a side button of the map for one event: its countdown, its dot of waiting rewards and the
 * flight of what a level dropped. AddActivityControl builds the parts and sets the id, by which
 * the table row is then looked up. A tick each second refreshes the time, and an event from the
 * bus refreshes either the dot or the time. UpdateTime stores the seconds left first, since the
 * texts and the season's end are both worked out from them.
 */
#include "events/schedule/ActivityControl.h"

#include <fmt/format.h>

#include "core/sound/SoundManager.h"
#include "core/tables/ActivityRow.h"
#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "map/bars/MapBars.h"
#include "map/road/MapScene.h"
#include "state/save/GameData.h"

using E = EventNameConfig;
using engine::Motion;

ActivityControl::ActivityControl()
    : Subscriber(
          {E::EVENT_MAPSCENE_SEASON_GET, E::EVENT_BACKGROUND_ONAPPLICATION, E::EVENT_MAPSCENE_SEASON_OPEN}) {}

void ActivityControl::Started() {
  if (ShowCheck && !GameData::instance()->ActivityIsOpen(ActivityId)) return HideBtn();
  UpdateActInfo(ActivityId);
  Tick();
}

void ActivityControl::Activated() {
  Every(1, [this] { Tick(); }, "Tick");
}

void ActivityControl::Tick() {
  if (ActivityId == ActivityRow::Fishing) UpdateRed();  // its video comes and goes
  UpdateTime();
}

void ActivityControl::EventProcess(std::string_view cmd, const Value&) {
  if (cmd == E::EVENT_MAPSCENE_SEASON_GET) return UpdateRed();
  UpdateTime();
}

void ActivityControl::UpdateActInfo(int id) {
  ActivityId = id;
  // This may be null; UpdateTime and UpdateRed test for that before they use the row.
  AwardList = GameData::instance()->GetActivityInfo(id);
}

void ActivityControl::ActivityButtonClick() {
  if (!MapScene::instance || MapScene::instance->IsChangingScene()) return;
  GameData::instance()->LogEvent(fmt::format("ActivityControl-104-{}", ActivityId));
  MapScene::instance->MenuOpenClickAudio();
  MapScene::instance->ActivityButtonClick(ActivityId);
}

// --- The time ---

void ActivityControl::UpdateTime() {
  // The volcano has its own clock and needs no row, so it turns off before the test for one.
  if (ActivityId == ActivityRow::Volcano) return UpdateVolcanoTime();
  if (!AwardList) return;
  const ActivityRow row(*AwardList);
  if (row.ends == ActivityRow::Ends::AfterSeasonOpened && !GameData::IsSeasonOpen()) return;
  timeLeft = row.SecondsLeft();
  if (row.ends == ActivityRow::Ends::WithWeekdays && timeLeft < 1) HideBtn();
  UpdateTimeText();
  CheacSeasonIsTimeOver();
}

// An end that is months away hurries nobody.
void ActivityControl::UpdateTimeText() {
  constexpr int kFarAway = 99 * 86400;
  // An hour left shows the countdown. At 0 the countdown stays unless there is a word to take its
  // place. With 100 days left the word shows, or without a word the whole plate goes.
  const bool counts = timeLeft < kFarAway && (timeLeft > 0 || !isFlag);
  Plate->SetActive(counts || isFlag);
  ActivityNameText->Object().SetActive(counts);
  VolcanotNameText->Object().SetActive(!counts);
  ActivityNameText->text = GameData::ChangeTimeToString(timeLeft);
}

void ActivityControl::UpdateVolcanoTime() {
  timeLeft = VolcanoSecondsLeft();
  UpdateTimeText();
  // 3725 seconds give 01:02:05. This replaces the text that UpdateTimeText has just set, so it
  // must come after it.
  ActivityNameText->text =
      fmt::format("{:02}:{:02}:{:02}", timeLeft / 3600, timeLeft / 60 % 60, timeLeft % 60);
}

// A season that is over stays for as long as it has something to give.
void ActivityControl::CheacSeasonIsTimeOver() {
  // The flag is true at the start and while time was last seen running. So the end is answered
  // once, on the first refresh with no time left, and again only if time has come back in between.
  if (!ActivityRow::IsSeason(ActivityId) || IsTimeOver == (timeLeft > 0)) return;
  GameData& player = *GameData::instance();
  IsTimeOver = timeLeft > 0;
  player.SeasonTimeOver = timeLeft < 1;
  if (timeLeft > 0 || player.CollectIsHaveGet(*AwardList)) return;
  player.SaveNextOpenSeasonId();
  HideBtn();
}

// --- The rewards ---

void ActivityControl::UpdateRed() {
  GameData& player = *GameData::instance();
  UpdateActInfo(ActivityId);
  if (!AwardList) return HideBtn();
  int waiting = player.ActivityCollectShowRedByList(*AwardList, true);
  if (!RedDot) return;
  // Compared before the new count is stored: going from 1 to 2 marks this event as one that has
  // gained a reward, while a first count marks nothing.
  if (player.ActivityRedNumDic.contains(ActivityId) && player.GetActivityRedNumDic(ActivityId) < waiting)
    player.ActivityCollectCanGetId = ActivityId;
  player.SetActivityRedNumDic(ActivityId, waiting);
  // Set after the count is stored, so that a waiting video doesn't pass for a gained reward.
  if (ActivityId == ActivityRow::Fishing && FishingVideoWaits()) waiting = 1;
  // Plays only when the dot appears or goes, or each refresh would call for the clip again.
  if (RedDot->ActiveSelf() != (waiting > 0))
    CanGetAct->Play(waiting > 0 ? "freegift 1_Acaihong" : "freegift 1_A wait");
  RedDot->SetActive(waiting > 0);
  RodNumText->text = std::to_string(waiting);
}

void ActivityControl::PlayAction() {
  if (!Object().ActiveInScene()) return;
  const int dropped = GameData::instance()->DropNum;
  NumText->text = dropped > 0 ? fmt::format("x{}", dropped) : "";
  Action->SetActive(true);
  Look<Animator>(Action->Get<Animator>())->Play("MapBtnWinCollect_L1");
  Start(TakeDrop(), "TakeDrop");
}

Steps ActivityControl::TakeDrop() {
  // The default of one second is the length of the drop's clip, so the button bounces as the drop
  // lands.
  co_await Seconds(Action2Time);
  Action2->Play("Collectget");
  SoundManager::current()->PlayRainbowSound(0);
  // The map may have gone during the wait, so it is looked up afresh.
  if (MapScene::instance && Action2) MapScene::instance->BurstAt(Action2->Object());
}

// --- Its parts ---

ActivityControl& AddActivityControl(const SideButton& button, int id, std::string_view restKey) {
  using engine::Track;
  static const engine::ClipTable drop = {
      {.name = "MapBtnWinCollect_L1",
       .length = 1,
       .tracks = {Track::Place("", {{0, {190, 18}}, {0.7, {190, 40}}, {1, {0, 18}}}),
                  Track::Scale("", {{0, 0}, {0.2, 1}, {0.7, 1}, {1, 0.5f}})},
       .end = engine::AtEnd::Hide}};
  static const engine::ClipTable face = {{.name = "Collectget", .motion = {Motion::Pop()}}};
  static const engine::ClipTable icon = {
      {.name = "freegift 1_A wait"},
      {.name = "freegift 1_Acaihong", .length = 1.4, .loop = true, .motion = {Motion::Rock(12)}}};

  ActivityControl& control = button.object.Add<ActivityControl>();
  control.ActivityId = id;
  control.isFlag = !restKey.empty();
  control.RedDot = button.badge.Object().Parent();
  control.RodNumText = button.badge;
  control.CanGetAct = button.icon.Object().Add<Animator>().Use(icon);
  control.Action2 = button.icon.Object().Parent()->Add<Animator>().Use(face);

  SceneObject& plate = *button.plate.Object().Parent();
  const auto line = [&plate](std::string_view name, std::string_view key) -> LocalizationText& {
    return AddLabel(plate, name, {.size = {128, 42}}, key, {.size = 30, .outlineWidth = 4});
  };
  control.Plate = plate;
  control.ActivityNameText = line("Time", "");
  // Its text is the countdown that the code writes, not a key to look up.
  control.ActivityNameText->IsOpenLocalize = false;
  control.VolcanotNameText = line("Name", restKey);

  engine::Image& item = AddPicture(button.object, "Drop", {.size = {96, 96}}, button.icon.sprite);
  item.Object().Add<Animator>().Use(drop);
  control.NumText = AddFigure(item, "Count", {.at = {96, -10}, .size = {110, 60}}, 48);
  control.Action = Hidden(item);
  button.object.Get<engine::Button>()->onClick.Add(&control, &ActivityControl::ActivityButtonClick);
  return control;
}
