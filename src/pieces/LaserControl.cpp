#include "pieces/LaserControl.h"

#include "board/Level.h"
#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Collider.h"
#include "engine/scene/Templates.h"
#include "obstacles/effects/EffectAnimation.h"
#include "pieces/Jewel.h"
#include "pieces/effects/EffectShapes.h"
#include "play/GameManager.h"
#include "state/save/GameData.h"
#include "tutorial/guide/HintManager.h"

namespace {

constexpr float kReach = 80;  // cells: over the widest window, from any cell
constexpr int kAbove = 300;   // lit things lie at 200 and more

template <class Look>
Look& AddPart(SceneObject& window, const char* name, engine::Vec2 size, int order) {
  SceneObject& part = window.AddChild(name);
  part.Add<engine::BoxCollider>().size = size;
  Look& look = part.Add<Look>();
  look.layer = engine::SortingLayer::GameBoard;
  look.order = order;
  return look;
}

engine::Sprite& AddShape(SceneObject& window, const char* name, const char* picture, engine::Vec2 size,
                         int order) {
  engine::Sprite& sprite = AddPart<engine::Sprite>(window, name, size, order);
  sprite.picture = picture;
  sprite.size = size;
  return sprite;
}

// The beams reach along the piece's row and column.
void BuildLaserWindow(SceneObject& window) {
  window.Add<LaserControl>();
  AddPart<effects::Veil>(window, "LaserBg", {kReach, kReach}, 100).color =
      engine::Color::Rgb(0x1f1150, 0.28f);
  for (const engine::Vec2 size : {engine::Vec2{kReach, 1}, engine::Vec2{1, kReach}}) {
    engine::Sprite& beam = AddShape(window, "LaserBg", "board/cell_light", size, 150);
    beam.color.a = 0.5f;
    beam.Object().Add<EffectAnimation>();
  }
  AddShape(window, "CloseButton", "ui/cross", {0.6f, 0.6f}, kAbove);
}

// The cross lies on the laser: a tap that the board heard would bring the window up again.
Steps CloseAfterTouch(Ref<LaserControl> window) {
  co_await Until([] { return engine::input().Touches().empty(); });
  window->CloseWin();
}

}  // namespace

void AddLaserTemplates(engine::Templates& templates) {
  templates.Add(LaserControl::kWindow, BuildLaserWindow);
}

void LaserControl::Open(const Ref<Jewel>& laser) {
  const Ref<SceneObject> window = engine::Instantiate(kWindow, {.position = laser->Object().Position()});
  if (window) window->Get<LaserControl>()->SetShootingState(true, laser);
}

void LaserControl::SetShootingState(bool can, const Ref<Jewel>& _jewel) {
  CanShooting = can;
  LaserJewel = _jewel;
}

void LaserControl::Created() {
  GameManager::current->CleanSelectJewel();
  GameManager::current->SetIsLanded(false);
  if (HintManager::current && HintManager::current->LaserLockBoo) HintManager::current->IsMoveValidNext();
  _pause.emplace();
}

void LaserControl::Update() {
  const Ref<engine::Collider> pressed = engine::Collider::Pressed();
  if (!pressed || IsLeaving()) return;
  const std::string& name = pressed->Object().Name();
  if (name == "CloseButton") Start(CloseAfterTouch(this));
  if (name == "LaserBg" && CanShooting) Fire();
}

void LaserControl::Fire() {
  GameManager& game = *GameManager::current;
  game.selectedJewel = LaserJewel;
  _pause.reset();
  game.SetIsLanded(true);
  Object().Destroy();
  game.LaserExplode();
}

void LaserControl::CloseWin() {
  GameManager& game = *GameManager::current;
  if (LaserJewel) LaserJewel->ShowLaser(false);
  Object().Destroy();
  game.ReturnToNormalState();
  game.SetIsLanded(true);
  _pause.reset();
}

void LaserBtnControl::Created() {
  const int level = GameData::instance()->openedLevel;
  const std::size_t look = level == OpenType1 ? 0 : level == OpenType2 ? 1 : level == OpenType3 ? 2 : 3;
  for (std::size_t i = 0; i < LaserList.size(); ++i) LaserList[i]->SetActive(i == look);
}
