#include "obstacles/throwers/Ejection.h"

#include <algorithm>
#include <optional>
#include <string>

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/motion/Tween.h"
#include "obstacles/Block.h"
#include "obstacles/BoardHold.h"
#include "obstacles/effects/Debris.h"
#include "obstacles/throwers/DuckItems.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

constexpr int kReserved = 20;

Level& TheLevel() { return *GameManager::current->level; }
Ref<Jewel> PieceAt(Cell cell) { return TheLevel().GetJewel(cell.Column, cell.Row); }
engine::Vec3 PlaceOf(Cell cell) { return {static_cast<float>(cell.Column), static_cast<float>(cell.Row)}; }

// A match that waits for its bomb still needs its pieces.
bool IsBusy(const Ref<Jewel>& piece) {
  return piece && (piece->IsDestroyed || piece->IsSwipe || piece->IsMerger || !piece->AllowMove ||
                   piece->OrbShooting || GameManager::current->shakingBombs > 0);
}

Steps Hover(Cell cell) {
  constexpr int kPatience = 30;  // frames
  for (int frame = 0; frame < kPatience && IsBusy(PieceAt(cell)); ++frame) co_await NextFrame();
}

bool IsTough(const Jewel& piece) { return piece.IsLilipad || piece.IsLilipadHard || piece.IsBomb; }

bool IsFree(Cell cell) {
  const Level& level = TheLevel();
  const auto [column, row] = cell;
  return level.IsCellEmpty(column, row) && !level.IsCellLocked(column, row) &&
         !level.BlockMap.Get(column, row);
}

std::optional<Cell> DrawFreeCell() {
  std::vector<Cell> cells;
  for (int column = 0; column < TheLevel().Columns; ++column) {
    for (int row = 0; row < TheLevel().Rows; ++row) {
      if (IsFree({column, row})) cells.push_back({column, row});
    }
  }
  if (cells.empty()) return std::nullopt;
  return cells[engine::random().board.Range(0, static_cast<int>(cells.size()))];
}

// No two alike; those for which there is no piece are none.
std::vector<Ref<Jewel>> Pick(int number, Targets targets, std::string_view outColor) {
  const Level& level = TheLevel();
  if (targets == Targets::Top) return level.GetRandomNonePowerUpJewelListTop(number, outColor);
  std::vector<Ref<Jewel>> picked(number);
  if (targets == Targets::Spread) picked = level.GetRandomNonePowerUpJewelList2(number, outColor);
  for (auto one = picked.begin(); one != picked.end(); ++one) {
    if (targets == Targets::Unchained) {
      *one = level.GetRandomNonePowerUpJewelWithoutChain();
    } else if (*one && std::find(picked.begin(), one, *one) != one) {
      *one = level.GetRandomNonePowerUpJewelList2(1, outColor).front();
    }
  }
  return picked;
}

// It breaks a shell or a bomb that has fallen there meanwhile.
Steps Land(Ref<DuckItems> item, Cell cell, bool underChain) {
  if (const Ref<Jewel> piece = PieceAt(cell); piece && IsTough(*piece)) {
    piece->OnHit({.powerup = Hit::kForced});
    co_await Hover(cell);
  }
  if (!item || !Vacate(cell, underChain)) co_return;
  GameManager::current->CreateCell(item->type, cell.Column, cell.Row, "");
  item->Object().DestroyNow();
  ShowLanding(cell);
}

Steps EjectOntoJewel(Ref<DuckItems> item, Ref<Jewel> target, bool underChain) {
  const Cell cell{target->column, target->row};
  co_await FlyTo(item->Object(), cell);
  if (target) target->IsButterflyAttack = false;
  co_await Land(item, cell, underChain);
}

Steps EjectOntoCell(Ref<DuckItems> item, Cell cell) {
  {
    const Reservation reservation(cell);
    co_await FlyTo(item->Object(), cell);
  }
  co_await Land(item, cell, false);
}

Steps Deliver(Ref<DuckItems> item, Ref<Jewel> target, Targets targets, std::string outColor) {
  constexpr double kLookAgain = 0.25;  // seconds
  while (true) {
    const std::optional<Cell> free = target ? std::nullopt : DrawFreeCell();
    if (target || free) {
      const BoardHold hold;
      co_await (target ? EjectOntoJewel(item, target, targets == Targets::Top) : EjectOntoCell(item, *free));
    } else {
      co_await Seconds(kLookAgain);
    }
    if (!item) co_return;
    target = Pick(1, targets, outColor).front();
  }
}

}  // namespace

void Eject(const std::vector<Ref<DuckItems>>& items, Targets targets) {
  if (items.empty()) return;
  std::string outColor;  // a jewel is not thrown at one like itself
  for (const Ref<DuckItems>& item : items) {
    if (!item->Color().empty()) outColor = item->Color();
  }
  const std::vector<Ref<Jewel>> picked = Pick(static_cast<int>(items.size()), targets, outColor);
  for (std::size_t i = 0; i < items.size(); ++i) {
    SceneObject& object = items[i]->Object();
    object.SetParent(nullptr);
    object.SetActive(true);
    items[i]->UpdateSortingLayer();
    engine::Tween::Scale(object, 1, 0.25);
    GameManager::current->Start(Deliver(items[i], picked[i], targets, outColor), "Eject");
  }
  SoundManager::current()->PlayOnAudioSource("ThrowSound");
}

Steps FlyTo(Ref<SceneObject> item, Cell cell) {
  constexpr engine::Vec3 kLift{0, 5};
  const engine::Vec3 start = item->Position().xy(), end = PlaceOf(cell),
                     center = (start + end) * 0.5f + kLift;
  if (const Ref<Animator> clips = item->Get<Animator>(); clips && clips->Has("Fly")) clips->Play("Fly");
  co_await engine::Tween::Value(item, 0, 1, kEjectTime, [=](float t) {
    if (item) item->SetPosition(GameManager::GetBezierPoint(t, start, center, end));
  }).Ease(engine::Ease::Linear);
  co_await Hover(cell);
}

bool Vacate(Cell cell, bool underChain) {
  const Ref<Jewel> piece = PieceAt(cell);
  if (!piece) return IsFree(cell);
  if (piece->IsFruit || IsTough(*piece) || IsBusy(piece) || (piece->IsLocked() && !underChain)) return false;
  if (TheLevel().IsID_Cell(kReserved, cell.Column, cell.Row)) return false;
  piece->DestroySelf();
  return !PieceAt(cell);
}

void ShowLanding(Cell cell) {
  ShowChips({engine::Emitter::Stars}, PlaceOf(cell));
  SoundManager::current()->PlayOnAudioSource("PlopSound");
  if (const Ref<Jewel> piece = PieceAt(cell)) piece->SetJewelMaxAni();
}

Reservation::Reservation(Cell cell) : _cell(cell), _code(TheLevel().Map.Get(cell.Column, cell.Row)) {
  TheLevel().setLevelMapCodeAtLocation(kReserved, cell.Column, cell.Row);
}

// Crates have that code, too.
Reservation::~Reservation() {
  if (!GameManager::current || !GameManager::current->level) return;
  Level& level = TheLevel();
  if (level.IsID_Cell(kReserved, _cell.Column, _cell.Row) && !level.BlockMap.Get(_cell.Column, _cell.Row))
    level.setLevelMapCodeAtLocation(_code, _cell.Column, _cell.Row);
}
