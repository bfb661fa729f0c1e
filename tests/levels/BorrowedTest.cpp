// The boards that the snail's tower, the pirate king's bay and the silver chests borrow from the road.
#include <fmt/format.h>
#include <gtest/gtest.h>

#include <set>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "engine/World.h"
#include "events/pirate/PirateLadder.h"
#include "play/Pilot.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SilverCoinData.h"

namespace {

using Things = std::set<std::string>;

// All that a player can come across there: by layer and code, or by name.
Things ThingsIn(const Level& level) {
  Things things;
  const std::pair<const char*, const Grid<int>&> layers[] = {
      {"Map", level.Map}, {"MapTop", level.MapTop}, {"MapDown", level.MapDown}, {"MapPath", level.MapPath}};
  for (const auto& [name, layer] : layers) {
    for (int column = 0; column < level.Columns; ++column) {
      for (int row = 0; row < level.Rows; ++row) {
        if (const int code = layer.Get(column, row); code != 0)
          things.insert(fmt::format("{} {}", name, code));
      }
    }
  }
  for (const auto* list :
       {&level.DropLocations, &level.FruitDrop, &level.HorizontalRopes, &level.VerticalRopes,
        &level.Chrocodiles, &level.LeavesSpreadDrop, &level.AllDrop}) {
    for (const DropLocation& place : *list) things.insert(place.dropName);
  }
  for (std::size_t i = 0; i < level.ObstacleName.size(); i += 2) things.insert(level.ObstacleName[i]);
  const std::pair<const char*, bool> others[] = {{"gun", !level.SuperCell.empty()},
                                                 {"dropper", !level.DropperLocations.empty()},
                                                 {"bomb", level.BombDropInterval > 0},
                                                 {"butterfly", level.ButterflyDropInterval > 0},
                                                 {"dart", level.DartsDropInterval > 0},
                                                 {"lily pad", level.LilipadDropInterval > 0},
                                                 {"gift box", level.GiftboxDropInterval > 0},
                                                 {"seconds", level.TimeLimit > 0},
                                                 {"fruit", level.BananaCount > 0},
                                                 {"puzzle", level.PuzzleType >= 0}};
  for (const auto& [name, isThere] : others) {
    if (isThere) things.insert(name);
  }
  return things;
}

Things MetBefore(int opened) {
  Things met;
  for (int number = 1; number < opened; ++number) met.merge(ThingsIn(*LevelFactory::GetLevelToPlay(number)));
  return met;
}

bool AsksForSomething(const Level& level) {
  return level.BananaCount > 0 || level.PuzzleType >= 0 ||
         (!level.ObstacleName.empty() && !level.ObstacleName[0].empty());
}

int LevelThatOpens(int activity) {
  return ActivityRow(*GameData::instance()->GetActivityInfo(activity)).firstLevel;
}

std::vector<int> OfTheSnail() {
  std::vector<int> levels;
  for (const auto& [id, floor] : JsonLoader::instance()->DragonLevelDict)
    levels.insert(levels.end(), floor.Levels.begin(), floor.Levels.end());
  return levels;
}

std::vector<int> OfThePirateKing() {
  std::vector<int> levels;
  for (const auto& [rung, row] : JsonLoader::instance()->PiratekingLevelDict) {
    for (int step = 0; step < PirateStep::kInARung; ++step)
      levels.push_back(PirateStep::Of(rung, step).level);
  }
  return levels;
}

}  // namespace

// `autoplay` measures a single one of them; docs/races.md says how they were chosen.
TEST(Borrowed, TheyShowNothingNewTeachNothingDifferAndAreWonMoreOftenThanNot) {
  constexpr int kSnailRace = 101, kPirateKing = 201, kTries = 3, kJustPlayed = 10, kSoonPlayed = 30;
  engine::World world({.templates = AddRooms});
  world.Step();
  for (const auto& [levels, event] :
       {std::pair{OfTheSnail(), kSnailRace}, {OfThePirateKing(), kPirateKing}}) {
    ASSERT_FALSE(levels.empty());
    const int opens = LevelThatOpens(event);
    const Things met = MetBefore(opens);
    std::vector<std::shared_ptr<Level>> before;
    for (const int number : levels) {
      SCOPED_TRACE(number);
      EXPECT_FALSE(opens - kJustPlayed < number && number < opens + kSoonPlayed) << "the road has it, too";
      ASSERT_TRUE(LevelFactory::HasLayout(number));
      const std::shared_ptr<Level> level = LevelFactory::GetLevelToPlay(number);
      EXPECT_FALSE(level->ShowHint);
      EXPECT_TRUE(AsksForSomething(*level));
      for (const std::string& thing : ThingsIn(*level)) EXPECT_TRUE(met.contains(thing)) << thing;
      for (const std::shared_ptr<Level>& other : before) {
        const bool looksAlike = other->Map == level->Map && other->MapTop == level->MapTop;
        EXPECT_FALSE(looksAlike && other->ObstacleName == level->ObstacleName) << other->LevelNumber;
      }
      before.push_back(level);
    }
    int won = 0;
    for (int attempt = 0; attempt < kTries; ++attempt) {
      for (const int number : levels) won += Pilot(world).PlayToDecision(number).end == Pilot::End::Won;
    }
    EXPECT_GT(2 * won, kTries * std::ssize(levels));
  }
}

TEST(Borrowed, EverySilverChestHasItsLevel) {
  engine::World world({.templates = AddRooms});
  JsonLoader::instance();  // fills it
  ASSERT_FALSE(SilverCoinData::Instance()->SilverCoinList.empty());
  for (const SilverCoinData::SilverCoin& chest : SilverCoinData::Instance()->SilverCoinList)
    EXPECT_TRUE(LevelFactory::HasLayout(chest.BoxLevId)) << chest.BoxId << ": " << chest.BoxLevId;
}
