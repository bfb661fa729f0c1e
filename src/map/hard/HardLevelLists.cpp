#include "map/hard/HardLevelLists.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/sound/SoundManager.h"
#include "core/text/LocalizationText.h"
#include "core/windows/Popup.h"
#include "engine/base/Log.h"
#include "map/hard/HardLevel.h"
#include "map/hard/Haunt.h"
#include "map/road/MapScene.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

constexpr int kLevels = MapScene::kLevels;
constexpr int kThumbnails = 16;

int Chapters() { return Configure::instance()->maxLevel / kLevels; }

std::shared_ptr<HardLevel> HardChapter(int id) {
  const auto& all = GameData::instance()->HardLevelDict;
  return id < static_cast<int>(all.size()) ? all.at(id) : nullptr;
}

}  // namespace

// --- A chest ---

void HardLevelMoreBoxBtnControl::SetInfo(std::shared_ptr<HardLevel> chapter) {
  hardLevel = std::move(chapter);
  StarObj->SetActive(hardLevel && hardLevel->isGet != 0 && hardLevel->Stars() < HardLevel::kMostStars);
  if (!hardLevel) return ShowBox("");
  id->text = std::to_string(hardLevel->id);
  ShowBox(!IsAvailable(*hardLevel)                           ? "ClosedObj"
          : hardLevel->isGet != 0 || hardLevel->IsChestDue() ? "PassedObj"
                                                             : "OpenObj");
}

void HardLevelMoreBoxBtnControl::ShowBox(std::string_view bgType) {
  for (const Look<SceneObject>& box : {OpenObj, ClosedObj, PassedObj}) {
    box->SetActive(box->Name() == bgType);
    if (hardLevel) box->Get<engine::Image>()->sprite = ChestOf(*hardLevel, bgType == "PassedObj");
  }
}

void HardLevelMoreBoxBtnControl::ClickHardLevel() {
  SoundManager::current()->MenuCloseClickAudio();
  if (IsAvailable(*hardLevel)) EventSystem::PushDelayEvent(EventNameConfig::EVENT_OPEN_HARDLEVEL, hardLevel);
}

// --- A chapter ---

std::string HardLevelMoreBoxBtnControl::ChangeLevel(int level) { return fmt::format("{:04}", level); }

bool HardLevelMoreBoxBtnControl::IsPirateKing() const { return index == Chapters(); }

void HardLevelMoreBoxBtnControl::ScrollCellIndex(int idx) {
  const GameData& player = *GameData::instance();
  index = Chapters() - idx;
  isLocked = IsPirateKing() ? !player.GetPirateKingOpen() : kLevels * index >= player.openedLevel;
  const int turn = index % kThumbnails;
  MapSp->sprite = MapSmallRes.at(IsPirateKing() ? kThumbnails : turn / 4 + 4 * (turn % 4));
  MapSp->grey = isLocked;
  LockPic->SetActive(isLocked);
  ParkKingBg->SetActive(IsPirateKing());
  LevelText->Object().SetActive(!IsPirateKing());
  ShowBg(isLocked ? "LockBg" : "CollectBg");
  ShowBhChild(!IsPirateKing());
  SetInfo(HardChapter(index));
  if (!IsPirateKing()) ShowStars();
}

void HardLevelMoreBoxBtnControl::ShowStars() {
  const int first = kLevels * index + 1, last = first + kLevels - 1;
  const int most = 3 * kLevels + (hardLevel ? HardLevel::kMostStars : 0);
  int stars = hardLevel ? hardLevel->Stars() : 0;
  for (int level = first; level <= last; ++level) stars += GameData::instance()->GetLevelStar(level);
  StarText->text = fmt::format("{}/{}", stars, most);
  StarBar->SetValue(static_cast<float>(stars) / static_cast<float>(most));
  if (stars == most) ShowBg("CollectedBg");
  LevelText->Say("IDS_LEVEL_NUMBER", ChangeLevel(first) + "~" + ChangeLevel(last));
}

void HardLevelMoreBoxBtnControl::ShowBg(std::string_view bgType) {
  for (const Look<SceneObject>& card : {LockBg, CollectBg, CollectedBg})
    card->SetActive(card->Name() == bgType);
  LevelText->color = engine::Color::Rgb(bgType == "LockBg" ? 0xb8a8e8 : 0xffffff);
}

void HardLevelMoreBoxBtnControl::Click() {
  if (isLocked) return engine::Log::Info("Chapter {} is locked", index + 1);
  SoundManager::current()->MenuOpenClickAudio();
  if (IsPirateKing()) return MapScene::instance->PirateKingClick();
  if (!hardLevel || !IsAvailable(*hardLevel))
    return EventSystem::PushDelayEvent(EventNameConfig::EVENT_GOTO_MAP_WITH_LEVEL, kLevels * index + 1);
  GameData::instance()->IsGoToHardLevel = 1;
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_GOTO_MAP_WITH_HARDLEVEL, hardLevel);
}

// --- The lists ---

// The chapter after the one that the map shows comes to lie on top.
void HardLevelList::Started() {
  const int count = Chapters() + 1;
  Fill(count, std::max(0, count - 2 - GameData::instance()->ChooseMapLevel / kLevels));
}

void HardLevelList::ProvideData(SceneObject& cell, int idx) {
  cell.Get<HardLevelMoreBoxBtnControl>()->ScrollCellIndex(idx);
}

void HardLevelListWindow::EventProcess(std::string_view, const Value&) { Get<Popup>()->Close(); }

void HardLevelMoreControl::HardLevelWin() {
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_MAPSCENE_OPEN_HARDLEVEL_BOX);
}

void HardLevelMoreControl::TaskBtn() { EventSystem::PushDelayEvent(EventNameConfig::EVENT_OPEN_TASK); }

void HardLevelMoreBoxControl::Started() {
  GameData& player = *GameData::instance();
  for (const int id : player.GetHardLevelShowId()) {
    const Ref<SceneObject> item =
        engine::Instantiate("Chest" + std::to_string(id), LevelBtnTemplate, {.parent = &Content->Object()});
    item->Get<HardLevelMoreBoxBtnControl>()->SetInfo(HardChapter(id));
  }
  Content->place.at.y = player.HardLevelListPosY;
}

void HardLevelMoreBoxControl::CloseWin() {
  if (GameData::current && Content) GameData::current->HardLevelListPosY = Content->place.at.y;
}
