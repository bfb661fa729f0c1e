#include "obstacles/walkers/WeederStart.h"

#include <algorithm>
#include <numeric>
#include <tuple>

#include "board/Level.h"
#include "board/PathDataManager.h"
#include "engine/base/Log.h"
#include "obstacles/walkers/Grass.h"
#include "obstacles/walkers/Path.h"
#include "obstacles/walkers/WeederEnd.h"

namespace {

// Each path has a band of the codes of grass.
struct Band {
  int first, width;

  int FirstOf(int pathId) const { return first + width * (pathId - 1); }
};
constexpr Band kLong{4001, 50}, kShort{9001, 4};

template <class Test>
std::vector<Cell> CellsWhere(const Level& level, const Test& test) {
  std::vector<Cell> cells;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      if (test(Cell{column, row})) cells.push_back({column, row});
    }
  }
  return cells;
}

// The nearest of the lowest code; of equals the last. It leaves `candidates`.
Cell FindNearestAndSmallest(Cell head, std::vector<PathCandidate>& candidates) {
  const auto first = std::min_element(candidates.rbegin(), candidates.rend(),
                                      [head](const PathCandidate& one, const PathCandidate& other) {
                                        return std::tuple(one.rank, Distance(head, one.cell)) <
                                               std::tuple(other.rank, Distance(head, other.cell));
                                      });
  const Cell cell = first->cell;
  candidates.erase(std::next(first).base());
  return cell;
}

}  // namespace

void WeederStart::SowRoutes(Level& level) {
  for (int id = 1; id <= 4; ++id) {
    const std::vector<Cell> heads =
        CellsWhere(level, [&](Cell cell) { return level.IsID_Cell(kHeads + id, cell.Column, cell.Row); });
    if (heads.size() != 2 || level.GetEndObjPos(kTails + id).column >= 0) continue;
    for (const Cell cell : CellsWhere(level, [&](Cell cell) { return IsOnRoute(level, cell, id); }))
      level.setLevelMapCodeAtLocation(kShort.FirstOf(id), cell.Column, cell.Row);
    level.setLevelMapCodeAtLocation(kHeads + id, heads[0].Column, heads[0].Row);
    level.setLevelMapCodeAtLocation(kTails + id, heads[1].Column, heads[1].Row);
  }
}

std::vector<Ref<Grass>> WeederStart::FindGrass() const {
  for (const Band& band : {kLong, kShort}) {
    std::vector<int> GrassIds(static_cast<std::size_t>(band.width));
    std::iota(GrassIds.begin(), GrassIds.end(), band.FirstOf(PathId));
    std::vector<Ref<Grass>> grass = PathDataManager::Instance()->GetGrassList(GrassIds);
    if (!grass.empty()) return grass;
  }
  return {};
}

void WeederStart::StartGame() {
  const Ref<WeederEnd> weederEnd = PathDataManager::Instance()->GetWeederEnd(PathId);
  const std::vector<Ref<Grass>> all = FindGrass();
  if (!weederEnd || all.empty())
    return engine::Log::Error("weeder {} has no {}", PathId, weederEnd ? "grass" : "tail");

  std::vector<PathCandidate> candidates;
  for (const Ref<Grass>& grass : all) candidates.push_back({grass->At(), grass->PathId});
  const Cell first = FindNearestAndSmallest(At(), candidates);
  std::vector<Cell> cells = ChainPath(first, candidates);
  cells.insert(cells.begin(), first);
  if (!candidates.empty()) {
    const Cell last = cells.back();
    engine::Log::Error("the path of weeder {} breaks off at ({}, {})", PathId, last.Column, last.Row);
    if (Distance(last, weederEnd->At()) != 1) return;
  }

  std::vector<Ref<Grass>> path;
  for (const Cell cell : cells)
    path.push_back(
        *std::ranges::find_if(all, [cell](const Ref<Grass>& grass) { return grass->At() == cell; }));
  TakePath(path, weederEnd);
  weederEnd->TakePath({path.rbegin(), path.rend()}, this);
}
