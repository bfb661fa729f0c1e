#include <algorithm>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "pieces/Jewel.h"
#include "state/config/Configure.h"

namespace {

constexpr int kShortestRun = 3;

bool Holds(const Match& match, int id) {
  return std::ranges::any_of(match.jewels, [id](const Ref<Jewel>& jewel) { return jewel->id == id; });
}

// Collects the runs of one colour along a row or a column.
class RunScan {
 public:
  explicit RunScan(MatchList& found) : _found(found) {}

  void BeginLine() { BeginRun(); }
  void Add(const Ref<Jewel>& jewel) {
    Match& run = _found.matches[_found.length];
    if (!run.jewels.empty() && run.jewels.back()->color != jewel->color) EndRun();
    _found.matches[_found.length].jewels.push_back(jewel);
  }
  void EndRun() {
    if (_found.matches[_found.length].length() >= kShortestRun) ++_found.length;
    BeginRun();
  }

 private:
  void BeginRun() {
    if (_found.length == static_cast<int>(_found.matches.size())) _found.matches.emplace_back();
    Match& run = _found.matches[_found.length];
    run.jewels.clear();  // keeps its memory for the next run
    run.powerUp = run.powerUpId = 0;
    run.isHave = run.IsLeavesSpread = false;
  }

  MatchList& _found;
};

}  // namespace

bool Level::JewelParticipatesInColorMatch(const Ref<Jewel>& j) const {
  if (!j) return false;
  const Ref<Configure> settings = Configure::instance();
  const bool firedByClick = settings && settings->s5_ab_powerup_trigger != 0;
  return !firedByClick || !j->IsLineOrBomb();
}

// A piece that was to gather into a special and rests again, free, is an ordinary one.
void Level::ClearStaleMergerFlags() {
  for (int column = 0; column < Columns; ++column) {
    for (int row = 0; row < Rows; ++row) {
      const Ref<Jewel> jewel = GetJewel(column, row);
      if (jewel && jewel->IsMerger && jewel->IsActive && jewel->IsLanded && !jewel->IsDestroyed &&
          !jewel->IsSwipe && jewel->AllowMove) {
        jewel->IsMerger = false;
      }
    }
  }
}

// The order of the runs decides between equal ones: rows from the top, each from the right; then columns from
// the left, each from the bottom.
const MatchList& Level::FindAllMatches() {
  matchListNew.Reset();
  const Ref<Configure> settings = Configure::instance();
  if (settings && settings->AutoRunLevelTestPass) return matchListNew;
  ClearStaleMergerFlags();

  Grid<Ref<Jewel>> matching(Columns, Rows);
  for (int column = 0; column < Columns; ++column) {
    for (int row = 0; row < Rows; ++row) {
      const Ref<Jewel> jewel = GetJewel(column, row);
      if (jewel && jewel->color != "orb" && !jewel->IsDestroyed && !jewel->IsFruit && !jewel->IsDirt &&
          !jewel->IsLilipad && !jewel->IsMerger && jewel->IsLanded && JewelParticipatesInColorMatch(jewel) &&
          !GetTopReinforceLevelBool(column, row)) {
        matching.Set(column, row, jewel);
      }
    }
  }

  RunScan scan(matchListNew);
  const auto visit = [&](int column, int row) {
    if (const Ref<Jewel> jewel = matching.Get(column, row)) {
      scan.Add(jewel);
    } else {
      scan.EndRun();
    }
  };
  for (int row = Rows - 1; row >= 0; --row) {
    scan.BeginLine();
    for (int column = Columns - 1; column >= 0; --column) visit(column, row);
    scan.EndRun();
  }
  for (int column = 0; column < Columns; ++column) {
    scan.BeginLine();
    for (int row = 0; row < Rows; ++row) visit(column, row);
    scan.EndRun();
  }
  return matchListNew;
}

int Level::GetCrossMatchId(const Match& match1, const Match& match2) {
  for (const Ref<Jewel>& jewel : match1.jewels) {
    if (Holds(match2, jewel->id)) return jewel->id;
  }
  return 0;
}

// A bomb comes to stand where the lines cross.
void Level::AddCrossMatch(Match& bestMatch, const Match& crossMatch) {
  bestMatch.powerUpId = GetCrossMatchId(bestMatch, crossMatch);
  bestMatch.powerUp = Jewel::kBomb;
  for (const Ref<Jewel>& jewel : crossMatch.jewels) {
    if (!Holds(bestMatch, jewel->id)) bestMatch.jewels.push_back(jewel);
  }
}

Match Level::FindBestMatch(int startId, int targetId) {
  const MatchList& found = FindAllMatches();
  if (found.length == 0) return {};
  std::vector<const Match*> runs;
  for (int i = 0; i < found.length; ++i) runs.push_back(&found.matches[i]);
  std::ranges::stable_sort(runs, [](const Match* a, const Match* b) { return a->length() > b->length(); });

  const auto isSwapped = [=](int id) { return id != 0 && (id == startId || id == targetId); };
  Match best = *runs.front();
  best.isHave = std::ranges::any_of(runs, [&](const Match* run) {
    return std::ranges::any_of(run->jewels, [&](const Ref<Jewel>& jewel) { return isSwapped(jewel->id); });
  });
  best.IsLeavesSpread = found.IsLeavesSpread;
  if (best.length() > 4) {
    best.powerUp = Jewel::kOrb;
    best.powerUpId = best.jewels[2]->id;
    return best;
  }

  for (const Match* run : runs) {
    if (run != runs.front() && GetCrossMatchId(best, *run) != 0) AddCrossMatch(best, *run);
  }
  if (best.length() != 4 || best.powerUp != Jewel::kPlain) return best;

  // Four in a row gather into a line: on the piece that was moved, in a cascade on any of them.
  best.powerUp = Jewel::kLine;
  if (startId == 0) {
    best.powerUpId = best.jewels[engine::random().board.Range(0, 4)]->id;
  } else {
    const auto moved =
        std::ranges::find_if(best.jewels, [&](const Ref<Jewel>& j) { return isSwapped(j->id); });
    if (moved != best.jewels.end()) best.powerUpId = (*moved)->id;
  }
  for (const Ref<Jewel>& jewel : best.jewels) jewel->IsMerger = jewel->id != best.powerUpId;
  return best;
}
