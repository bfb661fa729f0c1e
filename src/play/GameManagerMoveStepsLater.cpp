#include "play/GameManager.h"

void GameManager::CheckMoveInfluenceForObstacle() {}
bool GameManager::CanFireMove(int, int) const { return false; }
void GameManager::CheckPenguin(int, int) {}
void GameManager::PenguinCollect(int, int, int, int, float) {}
void GameManager::CheckTortoise(int) {}
void GameManager::CheckPuzzleSecond(int) {}
void GameManager::OnPuzzleResolve() {}
void GameManager::IsBirdAllSolve() {}
bool GameManager::IsparrotCanMove() const { return false; }
bool GameManager::IsCollectJewel(const Ref<Jewel>&) const { return false; }
bool GameManager::isLasetWeederEnd() const { return false; }
void GameManager::ClearTrophyDic() {}
void GameManager::SetDragonHeadLayerEndHint() {}
int GameManager::GrassBallTotalNumLeft() const { return 0; }
void GameManager::GrassBallTotalNumReduce(int) {}
void GameManager::AddGrassBallTotalNumReduce(int) {}
bool GameManager::IsDuckLevel() const { return false; }
int GameManager::getDuckNum() const { return 0; }
void GameManager::UpdateDuckNum(int) {}
int GameManager::DuckTotalNumLeft() const { return 0; }
void GameManager::DuckTotalNumReduce() {}
int GameManager::getDuckLeftNum() const { return 0; }
int GameManager::getDuckMaxNum(bool) const { return 0; }
int GameManager::getDuckInNum() const { return 0; }
void GameManager::addDuckInNum(int) {}
int GameManager::GetTrophyNum() const { return 0; }
int GameManager::getSunflowerNum() const { return 0; }
int GameManager::SunflowerTotalNumLeft() const { return 0; }
void GameManager::SunflowerTotalNumReduce() {}
void GameManager::UpdateSunflowerNum(int) {}
