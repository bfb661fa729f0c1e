#include <algorithm>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Templates.h"
#include "hud/bar/Header.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Crate.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

constexpr double kEffectLife = 2;

void PlaySound(const std::string& clip) {
  if (!clip.empty()) SoundManager::current()->PlayOnAudioSource(clip);
}

// The picture for so many lives, or the nearest one that there is.
const std::string& Nearest(const std::vector<std::string>& pictures, int lives) {
  return pictures[std::clamp(lives - 1, 0, static_cast<int>(pictures.size()) - 1)];
}

// What fills its cell draws in a little, so that the leaves below it show.
void MakeRoomForLeaves(const Crate& crate) {
  constexpr float kSize = 0.82f;
  const Look<engine::Sprite>& body = crate.spriteRenderer;
  const Ref<GameManager> game = GameManager::current;
  if (!game || !body || body->order != kBlockOrder || crate.Cells().size() != 1) return;
  if (crate.LeavesLevel > 0 || game->level->GetLeavesAtLocation(crate.column, crate.row))
    body->size = {kSize, kSize};
}

}  // namespace

void Crate::ShowLives() {
  for (int i = 0; i < static_cast<int>(HitDynamic.size()); ++i) {
    HitDynamic[i]->SetActive(i == HitLives - 1);
  }
  for (int i = 0; i < static_cast<int>(colorList.size()); ++i) colorList[i]->SetActive(i < HitLives);
  if (!HitSprites.empty()) spriteRenderer->picture = Nearest(HitSprites, HitLives);

  if (LeavesLevel < 1 || LeavesLevel > 3 || !GameManager::current) return;
  const GameManager& game = *GameManager::current;
  if (!game.LeaveSprite.empty())
    LeavesPic->picture =
        Nearest(game.LeaveSprite, LeavesLevel + (game.level->IsLevelType("Penguin") ? 3 : 0));
}

// --- Hits ---

void Crate::ShowHit() {
  if (TouchAni) TouchAni->Play("Crate_Touch");
  if (skull_Two_Animator) skull_Two_Animator->SetTrigger("IsDrop");
  if (HitLives <= static_cast<int>(BreakLevelEffect.size())) BreakLevelEffect[HitLives - 1]->SetActive(true);
  ShowDust();
  PlaySound(HitSound);
  if (!BreakNewEffect) return;
  BreakNewEffect->Object().SetActive(true);
  BreakNewEffect->Play(BreakClip(HitLives), [effect = BreakNewEffect] { effect->Object().SetActive(false); });
}

void Crate::ReinforceDestroyEffect(int level) {
  if (!ReinforceBreakAni) return;
  SceneObject& effect = ReinforceBreakAni->Object();
  effect.SetActive(true);
  effect.SetParent(Object().Parent());
  effect.SetRotation(0);
  ReinforceBreakAni->Play("Reinforce2");
  if (level == 0) effect.Destroy(kEffectLife);
}

// --- The end ---

float Crate::ShowBreak() {
  ShowDust();
  PlaySound(CrackSound);
  if (FlySelf) {
    engine::SetSorting(Object(), engine::SortingLayer::Effect);
    LeavesPic->Object().SetActive(false);
  }
  if (BreakNewEffect) {
    ShowApart(&BreakNewEffect->Object());
    BreakNewEffect->Play(BreakClip(0));
  }

  if (!BreakEffect || Configure::instance()->powersavingmode) return 0;
  ShowApart(BreakEffect);
  const Ref<Animator> animator = BreakEffect->Get<Animator>();
  if (!animator || !animator->Has(BreakEffectAniName)) return 0;
  animator->Play(BreakEffectAniName);
  return static_cast<float>(animator->Length(BreakEffectAniName));
}

void Crate::ShowApart(const Look<SceneObject>& effect) {
  if (!effect) return;
  effect->SetParent(Object().Parent());
  effect->SetRotation(0);
  effect->SetActive(true);
  if (const Ref<Animator> animator = effect->Get<Animator>()) animator->Play();
  effect->Destroy(kEffectLife);
}

void Crate::ShowDust() {
  if (!AddDust || !PoolManager::current) return;
  const Look<SceneObject> dust = PoolManager::current->GetPooledDustEffect();
  dust->SetPosition(Object().Position());
  dust->SetActive(true);
}

std::string Crate::BreakClip(int level) const {
  if (!BreakWithLevel) level = engine::random().show.Range(0, BreakNewAniRandomMax);
  return BreakNewAniName + "_" + std::to_string(level);
}

// --- Idle, at the start, touched ---

void Crate::Started() {
  MakeRoomForLeaves(*this);
  if (!isSkull) return;
  const auto stir = [this] {
    if (engine::random().show.Chance(0.25f)) skullAnimation->Play("slime2_A");
  };
  stir();
  Every(2, stir);
}

void Crate::AdmissionAniPlay(bool CanPlay) {
  if (const Ref<Animator> animator = Get<Animator>(); animator && CanPlay)
    animator->Play(AdmissionAni + "_appear");
}

void Crate::OnTouchAni() {
  if (touchEffect || (Header::current && !Header::current->ActiveBooster.empty())) return;
  const Ref<Animator> own = Get<Animator>(), layer = Child ? Child->Get<Animator>() : nullptr;
  const auto play = [](const Ref<Animator>& animator, const char* clip) {
    if (animator) animator->Play(clip);
  };
  if ((TouchName == "Chain" || TouchName == "ChainLock") && own) {
    play(own, "china_click");
    if (TouchName == "ChainLock") play(layer, "china_click");
  } else if ((TouchName == "Crate" || TouchName == "crate_2") && TouchAni) {
    play(TouchAni, "Crate_Touch");
    play(layer, "Crate_Touch2");
  } else if (!TouchName.empty()) {
    touchEffect =
        engine::Instantiate("Prefab/Effect/" + TouchName, engine::Placement{.position = Object().Position()});
  }
  PlaySound(ClickSound);
}
