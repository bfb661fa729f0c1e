/*
 * Turns an item row and a wish into an object on the board: it is made from its template, given
 * its objective and covers, finished by the row's own set-up, and then entered in the level's map
 * for its plane. A failure up to that point destroys the object; the row's last hook runs only for
 * an item that stands. GameManager::current and its level must exist before the call.
 */
#include "factory/PlaceItem.h"

#include "board/Level.h"
#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/scene/Templates.h"
#include "factory/ItemRegistry.h"
#include "obstacles/Crate.h"
#include "obstacles/ObstacleCollect.h"
#include "obstacles/floor/Leaves.h"
#include "obstacles/floor/Penguin.h"
#include "obstacles/ghosts/Ghost.h"
#include "play/GameManager.h"

namespace {

SceneObject& Make(const ItemRow& row, Cell cell) {
  const std::string path = row.source.Path();
  if (!engine::templates().Has(path)) throw std::runtime_error("there is no template " + path);
  // The wished cell is the item's lowest column and row, and the object sits in the middle of its
  // area: width 2 at column 3 gives x = 3.5, width 1 gives 3.
  const float x = static_cast<float>(cell.Column) + static_cast<float>(row.size.width - 1) / 2;
  const float y = static_cast<float>(cell.Row) + static_cast<float>(row.size.height - 1) / 2;
  const engine::Vec3 centre(x, y, static_cast<float>(row.z));
  return *engine::Instantiate(path, engine::Placement{.position = centre});
}

void AddObjective(SceneObject& object, const Objective& objective) {
  if (objective.name.empty()) return;
  Ref<ObstacleCollect> collect = object.Get<ObstacleCollect>();
  if (!collect) collect = object.Add<ObstacleCollect>();
  collect->ObstacleName = objective.name;
  collect->countedByKind = objective.countedByKind;
}

void SetUpBlock(Block& block, const ItemRow& row, Cell cell) {
  block.SetLocation(cell.Column, cell.Row);
  // A row without layer, lives or leaves asks nothing of a Crate, so a plain block may do without
  // one.
  if (row.layer == Layer::None && row.lives == 0 && row.leaves == 0) return;
  Crate& crate = Need<Crate>(block.Object());
  if (row.layer == Layer::Chain) crate.AddChain();
  if (row.layer == Layer::Lock) crate.AddChainLock();
  // Leaves alone must not change the lives: with lives 0 and leaves 2, the crate's own HitLives
  // goes back in beside the 2.
  if (row.lives > 0 || row.leaves > 0) crate.SetLives(row.lives > 0 ? row.lives : crate.HitLives, row.leaves);
}

void Enter(const SceneObject& object, const ItemRow& row, Cell cell) {
  Level& level = *GameManager::current->level;
  const auto [column, line] = cell;
  switch (row.plane) {
    case Plane::Block:
      if (level.BlockMap.Get(column, line) == &Need<Block>(object)) return;  // its set-up knew a better shape
      [[fallthrough]];
    case Plane::Cover:
      return Need<Block>(object).Enter(
          {.plane = row.plane, .width = row.size.width, .height = row.size.height});
    case Plane::Ghost: {
      Ghost& ghost = Need<Ghost>(object);
      level.SetGhostLocation(ghost, column, line);
      return ghost.SetLocation(column, line);
    }
    case Plane::Leaves: {
      Leaves& leaves = Need<Leaves>(object);
      level.SetLeavesLocation(leaves, column, line);
      return leaves.SetLocation(column, line);
    }
    case Plane::Penguin: {
      Penguin& penguin = Need<Penguin>(object);
      penguin.SetLocation(column, line);
      return level.SetPenguinLocation(penguin, column, line, penguin.penguinWidth, penguin.penguinHeight);
    }
    case Plane::None:
      return;
  }
}

// The order matters: Enter comes after the row's set-up, because it checks whether the set-up has
// already put the block in the map.
void Build(SceneObject& object, const ItemRow& row, const ObstacleConfig& wish) {
  AddObjective(object, row.objective);
  if (const Ref<Block> block = object.Get<Block>()) SetUpBlock(*block, row, wish.position);
  row.setUp(object, wish);
  Enter(object, row, wish.position);
  // Without a code for this id the map keeps the one it has.
  if (const std::optional<int> code = row.code.For(wish.id))
    GameManager::current->level->setLevelMapCodeAtLocation(*code, wish.position.Column, wish.position.Row);
}

}  // namespace

void PlaceItem(const ItemRow& row, const ObstacleConfig& wish) {
  Ref<SceneObject> object;
  try {
    object = Make(row, wish.position);
    Build(*object, row, wish);
  } catch (...) {
    engine::Log::Error("{} can't stand at ({}, {}): {}", row.name, wish.position.Column, wish.position.Row,
                       engine::ErrorText());
    if (object) object->DestroyNow();
    return;
  }
  // This stands outside the try, so what fails here doesn't reach the handler that destroys the
  // item.
  engine::Guarded(row.name, "placed", [&] { row.placed(*object, wish); });
}
