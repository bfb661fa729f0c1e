#include <algorithm>
#include <array>
#include <utility>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "obstacles/floor/Leaves.h"
#include "obstacles/ghosts/Ghost.h"
#include "obstacles/riders/Butterfly.h"
#include "obstacles/throwers/LotteryMachine.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

constexpr std::string_view kHammer = "Lightening";

enum Slot { kHammerSlot, kLineSlot, kBombSlot, kOrbSlot, kStormSlot };

void CountUse(Slot slot) {
  if (const Ref<Header> bar = Header::current) bar->HighlightBooster(slot, -1);
}

void Disarm() {
  if (const Ref<Header> bar = Header::current) bar->CancelBoosters();
}

bool IsButterfly(std::string_view booster) { return booster.find("ButterflyGM") != booster.npos; }

// Boosters that only developers have.
bool ChangesColor(std::string_view booster) {
  constexpr std::string_view kColors[] = {"BlueJewel", "GreenJewel", "RedJewel", "PinkJewel", "YellowJewel"};
  return Configure::instance()->versionDebug == Configure::debug_marker &&
         (IsButterfly(booster) || std::ranges::find(kColors, booster) != std::end(kColors));
}

// "BlueJewel" and "blue" are blue, and so is whatever names no colour.
std::string ColorIn(std::string_view name) {
  constexpr std::pair<std::string_view, std::string_view> kNames[] = {
      {"Blue", "blue"}, {"Green", "green"}, {"Red", "red"}, {"Pink", "pink"}, {"Yellow", "yellow"}};
  for (const auto& [word, color] : kNames) {
    if (name == color || name.find(word) != name.npos) return std::string(color);
  }
  return "blue";
}

std::vector<Cell> AllCells(const Level& level) {
  std::vector<Cell> cells;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) cells.push_back({column, row});
  }
  return cells;
}

// A spider or a ghost that no match harms takes the hammer's blow for the piece below it.
bool IsShielded(const Level& level, int column, int row) {
  const Ref<Ghost> ghost = level.GetGhostAtLocation(column, row);
  return ghost && !ghost->WouldTake(Hit::kMatch) && level.GetTopReinforceLevel(column, row) == 0;
}

// A jewel breaks as in a match. What covers it, what holds a fruit and a carpet of another colour yield as to
// a blast.
JewelHit HammerBlow(const Level& level, const Ref<Jewel>& jewel) {
  const Ref<Leaves> floor = level.GetLeavesAtLocation(jewel->column, jewel->row);
  const bool isCovered = level.GetTopReinforceLevel(jewel->column, jewel->row) > 0;
  return {.is_effect_hit = isCovered || (floor && !floor->Matches(jewel)),
          .powerup = jewel->IsFruit ? Hit::kLine : Hit::kMatch};
}

bool MayChange(const Jewel& jewel) {
  return !jewel.IsBomb && !jewel.IsFruit && jewel.PowerUp == Jewel::kPlain && !jewel.IsDirt &&
         !jewel.IsLilipad;
}

}  // namespace

// --- The armed booster meets the board ---

void GameManager::processBooster(int column, int row, std::string_view booster) {
  PoolManager::current->SelectJewelHide();
  if (booster != kHammer) return;
  if (!IsHammerImmuneTarget(column, row)) {  // or the player keeps it
    CleanShowHint();
    AddThunderBolt(column, row);
    CountUse(kHammerSlot);
  }
  Disarm();
}

void GameManager::processBooster(const Ref<Jewel>& jewel, std::string_view booster) {
  if (!jewel) return;
  const int column = jewel->column, row = jewel->row;
  if (booster == kHammer) return processBooster(column, row, booster);
  PoolManager::current->SelectJewelHide();
  if (MayChange(*jewel)) {
    CleanShowHint();
    if (booster == "SilverBooster") {
      AddSilverBooster(column, row);
      CountUse(kLineSlot);
    } else if (booster == "GoldBooster") {
      AddGoldBooster(column, row);
      CountUse(kBombSlot);
    } else if (booster == "OrbBooster") {
      AddOrbBooster(column, row);
      CountUse(kOrbSlot);
    } else if (ChangesColor(booster)) {
      AddColorJewel(column, row, booster, false);
      CountUse(kOrbSlot);
    }
  }
  Disarm();
}

// --- The hammer ---

void GameManager::AddThunderBolt(int column, int row) {
  if (IsHammerImmuneTarget(column, row)) return;
  const PoolManager::Effect bolt = PoolManager::current->GetPooledThunderbolt();
  bolt->SetPosition(Cell{column, row}.Middle());
  bolt->SetActive(true);
  StrikeWithHammer(column, row);
  SoundManager::current()->PlayBombExplosionSound();
}

void GameManager::StrikeWithHammer(int column, int row) {
  constexpr float kFall = 0.2f;  // seconds
  const bool leaves = level->GetLeavesSpreadAtLocation(column, row) ||
                      level->GetLeavesSpreadAtLocationBomb(column, row, false);
  const Ref<Jewel> jewel = level->GetJewel(column, row);
  if (!jewel || IsShielded(*level, column, row)) return AddThunderBoltDelay(column, row, leaves);
  JewelHit blow = HammerBlow(*level, jewel);
  blow.delay = kFall;
  blow.IsLeavesSpread = leaves;
  jewel->OnHit(blow);
}

void GameManager::AddThunderBoltDelay(int column, int row, bool isLeavesSpread) {
  Start(DelayAddThunderBolt(column, row, isLeavesSpread), "DelayAddThunderBolt");
}

Steps GameManager::DelayAddThunderBolt(int column, int row, bool isLeavesSpread) {
  co_await Seconds(0.2);
  OnHit({.column = column,
         .row = row,
         .powerup = Hit::kLine,
         .is_effect_hit = true,
         .IsLeavesSpread = isLeavesSpread,
         .color2 = "orb"});
}

// Where its blow would change nothing, the player keeps it.
bool GameManager::IsHammerImmuneTarget(int column, int row) const {
  if (!level) return false;
  if (IsCurtain(column, row)) return true;
  if (IsShielded(*level, column, row)) return false;
  const Ref<Block> obstacle = level->GetBlockAtLocation(column, row);
  const Ref<LotteryMachine> machine = obstacle ? obstacle->Get<LotteryMachine>() : nullptr;
  if (machine && machine->IsEjectTop) return true;
  if (const Ref<Jewel> jewel = level->GetJewel(column, row)) return IsHammerImmuneJewel(jewel);
  const Hit blow{.powerup = Hit::kLine, .column = column, .row = row, .color2 = "orb"};
  return obstacle && (!obstacle->TakesHits() || !obstacle->WouldTake(blow));
}

bool GameManager::IsHammerImmuneJewel(const Ref<Jewel>& jewel) const {
  return jewel && !jewel->WouldTake(HammerBlow(*level, jewel));
}

// --- New specials and colours ---

// They lie and stand by turns.
void GameManager::AddSilverBooster(int column, int row) {
  const Ref<Jewel> jewel = level->GetJewel(column, row);
  if (!jewel) return;
  LastSilverVertical = !LastSilverVertical;
  jewel->SetPowerUp({.powerup = Jewel::kLine, .horizontal = LastSilverVertical});
}

void GameManager::AddGoldBooster(int column, int row) {
  if (const Ref<Jewel> jewel = level->GetJewel(column, row)) jewel->SetPowerUp({.powerup = Jewel::kBomb});
}

void GameManager::AddOrbBooster(int column, int row) {
  if (const Ref<Jewel> jewel = level->GetJewel(column, row)) jewel->SetPowerUp({.powerup = Jewel::kOrb});
}

void GameManager::AddColorJewel(int column, int row, std::string_view name, bool isGolf) {
  if (const Ref<Jewel> old = level->GetJewel(column, row)) {
    if (isGolf) return;
    old->OnHit({});
  }
  const std::string color = ColorIn(name);
  PoolManager& pool = *PoolManager::current;
  const Ref<Jewel> jewel = IsButterfly(name) ? pool.GetPooledButterfly() : pool.GetPooledJewel(color);
  if (!jewel) return;
  jewel->color = jewel->Object().tag = color;
  jewel->column = column;
  jewel->row = row;
  jewel->Object().SetPosition(Cell{column, row}.Middle());
  jewel->Object().SetActive(true);
  if (jewel->ButterflyPref) jewel->ButterflyPref->SetColor(color);
  CheckNoMoreMoves();
  CheckProcessMatch();
}

// --- Those that act at once ---

// One deal at a time, and none after the end. Where all would stay as it is, the player keeps the booster.
void GameManager::UpdateAllJewel(bool isGift) {
  if (!AllowMove || (GameMode != GameModes::Play && GameMode != GameModes::Hint)) return;
  const auto isDealtAnew = [this](Cell cell) {
    if (const Ref<Jewel> jewel = level->GetJewel(cell.Column, cell.Row))
      return jewel->IsRandom || IsDealtAnew(*jewel);
    return level->IsCellEmpty(cell.Column, cell.Row);
  };
  if (std::ranges::none_of(AllCells(*level), isDealtAnew)) return;
  CleanShowHint();
  Reshuffle(CheckSameColor);
  if (!isGift)
    GameData::instance()->ItemsUpdate(EnumAll::ITEM_ID::Item4, EnumAll::OutputType::none, -1, 0, 0, true);
  Disarm();
}

void GameManager::AddFiveMoves(int moves, bool justEffect) {
  if (!justEffect)
    GameData::instance()->ItemsUpdate(EnumAll::ITEM_ID::Item5, EnumAll::OutputType::none, -1, 0, 0, true);
  if (const Ref<HeaderMoves> counter = HeaderMoves::current)
    counter->SetMoves(counter->GetMovesLeft(), moves, true);
  Disarm();
}

void GameManager::SendItemUse(int pItemType, int num) {
  const GameData& player = *GameData::instance();
  GameData::instance()->SendConsume(player.GetLevelType(), LevelFactory::CurrentLevel, pItemType, num);
}

// --- The storm of automatic play ---

void GameManager::AddStorm() {
  CountUse(kStormSlot);
  if (!stormSequence) stormSequence = Start(_ShowStorm(), "_ShowStorm");
  Disarm();
}

// It hits all obstacles, column by column, and now and then the jewels, too.
Steps GameManager::_ShowStorm() {
  if (isStormShowing) co_return;
  isStormShowing = true;
  for (int column = 0; column < level->Columns; ++column) {
    AllowMove = false;
    for (int row = 0; row < level->Rows; ++row) {
      const Ref<Jewel> jewel = level->GetJewel(column, row);
      if (const Ref<Ghost> ghost = level->GetGhostAtLocation(column, row)) {
        ghost->OnHit(Hit::kLine);
      } else if (const Ref<Block> block = level->GetBlockAtLocation(column, row)) {
        block->OnHit({.neighborHit = true, .powerup = Hit::kLine, .DirectDestruction = true});
      } else if (jewel && AutoStormNum == 0) {
        jewel->OnHit({.is_effect_hit = true});
      }
    }
    SoundManager::current()->PlayBombExplosionSound();
    co_await NextFrame();
    AllowMove = true;
  }
  if (++AutoStormNum > engine::random().board.Range(2, 4)) AutoStormNum = 0;
  isStormShowing = false;
}
