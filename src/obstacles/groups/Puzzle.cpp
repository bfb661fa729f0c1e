#include "obstacles/groups/Puzzle.h"

#include <iterator>
#include <string_view>
#include <utility>

#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Templates.h"
#include "hud/bar/Header.h"
#include "obstacles/BoardHold.h"
#include "obstacles/Staged.h"
#include "obstacles/fire/TorchSwitch.h"
#include "obstacles/groups/Tile.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "tutorial/guide/HintManager.h"

namespace {

constexpr std::size_t kLargest = 9;  // tiles

int WithinTurn(int degrees) { return (degrees % 360 + 360) % 360; }

// By the tile's index. An empty name hides nothing.
constexpr std::string_view kMystery[] = {"Mystery",   "Crate", "HardRock2",  "HardRockChainLock",
                                         "SoftRock2", "Skull", "BlackGhost", "WanderingSpider",
                                         "Sunflower", "Bat"};
constexpr std::string_view kMystery2[std::size(kMystery)] = {"AngryWall", "AngryRock", "Eye", "Leaves"};

void PlaceSwitch(Cell cell, int code) {
  GameManager& game = *GameManager::current;
  game.AddItem({.name = "TorchSwitch", .position = cell, .id = code});
  const Ref<Block> block = game.level->BlockMap.Get(cell.Column, cell.Row);
  if (const Ref<TorchSwitch> lever = block ? block->Get<TorchSwitch>() : nullptr)
    lever->TargetTorch = game.level->GetTorchByCode(code - 1);
}

void ReleaseLesson() {
  if (!HintManager::current || !std::exchange(HintManager::current->needWaitGuide, false)) return;
  if (Header::current) Header::current->puzzleWait = false;
}

}  // namespace

void Puzzle::SetIndex(int _index) {
  index = _index;
  if (index < std::ssize(Scrambled)) spriteRenderer->picture = Scrambled[index];
}

void Puzzle::SetDegree(int puzzleDegree) {
  PuzzleDegree = puzzleDegree;
  degree = WithinTurn(90 * engine::random().board.Range(1, 4) - PuzzleDegree);
  if (spriteRenderer) spriteRenderer->Object().SetLocalRotation(static_cast<float>(degree));
}

// The middle tiles of a large picture stay free.
void Puzzle::AddLayer(const std::string& path) {
  if (Scrambled.size() == kLargest && (index == 4 || index == 7)) return;
  Child = engine::Instantiate(path, {.parent = &Object(), .position = Object().Position()});
  if (!Child) return;
  Child->Get<Crate>()->Parent = Object();
  for (const Ref<Crate>& layer : Child->GetAllInChildren<Crate>(true)) layer->AllowNeighborHit = true;
}

bool Puzzle::IsResolved() const { return WithinTurn(degree + PuzzleDegree) == 0 && !Child; }

// --- Turning ---

void Puzzle::OnTouchAni() {
  if (!anim->IsPlaying() && !IsDestroy) anim->Play("Touch");
}

void Puzzle::TakeHit(const Hit& hit) {
  IsButterflyAttack = false;
  if (Child)
    return Child->Get<Crate>()->OnHit(
        {.jewel = hit.jewel, .neighborHit = hit.neighborHit, .powerup = hit.powerup});
  if (IsResolved() || IsRotating) return;
  Start(Rotate(IsForced(hit) ? WithinTurn(-PuzzleDegree - degree) : 90), "Rotate");
}

Steps Puzzle::Rotate(int by) {
  constexpr double kTime = 0.5;
  const BoardHold hold;
  IsRotating = true;
  SoundManager::current()->PlayPuzzleTurnSound();
  anim->Play(kTileLift);
  if (spriteRenderer)
    TurnTile(spriteRenderer->Object(), static_cast<float>(degree), static_cast<float>(by), kTime);
  co_await Seconds(kTime);
  degree = WithinTurn(degree + by);
  IsRotating = false;
  if (IsResolved()) OnSolved();
}

void Puzzle::OnSolved() {
  ShowTileSolved(frame, anim);
  GameManager::current->OnPuzzleResolve();
  ReleaseLesson();
  if (GameManager::current->level->PuzzleHide) Report("Puzzle");
}

// --- The whole picture ---

void Puzzle::Reveal() {
  if (!std::exchange(IsDestroy, true)) Start(WaitReveal(), "WaitReveal");
}

Steps Puzzle::WaitReveal() {
  const BoardHold hold;
  const Configure& settings = *Configure::instance();
  anim->Play("CratePuzzle_EffectBig2");
  engine::Tween::Fade(frame, 0, settings.ShowTime);
  engine::Tween::Scale(spriteRenderer, 1.01f, settings.ShowTime);  // no seams
  co_await Seconds(settings.ShowTime);
  SoundManager::current()->PlayOnAudioSource("PictureSound");
  if (Replacement.empty()) co_return;

  engine::RaiseSorting(Object(), 10);
  engine::Tween::Fade(spriteRenderer, 0, settings.DestroyTime);
  FreeCell({column, row});
  PlaceReplacement();
  OnCellFreed(column, row);  // only now, or a penguin below would think itself free
  Leave(Exit::After(settings.DestroyTime));
}

void Puzzle::PlaceReplacement() const {
  constexpr int kFirstSwitch = 81, kFirstSmallSwitch = 6, kMiddle = 4;
  const Cell cell{column, row};
  std::string_view name = Replacement;
  if (name == "SwitchSmall" && index >= kFirstSmallSwitch)
    return PlaceSwitch(cell, kFirstSwitch + 2 * (index - kFirstSmallSwitch));
  if (name == "Switch" && index == kMiddle) return PlaceSwitch(cell, kFirstSwitch);
  if (name == "Switch") {
    name = "Crate";
  } else if (name == "Mystery" || name == "SwitchSmall") {
    name = kMystery[index];
  } else if (name == "Mystery2") {
    name = kMystery2[index];
  }
  GameManager::current->AddItem({.name = std::string(name), .position = cell});
}
