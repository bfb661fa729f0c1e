#include "obstacles/walkers/EleGolf.h"

#include <optional>

#include "board/Level.h"
#include "board/PathDataManager.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/walkers/EleGolfHole.h"
#include "obstacles/walkers/Path.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

using engine::Ease;
using engine::Tween;

namespace {

Ref<Jewel> PieceOn(Cell cell) { return GameManager::current->level->GetJewel(cell.Column, cell.Row); }

bool HasRoute(const Level& level, int id) { return !level.GetMapPathList({id}).empty(); }

// Path k is marked with the tens or the hundreds of k, in the order of the numbers, or else as a route.
std::vector<PathCandidate> MarkedCells(const Level& level, int id) {
  const bool isRoute = HasRoute(level, id);
  std::vector<PathCandidate> marked;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      const int mark = level.GetMapPathNum(column, row);
      if (isRoute && IsOnRoute(level, {column, row}, id)) {
        marked.push_back({{column, row}, id});
      } else if (mark / 10 == id || (mark / 100 == id && mark % 100 != 0)) {
        marked.push_back({{column, row}, mark});
      }
    }
  }
  return marked;
}

}  // namespace

// --- Its path ---

void EleGolf::Init(int pathId) {
  PathId = pathId;
  Configure::instance()->GolfLists.emplace_back(Object());
  SearchFromPoint();
  CreatObj();
}

void EleGolf::SearchFromPoint() {
  const Level& level = *GameManager::current->level;
  const MapPathData end = level.GetEndObjPos(kHoles + PathId);
  const Cell hole{end.column, end.row};
  std::vector<PathCandidate> marked = MarkedCells(level, PathId);
  if (end.column < 0) {
    if (!marked.empty()) engine::Log::Warning("the path of golf ball {} leads to no hole", PathId);
    return;
  }
  std::erase_if(marked, [&](const PathCandidate& each) { return each.cell == At() || each.cell == hole; });

  std::vector<Cell> path = ChainPath(At(), marked);
  path.insert(path.begin(), At());
  if (!marked.empty()) {
    const Cell last = path.back();
    engine::Log::Warning("the path of golf ball {} breaks off at ({}, {})", PathId, last.Column, last.Row);
    if (Distance(last, hole) != 1) return;
  }
  path.push_back(hole);
  mapPathDatas = std::move(path);
}

void EleGolf::CreatObj() {
  const auto cellAt = [this](std::size_t i) {
    return i < mapPathDatas.size() ? std::optional(mapPathDatas[i]) : std::nullopt;
  };
  for (std::size_t i = 0; i < mapPathDatas.size(); ++i) {
    SceneObject& piece = Object().AddChild("GolfPath");
    piece.SetParent(Object().Parent());
    piece.SetPosition(PlaceOf(mapPathDatas[i], 0));
    ShowPath(AddPicture(piece, "", kFloorOrder), "golf_path", mapPathDatas[i], cellAt(i - 1), cellAt(i + 1));
    PathObjs.emplace_back(piece);
  }
}

void EleGolf::Destroyed() {
  for (const Look<SceneObject>& piece : PathObjs) piece->Destroy();
  if (const Ref<Configure> settings = Configure::instance())
    std::erase_if(settings->GolfLists,
                  [this](const Ref<SceneObject>& ball) { return !ball || ball.get() == &Object(); });
}

// --- A step ---

Steps EleGolf::MoveNext() {
  const Cell target = mapPathDatas[nextIndex + 1];
  const GameManager& game = *GameManager::current;
  co_await CrushBelow();
  co_await Until([target] {  // what falls or is being cleared there can't be told yet
    const Ref<Jewel> piece = PieceOn(target);
    return !piece || (piece->IsLanded && !piece->IsSwipe && !piece->IsDestroyed);
  });
  if (game.ReinforceIsCurtain(target.Column, target.Row)) co_return co_await Bounce(target);
  if (const Ref<Block> obstacle = game.level->GetBlockAtLocation(target.Column, target.Row))
    co_return co_await Meet(obstacle, target);

  const Ref<Jewel> piece = PieceOn(target);
  if (piece && piece->IsFruit) {
    piece->SwipeOne({.column = column, .row = row}, true);
    if (PieceOn(target) == piece) co_return co_await Bounce(target);
    Vacate(At());
  } else if (piece && piece->isBlock()) {
    piece->OnHit({.is_effect_hit = true, .isGolfHit = true});
    co_return co_await Bounce(target);
  }
  co_await Roll(target);
}

Steps EleGolf::Meet(Ref<Block> obstacle, Cell target) {
  if (const Ref<EleGolfHole> hole = obstacle->Get<EleGolfHole>(); hole && !hole->IsTaken())
    co_return DropInto(*hole);
  const Ref<EleGolf> ball = obstacle->Get<EleGolf>();
  if (!ball || !ball->IsHeadingFor(At()))  // two that meet head on would knock each other for ever
    GameManager::current->OnHit(
        {.column = target.Column, .row = target.Row, .powerup = Hit::kLine, .is_effect_hit = true});
  co_await Bounce(target);
}

// It takes the cell as it sets off, so that nothing else falls into it meanwhile.
Steps EleGolf::Roll(Cell target) {
  const Cell from = At();
  ++nextIndex;
  Occupy(target);
  anim->Play("Roll");
  SoundManager::current()->PlayOnAudioSource("GolfRollSound");
  Tween::Move(Object(), PlaceOf(target, Object().Position().z), jumpTime).Ease(Ease::OutQuint);
  co_await Seconds(jumpTime);
  Vacate(from);
  if (const Ref<Jewel> piece = PieceOn(target)) piece->OnHit({.isGolfHit = true});
  co_await CrushBelow();
}

// A piece may be safe from hits for a moment, or need several.
Steps EleGolf::CrushBelow() {
  constexpr int kTries = 10;
  for (int i = 0; i < kTries; ++i) {
    const Ref<Jewel> piece = PieceOn(At());
    if (!piece || piece->IsDestroyed) co_return;
    piece->OnHit({.is_effect_hit = true, .isGolfHit = true});
    co_await Seconds(0.1);
  }
}

Steps EleGolf::Bounce(Cell target) {
  const float z = Object().Position().z;
  const engine::Vec3 home = PlaceOf(At(), z), halfWay = (home + PlaceOf(target, z)) * 0.5f;
  SoundManager::current()->PlayOnAudioSource("TockSound");
  Tween::Move(Object(), halfWay, jumpTime / 2)
      .Ease(Ease::OutQuint)
      .Then(Tween::Move(Object(), home, jumpTime / 2).Ease(Ease::OutQuint));
  co_await Seconds(jumpTime);
}

void EleGolf::DropInto(EleGolfHole& hole) {
  const Cell cell{hole.column, hole.row};
  if (cell != mapPathDatas.back())
    engine::Log::Warning("golf ball {} drops into the hole of another one", PathId);
  mapPathDatas.clear();
  hole.DieAnim();
  engine::RaiseSorting(Object(), 1);
  Tween::Move(Object(), PlaceOf(cell, 0) - engine::Vec3{0, 0.2f, 0}, jumpTime);
  anim->Play("Sink");
  for (const Look<SceneObject>& piece : PathObjs) Tween::Fade(piece, 0, 0.8);
  Leave(Exit::After(1));
}
