#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/WorldValue.h"

class Level;
struct LevelData;

// Finds the board of a level by its number. The catalogue comes in blocks, which the start of the program
// adds; a block that is added later covers those before it.
class LevelFactory {
 public:
  struct Catalogue {
    int first, last;  // the first and the last number that it knows
    std::function<LevelData(int levelNumber)> GetLevel;
    std::function<bool(int levelNumber)> HasLayout{};       // left out: all levels have a board
    std::function<LevelData(int levelNumber)> GetMended{};  // left out: no level is mended
  };

  static inline engine::WorldValue<int> CurrentLevel{1};        // the level that is played, or about to be
  static inline engine::WorldValue<int> UnlockLevelEffect{-1};  // the newest level, when it was won just now
  static constexpr int TotalLevels = 4100;

  static void Add(Catalogue catalogue);
  // The other variant of some levels, for players who take part in a trial.
  static void AddVariants(std::function<LevelData(int levelNumber)> variants);

  // The level as it is recorded. A number outside the catalogue is an error.
  static std::shared_ptr<Level> GetLevel(int levelNumber);
  // The level as the player meets it: mended where it couldn't be won, and without the list entries that lie
  // outside its board. A level without cells is an error too.
  static std::shared_ptr<Level> GetLevelToPlay(int levelNumber);
  // Whether its board is drawn. Without one, its record is good to read, but the level can't be won.
  static bool HasLayout(int levelNumber);

 private:
  static const Catalogue* Find(int levelNumber);
  static LevelData Record(int levelNumber, bool mended);

  static inline engine::WorldValue<std::vector<Catalogue>> _catalogues;
  static inline engine::WorldValue<std::function<LevelData(int)>> _variants;
};
