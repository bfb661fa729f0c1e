/*
 * Puts the pirate king's button into a side column of the map and keeps it in step with the save.
 * AddTo hands the finished parts to the component, which refreshes them once a second and on two
 * events, and a tap goes on to the map scene.
 */
#include "events/pirate/PirateKingBtn.h"

#include "core/text/Label.h"
#include "events/pirate/PirateLadder.h"
#include "map/bars/MapBars.h"
#include "map/road/MapScene.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

PirateKingBtn::PirateKingBtn()
    : Subscriber({EventNameConfig::EVENT_PLAY_PIRATEKING_OPEN, EventNameConfig::EVENT_ANOTHER_DAY}) {}

void PirateKingBtn::AddTo(SceneObject& column) {
  PirateKingBtn& entry = column.Add<PirateKingBtn>();
  const SideButton side =
      AddSideButton(column, "PirateKingBtn", "pirate/hat", [&entry] { entry.PirateKingClick(); });
  entry.button = side.object;
  entry.dot = side.badge.Object().Parent();
  entry.ComingSoon = side.plate.Object().Parent();
  AddLabel(*entry.ComingSoon, "Soon", {.size = {128, 42}}, "IDS_PIRATE_ABOARD",
           {.size = 30, .outlineWidth = 4});
  entry.face = side.icon.Object().Add<Animator>().Use(
      {{.name = "PirateKingBtnOpen", .motion = {engine::Motion::Pop()}}});
}

void PirateKingBtn::Started() {
  Init();
  Every(1, [this] { Init(); });
}

bool PirateKingBtn::IsOpen() {
  const int level = Configure::instance()->GetFAct("pirateking").level;
  return GameData::instance()->IsInOpenLevel(level) && GameData::GetPiratekingTimeLife() > 0;
}

void PirateKingBtn::Init() {
  button->SetActive(IsOpen());
  // A closed button keeps the old state of its label and dot: the first refresh after it opens
  // sets both.
  if (!button->ActiveSelf()) return;
  ComingSoon->SetActive(!GameData::instance()->GetPirateKingOpen());
  dot->SetActive(std::ranges::any_of(PirateRank::All(), &PirateRank::IsDue));
}

void PirateKingBtn::EventProcess(std::string_view cmd, const Value&) {
  // The refresh comes first, so that a button that opens right now is active before its animation
  // plays.
  Init();
  if (cmd == EventNameConfig::EVENT_PLAY_PIRATEKING_OPEN) PlayOpenAni();
}

void PirateKingBtn::PirateKingClick() {
  if (!MapScene::instance || MapScene::instance->IsChangingScene()) return;
  MapScene::instance->MenuOpenClickAudio();
  MapScene::instance->PirateKingClick();
}
