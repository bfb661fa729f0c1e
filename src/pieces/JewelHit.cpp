// Whatever harms a piece comes in here. A special that is hit goes off and hits others the same way.

#include <algorithm>
#include <array>

#include "board/Covers.h"
#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "hud/bar/HeaderScore.h"
#include "obstacles/Block.h"
#include "obstacles/BoardHold.h"
#include "obstacles/ghosts/Ghost.h"
#include "obstacles/riders/Bomb.h"
#include "obstacles/riders/Butterfly.h"
#include "pieces/BlastLock.h"
#include "pieces/Jewel.h"
#include "pieces/feedback/MessageFeedback.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

bool IsTestRun(bool Configure::* mode) {
  const Ref<Configure> settings = Configure::instance();
  return settings && (*settings).*mode;
}

Ref<Block> HolderOf(const Jewel& jewel) {
  return GameManager::current->level->GetBlockAtLocation(jewel.column, jewel.row);
}

Hit OnCover(const JewelHit& hit) { return {.powerup = hit.is_effect_hit ? Hit::kLine : hit.powerup}; }

void HitCover(const Jewel& jewel, int code, const JewelHit& hit) {
  if (!cover::TakesHits(code)) return;
  if (const Ref<Block> block = HolderOf(jewel)) block->OnHit(OnCover(hit));
}

void HitRider(const Jewel& jewel) {
  if (jewel.IsBomb) {
    jewel.BombPref->OnHit();
  } else if (jewel.IsButterfly) {
    jewel.ButterflyPref->OnHit();
  }
}

void CountHit() {
  constexpr std::array<int, 6> kPraised = {15, 25, 40, 60, 80, 100};
  const int hits = ++PoolManager::current->ComboHitCounter;
  if (GameManager::current->GameMode != GameModes::Play || !MessageFeedback::current) return;
  const auto* reached = std::find(kPraised.begin(), kPraised.end(), hits);
  if (reached != kPraised.end())
    MessageFeedback::current->ShowMessage(1 + static_cast<int>(reached - kPraised.begin()));
}

void RestHintClip(const Jewel& jewel) {
  if (jewel.JewelTipsAni && !jewel.IsBomb)
    jewel.JewelTipsAni->Play(jewel.color == "orb" ? "WindwillNormal_A" : "JewelNormal_A");
}

// Something holds the piece. It takes the hit, and the piece stays.
void HitLock(Jewel& jewel) {
  if (jewel.is_double_click) return;
  jewel.IsLanded = jewel.IsMerger = jewel.IsButterflyAttack = false;
  GameManager::current->OnHit({.jewel = jewel, .column = jewel.column, .row = jewel.row});
  RestHintClip(jewel);
}

// A box releases one of the things that it may hold.
void OpenBox(const Jewel& jewel) {
  constexpr int kNothing = -1;
  const std::vector<int>& upTo = jewel.GiftboxBreakRandomList;
  const int draw = engine::random().board.Range(1, 101);
  const auto chosen = std::find_if(upTo.begin(), upTo.end(), [&](int share) { return share >= draw; });
  const auto place = static_cast<std::size_t>(chosen == upTo.end() ? 0 : chosen - upTo.begin());
  if (place >= jewel.GiftboxBreakList.size()) return;
  const int code = jewel.GiftboxBreakList[place];
  if (code == kNothing) return;
  GameManager::current->CreateItem(code, jewel.column, jewel.row, true, true);
  if (const Ref<Jewel> gift = GameManager::current->level->GetJewel(jewel.column, jewel.row))
    gift->JewelTipsAni->Play("Unpacked");
}

// Under which name a shell counts. Other pieces tell theirs when they leave the board.
std::string_view ShellObjective(const Jewel& jewel) {
  if (jewel.IsFeBox && jewel.IsPowerHit) return "FeBox";
  if (jewel.GiftboxType != -1) return "GiftBox";
  if (jewel.IsLilipadHard) return "lilipad2";
  return jewel.IsLilipad && jewel.IsPowerHit ? "lilipad3" : "";
}

}  // namespace

// --- One hit ---

void Jewel::OnHit(const JewelHit& hit) {
  const bool isProof = IsPowerHit && !hit.is_effect_hit && !IsTestRun(&Configure::AutoRunLevel) &&
                       !IsTestRun(&Configure::AutoRunLevelTestPass);
  if (isProof || hitCoolDown > 0) return;
  GameManager& game = *GameManager::current;
  if (const int top = game.GetTopReinforceLevel(column, row); top > cover::kNone) {
    HitCover(*this, top, hit);
    return;
  }
  if (!isCanHint) return;
  HideTipes();

  const Level& level = *game.level;
  const bool leavesStay = level.CanLeavesSpreadAtLocation(column, row);
  const bool leavesCome =
      hit.IsLeavesSpread || (level.LeavesSpreadNum > 0 && IsTestRun(&Configure::AutoRunLevelTestPass));
  if (leavesCome && !leavesStay && GiftboxType == -1 && !IsLilipad) BringLeaves();

  if (IsFruit) {
    if (IsLocked()) HitOwnCell(hit.powerup);
    return;
  }
  if (IsDestroyed) return;
  if (IsLilipad) {
    HitShell(hit);
    return;
  }

  const bool isForced = hit.powerup == Hit::kForced;
  is_double_click = hit.is_double_click;
  if (!isForced && !hit.is_movebomb_click && IsLocked() && !level.GetGhostAtLocation(column, row)) {
    HitLock(*this);
    return;
  }
  if (isForced) {
    IsLanded = IsButterflyAttack = false;
    HitOwnCell(Hit::kForced);
  }
  game.OnJewelMove();
  HitRider(*this);
  CountHit();
  IsDestroyed = true;
  if (HeaderScore::current)
    HeaderScore::current->AddScore({.addition = 20 * PowerUp + 10,
                                    .location = OwnCell().Middle(),
                                    .color = Object().tag,
                                    .IsProcessMatchBomb = hit.IsProcessMatchBomb});
  JewelHit blast = hit;
  blast.IsLeavesSpread = leavesCome || leavesStay;
  Start(OnHitEffect(blast, !hit.isGolfHit), "OnHitEffect");
}

// The same way as a hit takes, up to the first thing that it would change.
bool Jewel::WouldTake(const JewelHit& hit) const {
  if (IsDestroyed || (IsPowerHit && !hit.is_effect_hit)) return false;
  const Level& level = *GameManager::current->level;
  const Ref<Block> holder = HolderOf(*this);
  if (const int top = level.GetTopReinforceLevel(column, row); top > cover::kNone)
    return cover::TakesHits(top) && holder && holder->WouldTake(OnCover(hit));
  const Ref<Ghost> ghost = level.GetGhostAtLocation(column, row);
  if (ghost && (IsFruit || IsLilipad)) return ghost->WouldTake(IsFruit ? hit.powerup : Hit::kMatch);
  if (IsLocked() && !ghost)
    return holder && holder->WouldTake({.jewel = level.GetJewel(column, row),
                                        .powerup = IsFruit ? hit.powerup : Hit::kMatch,
                                        .column = column,
                                        .row = row});
  return !IsFruit && !Withstands(hit);
}

void Jewel::Crumble(float delay) {
  IsDestroyed = true;
  if (!Object().ActiveInScene()) return;
  GameManager::current->OnJewelMove();
  Start(OnHitEffect({.delay = delay}, false), "OnHitEffect");
}

void Jewel::HitOwnCell(int powerup) {
  GameManager::current->OnHit({.jewel = this, .column = column, .row = row, .powerup = powerup});
}

void Jewel::BringLeaves() {
  GameManager& game = *GameManager::current;
  if (!game.level->CanLeavesSpreadAtLocation(column, row))
    game.AddItem({.name = "LeavesSpread", .position = {column, row}});
}

// --- How it goes ---

Steps Jewel::OnHitEffect(JewelHit hit, bool IsGameOnHit) {
  co_await Seconds(hit.delay);
  if (!GameManager::current) co_return;
  const bool mayComeBack = IsLineOrBomb() || PowerUp == kOrb || PowerUp == kBigBomb;
  co_await GoOff(hit, IsGameOnHit);  // if something fails in there, the piece goes all the same
  Clearing clearing;
  if (mayComeBack && hit.dontDestory)
    clearing = {.dontDestory = true, .powerup = hit.powerup, .horizontal = hit.horizontal};
  if (GiftboxType == -1) co_return Destroy(clearing);
  const BoardHold hold;  // the cell is free only until its content lies there
  Destroy(clearing);
  OpenBox(*this);
}

Steps Jewel::GoOff(JewelHit hit, bool IsGameOnHit) {
  RestHintClip(*this);
  RedeemMarker();
  GiveBackLights();
  SetJewelPicVisiable(false);
  Gold->SetActive(false);
  if (PowerUp < kLine || PowerUp > kBigBomb) {
    co_await Pop(hit, IsGameOnHit);
    co_return;
  }
  const BlastLock lock(id);
  if (PowerUp == kLine) {
    co_await BlastLine(hit, IsGameOnHit);
  } else if (PowerUp == kOrb) {
    co_await BlastOrb(hit, IsGameOnHit);
  } else if (PowerUp == kLaser) {
    co_await BlastLaser();
  } else {
    co_await BlastArea(hit, IsGameOnHit);
  }
}

Steps Jewel::Pop(JewelHit hit, bool IsGameOnHit) {
  GameManager& game = *GameManager::current;
  if (hit.PlaySound && game.GameMode != GameModes::ShowTime)
    SoundManager::current()->PlayJewelPopSound(game.ComboCount);
  if (IsGameOnHit)
    game.OnHit({.jewel = this,
                .column = column,
                .row = row,
                .neighbors = true,
                .is_effect_hit = hit.is_effect_hit,
                .color2 = Object().tag});
  if (hit.ShowCrush && color != "orb") AddShatterEffect();
  if (IsLilipad) SoundManager::current()->PlayLilipadDestroySound();
  if (const std::string_view objective = ShellObjective(*this); !objective.empty()) {
    ReportCleared(Object(), objective);
    game.OnJewelLand(this);
  }
  if (IsNoBroken) LilipadHitAni->Play("Lilipad_hit");
  co_await Seconds(0.2);
}

// --- Marks that others leave ---

void Jewel::SetButterflyAttack() {
  IsButterflyAttack = true;
  if (IsActive) After(1, [this] { IsButterflyAttack = false; });
}

void Jewel::SetOrbShooting() {
  if (PowerUp == kBomb) OrbShooting = true;
}
