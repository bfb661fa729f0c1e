// How a piece shows what happens to it. The board knows nothing of it, with one exception: a new special
// can't be hit for a moment.

#include <utility>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Templates.h"
#include "obstacles/ChangeSpriteByColor.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"
#include "pieces/effects/Beams.h"
#include "pieces/effects/ShatterEffectOrbControl.h"
#include "pieces/looks/Entrance.h"
#include "pieces/looks/JewelMagicTipsControl.h"
#include "pieces/looks/ab_s5_jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

constexpr double kHint = 2.4;  // seconds: three pulses
constexpr int kRaised = 200;   // orders of drawing

// It appears in a light of its own shape.
void ColorFlash(const Jewel& jewel, const Look<ChangeSpriteByColor>& flash, std::string_view color) {
  if (ab_s5_jewel::ColorsSpecials()) return flash->ChangeSprite(color);
  flash->Render->picture = jewel.PowerUp == Jewel::kOrb
                               ? "jewels/orb"
                               : SpecialPicture(jewel.color, jewel.PowerUp, jewel.Horizontal);
}

void Carry(Jewel& jewel, const Look<SceneObject>& light) {
  light->SetParent(jewel.JewelTipsAniObj ? jewel.JewelTipsAniObj.get() : &jewel.Object(), false);
  light->SetLocalPosition({});
  light->SetActive(true);
}

}  // namespace

// --- Lights that the pools lend ---

void Jewel::GiveBackLights() {
  for (Look<SceneObject>* light : {&_Silver, &_Fire, &_Laser, &Tips, &Flash}) {
    if (*light) std::exchange(*light, nullptr)->SetActive(false);
  }
}

// --- A new special ---

Steps Jewel::ShowPowerUpEffect(Ref<Jewel> powerObject, std::string silver, bool appearEffect) {
  if (powerObject) {
    if (silver == "HorizontalSilver") powerObject->HorizontalSilver->SetActive(true);
    if (silver == "VerticalSilver") powerObject->VerticalSilver->SetActive(true);
    if (silver == "Gold") powerObject->Gold->SetActive(true);
    if (appearEffect) {
      powerObject->isCanHint = false;
      powerObject->SetJewelPowerAni();
      powerObject->WaitCanHitIe(powerObject->color);
    }
  }
  co_await NextFrame();
}

// A new special flashes in that colour, and can be hit soon after.
void Jewel::WaitCanHitIe(std::string_view colour) {
  Stop("WaitCanHit");
  Start(WaitCanHit(std::string(colour)), "WaitCanHit");
}

Steps Jewel::WaitCanHit(std::string colour) {
  co_await NextFrame();
  Flash->SetActive(false);
  Flash = PoolManager::current->GetJewelBarEffectBoomEffet();
  const Look<ChangeSpriteByColor> picture = Flash->Get<ChangeSpriteByColor>();
  if (Flash) {
    ColorFlash(*this, picture, colour);
    Carry(*this, Flash);
  }
  co_await Seconds(0.1);
  isCanHint = true;
  co_await Seconds(1);
  if (!Flash) co_return;
  picture->ResetSprite();
  std::exchange(Flash, nullptr)->SetActive(false);
}

// --- Hints ---

void Jewel::SetJewelTipsAni() {
  if (!JewelTipsAni) return;
  JewelTipsAni->Stop();
  if (IsBomb) {
    JewelTipsAni->Play("JewelTipsBomb_A");
  } else if (PowerUp == kOrb) {
    JewelTipsAni->Play("WindwillTips_A");
  } else if (PowerUp <= kBomb) {
    JewelTipsAni->Play("JewelTipsNew_A");
  }
  if (!IsButterfly) JewelTips();
}

void Jewel::JewelTips() {
  if (PowerUp == kOrb) return;
  if (!Tips) Tips = PoolManager::current->GetJewelTipsBlueEffect();
  if (!Tips) return;
  Carry(*this, Tips);
  Look<JewelMagicTipsControl>(Tips->Get<JewelMagicTipsControl>())
      ->SetJewelTipsBg(Object().tag, PowerUp, Horizontal);
  Look<Animator>(Tips->Get<Animator>())->Play("JewelTipsAll");
  Stop("HideTipes");
  After(kHint, [this] { HideTipes(); }, "HideTipes");
}

void Jewel::HideTipes() {
  if (Tips) std::exchange(Tips, nullptr)->SetActive(false);
}

// --- Clips of the inner object ---

void Jewel::SetJewelUpOrg() { JewelTipsAni->Play("WindwillAppear"); }
void Jewel::SetJewelTogetherAni() { JewelTipsAni->Play("EffectAction_jewel_A"); }
void Jewel::SetJewelTogetherAni2() {
  if (JewelTipsAni->Has("EffectAction_hszq2_A")) JewelTipsAni->Play("EffectAction_hszq2_A");
}
void Jewel::SetJewelPowerAni() {
  if (PowerUp > kPlain) JewelTipsAni->Play("EffectAction_hszq_A");
}
void Jewel::SetJewelShakeAni() { IsBomb ? JewelTipsAni->Stop() : void(JewelTipsAni->Play("JewelShake_A")); }
void Jewel::SetJewelOrbShakeAni() {
  IsBomb ? JewelTipsAni->Stop() : void(JewelTipsAni->Play("JewelOrbShake_A"));
}
void Jewel::SetJewelMaxAni() { JewelTipsAni->Play("EffectAction_max_A"); }

// --- While nothing happens ---

Steps Jewel::JewelShineRoutine() {
  while (true) {
    const bool rests = PowerUp == kPlain && IsLanded && !IsSwipe && !color.empty() && JewelPic;
    if (!rests) {
      if (JewelShineObj) JewelShineObj->SetActive(false);
    } else if (engine::random().show.Real() <= RANDOM_CHANCE) {
      const std::string shine = Configure::JewelShine(color);
      if (!JewelShineObj && engine::templates().Has(shine))
        JewelShineObj = engine::Instantiate(shine, {.parent = &JewelPic->Object()});
      JewelShineObj->SetActive(true);
    }
    co_await Seconds(MaxJewelShineTime);
  }
}

Steps Jewel::LilipadFlashAniRandom() {
  while (Object().ActiveInScene() && !IsDestroyed) {
    const int draw = engine::random().show.Range(0, RandomMax);
    co_await Seconds(draw + 0.1);
    if (draw < RandomFlash) co_await LilipadFlashAni->Play("Lilipad_shine");
  }
}

// --- Touched ---

void Jewel::PlayLilipadStrongAni(std::string_view state) { LilipadStrongAni->Play(state); }

void Jewel::OnTouch() { PlayLilipadStrongAni("LilipadStrongClick"); }

// --- It goes ---

void Jewel::AddShatterEffect() {
  if (IsLineOrBomb() && !ab_s5_jewel::ColorsSpecials()) return;  // its blast is all that is seen of it
  const bool hasOwn = IsLilipad && !LilipadDestroyEffect.empty();
  const Look<SceneObject> effect = hasOwn ? Look(engine::Instantiate(LilipadDestroyEffect))
                                          : PoolManager::current->GetPooledJewelShatter(color);
  if (!effect) return;
  if (color == "orb")
    Look<ShatterEffectOrbControl>(effect->Get<ShatterEffectOrbControl>())->SetShow(targetPowerUp);
  effect->SetPosition(Entrance::PlaceOf(*this));
  effect->SetRotation(Object().Rotation());
  effect->SetActive(true);
}

void Jewel::AddSilverBeams(engine::Vec3 position, bool isHorizontal, bool ShowBomb) {
  ShowLineBeam(position, isHorizontal, Object().tag);
  if (!ShowBomb || GameManager::current->IsQuickEnd) return;
  if (const Look<SceneObject> centre = PoolManager::current->GetPooledSilverExplosionsCellEffects()) {
    centre->SetPosition(position);
    centre->SetActive(true);
  }
}

bool Configure::CheckLilipadHardStopEffect(Ref<Jewel> lilipadHard, std::string_view pos, bool isStop) {
  if (!lilipadHard || !lilipadHard->IsLilipadHard) return isStop;
  if (isStop && GameManager::current->level->GetTopReinforceLevelBool(lilipadHard->column, lilipadHard->row))
    return false;
  const Look<SceneObject> effect = PoolManager::current->GetLilipadHardStopEffect();
  if (!effect) return isStop;
  effect->SetPosition(lilipadHard->Object().Position());
  constexpr std::pair<std::string_view, float> kTurns[] = {
      {"up", 90}, {"down", -90}, {"left", 180}, {"right", 0}};
  for (const auto& [side, turn] : kTurns) {
    if (pos == side) effect->SetRotation(turn);
  }
  effect->SetActive(true);
  return isStop;
}

// --- A laser ---

void Jewel::ShowLaser(bool isShow) {
  if (!LaserBar) return;
  JewelPic->order += isShow ? kRaised : -kRaised;
  LaserBar->SetActive(isShow);
}

// --- Neither the game nor a tool calls these ---

Steps Jewel::FadeInEffect(Look<SceneObject> effect) {
  effect->SetLocalScale({1, 0.1f, 1});
  for (int i = 0; i < 8; ++i) {
    effect->SetLocalScale({1, static_cast<float>(i) / 5, 1});
    co_await NextFrame();
  }
}

void Jewel::SetJewelHorizontalAni() { JewelTipsAni->Play("Jewel_xuliH"); }

void Jewel::SetJewelMinAni() { JewelTipsAni->Play("EffectAction_min_A"); }

void Jewel::SetJewelVerticalAni() { JewelTipsAni->Play("Jewel_xuli"); }

Steps Jewel::TouchEffect() {
  constexpr int kFrames = 5;
  const engine::Vec3 grown(defaultSize.x + swipeScaleSize, defaultSize.y + swipeScaleSize, 1);
  for (int i = 0; i < kFrames; ++i) {
    Object().SetLocalScale(engine::Lerp(defaultSize, grown, static_cast<float>(i) / kFrames));
    co_await NextFrame();
  }
}
