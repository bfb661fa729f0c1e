// Lit cells show how far a blast reaches.

#include <array>
#include <cstdlib>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/motion/Animator.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

// All cells that are at most so many steps away.
void LightAround(GameManager& game, int column, int row, int steps) {
  for (int dx = -steps; dx <= steps; ++dx) {
    const int rest = steps - std::abs(dx);
    for (int dy = -rest; dy <= rest; ++dy) game.AddCellHighlight(column + dx, row + dy, "CellHighlight");
  }
}

// The cells at that distance on both sides, in so many lanes beside the middle one.
void LightLine(GameManager& game, Cell centre, int distance, bool horizontal, int lanes,
               std::string_view clip) {
  for (int lane = -lanes; lane <= lanes; ++lane) {
    for (const int way : {-1, 1}) {
      if (distance == 0 && way > 0) continue;
      const int along = way * distance;
      game.AddCellHighlight(centre.Column + (horizontal ? along : lane),
                            centre.Row + (horizontal ? lane : along), clip);
    }
  }
}

}  // namespace

void GameManager::AddCellHighlight(int column, int row, std::string_view ActName) {
  const int code = level->getLevelMapCodeAtLocation(column, row);
  if (code >= -2 && code <= 0) return;
  const PoolManager::Effect light = PoolManager::current->GetCellHighlightEffect();
  if (!light) return;
  light->SetPosition(engine::Vec3(static_cast<float>(column), static_cast<float>(row), 1));
  light->SetActive(true);
  if (!ActName.empty()) Look<engine::Animator>(light->Get<engine::Animator>())->Play(ActName);
}

void GameManager::CellHighlightEffect(int column, int row) { LightAround(*this, column, row, 2); }

void GameManager::CellHighlightEffect2(int column, int row) { LightAround(*this, column, row, 3); }

void GameManager::AddCellHighlights(int column, int row, bool Horizontal) {
  Start(AddCellHighlightsWait(column, row, Horizontal), "AddCellHighlightsWait");
}

Steps GameManager::AddCellHighlightsWait(int column, int row, bool Horizontal) {
  for (int i = 0; i <= 8; ++i) {
    LightLine(*this, {column, row}, i, Horizontal, 0, "CellHighlight3");
    co_await Seconds(0.08);
  }
}

void GameManager::AddCellHighlights2(int column, int row) {
  Start(AddCellHighlights2Wait(column, row), "AddCellHighlights2Wait");
}

Steps GameManager::AddCellHighlights2Wait(int column, int row) {
  for (int j = 0; j <= 8; ++j) {
    LightLine(*this, {column, row}, j, true, 1, "CellHighlight4");
    co_await Seconds(0.06);
  }
  for (int j = 2; j <= 9; ++j) {
    LightLine(*this, {column, row}, j, false, 1, "CellHighlight4");
    co_await Seconds(0.06);
  }
}

// --- Neither the game nor a tool calls these ---

Steps GameManager::AddCellHighlights3Wait(int column, int row) {
  co_await Seconds(0.72);
  for (int m = 2; m <= 9; ++m) {
    LightLine(*this, {column, row}, m, false, 1, "CellHighlight3");
    co_await Seconds(0.08);
  }
}

void GameManager::AirWaves(int column, int row, int moveType) {
  static constexpr std::array<std::string_view, 8> MoveType = {
      "JewelUp_A",   "JewelUpRight_A",  "JewelRight_A", "JewelRightDown_A",
      "JewelDown_A", "JewelLeftDown_A", "JewelLeft_A",  "JewelLeftUp_A"};
  const int code = level->getLevelMapCodeAtLocation(column, row);
  if (code == -1 || code == -2) return;
  if (const Ref<Jewel> jewel = PoolManager::current->GetJewelAtLocation(column, row))
    jewel->JewelTipsAni->Play(MoveType.at(moveType));
}
