#include "obstacles/guns/ArrowTower.h"

#include <cmath>
#include <numbers>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "obstacles/Kinds.h"
#include "obstacles/guns/BuildLauncher.h"
#include "obstacles/guns/Sweep.h"
#include "pieces/EffectBuild.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

namespace {

constexpr Cell kArrowhead[] = {{-2, 0}, {-1, 0}, {1, 0}, {2, 0}, {-1, 1}, {0, 1}, {1, 1}, {0, 2}};  // up

Cell TurnedRight(Cell offset, int times) {
  for (; times > 0; --times) offset = {offset.Row, -offset.Column};
  return offset;
}

}  // namespace

void ArrowTower::SetDirection(int dir) {
  if (dir < 0 || dir > 3) return;
  arrowDir = dir;
  direction->SetLocalRotation(-90.f * static_cast<float>(dir));
}

int ArrowTower::HitMax() const { return GameManager::current->level->ArrowHitMax; }

void ArrowTower::ShowLoad() {
  for (int i = 0; i <= std::ssize(arrowAni) - HitLives; ++i) {
    if (arrowAni[i]->State().empty()) arrowAni[i]->Play("arrowout");
  }
}

void ArrowTower::AddArrowEffect() {
  PoolManager::current->ShowEffect("ArrowTowerHitEffect", Object().Position())
      ->SetRotation(direction->LocalRotation());
}

Steps ArrowTower::Shoot() {
  GameManager& game = *GameManager::current;
  const bool carriesLeaves = game.level->GetLeavesSpreadAtLocation(column, row);
  for (const Cell offset : kArrowhead) {
    const Cell turned = TurnedRight(offset, arrowDir);
    const int x = column + turned.Column, y = row + turned.Row;
    if (ExposedPiece({x, y})) {
      Blast({x, y}, Hit::kLine, carriesLeaves);
    } else if (game.level->Has(x, y)) {
      game.OnHit({.column = x,
                  .row = y,
                  .powerup = Hit::kLine,
                  .is_effect_hit = true,
                  .IsLeavesSpread = carriesLeaves});
    }
  }
  if (ShotsLeft() <= 0) direction->SetActive(false);
  co_return;
}

namespace {

void BuildTower(SceneObject& object) {
  ArrowTower& tower = object.Add<ArrowTower>();
  SceneObject& body = BuildLauncher(tower, {"obstacles/arrow_tower"}, "obstacles/arrow_tower_empty");
  tower.ShootSound = "ArrowsSound";
  tower.direction = AddPart(body, {"obstacles/arrow_tower_bow"}).Object();
  for (const int layer : {2, 1}) {
    const Part cover{.picture = "obstacles/arrow_tower_cover_" + std::to_string(layer), .order = layer};
    tower.arrowAni.emplace_back(AddLid(*tower.direction, cover, "arrowout"));
  }
}

// The arrows are there when the tower strikes, a second after this began.
void BuildVolley(SceneObject& object) {
  using namespace effects;
  LastFor(object, 1.25);
  AddWindup(object, 0.8f);
  for (const Cell cell : kArrowhead) {
    const engine::Vec2 way{static_cast<float>(cell.Column), static_cast<float>(cell.Row)};
    SceneObject& aim = object.AddChild("Aim");
    aim.SetLocalRotation(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    AddPart(aim, "Arrow", {.sprite = "effects/arrow", .additive = false, .order = 2},
            {Fly({engine::Length(way), 0})}, 0.66f, 0.82f);
  }
}

}  // namespace

void AddArrowTowers(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::ArrowTower()), BuildTower);
  kinds.templates.Add("Effects/ArrowTowerHitEffect", BuildVolley);
  int dir = 0;
  for (const char* way : {"Up", "Right", "Down", "Left"}) {
    kinds.items.Add({.name = std::string("ArrowTower") + way,
                     .source = ConfigurePaths::ArrowTower(),
                     .code = 20,
                     .objective = {"ArrowTower"},
                     .unbreakable = true,
                     .setUp = [dir](ArrowTower& tower) { tower.SetDirection(dir); }});
    ++dir;
  }
  kinds.objectives.Add({.name = "ArrowTower", .icon = "obstacles/arrow_tower_icon", .way = Way::AtOnce});
}
