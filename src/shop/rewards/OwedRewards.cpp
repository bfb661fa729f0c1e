#include "shop/rewards/OwedRewards.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/files/Store.h"
#include "state/save/GameData.h"

using engine::Json;
using engine::store;

namespace {

constexpr std::string_view kList = "owed_rewards";
constexpr std::string_view kLastId = "owed_rewards_last";

void Keep(const std::vector<OwedRewards::Entry>& entries) {
  Json list = Json::Array();
  for (const OwedRewards::Entry& entry : entries) {
    list.Add(Json::Object()
                 .Set("id", entry.id)
                 .Set("reward", Rewards::Write(entry.goods))
                 .Set("source", static_cast<int>(entry.source))
                 .Set("doubled", entry.doubled));
  }
  store().SetText(kList, list.Write());
  store().Flush();
}

// Of two that are alike, only the first is new.
Goods WithNewCardsMarked(Goods goods) {
  for (Good& good : goods) {
    good.isNew = good.IsCard() && &good == &*std::ranges::find(goods, good.item, &Good::item) &&
                 GameData::instance()->GetPuzzleCollectByPos(good.CardSet(), good.CardPosition()) == 0;
  }
  return goods;
}

}  // namespace

std::vector<OwedRewards::Entry> OwedRewards::All() {
  const Json list = Json::Parse(store().GetText(kList, "[]"));
  std::vector<Entry> entries;
  for (const Json& entry : list.Items()) {
    entries.push_back({.id = entry["id"].Int(),
                       .goods = WithNewCardsMarked(Rewards::Read(entry["reward"].Text())),
                       .source = static_cast<EnumAll::OutputType>(entry["source"].Int()),
                       .doubled = entry["doubled"].Bool()});
  }
  return entries;
}

std::optional<OwedRewards::Entry> OwedRewards::Find(int id) {
  const std::vector<Entry> entries = All();
  const auto found = std::ranges::find(entries, id, &Entry::id);
  return found == entries.end() ? std::nullopt : std::optional(*found);
}

int OwedRewards::Add(std::string_view reward, EnumAll::OutputType source) {
  const int id = store().GetInt(kLastId) + 1;
  store().SetInt(kLastId, id);
  std::vector<Entry> entries = All();
  entries.push_back({.id = id, .goods = Rewards::Draw(Rewards::Read(reward)), .source = source});
  Keep(entries);
  return id;
}

void OwedRewards::Double(int id) {
  std::vector<Entry> entries = All();
  for (Entry& entry : entries) entry.doubled = entry.doubled || entry.id == id;
  Keep(entries);
}

Goods OwedRewards::Settle(int id) {
  const std::optional<Entry> owed = Find(id);
  if (!owed) return {};
  std::vector<Entry> entries = All();
  std::erase_if(entries, [id](const Entry& entry) { return entry.id == id; });
  Keep(entries);
  return Rewards::Grant(owed->doubled ? Rewards::Doubled(owed->goods) : owed->goods, owed->source);
}
