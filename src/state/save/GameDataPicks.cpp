/*
 * Draws random rows from a table and hands out the reward of a video. A draw works on a filtered
 * copy, so the caller's table keeps its order, and a single pick is a draw of one.
 */
#include <algorithm>
#include <stdexcept>

#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/outside/Web.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

// --- Picks ---

NamedRows GameData::RandomValues(const NamedRows& rows, int count, const std::vector<std::string>& excluded) {
  NamedRows left;
  std::ranges::copy_if(rows, std::back_inserter(left),
                       [&](const auto& row) { return std::ranges::count(excluded, row.first) == 0; });
  engine::random().rewards.Shuffle(left);
  // A negative count gives no rows, and too large a count gives all that are left: 5 rows with 2
  // excluded and a count of 4 give 3.
  left.resize(std::min(left.size(), static_cast<std::size_t>(std::max(count, 0))));
  return left;
}

// --- The reward of a video ---

void GameData::GetGiftShow(std::string_view award) { RewardPopups::Give(award, EnumAll::OutputType::ad); }

// --- Neither the game nor a tool calls these ---

Steps GameData::CheckNetworkAvailability() {
  const engine::WebPage page = co_await engine::web().Get(engine::settings()["web"]["time"].Text());
  engine::Log::Info("{}", page ? "Network is reachable" : "Network is not reachable");
}

std::pair<std::string, Row> GameData::GetRandomValue(const NamedRows& rows,
                                                     const std::vector<std::string>& excluded) {
  NamedRows picked = RandomValues(rows, 1, excluded);
  // Empty when the table has no rows or each one is excluded; front() needs a row.
  if (picked.empty()) throw std::runtime_error("No valid entries available after excluding IDs.");
  return std::move(picked.front());
}
