#include "obstacles/groups/PuzzleSecond.h"

#include <algorithm>
#include <limits>

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/groups/Tile.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

void PuzzleSecond::SetType(int colorType, int hitlevel) {
  Join("EVENT_PUZZLESECOND_COLLECT_", colorType, hitlevel);
  GameManager::current->PuzzleSeconds[ColorType].emplace_back(this);
  spriteRenderer->picture = "puzzles/group_" + std::to_string(colorType);
  puzzle_Sprite->SetLocalRotation(-90.f * static_cast<float>(hitlevel));
}

void PuzzleSecond::SetID(std::string_view PType) {
  constexpr int kNoNumber = std::numeric_limits<int>::min();
  if (PType.empty()) return;
  const std::string_view codes = PType.substr(0, PType.find(':'));
  const std::vector<std::string> choice = engine::Split(codes, ',');
  const int code =
      engine::ToInt(choice.size() == 2 ? choice[engine::random().board.Range(0, 2)] : codes, kNoNumber);
  if (code == kNoNumber) return engine::Log::Warning("\"{}\" names no piece that a tile could leave", PType);
  newObstacles = code;
}

void PuzzleSecond::Strike(const Hit&) {
  TurnTile(puzzle_Sprite, -90.f * static_cast<float>(HitLives), 90, duration);
  anim->Play(kTileLift);
  SoundManager::current()->PlayPuzzleTurnSound();
  if (--HitLives > 0) return;
  Start(SetOverSprite(), "SetOverSprite");
  Start(CheckGroup(), "CheckGroup");
}

Steps PuzzleSecond::SetOverSprite() {
  const BoardHold hold;
  co_await Seconds(1.1);
  ShowTileSolved(frame, anim);
  Report("PuzzleNew");
}

bool PuzzleSecond::AskLevel() {
  std::vector<Ref<PuzzleSecond>>& group = GameManager::current->PuzzleSeconds[ColorType];
  std::erase_if(group, [](const Ref<PuzzleSecond>& each) { return !each; });
  GameManager::current->CheckPuzzleSecond(ColorType);
  return std::ranges::all_of(group, [](const Ref<PuzzleSecond>& each) { return each->CanCollect(); });
}

void PuzzleSecond::Collect(bool) {
  constexpr float kStays = 1.5f, kFades = 0.25f;
  Leave(Exit::After(kStays));
  if (newObstacles) GameManager::current->CreateCell(*newObstacles, column, row, "");
  After(kStays - kFades, [this] { Jolt(BreakName, CrackSound); });
}

namespace {

void BuildTurningTile(SceneObject& object) {
  PuzzleSecond& tile = object.Add<PuzzleSecond>();
  tile.HitTime = PuzzleSecond::duration;
  SceneObject& body = BuildStaged(tile, {.pictures = {"puzzles/group_1"},
                                         .clips = TileClips(),
                                         .debris = {engine::Emitter::Stars},
                                         .breakSound = "GroupLeaveSound"});
  body.SetLocalScale({0.78f, 0.78f, 1});
  tile.puzzle_Sprite = body;
  tile.frame = AddTileFrame(body);
  AddGroupGround(tile);
}

const std::string& PieceLeftBy(const Level& level, int group) {
  if (group == 2 && !level.PType2.empty()) return level.PType2;
  if (group == 3 && !level.PType3.empty()) return level.PType3;
  return level.PType1;
}

}  // namespace

void AddTurningTiles(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::Puzzle_Second()), BuildTurningTile);
  kinds.objectives.Add({.name = "PuzzleNew", .icon = "puzzles/icon", .way = Way::AtOnce});
  for (int group = 1; group <= Grouped::kGroups; ++group) {
    for (int turns = 1; turns <= 3; ++turns) {
      kinds.items.Add({.name = "PuzzleSecond" + std::to_string(10 * group + turns),
                       .source = ConfigurePaths::Puzzle_Second(),
                       .code = 890 + 10 * turns + group,
                       .objective = {.name = "PuzzleNew", .countedByKind = true},
                       .placed = [group, turns](PuzzleSecond& tile) {
                         tile.SetType(group, turns);
                         tile.SetID(PieceLeftBy(*GameManager::current->level, group));
                       }});
    }
  }
}
