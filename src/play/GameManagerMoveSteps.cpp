// What obstacles do after each move of the player, and what they ask the level for.
#include <algorithm>

#include "board/Level.h"
#include "board/PathDataManager.h"
#include "board/PoolManager.h"
#include "engine/base/Errors.h"
#include "engine/base/Text.h"
#include "engine/motion/Tween.h"
#include "obstacles/Crate.h"
#include "obstacles/fire/Torch.h"
#include "obstacles/floor/Penguin.h"
#include "obstacles/ghosts/Ghost.h"
#include "obstacles/groups/PuzzleSecond.h"
#include "obstacles/groups/Tortoise.h"
#include "obstacles/guns/RocketGun.h"
#include "obstacles/riders/Bomb.h"
#include "obstacles/riders/Parrot.h"
#include "obstacles/riders/Pumpkin.h"
#include "obstacles/throwers/Feather.h"
#include "obstacles/walkers/EleGolf.h"
#include "obstacles/walkers/WeederEnd.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

constexpr int kGroups = 9;
constexpr int kFirstTrophy = 400, kLastTrophy = 405;

bool IsPresent(const Component& component) {
  return component.Stands() && component.Object().ActiveInScene();
}

template <class List>
bool AllCollectable(const List& group) {
  return std::ranges::all_of(group, [](const auto& each) { return each && each->CanCollect(); });
}

}  // namespace

// --- The pass over the board ---

// Everything that is started here waits until the board has settled, and then acts once.
void GameManager::CheckMoveInfluenceForObstacle() {
  if (!level) return;
  UpdateOnce = UpdateOnceFire = true;
  level->DuckInNum = 0;
  const Ref<PathDataManager> paths = PathDataManager::Instance();
  paths->InitFeather();

  MoveStep step{.serial = UseStepNum};
  for (step.row = 0; step.row < level->Rows; ++step.row) {
    for (step.column = 0; step.column < level->Columns; ++step.column)
      engine::Guarded("GameManager", "OnMove", [&] { MoveCell(step); });
  }
  if (!step.fireMoved) {
    for (const Ref<Torch>& torch : level->GetTorchIsOn()) {
      if (torch) torch->MoveSpread(step.serial);
    }
  }
  if (!paths->succulentLandDic.empty()) Start(paths->SucculentMoveSpread(), "SucculentMoveSpread");
  if (Configure::instance()->AutoRunLevelTestPass) return;
  for (const Ref<Jewel>& piece : PoolManager::current->GetPieces(Pieces::Pumpkins)) {  // under covers, too
    if (piece && piece->IsActive && piece->PumpkinPref) piece->PumpkinPref->Recovery();
  }
}

void GameManager::MoveCell(MoveStep& step) {
  const int column = step.column, row = step.row;
  const Ref<Block> block = level->GetBlockAtLocation(column, row);
  if (block && IsPresent(*block)) block->OnMove(step);
  if (const Ref<Ghost> ghost = level->GetGhostAtLocation(column, row)) ghost->OnMove(step);
  const Ref<Jewel> piece = level->GetJewel(column, row);
  if (!piece) return;
  if (piece->IsBomb && piece->BombPref) piece->BombPref->CountDown();
  if (piece->IsRandom) piece->SetRandomColor("", false);
  if (piece->IsParrot && piece->ParrotPref)
    Start(piece->ParrotPref->ParrotEventHandle(), "ParrotEventHandle");
  if (piece->IsFeather && piece->FeatherPref) Start(piece->FeatherPref->OnMove(), "FeatherOnMove");
}

// Fire needs a plain piece beside it.
bool GameManager::CanFireMove(int column, int row) const {
  for (const Cell cell : {Cell{column + 1, row}, {column - 1, row}, {column, row - 1}, {column, row + 1}}) {
    const Ref<Jewel> piece = PoolManager::current->GetJewelAtLocation(cell.Column, cell.Row);
    if (piece && piece->PowerUp < Jewel::kLine) return true;
  }
  return false;
}

// --- Obstacles that go together ---

void GameManager::CheckPenguin(int column, int row) {
  const PenguinLocation cover = level->GetPenguinCoverAtLocation(column, row);
  if (cover.isSet < 1) return;
  if (const Ref<Penguin> penguin = level->GetPenguinAtLocation(cover.column, cover.row))
    penguin->CollectCheck();
}

void GameManager::PenguinCollect(int column, int row, int w, int h, float ButterflyBuff) {
  for (int x = column; x < column + w; ++x) {
    for (int y = row; y < row + h; ++y) {
      if (const Ref<Jewel> piece = level->GetJewel(x, y)) piece->OnHit({});
      if (ButterflyBuff == 0) continue;
      SetIsFly(true, 1.2f);
      ButterflyBuffCollect(x, y, ButterflyBuff);
    }
  }
}

void GameManager::CheckTortoise(int colorType) {
  if (colorType < 1 || colorType > kGroups || !AllCollectable(tortoises[colorType])) return;
  const int counts = level->IsLevelType("Tortoise") ? 1 : 0;
  EventSystem::PushDelayEvent(engine::Format("EVENT_TORTOISE_COLLECT_{0}", colorType), {colorType, counts});
  Start(WaitCheckProcessMatch(), "WaitCheckProcessMatch");
}

void GameManager::CheckPuzzleSecond(int colorType) {
  if (colorType < 1 || colorType > kGroups || !AllCollectable(PuzzleSeconds[colorType])) return;
  EventSystem::PushDelayEvent(engine::Format("EVENT_PUZZLESECOND_COLLECT_{0}", colorType), {colorType, 1});
  Start(WaitCheckProcessMatch(), "WaitCheckProcessMatch");
}

void GameManager::OnPuzzleResolve() {
  if (level->IsPuzzleSolved()) level->RevealPuzzles();
  if (level->IsPuzzle2Solved()) level->RevealPuzzles2();
  if (level->IsPuzzle3Solved()) level->RevealPuzzles3();
  if (level->IsPuzzle4Solved()) level->RevealPuzzles4();
}

void GameManager::IsBirdAllSolve() {
  std::vector<Ref<RocketGun>> birds;
  for (const Ref<RocketGun>& gun : level->rocketguns) {
    if (!gun || !gun->IsBird || gun->IsStriking || gun->Object().tag != "blue") continue;
    if (!gun->Solved) return;
    birds.push_back(gun);
  }
  for (const Ref<RocketGun>& bird : birds) bird->IsStriking = true;
  if (!birds.empty()) BirdBlueHit(birds);
}

bool GameManager::IsparrotCanMove() const {
  return std::ranges::none_of(Configure::instance()->GolfLists, [](const Ref<SceneObject>& object) {
    const Ref<EleGolf> golf = object ? object->Get<EleGolf>() : nullptr;
    return golf && (golf->moveCount > 0 || golf->busing);
  });
}

bool GameManager::IsCollectJewel(const Ref<Jewel>& jewel) const {
  return jewel->color == "white" || !level->IsLevelType(jewel->color);
}

void GameManager::ClearTrophyDic() {
  const Ref<GameData> player = GameData::instance();
  player->trophyDic.clear();
  player->trophyIsDestroy.clear();
  for (int kind = kFirstTrophy; kind <= kLastTrophy; ++kind) {
    player->trophyDic[kind];
    player->trophyIsDestroy[kind] = false;
  }
}

void GameManager::SetDragonHeadLayerEndHint() {
  engine::Tween::Scale(dragonHead, 1, 0.3).Ease(engine::Ease::OutBack);
}

// --- Counters that obstacles share ---

int GameManager::GrassBallTotalNumLeft() const { return level->GrassBallTotalNum; }
void GameManager::GrassBallTotalNumReduce(int num) { level->GrassBallTotalNum -= num; }
void GameManager::AddGrassBallTotalNumReduce(int num) { level->GrassBallTotalNum += num; }

int GameManager::getDuckNum() const { return level->DuckNum; }
void GameManager::UpdateDuckNum(int num) { level->DuckNum += num; }
void GameManager::DuckTotalNumReduce() { --level->DuckTotalNum; }
int GameManager::getDuckLeftNum() const {
  return std::max(level->DuckTotalNum - level->RubberDuckFly, level->Left("RubberDuck"));
}
int GameManager::getDuckMaxNum(bool init) const {
  return init ? level->DuckMaxNum : std::min(level->DuckMaxNum, getDuckLeftNum());
}
int GameManager::getDuckInNum() const { return level->DuckInNum; }
void GameManager::addDuckInNum(int num) { level->DuckInNum = num == 0 ? 0 : level->DuckInNum + num; }

// --- Neither the game nor a tool calls these ---

int GameManager::DuckTotalNumLeft() const { return level->DuckTotalNum; }

int GameManager::GetTrophyNum() const { return level->TrophyNum; }

bool GameManager::IsDuckLevel() const { return level->IsLevelType("RubberDuck"); }

int GameManager::SunflowerTotalNumLeft() const { return level->SunflowerTotalNum; }

void GameManager::SunflowerTotalNumReduce() { --level->SunflowerTotalNum; }

void GameManager::UpdateSunflowerNum(int num) { level->SunflowerNum += num; }

int GameManager::getSunflowerNum() const { return level->SunflowerNum; }

bool GameManager::isLasetWeederEnd() const {
  int cells = 0;
  for (int column = 0; column < level->Columns; ++column) {
    for (int row = 0; row < level->Rows; ++row) {
      const Ref<Block> block = level->GetBlockAtLocation(column, row);
      cells += block && IsPresent(*block) && block->Get<WeederEnd>();
    }
  }
  return cells == 1;
}
