// How a piece becomes a special, and how it is cleared.

#include <algorithm>
#include <array>
#include <utility>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "obstacles/Counted.h"
#include "obstacles/ObstacleCollect.h"
#include "obstacles/riders/Darts.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

// --- Becoming a special ---

// No sound for the specials that a level begins with.
bool IsHeard() { return GameManager::current && GameManager::current->GameMode != GameModes::Spawn; }

// One picture for each power. A laser is its jewel in a ring of light.
void ShowPower(Jewel& jewel) {
  const int power = jewel.PowerUp;
  if (jewel.JewelPic) jewel.JewelPic->Object().SetActive(power == Jewel::kPlain || power == Jewel::kLaser);
  jewel.Gold->SetActive(power == Jewel::kBomb);
  jewel.HorizontalSilver->SetActive(power == Jewel::kLine && jewel.Horizontal);
  jewel.VerticalSilver->SetActive(power == Jewel::kLine && !jewel.Horizontal);
}

void Attach(const Look<SceneObject>& light, const Look<SceneObject>& picture) {
  if (!light || !picture) return;
  light->SetParent(picture.get(), false);
  light->SetActive(true);
}

void LightLine(Jewel& jewel) {
  const Look<SceneObject>& line = jewel.Horizontal ? jewel.HorizontalSilver : jewel.VerticalSilver;
  line->SetLocalScale(jewel.Horizontal ? jewel.hSilverPowerUpLocalScale : jewel.vSilverPowerUpLocalScale);
  jewel._Silver = PoolManager::current->GetJewelSilversEffect();
  Attach(jewel._Silver, line);
  jewel._Silver->SetLocalRotation(jewel.Horizontal ? 0 : 90);
  const Ref<Configure> settings = Configure::instance();
  if (settings && settings->s5_ab_powerup_trigger == 0) {
    jewel._Silver->SetLocalScale(1);
    jewel._Silver->SetLocalPosition({0, 0.037f});
  }
}

void LightBomb(Jewel& jewel) {
  jewel._Fire = PoolManager::current->GetJewelFireEffects();
  Attach(jewel._Fire, jewel.Gold);
}

void TakePower(Jewel& jewel, const NewPower& power) {
  jewel.Horizontal = power.horizontal;
  jewel.PowerUp = power.powerup;
  ShowPower(jewel);
  std::string_view picture;
  if (power.powerup == Jewel::kLine) {
    LightLine(jewel);
    picture = power.horizontal ? "HorizontalSilver" : "VerticalSilver";
    if (IsHeard()) SoundManager::current()->PlayCreateSilverSound();
  } else if (power.powerup == Jewel::kBomb) {
    LightBomb(jewel);
    picture = "Gold";
    if (IsHeard()) SoundManager::current()->PlayCreateGoldSound();
  } else if (power.powerup == Jewel::kLaser) {
    jewel._Laser = PoolManager::current->GetEffect("JewelLaser");
    Attach(jewel._Laser, jewel.JewelTipsAniObj);
    if (IsHeard()) SoundManager::current()->PlayLaserCreationSound();
  }
  if (power.appearEffect && !picture.empty())
    jewel.Start(jewel.ShowPowerUpEffect(jewel, std::string(picture), true));
}

// A fresh piece on the cell of another one; without one that stays as it was.
Ref<Jewel> PutInPlaceOf(const Jewel& jewel, std::string_view color) {
  const Ref<Jewel> fresh = PoolManager::current->GetPooledJewel(color);
  if (!fresh) {
    engine::Log::Error("======GetPooledJewel======");
    return fresh;
  }
  fresh->column = jewel.column;
  fresh->row = jewel.row;
  fresh->Object().SetPosition(jewel.Object().Position());
  fresh->Object().SetActive(true);
  return fresh;
}

void GiveWay(Jewel& jewel, bool collect) {
  jewel.IsDestroyed = true;
  jewel.AddShatterEffect();
  jewel.Destroy({.collect = collect});
}

// An orb has no colour, so it is another piece.
void MakeOrb(Jewel& jewel) {
  const Ref<Jewel> orb = PutInPlaceOf(jewel, "orb");
  if (!orb) return;
  const Ref<GameData> player = GameData::instance();
  const bool hasWinStreak = player && player->winbuffCoin >= 10 && orb->Windwill2;
  orb->Windwill->SetActive(!hasWinStreak);
  orb->Windwill2->SetActive(hasWinStreak);
  if (IsHeard()) SoundManager::current()->PlayOrbCreationSound();
  orb->SetJewelUpOrg();
  orb->WaitCanHitIe(jewel.color);
  GiveWay(jewel, true);
}

// Countdown bombs, butterflies and pieces that change their colour can't be specials themselves.
void MakeFreshSpecial(Jewel& jewel, const NewPower& power) {
  const Ref<Jewel> fresh = PutInPlaceOf(jewel, jewel.Object().tag);
  if (!fresh) return;
  TakePower(*fresh, power);
  GiveWay(jewel, false);
}

// --- Being cleared ---

void RestoreLooks(Jewel& jewel) {
  if (jewel.JewelTipsAniObj) {
    jewel.JewelTipsAniObj->SetLocalScale(1);
    jewel.JewelTipsAniObj->SetLocalRotation(0);
  }
  if (jewel.JewelPic) jewel.JewelPic->Object().SetLocalScale(1);
  if (jewel.JewelPic && jewel.IsRandom) {  // it may have been changing its colour
    engine::Tween::KillAll(jewel.JewelPic);
    jewel.JewelPic->color.a = 1;
  }
  jewel.Windwill->SetActive(true);
  jewel.Windwill2->SetActive(false);
  jewel.OrbBarEffect->SetActive(false);
  jewel.OrbBarEffect2->SetActive(false);
}

void CountTask(std::string_view color) {
  constexpr std::array<std::string_view, 5> kColors = {"red", "yellow", "green", "blue", "pink"};
  const auto* task = std::find(kColors.begin(), kColors.end(), color);
  if (task == kColors.end()) return;
  if (const Ref<GameData> player = GameData::instance())
    player->AddTasksNumList(1 + static_cast<int>(task - kColors.begin()), 1);
}

// Shells and darts tell their objective by themselves.
std::string_view ObjectiveOf(const Jewel& jewel) {
  if (jewel.IsParrot) return "Parrot";
  const std::string_view tag = jewel.Object().tag;
  const bool isShell = jewel.GiftboxType != -1 || jewel.IsLilipadHard || jewel.IsPowerHit || jewel.IsPumpkin;
  if (tag == "lilipad" && isShell) return "";
  return jewel.IsButterfly && jewel.Get<Darts>() ? "" : tag;
}

void CountPiece(const Jewel& jewel, bool collect) {
  if (jewel.IsRandom) {
    ReportCleared(jewel.Object(), "random");
  } else if (const Ref<ObstacleCollect> own = jewel.Get<ObstacleCollect>()) {
    if (collect) own->Collect();
  } else if (collect) {
    ReportCleared(jewel.Object(), ObjectiveOf(jewel));
  }
  CountTask(jewel.Object().tag);
}

// A butterfly or dart looks for a piece to hit.
void FlyOff(const Jewel& jewel) {
  const bool isDarts = static_cast<bool>(jewel.Get<Darts>());
  if (const Ref<GameManager> game = GameManager::current) {
    game->UpdateButterflyLastTime();
    SendFlyer({jewel.column, jewel.row}, jewel.Object().tag, isDarts);
  }
  ReportCleared(jewel.Object(), isDarts ? "Darts" : "Butterfly");
}

}  // namespace

void Jewel::SetPowerUp(const NewPower& power) {
  if (!Object().ActiveInScene()) return;
  if (power.IsLeavesSpread) BringLeaves();
  if (IsFruit || IsDirt || IsLilipad) return;
  if (power.powerup > kPlain && power.appearEffect) CollectMarkedItem();
  IsMerger = false;
  AllowMove = true;
  if (power.powerup < kPlain || power.powerup > kLaser || IsDestroyed || Object().tag == "orb") return;

  const bool keepsItsKind = IsBomb || IsRandom || IsButterfly;
  if (power.powerup == kOrb) {
    MakeOrb(*this);
  } else if (keepsItsKind && power.powerup <= kBomb) {
    MakeFreshSpecial(*this, power);
  } else {
    GiveBackLights();
    TakePower(*this, power);
  }
}

void Jewel::Destroy(const Clearing& clearing) {
  const bool isUsedOnce = (IsLilipad && !IsFossil) || IsParrot || IsSilverCoin;
  const bool wasClearing = std::exchange(IsClearing, true);
  StopAll();  // the blast that calls this, too: it goes on to its end
  IsSwipe = IsButterflyAttack = false;
  if (isUsedOnce) Object().Destroy();
  PoolManager::current->JewelLockIds.Remove(id);
  HorizontalSilver->SetActive(false);
  VerticalSilver->SetActive(false);
  Object().SetActive(false);
  RestoreLooks(*this);
  if (GameManager::current) GameManager::current->OnJewelLand(this);
  GiveBackLights();
  if (IsLaser) PowerUp = kLaser;

  CountPiece(*this, clearing.collect);
  if (clearing.dontDestory) {
    Object().SetActive(true);
    SetPowerUp({.powerup = clearing.powerup, .horizontal = clearing.horizontal});
  }
  if (IsRandom) Object().tag = color = "random";  // so the pools find it again
  OrbShooting = false;
  if (IsButterfly) FlyOff(*this);
  IsClearing = wasClearing;
}
