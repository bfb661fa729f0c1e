// Scrolling along the road, and going from chapter to chapter.
#include <algorithm>
#include <cmath>

#include "core/widgets/Ornaments.h"
#include "core/windows/SceneTransition.h"
#include "engine/scene/Clock.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiRect.h"
#include "map/road/MapScene.h"
#include "map/road/NextMapBtnControl.h"
#include "map/road/Pass.h"
#include "map/road/UILevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::UiRect;
using engine::Vec3;

namespace {

constexpr float kScrollStep = engine::Clock::kPhysicsStep;  // of the whole way, each frame

int LevelBefore() { return GameData::instance()->GetLevelMapMax(GameData::instance()->ChooseMap - 1); }

}  // namespace

// --- Where things are ---

int MapScene::ChapterOf(int level) {
  const int last = std::max(1, GameData::instance()->GetLevelMapNum() - 1);
  return std::clamp((level + kLevels - 1) / kLevels, 1, last);
}

Ref<UILevel> MapScene::NodeOf(int level) const {
  const Ref<SceneObject> node = levels->Child(std::to_string(level));
  return node ? node->Get<UILevel>() : nullptr;
}

Vec3 MapScene::TargetPosition() const {
  const Ref<UILevel> node = NodeOf(GameData::instance()->openedLevel);
  return node ? node->Object().LocalPosition() : Vec3();
}

void MapScene::Measure() {
  canvasWidth = UiRect::Of(*scrollview->Parent())->Width();
  canvasHeight = UiRect::Of(*scrollview)->Height();
}

// --- Scrolling ---

float MapScene::OffsetFor(float y) const {
  const float lowest = std::min(0.f, canvasHeight - UiRect::Of(*scrollContent)->Height());
  return std::clamp(canvasHeight / 2 - y, lowest, 0.f);
}

void MapScene::SetOffset(float offset) {
  engine::ScrollView& view = *viewportObj->Get<engine::ScrollView>();
  view.velocity = {};
  view.SetPosition({0, offset});
}

void MapScene::CenterOn(const SceneObject& thing) { SetOffset(OffsetFor(thing.LocalPosition().y)); }

// On the level that was chosen last or won, else on the current one, else on the side that the player came
// from.
void MapScene::FocusOnArrival() {
  Configure& settings = *Configure::instance();
  const GameData& player = *GameData::instance();
  if (settings.level == 0) settings.level = player.openedLevel;
  Ref<UILevel> node = NodeOf(settings.level);
  if (!node && IsPassOf(settings.curPassLevel)) node = NodeOf(settings.curPassLevel);
  if (!node && settings.level <= LevelBefore())
    node = NodeOf(std::max(player.openedLevel, LevelBefore() + 1));
  if (node) return CenterOn(node->Object());
  const Look<SceneObject>& door = player.returnMap || player.ChooseMap == 1 ? NextMapBtn : FrontMapBtn;
  if (door) CenterOn(*door);
}

void MapScene::ShowFoundTarget() {
  constexpr float kBelow = 200, kAbove = 250;  // what the bars cover
  const Vec3 node = TargetPosition();
  const float onScreen = node.y + scrollContent->LocalPosition().y;
  const bool isOutOfSight = onScreen <= kBelow || onScreen >= canvasHeight - kAbove;
  // At a chapter's end the figure is still here, and walks into the next land by itself.
  const bool isNeeded = node == Vec3() ? !Pass::IsUnderWay() : isOutOfSight;
  if (!isNeeded) return SendOff(foundTarget);
  foundTarget->SetActive(true);
  const Look<Animator> animator = foundTarget->Get<Animator>();
  if (animator->State() == "Leave") animator->Play("Show");
}

void MapScene::FoundTargetButtonClick() {
  ButtonClickAudio();
  const Vec3 node = TargetPosition();
  if (node == Vec3()) {
    Configure::instance()->level = GameData::instance()->openedLevel;
    GoToChapter(ChapterOf(GameData::instance()->openedLevel));
  } else {
    Stop("ScrollContent");
    Start(ScrollContent({0, OffsetFor(node.y)}), "ScrollContent");
  }
}

// The player's finger goes first.
Steps MapScene::Scroll(float to, float step, engine::Wait (*pause)()) {
  const float from = scrollContent->LocalPosition().y;
  for (float t = step; t < 1; t += step) {
    if (viewportObj->Get<engine::ScrollView>()->IsDragged()) co_return;
    SetOffset(engine::Lerp(from, to, t));
    co_await pause();
  }
  SetOffset(to);
}

Steps MapScene::ScrollContent(Vec3 target) {
  co_await Scroll(std::min(target.y, 0.f), kScrollStep, NextFrame);
}

void MapScene::CheckScrollMove(Vec2 T) {
  if (std::abs(T.y - MoveY) > 0.02f) MoveY = T.y;
}

// --- Chapters ---

void MapScene::ShowChapterButtons() {
  const GameData& player = *GameData::instance();
  const int last = player.GetLevelMapMax(player.ChooseMap);
  const bool roadEnds = last >= Configure::instance()->maxLevel;
  FrontMapBtn->SetActive(player.ChooseMap > 1);
  OpenSoonObj->SetActive(roadEnds);
  NextMapBtn->SetActive(!roadEnds);
  const Look<NextMapBtnControl> next = NextMapBtn->Get<NextMapBtnControl>();
  next->LockBtn->SetActive(player.openedLevel <= last);
  next->OpenBtn->SetActive(player.openedLevel > last);
}

void MapScene::MapDeliveryBtn(bool returnMap) {
  GameData& player = *GameData::instance();
  if (!returnMap && player.openedLevel <= player.GetLevelMapMax(player.ChooseMap))
    return player.ErrorShow("IDS_COMMON_ERRORSHOW_1", true, "Canvas");
  if (GoToChapter(player.ChooseMap + (returnMap ? -1 : 1))) player.returnMap = returnMap;
}

bool MapScene::IsChangingScene() const { return _leaves || GameData::instance()->IsLoadingShow; }

// A second wish while the curtain is up would change the chapter, but not the land that is being loaded.
bool MapScene::GoToChapter(int chapter) {
  if (IsChangingScene()) return false;
  _leaves = true;
  GameData& player = *GameData::instance();
  player.ChooseMap = ChapterOf(chapter * kLevels);
  Configure::instance()->ClearMapPersonPosCache();
  toMap->scene = player.GetLevelMapName(player.ChooseMap);
  toMap->PerformTransition();
  return true;
}

void MapScene::GoToPlayNew() {
  if (IsChangingScene()) return;
  _leaves = true;
  toMap->scene = "PlayNew";
  toMap->PerformTransition();
}

// --- Neither the game nor a tool calls these ---

Steps MapScene::ScrollContent2(Vec3 target) {
  co_await Scroll(std::min(target.y, 0.f), 0.01f, NextPhysicsStep);
  TreasurePreviewBoo = false;
}

Steps MapScene::ScrollContent3() {
  co_await Seconds(0.5);
  co_await Scroll(OffsetFor(levels->Child(kLevels).LocalPosition().y), 0.005f, NextFrame);
  co_await Seconds(0.5);
  co_await Scroll(OffsetFor(levels->Child(1).LocalPosition().y), kScrollStep, NextFrame);
}

void MapScene::ShowLevelBtn() {
  ShowLevelBtnBoo = !ShowLevelBtnBoo;
  levels->SetActive(!ShowLevelBtnBoo);
}

void MapScene::ShowLevelBtn2() {
  constexpr int kMost = 165;
  levels->SetActive(true);
  addLevel = addLevel + 10 < kMost ? addLevel + 10 : 1;
  for (int i = 0; i < levels->ChildCount(); ++i) levels->Child(i).SetActive(i < addLevel);
}

void MapScene::ShowMapMovingAni() { Start(ScrollContent3(), "ScrollContent3"); }

void MapScene::ShowTreasurePreview() {
  constexpr int kAhead = 11;
  if (const Ref<UILevel> node = NodeOf(GameData::instance()->openedLevel + kAhead))
    Start(ScrollContent2({0, OffsetFor(node->Object().LocalPosition().y)}), "ScrollContent2");
}
