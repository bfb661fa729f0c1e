// The map's side of the hard chapters: their marker on the land, and the doors to their windows.
#include <algorithm>
#include <utility>

#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "engine/base/Text.h"
#include "engine/ui/Text.h"
#include "map/MapWindows.h"
#include "map/hard/HardLevel.h"
#include "map/hard/HardLevelBtnGhostControl.h"
#include "map/hard/HardLevelControl.h"
#include "map/road/MapScene.h"
#include "map/road/UILevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

// Of several the last.
std::shared_ptr<HardLevel> OnThisLand() {
  const GameData& player = *GameData::instance();
  std::shared_ptr<HardLevel> found;
  for (const auto& chapter : player.HardLevelDict) {
    if (chapter && (chapter->openlevel - 1) / MapScene::kLevels + 1 == player.ChooseMap) found = chapter;
  }
  return found;
}

void CloseChapterList() {
  if (const Ref<SceneObject> list = SceneObject::Find("HardLevelMore(Clone)")) list->Get<Popup>()->Close();
}

}  // namespace

void MapScene::ShowHardLevelProgress() {
  GameData& player = *GameData::instance();
  const std::string progress = player.GetHardLevelPro();
  const std::vector<std::string> counts = engine::Split(progress, '/');
  HardLevelText->text = progress;
  HardLevelListBtn->SetActive(progress != "0/0");
  HardLevelRedDot->SetActive(!player.HardLevelPassed && player.HardLevelTips &&
                             counts.front() != counts.back());
}

void MapScene::ShowHardLevelMarker() {
  GameData& player = *GameData::instance();
  const int errand = std::exchange(player.IsGoToHardLevel, 0);
  const std::shared_ptr<HardLevel> here = HardLevelBtn ? OnThisLand() : nullptr;
  HardLevelBtn->SetActive(here != nullptr);
  HardLevelKey->SetActive(here && player.openedLevel < here->openlevel);
  if (here) {
    HardLevelBtn->Get<HardLevelBtnGhostControl>()->Init(here);
    HardLevelKey->SetParent(&NodeOf(here->openlevel)->Object(), false);
    if (errand > 0) CenterOn(*HardLevelBtn);
  }
  if (errand >= 2)
    OpenHardLevelWin(_chapterPlayed ? _chapterPlayed : here ? here : player.ChooseHardLevel, errand == 3);
}

bool MapScene::OpensHardLevel(int opened) const {
  const std::shared_ptr<HardLevel> here = OnThisLand();
  return HardLevelBtn && here && here->openlevel == opened;
}

// While `IsOpenHardLevel` is set, the button shows itself as not there yet.
void MapScene::CoverHardLevel() { HardLevelBtn->Get<HardLevelBtnGhostControl>()->Init(OnThisLand()); }

// It may lie far from the level that opens it: the land moves until both are seen.
Steps MapScene::RevealHardLevel() {
  co_await MapWindows::AllClosed();  // nobody would see it behind them
  const float between = (HardLevelBtn->LocalPosition().y + Configure::instance()->OldPos.y) / 2;
  co_await ScrollContent({0, OffsetFor(between)});
  HardLevelBtn->Get<HardLevelBtnGhostControl>()->BoxShow();
  HardLevelKey->SetActive(false);
  co_await Seconds(1);
  GameData::instance()->IsOpenHardLevel = false;
}

void MapScene::OpenHardLevelWin(std::shared_ptr<HardLevel> hardLevel, bool isFirst) {
  if (!HardLevelWin || !hardLevel) return;
  SceneObject& canvas = *FrontCanvas("Canvas");  // it is there all the time, but opens like all others
  HardLevelWin->SetParent(&canvas, false);
  HardLevelWin->SetSiblingIndex(canvas.ChildCount() - 1);
  HardLevelWin->SetActive(true);
  HardLevelWin->Get<HardLevelControl>()->Init(std::move(hardLevel), isFirst);
}

void MapScene::GoToHardLevelMap(int level) {
  if (ChapterOf(level) != GameData::instance()->ChooseMap) {
    GoToChapter(ChapterOf(level));
    return;
  }
  SetOffset(0);
  CloseChapterList();
}

void MapScene::GoToHardLevelMap(const std::shared_ptr<HardLevel>& hardLevel) {
  if (!hardLevel) return;
  GoToHardLevelMap(hardLevel->openlevel);
  if (IsChangingScene()) return;
  GameData::instance()->IsGoToHardLevel = 0;
  if (HardLevelBtn) CenterOn(*HardLevelBtn);
}

void MapScene::HardLevelMoreButtonClick() {
  OpenOnce(HardLevelMoreWin, Configure::HardLevelMore());
  GameData::instance()->HardLevelTips = false;
  HardLevelRedDot->SetActive(false);
}

void MapScene::HardLevelMoreButtonClick1() { OpenOnce(HardLevelMoreWin1, Configure::HardLevelMoreBox()); }
