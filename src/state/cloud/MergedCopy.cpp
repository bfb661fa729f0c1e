#include "state/cloud/MergedCopy.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/files/OnceSaved.h"
#include "engine/files/Store.h"
#include "engine/outside/Cloud.h"
#include "state/cloud/AlbumCopy.h"
#include "state/cloud/CloudSession.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SilverCoinData.h"

using engine::Json;
using engine::store;

namespace {

// --- Claims: marks in the store ---

constexpr std::string_view kClaims = "claims";

std::vector<std::string> AllClaims() {
  std::vector<std::string> marks;
  const std::string ladder = "collect01";
  if (const auto* rungs = GameData::current->GetActivityListInfo(ladder)) {
    for (const auto& rung : *rungs) marks.push_back(fmt::format("{}-{}", ladder, rung.first));
  }
  for (const SilverCoinData::SilverCoin& chest : SilverCoinData::Instance()->SilverCoinList)
    marks.push_back(chest.Mark());
  return marks;
}

std::string ClaimsText() {
  std::string text;
  for (const std::string& mark : AllClaims()) {
    if (store().GetInt(mark) != 0) text += (text.empty() ? "" : ",") + mark;
  }
  return text;
}

void TakeClaims(const Json& save) {
  const std::vector<std::string> claims = engine::Split(save[kClaims].Text(), ',');
  for (const std::string& mark : AllClaims()) {
    if (std::ranges::count(claims, mark) > 0) store().SetInt(mark, 1);
  }
}

// The ladder counts the highest won level among the first 199, and a gift of the road is given when its level
// opens. A copy tells both by its opened level.
void TakeRoad(int opened) {
  constexpr int kTopOfLadder = 199;
  GameData& player = *GameData::current;
  const int won = std::min(opened - 1, kTopOfLadder);
  if (player.GetCollectItemNumByType(1) < won) store().SetInt(Configure::collect01, player.collect01 = won);
  for (int level = 1; level <= opened; ++level) {
    if (player.IsShowGiftEffect(level)) player.SaveGiftLevelChestClaimed(level);
  }
}

}  // namespace

void MergedCopy::Take(const Json& save, bool withClaims) {
  AlbumCopy::Take(save);
  if (withClaims) TakeClaims(save);
  TakeRoad(save[Configure::opened_level].Int(1));
}

void MergedCopy::DropClaims() {
  for (const std::string& mark : AllClaims()) store().Delete(mark);
}

// --- The way there ---

void MergedCopy::Begin(const Json& copy) {
  for (const std::string_view member : {Configure::puzzle_collect, kClaims})
    Instance()->_there[member] = copy[member].Text();
}

void MergedCopy::GoWithSave() { CloudSession::Instance()->Note(kClaims, ClaimsText()); }

void MergedCopy::Follow() {
  store().Flush();
  engine::OnceSaved(Send);
}

void MergedCopy::Send() {
  if (!CloudSession::Instance()->MayWrite()) return;
  const GameData& player = *GameData::current;
  const std::pair<std::string_view, std::string> members[] = {{Configure::puzzle_collect, AlbumCopy::Text()},
                                                              {kClaims, ClaimsText()}};
  for (const auto& [member, text] : members) {
    std::optional<std::string>& there = Instance()->_there[member];
    if (there == text) continue;
    there = text;
    engine::services()
        .cloud->Write(fmt::format("messages/{}/{}", player.UserId, member), text)
        .Then([member](const engine::Reply& reply) {
          if (reply) return;
          Instance()->_there[member].reset();
          CloudSession::Instance()->TryLater();
        });
  }
}
