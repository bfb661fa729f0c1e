#include "hud/bar/flyTarget_2Control.h"

#include "board/Level.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "play/GameManager.h"

namespace {

std::string OneOfTwo() { return std::to_string(engine::random().show.Range(1, 3)); }

}  // namespace

void flyTarget_2Control::Activated() {
  if (Ani) Ani->Play(FlyTarget == "Snake" ? "SnakeStart" : FlyTarget == "BirdCage" ? "bird1" : "flyTarget_7");
  GemIdelAni();
}

void flyTarget_2Control::GemIdelAni() {
  if (PlayAniName == "Gem") PlayAni->Play(PlayAniName + "Idel" + OneOfTwo());
}

void flyTarget_2Control::PenguinAni() {
  if (FlyTarget == "Penguin") PlayAni->Play(PlayAniName + "Start");
}

// The gem comes out of its box, above those that were hit before it.
void flyTarget_2Control::GemAni(int hitIndex) {
  if (!PlayAni) return;
  for (const Ref<engine::Sprite>& sprite : hitIndexTransform->GetAllInChildren<engine::Sprite>(true))
    sprite->order += 5 * hitIndex;
  const Ref<GameManager> game = GameManager::current;
  if (game && game->level->IsLevelType("Gem")) game->SetIsFly(true, 1.8f);
  GemEffect->SetActive(true);
  PlayAni->Play(PlayAniName + "Start");
  GemPic->layer = engine::SortingLayer::Effect;
}

void flyTarget_2Control::GemClickAni() {
  if (PlayAniName == "Gem") PlayAni->Play(PlayAniName + "Click");
}

double flyTarget_2Control::PlayEnd() {
  const auto play = [](const Look<Animator>& animator, const std::string& clip) {
    if (animator) animator->Play(clip);
    return GetClipLength(animator, clip);
  };
  if (FlyTarget == "Penguin" || FlyTarget == "Gem") return play(PlayAni, PlayAniName + "End");
  if (FlyTarget == "Snake") return play(Ani, "SnakeEnd");
  if (FlyTarget == "BirdCage") return play(Ani, "bird2");
  return play(Ani, FlyTarget == "SilverCoin" ? "SilverCoin" : "flyTarget_8");
}

double flyTarget_2Control::GetClipLength(const Look<Animator>& animator, std::string_view clip) {
  return animator ? animator->Length(clip) : 0;
}

// --- Neither the game nor a tool calls these ---

void flyTarget_2Control::GemHitAni() {
  if (PlayAniName == "Gem") PlayAni->Play(PlayAniName + "Hit" + OneOfTwo());
}
