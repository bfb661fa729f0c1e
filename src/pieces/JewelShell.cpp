// Lily pads, gift boxes, iron boxes and whatever else lies in a shell: each hit takes a layer off.

#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Templates.h"
#include "obstacles/Block.h"
#include "obstacles/riders/FeBox.h"
#include "obstacles/riders/Fossil.h"
#include "obstacles/riders/Pumpkin.h"
#include "obstacles/riders/SilverCoin.h"
#include "obstacles/riders/Snowman.h"
#include "obstacles/throwers/Feather.h"
#include "pieces/Jewel.h"
#include "state/config/Configure.h"

namespace {

// One picture is seen: the thickest that the shell has, and still deserves.
void ShowLayers(Jewel& jewel) {
  bool covered = false;
  int points = 4;
  for (const Look<SceneObject>& layer : {jewel.GiftboxRibbon2, jewel.GiftboxRibbon, jewel.LilipadFlower}) {
    const bool shows = jewel.LilipadHitPoints >= points-- && layer && !covered;
    layer->SetActive(shows);
    covered |= shows;
  }
  jewel.JewelPic->SetEnabled(!covered);
  if (const Ref<FeBox> box = jewel.Get<FeBox>()) {
    const std::vector<int>& content = jewel.GiftboxBreakList;
    box->SetDropImage(!covered, content.size() == 1 ? content[0] : FeBox::kUnknown);
  }
}

void TakeLayer(Jewel& jewel) {
  jewel.SetLilipadHitPoints(jewel.LilipadHitPoints - 1);
  if (!jewel.LilipadFlowerDestroyEffect.empty())
    engine::Instantiate(jewel.LilipadFlowerDestroyEffect, {.position = jewel.Object().Position()});
  SoundManager::current()->PlayLilipadDestroySound();
  jewel.LilipadHitAni->Play("Lilipad_hit");
}

// What lies in the shell, or is the shell, learns how much of it is left.
void TellRider(Jewel& jewel) {
  const int points = jewel.LilipadHitPoints;
  if (jewel.IsSnowman) {
    jewel.SnowmanPref->OnHit(jewel.column, jewel.row, points);
  } else if (jewel.IsFeather) {
    jewel.FeatherPref->OnHit(points);
  } else if (jewel.IsFossil) {
    jewel.FossilPref->OnHit(points);
  } else if (jewel.IsSilverCoin) {
    jewel.silverCoin->OnHit();
  } else if (jewel.IsPumpkin) {
    jewel.PumpkinPref->OnHit();
  }
}

}  // namespace

void Jewel::SetLilipadHitPoints(int num) {
  LilipadHitPoints = num;
  ShowLayers(*this);
}

// A fossil's stone takes no notice of a match.
bool Jewel::Withstands(const JewelHit& hit) const {
  return IsFossil && LilipadHitPoints > 1 && !hit.is_effect_hit &&
         !Configure::instance()->AutoRunLevelTestPass;
}

void Jewel::HitShell(const JewelHit& hit) {
  const bool isForced = hit.powerup == Hit::kForced;
  IsButterflyAttack = false;
  if (IsLocked()) {
    IsLanded = false;
    HitOwnCell(isForced ? Hit::kForced : Hit::kMatch);
    if (!isForced) return;
  }
  if (isForced || LilipadHitPoints <= 1) {
    Crumble(hit.delay);
    LilipadHitPoints = 0;
  } else if (!Withstands(hit)) {
    TakeLayer(*this);
  }
  PlayLilipadStrongAni("LilipadStrongHit");
  TellRider(*this);
}
