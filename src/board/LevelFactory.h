#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/WorldValue.h"

class Level;
struct LevelData;

// Finds the board of a level by its number. The catalogue comes in blocks, which the start of the program
// adds.
class LevelFactory {
 public:
  struct Catalogue {
    int first, last;  // the numbers that it knows
    std::function<LevelData(int levelNumber)> GetLevel;
    std::function<bool(int levelNumber)> HasLayout{};  // none: all levels have one
  };

  static inline engine::WorldValue<int> CurrentLevel{1};        // played now, or about to be
  static inline engine::WorldValue<int> UnlockLevelEffect{-1};  // won just now
  static constexpr int TotalLevels = 4100;

  static void Add(Catalogue catalogue);
  // The other variant of some levels, for players who take part in a trial.
  static void AddVariants(std::function<LevelData(int levelNumber)> variants);

  static std::shared_ptr<Level> GetLevel(int levelNumber);  // a number outside the catalogue is an error
  // Whether its board is drawn. Without one, its record is good to read, but the level can't be won.
  static bool HasLayout(int levelNumber);

 private:
  static const Catalogue* Find(int levelNumber);

  static inline engine::WorldValue<std::vector<Catalogue>> _catalogues;
  static inline engine::WorldValue<std::function<LevelData(int)>> _variants;
};
