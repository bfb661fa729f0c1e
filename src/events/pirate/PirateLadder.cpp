/*
 * Reads the pirate king's two tables, moves the player along the rungs and tells which ranks have
 * a reward to give. AddPiratekingNum adds the pirates of the present step and then moves the step
 * on, and the rung too when its steps are done. Ranks look only at the total of pirates and at the
 * stored list of claimed ids, so both must be right before IsDue is asked.
 */
#include "events/pirate/PirateLadder.h"

#include <algorithm>

#include "board/LevelFactory.h"
#include "core/tables/JsonLoader.h"
#include "core/text/Localization.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "shop/rewards/RewardPopups.h"
#include "state/cloud/CloudMarks.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using EnumAll::OutputType;

namespace {

constexpr int kDrawnRanks = 7;  // so many have a picture and a title

}  // namespace

// --- Rungs ---

PirateStep PirateStep::Of(int rung, int step) {
  constexpr int kNoLevel = 10001;
  const Row* row = GameData::GetPiratekingList(rung);
  // A cell holds one part for each step: of "12:15:20" step 1 gets 15. A missing row or a step
  // outside the cell gives the fallback.
  const auto part = [&](std::size_t cell, int otherwise) {
    const std::vector<std::string> parts = engine::Split(row ? row->at(cell).Text() : "", ':');
    if (step < 0 || step >= std::ssize(parts)) return otherwise;
    return engine::ToInt(parts[static_cast<std::size_t>(step)], otherwise);
  };
  return {.level = part(2, kNoLevel), .pirates = part(3, 0)};
}

const Row* GameDataChallenges::GetDragonList(int id) {
  const std::map<int, Row>& rungs = JsonLoader::instance()->PiratekingLevelDict;
  const auto found = rungs.find(id);
  return found == rungs.end() ? nullptr : &found->second;
}

const Row* GameDataChallenges::GetPiratekingList(int level) {
  const auto count = static_cast<int>(JsonLoader::instance()->PiratekingLevelDict.size());
  // The ladder starts again after its last rung: of 10 rungs, level 10 gives 10 and level 11 gives
  // 1. That needs ids that run from 1 without a gap.
  return count == 0 ? nullptr : GetDragonList(level % count == 0 ? count : level % count);
}

void GameDataChallenges::AddPiratekingNum() {
  constexpr int kPiratePoints = 39;
  // Read before the progress moves, or the pirates of the next step would be paid.
  piratekingNumAdd = PirateStep::Of(piratekingLevel, piratekingPro).pirates;
  SavePiratekingNum(piratekingNum + piratekingNumAdd);
  // Steps count from 0, so with three to a rung step 2 is the last, and the next one is 0 again.
  const bool wasLast = piratekingPro >= PirateStep::kInARung - 1;
  if (wasLast) AddPirateLevel();
  SavePiratekingPro(wasLast ? 0 : piratekingPro + 1);
  if (piratekingNumAdd > 0)
    GameData::current->SendOutput(OutputType::pirateKing, kPiratePoints, piratekingNumAdd,
                                  LevelFactory::CurrentLevel);
}

int GameDataChallenges::GetPiratekingTimeLife() {
  const std::string& end = Configure::instance()->GetFAct("pirateking").end;
  return end.empty() ? 0 : GameData::ActHaveTimeIntByInterval(end);
}

// --- Ranks ---
std::vector<PirateRank> PirateRank::All() {
  std::vector<PirateRank> ranks;
  for (const auto& [key, row] : JsonLoader::instance()->PiratekingAwardDict)
    ranks.push_back({row.at(0).Int(), row.at(1).Int(), row.at(2).Text()});
  return ranks;
}

std::string PirateRank::PictureOf(int id) {
  // Ids beyond the drawn ones share the nearest picture: 9 gives rank_7 and 0 gives rank_1.
  return "pirate/rank_" + std::to_string(std::clamp(id, 1, kDrawnRanks));
}

std::string PirateRank::TitleOf(int id) {
  return Localization::Get("IDS_COMMON_PIRATEKING_WIN_1" + std::to_string(std::clamp(id, 1, kDrawnRanks)));
}

bool PirateRank::IsDue() const {
  const GameData& player = *GameData::instance();
  return player.piratekingNum >= need && !player.IsGetPiratekingGetId(id);
}

void PirateRank::MendClaims() {
  GameData& player = *GameData::instance();
  if (player.piratekingGetId.find_first_not_of("0123456789-") == std::string::npos) return;
  engine::Log::Warning("The stored list \"{}\" is damaged: every rank reached counts as taken",
                       Configure::pirateking_getid);
  // The list is emptied first, as IsDue looks into it and SetPiratekingGetId only appends to it.
  player.SavePiratekingGetId("");
  for (const PirateRank& rank : All()) {
    if (rank.IsDue()) player.SetPiratekingGetId(rank.id);
  }
}

// The id of the first rank still out of reach, or 1 once none is left. This counts on the ranks
// coming lowest first.
int GameDataChallenges::GetPiratekinAwardLevel() const {
  for (const PirateRank& rank : PirateRank::All()) {
    if (rank.need > piratekingNum) return rank.id;
  }
  return 1;
}

// With needs of 10, 30 and 60, a total of 30 gives {30, 60}, and 70 gives {60, 0}: a next of 0
// means that no rank is left.
std::array<int, 2> GameDataChallenges::GetPiratekingNeedNum(int curNum) {
  int reached = 0, next = 0;
  for (const PirateRank& rank : PirateRank::All()) {
    if (rank.need <= curNum) reached = std::max(reached, rank.need);
    if (rank.need > curNum && next == 0) next = rank.need;
  }
  return {reached, next};
}

bool GameDataChallenges::IsGetPiratekingGetId(int id) const {
  // Whole parts are compared, so that id 1 isn't found in "11-12".
  return std::ranges::count(engine::Split(piratekingGetId, '-'), std::to_string(id)) > 0;
}

void GameDataChallenges::SetPiratekingGetId(int id) {
  SavePiratekingGetId(piratekingGetId + (piratekingGetId.empty() ? "" : "-") + std::to_string(id));
}

// --- Neither the game nor a tool calls these ---

int GameDataChallenges::GetPiratekingMaxLevel() {
  const std::map<int, Row>& rungs = JsonLoader::instance()->PiratekingLevelDict;
  return rungs.empty() ? 0 : rungs.rbegin()->first;
}

void GameDataChallenges::ResetPiratekingData() {
  const CloudMarks::ByItself quiet;
  std::string due;
  for (const PirateRank& rank : PirateRank::All()) {
    if (rank.IsDue()) due = rank.award + (due.empty() ? "" : ":") + due;
  }
  if (!due.empty())
    RewardPopups::Show(Rewards::Grant(due, OutputType::pirateKing), "IDS_COMMON_PIRATEKING_WIN_8");
  SavePiratekingLevel(1);
  CleanPiratePro(false);
  SavePiratekingNum(0);
  CleanPirateAward();
}
