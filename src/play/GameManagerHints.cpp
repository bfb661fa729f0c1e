#include <algorithm>

#include "board/Level.h"
#include "engine/World.h"
#include "hud/bar/HeaderMoves.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "tutorial/guide/HintHand.h"

namespace {

constexpr float kNeverMind = 500;  // seconds until a player who wants no hints is thought of again

}  // namespace

// Whoever waits long enough is shown a move. In automatic play it is made.
Steps GameManager::ShowHint() {
  const Ref<Configure> settings = Configure::instance();
  if (settings->AutoRunLevelTestPass) {
    if (HeaderMoves::current) HeaderMoves::current->OnMove(false);
    AddStorm();
    co_return;
  }
  if (!settings->GetHintTips()) {
    hintDelay = kNeverMind;
    co_return;
  }
  if (!IsLanded) co_return;
  if (testMode || !IsHintUpToDate()) SetShowHint(level->GetHintList());
  if (TempHint.length() == 0) co_return ForceReSpawn();

  HintHandObj->SetActive(true);
  if (const Ref<HintHand> hand = HintHandObj->Get<HintHand>()) hand->ShowHint(TempHint, true, false, false);
  if (testMode) MakeMove(TempHint);
}

void GameManager::EndHint() {
  if (!testMode) HintHandObj->SetActive(false);
}

void GameManager::ShowHintIn() { Start(ShowHintWait(), "ShowHintWait"); }

Steps GameManager::ShowHintWait() {
  co_await NextFrame();
  while (!IsLanded) co_await Seconds(1);
  Start(ShowHint(), "ShowHint");
}

void GameManager::SetShowHint(const Match& hint) {
  TempHint = hint;
  _hintCells.clear();
  for (const Ref<Jewel>& jewel : hint.jewels)
    _hintCells.push_back(jewel ? Cell{jewel->column, jewel->row} : Cell{-1, -1});
}

// Boosters and obstacles may have moved or cleared its pieces since.
bool GameManager::IsHintUpToDate() const {
  return TempHint.length() > 0 &&
         std::ranges::equal(TempHint.jewels, _hintCells, [](const Ref<Jewel>& jewel, Cell cell) {
           return jewel && jewel->IsActive && Cell{jewel->column, jewel->row} == cell;
         });
}

void GameManager::MakeMove(Match move) {
  if (move.length() == 1) {
    FireAlone(move.jewels[0]);
  } else if (move.length() > 1) {
    SwipeJewels(move.jewels[0], move.jewels[1]);
  }
  allowHint = true;
}
