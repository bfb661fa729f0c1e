#include <algorithm>
#include <array>
#include <string>

#include "board/Colors.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "core/text/Localization.h"
#include "core/widgets/Button.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "hud/bar/Header.h"
#include "hud/entry/BeginItemWinControl.h"
#include "map/developer/AutoRun.h"
#include "play/GameManager.h"
#include "services/social/SocialManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/ScoreManager.h"

using EnumAll::ITEM_ID;

namespace {

enum Slot { kHammer, kLine, kBomb, kShuffle, kFiveMoves, kOven };

struct Stock {
  int (GameData::*count)();
  void (GameData::*save)(int);
  Look<engine::Text> Header::* label;
  bool GameData::* free = nullptr;  // a lesson lends it
  int task = 0;                     // counts its uses, beside the one for all boosters
};

// The oven has no place in the bar, so nothing shows how many there are.
constexpr std::array kStocks = {
    Stock{&GameData::GetSingleBreaker, &GameData::SaveSingleBreaker, &Header::singleAmount,
          &GameData::isSevenFree, 17},
    Stock{&GameData::GetRowBreaker, &GameData::SaveRowBreaker, &Header::rowAmount, &GameData::isFourTeenFree,
          18},
    Stock{&GameData::GetColumnBreaker, &GameData::SaveColumnBreaker, &Header::columnAmount,
          &GameData::isTwenty_threeFree, 19},
    Stock{&GameData::GetRainbowBreaker, &GameData::SaveRainbowBreaker, &Header::rainbowAmount,
          &GameData::isTwenty_EightFree, 20},
    Stock{&GameData::GetFiveMoves, &GameData::SaveFiveMoves, &Header::fiveMovesAmount, nullptr, 21},
    Stock{&GameData::GetOvenBreaker, &GameData::SaveOvenBreaker, nullptr},
};

constexpr int kAnyBoosterTask = 12;

int CountOf(int slot) { return (GameData::instance().get()->*kStocks.at(slot).count)(); }

bool IsFree(int slot) {
  bool GameData::* const free = kStocks.at(slot).free;
  return free && GameData::instance().get()->*free;
}

void CountUse(int slot) {
  ++GameManager::current->UseItemNum[slot];
  GameData::instance()->AddTasksNumList(kAnyBoosterTask, 1);
  GameData::instance()->AddTasksNumList(kStocks.at(slot).task, 1);
}

// Then the lesson itself presents the new slot.
bool IsLessonPending() {
  const Level& level = *GameManager::current->level;
  return level.ShowHint && !AutoRun::PlaysItself() && engine::templates().Has(Configure::GuideManager()) &&
         engine::store().GetText("tutorial-shown-" + std::to_string(level.LevelNumber), "no") == "no";
}

void Deliver(ITEM_ID moves) {
  GameManager& game = *GameManager::current;
  game.OpenBeginItemWin(moves, 0, {});
  if (!game.BeginItemWinObject) return;
  const Ref<BeginItemWinControl> window = game.BeginItemWinObject->Get<BeginItemWinControl>();
  window->WaitToFlyTime = 1.5f;  // it lands when the count is due: nobody waits for it
  window->Start(window->PlayAction(), "PlayAction");
}

void SendButterfly(engine::Vec3 from) {
  GameManager& game = *GameManager::current;
  game.UpdateButterflyLastTime();
  const std::string_view color =
      colors::kDealt[engine::random().board.Range(0, static_cast<int>(colors::kDealt.size()))];
  const Ref<SceneObject> butterfly = PoolManager::current->GetPooledButterflyFly(color);
  if (!butterfly) return;
  butterfly->SetPosition(from);
  game.aaa(butterfly, false, false);
}

}  // namespace

// --- What the bar shows ---

void Header::ShowBoosterSlots() {
  const int opened = ScoreManager::instance()->GetLastUnlockedLevel();
  for (int i = 0; i < kBoosters; ++i) {
    const int unlocks = SocialManager::BoosterUnlockLevels.at(i);
    const bool locked = opened < unlocks && LevelFactory::CurrentLevel < unlocks;
    const bool blank = locked || (opened == unlocks && IsLessonPending());
    BoosterLocks.at(i)->SetActive(locked);
    BoosterDigits.at(i)->SetActive(!blank);
    BoosterAdd.at(i)->SetActive(false);
    (this->*kStocks.at(i).label)->text.clear();
    if (!blank) ShowStock(i);
  }
}

void Header::ShowStock(int slot) {
  const int count = CountOf(slot);
  (this->*kStocks.at(slot).label)->text = std::to_string(count);
  BoosterAdd.at(slot)->SetActive(count == 0);
}

void Header::BoosterJustUpdate() {
  for (int i = 0; i < kBoosters; ++i) {
    if (BoosterDigits.at(i)->ActiveSelf()) ShowStock(i);  // others are locked
  }
}

// Five moves are left: those that could help wave.
Steps Header::PropsPlayAnim() {
  co_await Seconds(1);
  if (GameManager::current->GameMode == GameModes::LevelCleared)
    co_return;  // the fifth move from the end won it
  for (int i = 0; i < kBoosters; ++i) {
    if (!CheckUpBooster(i) || !BoosterDigits.at(i)->ActiveSelf()) continue;
    if (const Ref<Animator> badge = BoosterDigits.at(i)->Get<Animator>()) badge->Play("Down_PropTips");
    co_await Seconds(0.1);
  }
}

void Header::ShowPropEffect(int index) {
  if (index != kFiveMoves) return;
  const PoolManager::Effect effect = PoolManager::current->GetProp4Effect();
  if (!effect) return;
  effect->SetPosition(Object().Position().xy());
  effect->SetActive(true);
}

// --- The player's tap ---

int Header::GetBoosterIndex(std::string_view boosterName) {
  constexpr std::pair<std::string_view, int> kNames[] = {
      {"Lightening", kHammer},  {"BlueJewel", kHammer},   {"GreenJewel", kHammer},  {"RedJewel", kHammer},
      {"PinkJewel", kHammer},   {"YellowJewel", kHammer}, {"SilverBooster", kLine}, {"GoldBooster", kBomb},
      {"OrbBooster", kShuffle}, {"Storm", kShuffle},      {"FiveMoves", kFiveMoves}};
  if (boosterName.find("Butterfly") != boosterName.npos) return kHammer;
  const auto* const found = std::ranges::find(kNames, boosterName, &std::pair<std::string_view, int>::first);
  return found == std::end(kNames) ? -1 : found->second;
}

bool Header::CheckUpBooster(int index) {
  return index >= 0 && index < static_cast<int>(kStocks.size()) && CountOf(index) > 0;
}

void Header::ActivateBooster(std::string_view boosterName) {
  const int slot = GetBoosterIndex(boosterName);
  if (slot < 0 || BoosterLocks.at(slot)->ActiveSelf()) return;
  SoundManager::current()->ButtonClickChooseItemAudio();
  const bool wasArmed = ActiveBooster == boosterName;
  CancelBoosters();
  if (wasArmed) return;

  GameManager& game = *GameManager::current;
  if (!CheckUpBooster(slot) && !IsFree(slot) && game.GameMode != GameModes::Hint) return game.OpenShop(slot);
  if (boosterName == "Storm") {
    game.UpdateAllJewel();
    if (game.GameMode != GameModes::Spawn) return;  // nothing is dealt anew, so nothing was used
    ShowPropEffect(kFiveMoves);
    CountUse(slot);
    SendItemUse(slot);
  } else if (boosterName == "FiveMoves") {
    if (Configure::instance()->IsAddMoving) return;
    CountUse(slot);
    Deliver(ITEM_ID::Item5);
    game.AddFiveMoves(5, false);
    SendItemUse(slot);
  } else {
    Arm(boosterName, slot);
  }
}

// The slot glows above the sheet that dims all but the board.
void Header::Arm(std::string_view boosterName, int slot) {
  ActiveBooster = boosterName;
  const Look<SceneObject>& icon = Boosters.at(slot);
  if (const Ref<Button> button = icon->Get<Button>()) button->Pulse = true;
  BoosterChooseBg.at(slot)->SetActive(!GameData::instance()->IsHardLevelType());
  BoosterNumObj.at(slot)->SetActive(false);
  for (int i = 0; i < kBoosters; ++i) {
    if (IsFree(i)) BoosterChooseBg.at(i)->SetActive(true);
  }
  PropMask.at(slot)->overrides = true;
  ItemInfo->text = engine::Format(Localization::Get("IDS_COMMON_SHOPPROP_WIN_2_" + std::to_string(slot)), "");
  ItemIcon->sprite = icon->Get<engine::Image>()->sprite;
  if (GameManager::current->GameMode != GameModes::Hint) MaskBgObj->SetActive(true);
}

void Header::CancelBoosters() {
  ActiveBooster.clear();
  for (int i = 0; i < kBoosters; ++i) {
    if (const Ref<Button> button = Boosters.at(i)->Get<Button>()) button->Pulse = false;
    Boosters.at(i)->SetLocalScale(1);
    BoosterChooseBg.at(i)->SetActive(false);
    BoosterNumObj.at(i)->SetActive(!IsFree(i));
    PropMask.at(i)->overrides = false;
  }
  MaskBgObj->SetActive(false);
}

void Header::ShowLaserWin() {
  const GameModes mode = GameManager::current->GameMode;
  if (mode != GameModes::Play && mode != GameModes::Hint) return;
  CancelBoosters();
  SoundManager::current()->PlayLaserClickSound();
}

// --- A booster was used ---

void Header::HighlightBooster(int boosterNumber, int num) {
  BoosterComplete(boosterNumber, num);
  if (boosterNumber >= 0 && boosterNumber < kBoosters) BoosterDigits.at(boosterNumber)->SetActive(true);
  SendItemUse(boosterNumber);
}

void Header::BoosterComplete(int index, int addNum) {
  if (index < 0 || index >= static_cast<int>(kStocks.size())) return;
  const bool isArmed = index <= kBomb;
  const int count = CountOf(index);
  if (addNum < 0 && (count < 1 || (isArmed && IsFree(index)))) return;
  (GameData::instance().get()->*kStocks.at(index).save)(count + addNum);
  if (index < kBoosters) ShowStock(index);
  if (isArmed) CountUse(index);
}

void Header::SendItemUse(int boosterNumber) {
  GameManager::current->SendItemUse(boosterNumber >= 0 && boosterNumber < kBoosters ? boosterNumber : 0, 1);
}

// Gifts for a video. They leave the stock alone, and wait until the level can take them.
void Header::ActivateBoosterByAd(int useAdId, engine::Vec3 position) {
  if (GameManager::current->GameMode == GameModes::LevelCleared) return;
  if (useAdId == 1) {
    Start(ShuffleByAd(), "ShuffleByAd");
  } else if (useAdId == 2) {
    SendButterfly(position);
    SendButterfly(position);
  } else if (useAdId == 3) {
    Start(AddMovesByAd(), "AddMovesByAd");
  }
}

Steps Header::ShuffleByAd() {
  co_await Until([] { return GameManager::current->TakesGestures(); });
  GameManager::current->UpdateAllJewel(true);
}

Steps Header::AddMovesByAd() {
  if (Configure::instance()->IsAddMoving) co_await While([] { return Configure::instance()->IsAddMoving; });
  Deliver(ITEM_ID::Item8);
  GameManager::current->AddFiveMoves(3, true);
}
