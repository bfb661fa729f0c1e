#include "board/Colors.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "core/widgets/Ornaments.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/scene/Clock.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/HeaderScore.h"
#include "hud/bar/HeaderTimer.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "shop/lives/Lives.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

// The show of a level that is won: what is left of moves or time turns into specials, and they all go off.
// The board falls and blasts beside it as ever; `IsLanded` tells when it rests.

namespace {

int MovesLeft() { return HeaderMoves::current ? HeaderMoves::current->GetMovesLeft() : 0; }
int SecondsLeft() { return HeaderTimer::current ? HeaderTimer::current->GetSecondsLeft() : 0; }

// Behind a curtain nobody would see it go off.
Ref<Jewel> DrawForShow(const Level& level) {
  const Ref<Jewel> open = level.GetRandomNonePowerUpJewel(true);
  return open ? open : level.GetRandomNonePowerUpJewel();
}

void AddScore(int points, const Jewel& jewel) {
  if (HeaderScore::current)
    HeaderScore::current->AddScore({.addition = points, .location = jewel.Object().Position()});
}

}  // namespace

Steps GameManager::OnLevelCompleted() {
  Lives::LevelWon();  // the result comes after the show: a power cut before it costs no life
  const Configure& settings = *Configure::instance();
  const bool automatic = settings.AutoRunLevel || settings.AutoRunLevelTestPass;
  const std::vector<std::string> dealt(colors::kDealt.begin(), colors::kDealt.end());
  PoolManager::current->UpdateColor(dealt, level->ObstacleName);
  if (HeaderMoves::current) HeaderMoves::current->CalmDown();
  co_await Seconds(0.4);

  if (!automatic) LevelClearedMessageObj->SetActive(true);
  SoundManager::current()->PlayLevelClearedSound();
  co_await While([this] { return LevelClearedMessageObj->ActiveInScene(); });
  if (!IsAmongTheFirst(settings.QuickEndLevel)) quickEnd->SetActive(true);
  GameData::instance()->LevelEvent(8);
  level->MovesLeft = level->MaxMoves > 0 ? MovesLeft() : 0;  // before a skip turns them into points
  if (automatic) QuickEndFun();

  co_await TurnMovesIntoLines();
  co_await TurnSecondsIntoBombs();
  if (!IsQuickEnd) {
    _mode = GameModes::ShowTime;
    while (!IsQuickEnd && FireSpecial()) co_await Seconds(BounceWaitTime + 0.08);
    _mode = GameModes::LevelCleared;
  }
  if (!IsQuickEnd) {
    CheckProcessMatch();
    co_await Until([this] { return IsLanded || IsQuickEnd; });
    co_await Seconds(0.5);
  }

  if (gameHeader) gameHeader->SlideOut();
  SlideOut();
  co_await While([this] { return shoudSlideOut; });
  AllowMove = false;
}

Steps GameManager::TurnMovesIntoLines() {
  constexpr int kPoints = 500;
  while (level->MaxMoves > 0 && MovesLeft() > 0) {
    Ref<Jewel> jewel = DrawForShow(*level);
    if (!jewel) {
      if (IsLanded && !FireSpecial()) co_return;  // the moves are left over
      co_await FireSpecials();
      continue;
    }
    HeaderMoves::current->OnMove(true);
    ShowShootingEffect(jewel);
    co_await Seconds(addBlastWaitTime);
    if (!jewel->Object().ActiveSelf() || jewel->IsDestroyed) jewel = DrawForShow(*level);
    if (jewel) {
      LastSilverVertical = !LastSilverVertical;
      jewel->SetPowerUp({.powerup = Jewel::kLine, .horizontal = LastSilverVertical});
      AddScore(kPoints, *jewel);
    }
    co_await NextFrame();
  }
}

Steps GameManager::TurnSecondsIntoBombs() {
  constexpr int kPoints = 100, kSecondsEach = 2;
  level->TimeLeft = level->TimeLimit > 0 ? SecondsLeft() : 0;
  while (level->TimeLimit > 0 && SecondsLeft() > 0) {
    co_await Until([this] { return IsLanded; });
    if (const Ref<Jewel> jewel = DrawForShow(*level)) {
      HeaderTimer::current->SetTime(static_cast<float>(SecondsLeft() - kSecondsEach));
      jewel->SetPowerUp({.powerup = Jewel::kBomb});
      AddScore(kPoints, *jewel);
      co_await Seconds(0.1);
      co_await NextFrame();
    } else if (FireSpecial()) {
      co_await FireSpecials();
    } else {
      co_return;
    }
  }
}

// False when none is left. One that would not take the hit, or that none removes for a while, is left alone.
bool GameManager::FireSpecial() {
  constexpr double kPatience = 3;  // seconds
  const double now = engine::clock().Now();
  const Ref<Jewel> special = level->GetRandomPowerUpJewelIf([&](const Jewel& jewel) {
    const auto hit = _firstHits.find(jewel.id);
    return jewel.IsDestroyed ||
           (jewel.WouldTake({}) && (hit == _firstHits.end() || now - hit->second < kPatience));
  });
  if (!special) return false;
  _firstHits.try_emplace(special->id, now);
  SetIsLanded(false);
  special->OnHit({});
  return true;
}

// Makes room for more of them.
Steps GameManager::FireSpecials() {
  while (FireSpecial()) co_await NextFrame();
  CheckProcessMatch();
  co_await Until([this] { return IsLanded; });
}

// --- Skipped ---

void GameManager::QuickEndFun() {
  constexpr int kPointsForMove = 600;
  if (IsQuickEnd || shoudSlideOut) return;  // is paid once, and not when it is over
  IsQuickEnd = true;
  SendOff(quickEnd);
  const int moves = MovesLeft();
  if (const Ref<HeaderMoves> counter = HeaderMoves::current) {
    counter->MoveCount = 0;
    counter->SetMoves(0, 0, false);
  }
  const int extra = 10 * engine::random().board.Range(10, 100);
  if (HeaderScore::current) HeaderScore::current->AddScoreEnd(moves * kPointsForMove + extra);
  PoolManager::current->HideStarFlyEffect();
}

void GameManager::LevelClearedMessageObjClose() { LevelClearedMessageObj->SetActive(false); }
