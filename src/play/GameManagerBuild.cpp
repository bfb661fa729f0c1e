#include <algorithm>
#include <set>

#include "board/CellCodes.h"
#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "board/PathDataManager.h"
#include "board/PoolManager.h"
#include "core/bus/EventSystem.h"
#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/files/Store.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Missing.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "hud/bar/Header.h"
#include "obstacles/Block.h"
#include "obstacles/ground/Chrocodile.h"
#include "obstacles/ground/Dropper.h"
#include "obstacles/ground/LevelBackgroundDisplay.h"
#include "obstacles/ground/Rope.h"
#include "obstacles/walkers/WeederStart.h"
#include "pieces/Jewel.h"
#include "play/Deal.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/ScoreManager.h"
#include "tutorial/guide/HintManager.h"

namespace {

constexpr int kChainId = 10, kLockId = 11, kButtonId = 20;
constexpr int kLeavesUnderButton = 9;  // a button that wants so many has leaves that spread below it

template <class Kind>
Ref<Kind> MakeAt(const std::string& path, engine::Vec3 place, float turn = 0) {
  if (path.empty()) {
    const std::string kind = engine::TypeName(typeid(Kind));
    engine::Missing::Note(engine::Missing::Kind::Template, kind);
    engine::Log::Error("the level has a {}, and there is no template for it", kind);
    return nullptr;
  }
  const Ref<SceneObject> made = engine::Instantiate(path, {.position = place, .rotation = turn});
  return made ? made->Get<Kind>() : nullptr;
}

// Cells along the diagonals, from the lower left.
std::vector<std::vector<Cell>> Diagonals(const Level& level) {
  const int size = level.getGridLength();
  std::vector<std::vector<Cell>> slices;
  for (int sum = 0; sum <= 2 * size - 2; ++sum) {
    std::vector<Cell>& slice = slices.emplace_back();
    for (int column = std::max(0, sum - size + 1); column <= std::min(sum, size - 1); ++column)
      slice.push_back({column, sum - column});
  }
  return slices;
}

// These hang over all other covers, and give them back when they open.
bool IsDrape(std::string_view name) {
  return name.starts_with("Curtain") || name.starts_with("CurFe") || name.starts_with("WindowBlind");
}

// "CurFe_2x3" is two cells wide and three high.
void HangSizedDrape(const std::string& name, Cell cell, const ObstacleConfig::ObstacleTarget& target) {
  const std::size_t end = name.rfind('_');
  const std::vector<std::string> sides = engine::Split(name.substr(end + 1), 'x');
  if (sides.size() != 2) return engine::Log::Error("{} names no size", name);
  ObstacleBuilder(name.substr(0, end), cell.Column, cell.Row)
      .WithTarget(target.targetName, target.targetNum)
      .WithCurtainSize(engine::ToInt(sides[0]), engine::ToInt(sides[1]))
      .Create();
}

// `how` names its "Rotation", or its "Horizontal" or "Vertical" scale.
void Reshape(const Ref<Block>& block, std::string_view how, float value) {
  if (!block) return;
  if (how.find("Rotation") != how.npos) return block->Object().SetRotation(value);
  engine::Vec3 scale = block->Object().LocalScale();
  (how.find("Horizontal") != how.npos ? scale.x : scale.y) = value;
  block->Object().SetLocalScale(scale);
}

void GiveMarker(Jewel& jewel, std::string_view marker) {
  if (marker != "CollectBonus") return jewel.AddTimeBonus(marker == "TimeBonus" ? 5 : 3);
  if (Configure::instance()->IsDropCollectLevel) jewel.AddCollectItem();
}

}  // namespace

Steps GameManager::Spawn(bool initial, bool IsShowNoMatch) {
  HintHandObj->SetActive(false);
  if (initial) {
    BuildBoard(IsShowNoMatch);
    Start(DealBeforehand(), "DealBeforehand");
  } else {
    SetMode(GameModes::Spawn);
    co_await DealAnew(IsShowNoMatch);
    if (isDeadBoard) co_await DealAnew(IsShowNoMatch);
  }

  // From some cells the pieces go on at once, be they new or dealt anew.
  SetIsLanded(false);
  SetIsLanded(PoolManager::current->AllJewelsLanded());
  GameRunning = IsCanUpdateRender = allowHint = AllowMove = true;
  PoolManager::current->RefreshDirts();
  if (initial) {
    co_await RunLesson();
  } else if (ModeWithoutPause() == GameModes::Spawn) {
    SetMode(GameModes::Play);
  }
  SlideIn();

  if (!initial || !AddVideoFreeBooster) {
    co_await Until([this] { return IsLanded && !IsFly && IsButterflyFly == 0 && !IsRocketGunHit; });
    if (isDeadBoard) {
      OnOutOfMoves();
    } else {
      CheckNoMoreMoves();
    }
    co_await NextFrame();
  }
  AddVideoFreeBooster = false;
  if (!IsShowNoMatch || (!initial && level->FindBestMatch().length() > 0)) {  // among pieces that stayed
    co_await Seconds(0.1);
    co_await Until([] { return PoolManager::current->AllJewelsLanded(); });
    CheckProcessMatch();
  }
  if (!initial) IsLevelCompleted(true);
}

// --- The first time ---

void GameManager::BuildBoard(bool IsShowNoMatch) {
  ShowHeader();
  SetMode(GameModes::Spawn);
  CreateBorder();
  PlaceExits();
  PlaceDroppers();
  PathDataManager::Instance()->Init();
  WeederStart::SowRoutes(*level);
  BuildCells(true, IsShowNoMatch);
  PlaceMovers();
  for (const DropLocation& spread : level->LeavesSpreadDrop)
    AddItem({.name = "LeavesSpread", .position = {spread.column, spread.row}});
  const auto placeDrops = [this](bool drapes) {
    for (const DropLocation& drop : level->AllDrop) {
      if (IsDrape(drop.dropName) == drapes)
        engine::Guarded(drop.dropName, "building the board", [&] { PlaceDrop(drop); });
    }
  };
  placeDrops(false);
  BuildLayers();
  placeDrops(true);
  PlaceSuperCells();
  level->InitLevel();
  if (levelBackgroundDisplay) levelBackgroundDisplay->ShowUnseenWays(*level);
}

// A level with both limits counts its moves.
void GameManager::ShowHeader() {
  GameHeaderObj->SetActive(true);
  const bool timed = level->TimeLimit >= 1 && level->MaxMoves < 1;
  if (HeaderTimerObj) HeaderTimerObj->SetActive(timed);
  if (HeaderMovesObj) HeaderMovesObj->SetActive(!timed);
  if (gameHeader) gameHeader->SlideIn();
}

void GameManager::PlaceExits() {
  for (const DropLocation& exit : level->FruitDrop) AddExitArrow(exit.column, exit.row);
}

void GameManager::PlaceDroppers() {
  for (DropperLocation& drop : level->DropperLocations) {
    if (drop.isShow != 1) continue;
    const Ref<Dropper> dropper = MakeAt<Dropper>(DropperTemplate, Cell{drop.column, drop.row + 1}.Middle());
    if (!dropper) continue;
    dropper->SetIcons(drop.dropMax, DropperRes);
    drop.dropperObj = dropper->Object();
  }
}

void GameManager::PlaceMovers() {
  for (const DropLocation& place : level->Chrocodiles) {
    const Ref<Chrocodile> chrocodile =
        MakeAt<Chrocodile>(ChrocodileTemplate, Cell{place.column, place.row}.Middle());
    if (!chrocodile) continue;
    chrocodile->Column = place.column;
    chrocodile->Row = place.row;
    chrocodiles.push_back(chrocodile);
  }
  const auto hang = [this](const DropLocation& place, bool horizontal) {
    const engine::Vec3 aside{horizontal ? 0 : -0.05f, 0};
    const Ref<Rope> rope =
        MakeAt<Rope>(RopeTemplate, Cell{place.column, place.row}.Middle() + aside, horizontal ? 0 : -90);
    if (!rope) return;
    rope->Init(horizontal, place.column, place.row,
               horizontal ? level->HorizontalRopes : level->VerticalRopes);
    ropes.push_back(rope);
  };
  for (const DropLocation& place : level->VerticalRopes) hang(place, false);
  for (const DropLocation& place : level->HorizontalRopes) hang(place, true);
}

// One thing that the level places by a text such as "Curtain74:r:22" or "Rotation:-90".
void GameManager::PlaceDrop(const DropLocation& drop) {
  const std::string& what = drop.dropName;
  const Cell cell{drop.column, drop.row};
  const std::vector<std::string> parts = engine::Split(what, ':');
  const auto part = [&parts](std::size_t i) { return i < parts.size() ? parts[i] : std::string(); };
  const auto has = [&what](std::string_view word) { return what.find(word) != std::string::npos; };
  const auto number = [&part](std::size_t i) { return engine::ToInt(part(i)); };

  if (has("Rotation") || has("Horizontal") || has("Vertical")) {
    Reshape(level->GetBlockAtLocation(cell.Column, cell.Row), what, engine::ToFloat(part(1)));
  } else if (has("Curtain")) {
    AddItem({.name = part(0), .position = cell, .target = {{part(1), number(2)}}});
  } else if (has("CurFe") || has("WindowBlind")) {
    HangSizedDrape(part(0), cell, {part(1), number(2)});
  } else if (has("Send")) {
    AddItem({.name = "Teleporter", .position = cell, .id = number(1)});
  } else if (what == "TimeBonus" || what == "TimeBonus3" || what == "CollectBonus") {
    if (const Ref<Jewel> jewel = level->GetJewel(cell.Column, cell.Row)) GiveMarker(*jewel, what);
  } else if (has("BB")) {
    if (parts.size() < 2)
      return engine::Log::Error("the button at ({}, {}) has no target", cell.Column, cell.Row);
    AddItem({.name = part(0), .position = cell, .id = kButtonId, .target = {{part(1), number(2)}}});
    if (number(2) == kLeavesUnderButton) AddItem({.name = "LeavesSpread", .position = cell});
  } else {
    const int id = has("Chain") ? kChainId : level->getLevelMapCodeAtLocation(cell.Column, cell.Row);
    AddItem({.name = what, .position = cell, .id = id});
  }
}

void GameManager::BuildCells(bool initial, bool IsShowNoMatch) {
  constexpr int kEmptyCell = -1;
  Grid<int> codes = level->Map;  // items change it under way
  for (const SC& gun : level->SuperCell) {
    if (initial && gun.show == 1) codes.Set(gun.column, gun.row, kEmptyCell);  // it wants its cell for itself
  }
  for (const std::vector<Cell>& slice : Diagonals(*level)) {
    for (const Cell& cell : slice) {
      if (!level->Has(cell.Column, cell.Row)) continue;
      engine::Guarded("GameManager", "CreateItem", [&] {
        CreateItem(codes.Get(cell.Column, cell.Row), cell.Column, cell.Row, initial, IsShowNoMatch);
      });
    }
  }
}

// What lies under and over the pieces.
void GameManager::BuildLayers() {
  static const std::map<int, std::string> kDown = {
      {6, "Leaves"},     {7, "BrownLeaves"}, {8, "PileLeaves"},    {23, "LeavesBlue"},   {24, "LeavesGreen"},
      {25, "LeavesRed"}, {26, "LeavesPink"}, {27, "LeavesYellow"}, {28, "SucculentLand"}};
  static const std::map<int, std::string> kTop = {
      {1, "Reinforce1"},  {2, "Reinforce2"},  {3, "Reinforce3"}, {4, "Clouds1"},
      {5, "Clouds2"},     {9, "Clouds3"},     {10, "Tile"},      {14, "BlueBerryJam"},
      {21, "Reinforce1"}, {22, "Reinforce2"}, {23, "Reinforce3"}};
  // These lie on top in the level's record only: they become things of their cell.
  static const std::map<int, std::string> kSunken = {
      {6, "Leaves"}, {7, "BrownLeaves"}, {8, "PileLeaves"}, {15, "HairBall"}, {16, "HairBall2"}};
  constexpr int kChain = 11, kLock = 12, kMirror = 13;

  const auto special = [this](int value, Cell cell) {
    if (value == kMirror && !level->GetBlockAtLocation(cell.Column, cell.Row))
      AddItem({.name = "Chain", .position = cell, .id = kChainId});
    if (value == kChain) AddItem({.name = "Chain", .position = cell, .id = kChainId});
    if (value == kLock) AddItem({.name = "ChainLock", .position = cell, .id = kLockId});
    if (value == kMirror) Reshape(level->GetBlockAtLocation(cell.Column, cell.Row), "Horizontal", -1);
    return value == kChain || value == kLock || value == kMirror;
  };
  for (int row = 0; row < level->Rows; ++row) {
    for (int column = 0; column < level->Columns; ++column) {
      const Cell cell{column, row};
      const int down = GetDownReinforceLevel(column, row);
      const int code = level->getLevelMapCodeAtLocation(column, row);
      if (!special(down, cell) && kDown.contains(down))
        AddItem({.name = kDown.at(down), .position = cell, .id = code});

      const int top = GetTopReinforceLevel(column, row);
      if (kSunken.contains(top)) AddItem({.name = kSunken.at(top), .position = cell, .id = code});
      if (special(top, cell) || kSunken.contains(top)) SetTopReinforceLevel(column, row, 0);
      if (kTop.contains(top) && !level->BlockMapTop.Get(column, row))
        AddItem({.name = kTop.at(top), .position = cell});
    }
  }
}

void GameManager::PlaceSuperCells() {
  static const std::map<std::string, std::string> kBirds = {
      {"blue", "Bird_B"}, {"green", "Bird_G"}, {"red", "Bird_R"}, {"pink", "Bird_P"}, {"yellow", "Bird_Y"}};
  for (SC& gun : level->SuperCell) {
    if (gun.show != 1) continue;
    if (gun.templateName.empty() && kBirds.contains(gun.targetName))
      gun.templateName = kBirds.at(gun.targetName);
    AddItem({.name = gun.templateName,
             .position = {gun.column, gun.row},
             .target = {{gun.targetName, gun.targetNum}},
             .direction = gun.direction});
  }
}

// A level that teaches does so only while it is the last one that the player has reached.
Steps GameManager::RunLesson() {
  if (!level->ShowHint || testMode || !IsOnTheRoad()) co_return;
  const std::string key = "tutorial-shown-" + std::to_string(level->LevelNumber);
  if (engine::store().GetText(key, "no") == "no") {
    engine::store().SetText(key, "yes");
    engine::store().Flush();
  }
  if (level->LevelNumber != ScoreManager::instance()->GetLastUnlockedLevel()) co_return;
  if (!engine::templates().Has(Configure::GuideManager())) co_return;

  co_await Until([] { return Configure::instance()->PrivocyPolicyShow != 0; });
  BeginLesson();
  const Ref<SceneObject> canvas = SceneObject::Find("Canvas");
  const Ref<SceneObject> guide = engine::Instantiate(Configure::GuideManager(), {.parent = canvas.get()});
  const Ref<HintManager> lesson = guide ? guide->Get<HintManager>() : nullptr;
  if (!lesson) {
    SetMode(GameModes::Spawn);
    co_return;
  }
  lesson->HintHandObj = HintHandObj;
  lesson->HeaderBanana = gameHeader->BananaObj;
  lesson->gameCamera = GameCamera;
  lesson->ShowHintInLevel();
  dragonHead->SetLocalScale(0);  // it leaves its perch to teach
}

// --- No move is left, or the player shuffles ---

// Specials and locked pieces stay. So do the colours of objectives, unless a deal without them has failed.
bool GameManager::IsDealtAnew(Jewel& jewel) const {
  return jewel.PowerUp == Jewel::kPlain && !jewel.IsRandom && !jewel.IsLocked() && !jewel.IsBomb &&
         !jewel.IsButterfly && !jewel.IsFruit && !jewel.IsDirt && !jewel.IsLilipad &&
         !level->IsClouds(jewel.column, jewel.row) && (isDeadBoard || IsCollectJewel(jewel));
}

bool GameManager::TakeForDeal(const std::vector<Cell>& slice) {
  bool hasTaken = false;
  for (const auto& [column, row] : slice) {
    const Ref<Jewel> jewel = level->GetJewel(column, row);
    if (!jewel) continue;
    if (!IsDealtAnew(*jewel)) {
      if (jewel->IsRandom) jewel->SetRandomColor("", true);
      continue;
    }
    const int code = level->getLevelMapItemAtLocation(column, row);
    if (code == cell::kBare || cell::IsTeleporter(code))
      level->setLevelMapCodeAtLocation(cell::kOpen, column, row);
    const PoolManager::Effect star = PoolManager::current->GetPooledSpawnStarEffect();
    star->SetPosition(jewel->Object().Position());
    star->SetActive(true);
    jewel->Object().SetActive(false);
    hasTaken = true;
  }
  return hasTaken;
}

Steps GameManager::DealAnew(bool IsShowNoMatch) {
  if (IsShowNoMatch) co_await Seconds(0.3);
  for (const std::vector<Cell>& slice : Diagonals(*level)) {
    if (TakeForDeal(slice)) co_await NextFrame();
  }
  co_await Seconds(0.3);

  Deal deal(*level);
  isDeadBoard = !deal.Draw([&] { BuildCells(false, IsShowNoMatch); });
  for (const std::vector<Cell>& slice : Diagonals(*level)) {
    deal.Show(slice);
    do {
      co_await NextFrame();
    } while (shouldSlideIn);
  }
}

// Where few cells are open, the first pieces may have no move, or lose it as they fall into gaps. The curtain
// is still up, or the objectives are being shown.
Steps GameManager::DealBeforehand() {
  co_await NextFrame();  // what falls now may bring one
  co_await Until([this] { return IsLanded && CanTriggerAutoMatch(); });
  if (!isEntering || !level->PossibleMoves().empty()) co_return;
  const std::vector<std::vector<Cell>> slices = Diagonals(*level);
  for (const std::vector<Cell>& slice : slices) TakeForDeal(slice);
  Deal deal(*level);
  deal.Draw([this] { BuildCells(false, true); });
  for (const std::vector<Cell>& slice : slices) deal.Show(slice);
}
