#include "obstacles/ground/Teleporter.h"

#include <algorithm>
#include <optional>

#include "board/CellCodes.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/motion/Animator.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "pieces/Jewel.h"
#include "pieces/looks/Entrance.h"
#include "play/GameManager.h"

using enum GameModes;

namespace {

constexpr float kDrop = 0.9f;  // cells above the receiver

bool PiecesMayFall(const GameManager& game) {
  const GameModes mode = game.GameMode;
  return mode != Init && mode != Spawn && mode != Paused && mode != MissionFailed && game.AllowMove &&
         !game.IsEffectBombTime && !game.shakeOrbWaitTimeBoo && !game.JewelTogether &&
         PoolManager::current->JewelLockIds.empty();
}

// It is neither on its way to the sender, nor being swapped or cleared.
bool HasArrived(const Jewel& piece) {
  return piece.AllowMove && !piece.IsDestroyed && !piece.IsMerger &&
         piece.Object().Position().y <= static_cast<float>(piece.row);
}

// Unseen ones carry pieces past what stands in their way, and from right above it: farther up they would jump
// over those that lie there. Once nothing stands there, pieces fall by themselves.
std::optional<int> RowOfSending(const Level& level, const Teleporter& sender, const Teleporter& receiver) {
  const int column = sender.Column;
  if (!level.HideSend || column != receiver.Column || sender.Row <= receiver.Row) return sender.Row;
  for (int row = sender.Row; row > receiver.Row; --row) {
    if (!cell::TakesPieces(level.Map.Get(column, row - 1)) || level.IsCellLocked(column, row - 1) ||
        GameManager::current->IsRopeExists(column, row - 1, true))
      return row;
  }
  return {};
}

}  // namespace

Ref<Jewel> Teleporter::GetSent() const {
  if (IsDown || !target) return nullptr;
  const Level& level = *GameManager::current->level;
  const std::optional<int> row = RowOfSending(level, *target, *this);
  const Ref<Jewel> piece = row ? level.GetJewel(target->Column, *row) : nullptr;
  return piece && !piece->IsLocked() ? piece : nullptr;
}

Ref<Jewel> Teleporter::Waiting() const {
  if (IsDown || !GameManager::current->level->IsCellEmpty(Column, Row)) return nullptr;
  const Ref<Jewel> piece = GetSent();
  return std::ranges::find(_passengers, piece) == _passengers.end() ? piece : nullptr;
}

bool Teleporter::CanTeleport() const {
  const GameModes mode = GameManager::current->GameMode;
  return (mode == Play || mode == Hint || mode == LevelCleared) && Waiting();
}

void Teleporter::Update() {
  if (!target || !GameManager::current || !PiecesMayFall(*GameManager::current)) return;
  if (const Ref<Jewel> piece = Waiting(); piece && HasArrived(*piece)) TeleportJewel(*piece);
}

// With nothing but a gap in the board between it and the receiver.
bool Teleporter::IsOverGap(const Jewel& piece) const {
  const Level& level = *GameManager::current->level;
  if (!level.HideSend || piece.column != Column || piece.row <= Row) return false;
  for (int row = Row + 1; row < piece.row; ++row) {
    if (!level.IsNullCell(Column, row)) return false;
  }
  return true;
}

void Teleporter::TeleportJewel(Jewel& piece) {
  GameManager::current->OnJewelMove();
  _passengers.emplace_back(piece);
  const bool fallsInSight = IsOverGap(piece);
  const engine::Vec3 start = fallsInSight
                                 ? piece.Object().Position()
                                 : engine::Vec3(static_cast<float>(Column), static_cast<float>(Row) + kDrop);
  piece.column = Column;
  piece.row = Row;
  piece.StopBounce();
  piece.IsLanded = false;
  piece.Object().SetPosition(start);
  if (!fallsInSight) Entrance::Through({Column, Row}, piece);
  clips->Play("Pass");
  target->clips->Play("Pass");
}

namespace {

void BuildTeleporter(SceneObject& object, bool sends) {
  static const engine::ClipTable glow = {
      {.name = "Pass", .length = 0.3, .motion = {engine::Motion::Glow(0.7f)}}};
  Teleporter& teleporter = object.Add<Teleporter>();
  teleporter.IsDown = sends;
  AddPicture(object, sends ? "obstacles/portal_in" : "obstacles/portal_out", kBlockOrder + 1);
  teleporter.clips = object.Add<Animator>().Use(glow);
}

void PlaceTeleporter(const ObstacleConfig& wish) {
  GameManager& game = *GameManager::current;
  const auto [column, row] = wish.position;
  const Ref<SceneObject> object =
      engine::Instantiate(game.TeleporterTemplates.at(wish.id % 2 != 0 ? 0 : 1),
                          {.position = engine::Vec3(static_cast<float>(column), static_cast<float>(row))});
  Teleporter& teleporter = Need<Teleporter>(*object);
  teleporter.Code = wish.id;
  teleporter.Column = column;
  teleporter.Row = row;
  game.level->AddTeleporter(teleporter);
}

}  // namespace

void AddTeleporters(Kinds& kinds) {
  kinds.templates.Add("UI/Play/Blocks/TeleporterIn",
                      [](SceneObject& object) { BuildTeleporter(object, true); });
  kinds.templates.Add("UI/Play/Blocks/TeleporterOut",
                      [](SceneObject& object) { BuildTeleporter(object, false); });
  kinds.items.Add({.name = "Teleporter", .instead = PlaceTeleporter});
}
