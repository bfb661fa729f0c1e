// Lily pads, gift boxes, iron boxes and whatever else lies in a shell: each hit takes a layer off.

#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Templates.h"
#include "obstacles/boxes/FeBox.h"
#include "obstacles/riders/Fossil.h"
#include "obstacles/riders/Pumpkin.h"
#include "obstacles/riders/SilverCoin.h"
#include "obstacles/riders/Snowman.h"
#include "obstacles/throwers/Feather.h"
#include "pieces/Jewel.h"
#include "pieces/ShatterEffectOrbControl.h"
#include "state/config/Configure.h"

namespace {

bool IsGiftBox(const Jewel& jewel) { return jewel.GiftboxType != -1; }

Look<SceneObject> ShowAt(const Jewel& jewel, const std::string& effect) {
  if (effect.empty()) return nullptr;
  return engine::Instantiate(effect, {.position = jewel.Object().Position()});
}

void ShowShards(const Jewel& jewel) {
  const Look<SceneObject> shards = ShowAt(jewel, jewel.LilipadDestroyEffect);
  if (!shards) return;
  shards->SetRotation(jewel.Object().Rotation());
  if (const Ref<ShatterEffectOrbControl> orb = shards->Get<ShatterEffectOrbControl>();
      orb && jewel.color == "orb")
    orb->SetShow(jewel.targetPowerUp);
}

// An iron box that is nearly open shows what it will release.
void ShowContent(const Jewel& jewel) {
  constexpr int kUnknown = -999;
  const bool isKnown = jewel.GiftboxBreakList.size() == 1;
  if (const Ref<FeBox> box = jewel.Get<FeBox>())
    box->SetDropImage(true, isKnown ? jewel.GiftboxBreakList[0] : kUnknown);
  if (isKnown) jewel.FeBox_1->SetActive(true);
}

void TakeLayer(Jewel& jewel, bool isEffectHit) {
  switch (jewel.LilipadHitPoints) {
    case 2:
      jewel.LilipadHitPoints = 1;
      jewel.LilipadFlower->SetActive(false);
      ShowAt(jewel, jewel.LilipadFlowerDestroyEffect);
      if (jewel.IsFeBox) {
        ShowContent(jewel);
      } else if (IsGiftBox(jewel)) {
        jewel.JewelPic->SetEnabled(true);
      }
      jewel.GiftBoxAni->SetTrigger("IsLevel1");
      if (jewel.GiftBoxAni) ShowAt(jewel, "UI/Play/Jewel/GiftBoxBreak2");
      break;
    case 3:
      jewel.LilipadHitPoints = jewel.FossilPref && !isEffectHit ? 3 : 2;
      jewel.LilipadFlower->SetActive(true);
      jewel.GiftboxRibbon->SetActive(false);
      ShowAt(jewel, jewel.LilipadFlowerDestroyEffect2);
      ShowShards(jewel);
      if (IsGiftBox(jewel)) jewel.JewelPic->SetEnabled(false);
      jewel.GiftBoxAni->SetTrigger("Hit2");
      jewel.GiftBoxAni->SetTrigger("IsLevel2");
      break;
    case 4:
      jewel.LilipadHitPoints = 3;
      jewel.GiftboxRibbon2->SetActive(false);
      ShowAt(jewel, jewel.LilipadFlowerDestroyEffect3);
      if (IsGiftBox(jewel)) jewel.JewelPic->SetEnabled(false);
      break;
    default:
      return;  // too thick for any hit
  }
  SoundManager::current()->PlayLilipadDestroySound();
  jewel.GiftboxBreak->Play("GiftboxBreak");
  jewel.LilipadHitAni->Play("Lilipad_hit");
}

// What lies in the shell, or is the shell, learns how much of it is left.
void TellRider(Jewel& jewel, bool isEffectHit) {
  const int column = jewel.column, row = jewel.row;
  int& points = jewel.LilipadHitPoints;
  if (jewel.IsSnowman) {
    jewel.SnowmanPref->OnHit(column, row, points);
  } else if (jewel.IsFeather) {
    jewel.FeatherPref->OnHit(points);
  } else if (jewel.IsFossil) {
    const Ref<Configure> settings = Configure::instance();
    const bool anyHitOpens = isEffectHit || (settings && settings->AutoRunLevelTestPass);
    if (points == 1 && !anyHitOpens) points = 2;
    jewel.FossilPref->OnHit(column, row, points, isEffectHit);
  } else if (jewel.IsSilverCoin) {
    jewel.silverCoin->OnHit(column, row, 1);
  } else if (jewel.IsPumpkin) {
    jewel.PumpkinPref->OnHit(column, row, 1);
  }
}

}  // namespace

void Jewel::SetLilipadHitPoints(int num) {
  LilipadHitPoints = num;
  LilipadFlower->SetActive(num == 2);
}

void Jewel::SetGiftboxHitPoints(int num) {
  LilipadHitPoints = num;
  if (num == 1 || num == 2) GiftBoxAni->SetTrigger(num == 2 ? "IsLevel2" : "IsLevel1");
  LilipadFlower->SetActive(num == 2 || num == 3);
  GiftboxRibbon->SetActive(num == 3);
  if (!IsFeBox) {
    JewelPic->SetEnabled(num == 1);
  } else if (num == 1) {
    ShowContent(*this);
  }
}

void Jewel::HitShell(const JewelHit& hit) {
  const bool isForced = hit.powerup == JewelHit::kForced;
  IsButterflyAttack = false;
  if (IsLocked()) {
    IsLanded = false;
    HitOwnCell(isForced ? JewelHit::kForced : 0);
    if (!isForced) return;
  }
  if (isForced || LilipadHitPoints <= 1) {
    Crumble(hit.delay);
    if (GiftBoxAni) ShowAt(*this, "UI/Play/Jewel/GiftBoxBreak3");
    LilipadHitPoints = 0;
  } else {
    TakeLayer(*this, hit.is_effect_hit);
  }
  TellRider(*this, hit.is_effect_hit);
  PlayLilipadStrongAni("LilipadStrongHit");
}
