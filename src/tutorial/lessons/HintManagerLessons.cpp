#include <algorithm>

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Log.h"
#include "hud/bar/Header.h"
#include "obstacles/groups/Puzzle.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/save/GameData.h"
#include "tutorial/guide/HintHand.h"
#include "tutorial/guide/HintManager.h"
#include "tutorial/lessons/Lessons.h"

using Asks = LessonStep::Asks;

namespace {

using Guide = HintManager;

struct Script {
  int level;
  Steps (Guide::*starter)();
};

// Any other level is taught the row of its number.
constexpr Script kScripts[] = {
    {1, &Guide::ShowHint1},         {2, &Guide::ShowHint2},         {3, &Guide::ShowHint3},
    {4, &Guide::ShowHint4},         {5, &Guide::ShowHint5},         {6, &Guide::ShowHint6},
    {7, &Guide::NewShowHint7},      {8, &Guide::ShowHint7},         {9, &Guide::ShowHint9},
    {10, &Guide::ShowHint10},       {11, &Guide::ShowHint11},       {14, &Guide::ShowHint14},
    {16, &Guide::ShowHint16},       {17, &Guide::ShowHint23},       {19, &Guide::ShowHint28},
    {21, &Guide::ShowHint21},       {23, &Guide::ShowHint23},       {26, &Guide::ShowHint26},
    {28, &Guide::ShowHint28},       {31, &Guide::ShowHint31},       {41, &Guide::ShowHint41},
    {51, &Guide::ShowHint51},       {61, &Guide::ShowHint61},       {71, &Guide::ShowHint71},
    {81, &Guide::ShowHint81},       {91, &Guide::ShowHint91},       {101, &Guide::ShowHint101},
    {121, &Guide::ShowHint121},     {141, &Guide::ShowHint141},     {161, &Guide::ShowHint161},
    {181, &Guide::ShowHint181},     {201, &Guide::ShowHint201},     {221, &Guide::ShowHint221},
    {231, &Guide::ShowHint231},     {241, &Guide::ShowHint241},     {261, &Guide::ShowHint261},
    {281, &Guide::ShowHint281},     {301, &Guide::ShowHint301},     {341, &Guide::ShowHint341},
    {381, &Guide::ShowHint381},     {401, &Guide::ShowHint401},     {441, &Guide::ShowHint441},
    {481, &Guide::ShowHint481},     {501, &Guide::ShowHint501},     {541, &Guide::ShowHint541},
    {581, &Guide::ShowHint581},     {601, &Guide::ShowHint601},     {641, &Guide::ShowHint641},
    {681, &Guide::ShowHint681},     {701, &Guide::ShowHint701},     {741, &Guide::ShowHint741},
    {781, &Guide::ShowHint781},     {801, &Guide::ShowHint801},     {901, &Guide::ShowHint901},
    {1001, &Guide::ShowHint1001},   {1101, &Guide::ShowHint1101},   {1201, &Guide::ShowHint1201},
    {1301, &Guide::ShowHint1301},   {1401, &Guide::ShowHint1401},   {1501, &Guide::ShowHint1501},
    {1601, &Guide::ShowHint1601},   {1701, &Guide::ShowHint1701},   {1801, &Guide::ShowHint1801},
    {1901, &Guide::ShowHint1901},   {2001, &Guide::ShowHelmet2001}, {2101, &Guide::ShowHelmet2101},
    {2201, &Guide::ShowHelmet2201}, {2301, &Guide::ShowHelmet2301}, {2401, &Guide::ShowHelmet2401},
    {2501, &Guide::ShowHelmet2501}, {2601, &Guide::ShowHelmet2601}, {2701, &Guide::ShowHelmet2701},
};

// By their slots in the bar.
constexpr std::array kLent = {&GameData::isSevenFree, &GameData::isFourTeenFree,
                              &GameData::isTwenty_threeFree, &GameData::isTwenty_EightFree};

Match PiecesOn(const Level& level, std::span<const Cell> cells) {
  Match pieces;
  for (const auto [column, row] : cells) pieces.jewels.push_back(level.GetJewel(column, row));
  return pieces;
}

Match PuzzlesOn(const Level& level, std::span<const Cell> cells) {
  Match tiles;
  for (const auto [column, row] : cells) {
    if (const Ref<Block> block = level.GetBlockAtLocation(column, row))
      tiles.puzzles.push_back(block->Get<Puzzle>());
  }
  return tiles;
}

bool HasLanded() { return GameManager::current->IsLanded; }

}  // namespace

void HintManager::ShowHintInLevel() {
  if (!level) return Object().Destroy();
  const Script* script = std::ranges::find(kScripts, level->LevelNumber, &Script::level);
  if (script != std::end(kScripts)) {
    Start((this->*script->starter)(), "Lesson");
  } else if (std::ranges::count(Lessons(), level->LevelNumber, &Lesson::script) > 0) {
    Start(Teach(level->LevelNumber), "Lesson");
  } else {
    engine::Log::Error("关卡的新手引导没有Case逻辑，关卡::>>{0}", level->LevelNumber);
    End();
  }
}

Steps HintManager::NewShowHint7() {
  co_await Seconds(waitTime);
  End();
}

Steps HintManager::ShowHint10() {
  if (GameData::instance()->beginChooseOne == 0) co_return End();
  co_await Seconds(1.5);
  co_await Teach(10);
}

// --- The one sequence of all lessons ---

Steps HintManager::Teach(int script) {
  const Lesson& lesson = LessonOf(script);
  co_await Seconds(waitTime);
  LaserLockBoo = script == 3;
  for (const LessonStep& step : lesson.steps) {
    if (IsClosing) co_return;
    co_await Do(step);
  }
  if (lesson.then == Lesson::Then::Rest) co_await Until(HasLanded);
  if (lesson.then == Lesson::Then::Hint) GameManager::current->ShowHintIn();
  End();
}

Steps HintManager::Do(LessonStep step) {
  if (step.asks == Asks::Puzzle) co_return co_await LetPlayUntilPuzzle();
  co_await Until(HasLanded);
  if (IsClosing) co_return;
  if (step.height > 0) {
    Say(step.message, step.height);
  } else {
    ShowHintMessage(step.message);
  }
  HammerObj->SetActive(step.hammer);
  GrayAll();
  Light(step);

  if (step.asks == Asks::Nothing) {
    co_await Tell(step);
  } else if (step.asks == Asks::Booster) {
    co_await AskForBooster(step);
  } else if (step.asks == Asks::Tap) {
    co_await AskForTap(step);
  } else {
    co_await AskForSwap(step);
  }
  HintHandObj->SetActive(false);
  UnGrayAll();
}

void HintManager::Light(const LessonStep& step) {
  Match items = PiecesOn(*level, step.move);
  if (step.lights == LessonStep::Lights::Places) {
    UnGrayBlockByPos(step.lit);
  } else if (step.lights == LessonStep::Lights::Puzzles) {
    items = PuzzlesOn(*level, step.lit);
  } else {
    std::ranges::copy(PiecesOn(*level, step.lit).jewels, std::back_inserter(items.jewels));
  }
  UnGray(items);

  _litRows.clear();
  for (const std::vector<Cell>* cells : {&step.lit, &step.move}) {
    for (const Cell cell : *cells) _litRows.push_back(static_cast<float>(cell.Row));
  }
  KeepMessageOffLitRows();
}

void HintManager::KeepMessageOffLitRows() {
  constexpr float kHalfCell = 0.55f;
  KeepMessageOff(_litRows, kHalfCell);
}

// --- What a step waits for ---

Steps HintManager::Tell(LessonStep step) {
  if (step.counters == 1) TargetHightlightMessage_One();
  if (step.counters == 2) TargetHightlightMessage_Two();
  co_await LetRead();
}

Steps HintManager::AskForSwap(LessonStep step) {
  const Match hint = PiecesOn(*level, step.move);
  targetJewel = hint.jewels[0];
  destinationJewel = hint.jewels[1];
  if (!targetJewel || !destinationJewel) co_return;  // nobody could make this move

  ForceGuide = step.asks == Asks::Swap;
  if (!ForceGuide) PointAtCounters({&Header::current->BlocksObj, 1});
  if (level->LevelNumber == 1) GameManager::current->SetShowHint(hint);  // for whoever skips the lesson
  Point([hint] { HintHand::current->ShowHint(hint, false, false, true); });
  correctMove = false;
  co_await Until([this] { return correctMove; });
  HideMessages();
}

Steps HintManager::AskForBooster(LessonStep step) {
  LendBooster(step.booster);
  GetCell_Tips(true, boosterIconPos->Position());
  Point([icon = boosterIconPos] {
    HintHand::current->ShowTap(icon->Position().x, icon->Position().y + 0.3f, 180, true);
  });
  AllowedBooster = boosterIconPos->Name();
  co_await Until([this] { return AllowedBooster.empty() || IsClosing; });
}

Steps HintManager::AskForTap(LessonStep step) {
  const Ref<Jewel> piece = PiecesOn(*level, step.move).jewels[0];
  if (!piece || Header::current->ActiveBooster.empty()) co_return;  // nothing to tap, or nothing to tap with

  const engine::Vec3 place = piece->Object().Position();
  Point([place] { HintHand::current->ShowTap(place.x, place.y + 0.3f, 180, true); });
  SoundManager::current()->PlayBoardMoveSound();
  correctMove = false;
  co_await Until([this] { return correctMove; });
}

// The next word waits for a board that is in play: the solved puzzle may have been the level's last move.
Steps HintManager::LetPlayUntilPuzzle() {
  HideMessages();
  needWaitGuide = true;
  GiveBoardBack();
  Header::current->puzzleWait = true;
  co_await Until([] {
    return !Header::current->puzzleWait && HasLanded() && GameManager::current->GameMode == GameModes::Play;
  });
  GameManager::current->BeginLesson();
}

// --- A booster on loan, until the level ends ---

void HintManager::LendBooster(int slot) {
  const Header& bar = *Header::current;
  bar.GetBoosterNumObjSceneObject(slot)->SetActive(false);
  bar.GetBoosterAddSceneObject(slot)->SetActive(false);
  GameData::instance().get()->*kLent.at(slot) = true;
  IsFree = true;
  boosterIconPos = bar.Boosters.at(slot);
  PlaceFreeBadge();
}

void HintManager::PlaceFreeBadge() const {
  const Look<SceneObject>& badge = Header::current->FreePic;
  badge->SetActive(true);
  badge->SetPosition(boosterIconPos->Position() - engine::Vec3{0, 0.5f});
}
