#include <iterator>

#include "board/CellCodes.h"
#include "board/Level.h"
#include "core/tables/ResourceManagerNew.h"
#include "engine/base/Log.h"
#include "factory/PlaceItem.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/groups/Puzzle.h"
#include "obstacles/groups/Tile.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

namespace {

struct Picture {
  const char* name;
  const char* sprites;  // "puzzles/ship_0" and so on, in rows from the upper left
  int tiles;
  const char* replacement = "";
};
constexpr Picture kPictures[] = {{"Ship", "ship", 9},
                                 {"Skull", "skull", 9},
                                 {"Chest", "chest", 9},
                                 {"Dagger", "dagger", 9},
                                 {"Sword", "sword", 9},
                                 {"Crate", "crate", 4, "Crate"},
                                 {"Fire", "fire", 9, "Fire"},
                                 {"Inferno", "inferno", 9, "Inferno"},
                                 {"Switch", "switch", 9, "Switch"},
                                 {"GemPuzzle", "gem", 9},
                                 {"MysteryPuzzle", "mystery", 1, "Mystery"},
                                 {"SwitchSmall", "small_switch", 1, "SwitchSmall"},
                                 {"SkullReplace", "skull", 9, "Skull"},
                                 {"Ghost", "ghost", 9, "BlackGhost"},
                                 {"Bat", "bat", 9, "Bat"},
                                 {"MysteryPuzzle2", "night_mystery", 1, "Mystery2"}};

void BuildPuzzle(SceneObject& object, const Picture& picture) {
  Puzzle& tile = object.Add<Puzzle>();
  tile.Replacement = picture.replacement;
  for (int i = 0; i < picture.tiles; ++i)
    tile.Scrambled.push_back("puzzles/" + std::string(picture.sprites) + "_" + std::to_string(i));
  SceneObject& moving = object.AddChild("Moving");
  tile.anim = moving.Add<Animator>().Use(TileClips());
  tile.spriteRenderer = tile.HighLightObj =
      AddPart(moving, {.picture = tile.Scrambled[0], .scale = 0.9f, .order = 0});
  tile.frame = AddTileFrame(tile.spriteRenderer->Object());
}

struct Setting {
  int type, lock, degree;
};

// The hundreds of a tile's code tell its picture. The fourth one looks like the third.
Setting SettingOf(const Level& level, int code) {
  if (code < 100) return {level.PuzzleType, level.PuzzleLock, level.PuzzleDegree};
  if (code < 200) return {level.PuzzleType2, level.PuzzleLock2, level.PuzzleDegree2};
  if (code < 300) return {level.PuzzleType3, level.PuzzleLock3, level.PuzzleDegree3};
  return {level.PuzzleType3, level.PuzzleLock4, level.PuzzleDegree4};
}

void PlaceTile(const ObstacleConfig& wish) {
  Level& level = *GameManager::current->level;
  const int code = wish.id < 0 ? 90 : wish.id;
  const Setting setting = SettingOf(level, code);
  if (setting.type < 0 || setting.type >= std::ssize(kPictures)) {
    engine::Log::Warning("the level names no picture for the tile {}", code);
    return level.setLevelMapCodeAtLocation(cell::kOpen, wish.position.Column, wish.position.Row);
  }
  PlaceItem({.name = "Puzzle",
             .source = ResourceManagerNew::current()->LoadPuzzle(setting.type),
             .code = code,
             .setUp =
                 [code, setting](Puzzle& tile) {
                   tile.SetIndex(code % 10);
                   tile.SetDegree(setting.degree);
                   if (setting.lock == 1) tile.AddChain();
                   if (setting.lock == 2) tile.AddChainLock();
                 }},
            wish);
}

}  // namespace

void AddPuzzles(Kinds& kinds) {
  for (const Picture& picture : kPictures) {
    kinds.templates.Add(ConfigurePaths::Puzzles() + picture.name,
                        [picture](SceneObject& object) { BuildPuzzle(object, picture); });
  }
  kinds.items.Add({.name = "Puzzle", .instead = PlaceTile});
  kinds.objectives.Add({.name = "Puzzle", .icon = "puzzles/icon"});
}
