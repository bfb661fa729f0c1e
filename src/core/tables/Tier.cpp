#include "core/tables/Tier.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/tables/ActivityRow.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "state/cloud/MergedCopy.h"
#include "state/save/GameData.h"

namespace {

std::string MarkOf(const Tier& tier, int track) {
  return track == 0 ? fmt::format("{}-{}", tier.list, tier.number)
                    : fmt::format("{}-{}-{}", tier.list, tier.number, track);
}

}  // namespace

Tier::Tier(const Row& cells)
    : list(cells[0].Text()),
      number(cells[1].Int()),
      kind(cells[3].Int()),
      needed(cells[4].Int()),
      award(cells[7].Text()),
      passAward(cells[8].Text()) {}

int Tier::Collected() const { return GameData::instance()->GetCollectItemNumByType(kind); }

bool Tier::IsClaimed(int track) const { return engine::store().GetInt(MarkOf(*this, track)) != 0; }

void Tier::MarkClaimed(int track) const {
  engine::store().SetInt(MarkOf(*this, track), 1);
  MergedCopy::Follow();
}

std::vector<Tier> Tier::ListOf(const Row& activity) {
  std::vector<Tier> tiers;
  if (const auto* rows = GameData::instance()->GetActivityListInfo(ActivityRow(activity).kind)) {
    for (const auto& row : *rows) tiers.emplace_back(row.second);
  }
  return tiers;
}

bool Tier::AreSound(const std::map<int, Row>& tiers) {
  const auto breaks = [](const auto& lower, const auto& upper) {
    return upper.first != lower.first + 1 || Tier(upper.second).needed <= Tier(lower.second).needed;
  };
  return std::adjacent_find(tiers.begin(), tiers.end(), breaks) == tiers.end();
}
