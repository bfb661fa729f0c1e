#include "map/rewards/LevelGifts.h"

#include <algorithm>
#include <utility>

#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "engine/scene/WorldValue.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

struct LevelGift {
  int level;
  std::string_view reward;
  std::string_view trialReward = reward;  // for players with s5_ab_GiftThird
};

// A booster comes with a few to try on the level at which it opens.
constexpr LevelGift kGifts[] = {
    {3, "9#20"}, {7, "6#3:7#3:8#3"},     {8, "0#3"},  {10, "6#3:7#3:8#3"}, {12, "", "1#3"}, {14, "1#3"},
    {17, "2#3"}, {19, "3#3", "3#3:8#3"}, {23, "8#2"}, {28, "0#2:9#50"},
};

const engine::WorldValue<int> unseen{0};
const engine::WorldValue<Goods> paid;  // by it

}  // namespace

std::string GameDataSeasons::GetGiftLevelRewardItemString(int level) const {
  const auto* gift = std::ranges::find(kGifts, level, &LevelGift::level);
  if (gift == std::end(kGifts)) return {};
  return std::string(Configure::instance()->s5_ab_GiftThird == 1 ? gift->trialReward : gift->reward);
}

bool GameDataSeasons::IsShowGiftEffect(int level) const {
  return !GetGiftLevelRewardItemString(level).empty();
}

bool GameDataSeasons::IsGiftLevelChestClaimed(int level) const {
  return std::ranges::any_of(engine::Split(engine::store().GetText(Configure::gift_level_chest_claimed), ','),
                             [level](const std::string& each) { return engine::ToInt(each, -1) == level; });
}

void GameDataSeasons::SaveGiftLevelChestClaimed(int level) {
  if (IsGiftLevelChestClaimed(level)) return;
  engine::Store& store = engine::store();
  const std::string before = store.GetText(Configure::gift_level_chest_claimed);
  store.SetText(Configure::gift_level_chest_claimed,
                before + (before.empty() ? "" : ",") + std::to_string(level));
  store.Flush();
}

void GameDataSeasons::ApplyGiftLevelRewardDirectly(int level) {
  if (!IsShowGiftEffect(level) || IsGiftLevelChestClaimed(level)) return;
  paid = Rewards::Grant(GetGiftLevelRewardItemString(level), EnumAll::OutputType::level, level);
  SaveGiftLevelChestClaimed(level);
}

void LevelGifts::Give(int level) {
  if (IsWrapped(level)) unseen = level;
  GameData::instance()->ApplyGiftLevelRewardDirectly(level);
}

Goods LevelGifts::Unwrap(int level) {
  GameData& player = *GameData::instance();
  player.ApplyGiftLevelRewardDirectly(level);
  unseen = 0;
  const Goods goods = std::exchange(paid.get(), {});
  return goods.empty() ? Rewards::Read(player.GetGiftLevelRewardItemString(level)) : goods;
}

void LevelGifts::GiveQuietly(int level) { Unwrap(level); }

bool LevelGifts::IsWrapped(int level) {
  const GameData& player = *GameData::instance();
  return player.IsShowGiftEffect(level) && (unseen.get() == level || !player.IsGiftLevelChestClaimed(level));
}
