#include "obstacles/Hauler.h"

#include <utility>

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "engine/motion/Tween.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildStaged.h"
#include "play/GameManager.h"

namespace {

engine::Vec2 Along(Cell way, float cells) {
  return {static_cast<float>(way.Column) * cells, static_cast<float>(way.Row) * cells};
}

}  // namespace

// Of several bodies the last one is hauled in; the others stay until the head goes.
void Hauler::Init(int consecutiveId) {
  HitLives = 0;
  for (const Cell way : {Cell{-1, 0}, {1, 0}, {0, -1}, {0, 1}}) CheckDirection(way, consecutiveId);
  for (const Look<SceneObject>& segment : bodyList) segment->SetParent(bodyRoot.get());
  std::vector<Cell> cells = bodyPosList;
  cells.push_back({column, row});
  Enter({.cells = std::move(cells)});
}

void Hauler::CheckDirection(Cell way, int consecutiveId) {
  const Level& level = *GameManager::current->level;
  const float degrees = way.Column != 0 ? (way.Column > 0 ? 0.f : 180.f) : 90.f * static_cast<float>(way.Row);
  for (int length = 1;; ++length) {
    const Cell cell{column + length * way.Column, row + length * way.Row};
    if (!level.IsID_Cell(consecutiveId, cell.Column, cell.Row)) return;
    if (length == 1) bodyList.clear();
    const bool isLast = !level.IsID_Cell(consecutiveId, cell.Column + way.Column, cell.Row + way.Row);
    const engine::Vec2 at = Along(way, static_cast<float>(length));
    engine::Sprite& picture = AddPart(Object(), {.picture = SegmentPicture(isLast), .at = at, .order = -1});
    picture.size = {1.03f, 1.03f};  // no line shows where two of them meet
    SceneObject& segment = picture.Object();
    segment.SetLocalRotation(degrees);
    bodyList.emplace_back(segment);
    bodyPosList.push_back(cell);
    HitLives = length;
    _way = way;
  }
}

void Hauler::Strike(const Hit&) {
  if (HitLives > 0) {
    --HitLives;
    ++_pullsOwed;
  }
  if (HitLives == 0) CloseToHits();
  ShowChips(debris, Object().Position());
  if (!_work) _work = Start(CheckMove(), "CheckMove");
}

Steps Hauler::CheckMove() {
  const BoardHold hold;
  for (; _pullsOwed > 0; --_pullsOwed) co_await Pull();
  if (HitLives == 0) co_await StartCollect();
}

Steps Hauler::Pull() {
  constexpr float kFreeAt = 0.6f;  // of the way, the last cell is free
  anim->Play("GluttonousSnake_Shake");
  SoundManager::current()->PlayOnAudioSource(HitSound);
  engine::Tween::MoveLocal(bodyRoot, bodyRoot->LocalPosition() - Along(_way, 1), timeMoveOneGird)
      .Ease(engine::Ease::InOutQuad);
  OnPull(bodyList.front());
  co_await Seconds(kFreeAt * timeMoveOneGird);
  const Cell last = bodyPosList.back();
  bodyPosList.pop_back();
  if (FreeCell(last)) OnCellFreed(last.Column, last.Row);
  co_await Seconds((1 - kFreeAt) * timeMoveOneGird);
  bodyList.front()->Destroy();
  bodyList.erase(bodyList.begin());
}
