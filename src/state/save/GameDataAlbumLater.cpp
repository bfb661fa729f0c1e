#include "state/save/GameData.h"

void GameDataAlbum::InitPuzzleCollect() {}
std::array<int, 3> GameDataAlbum::GetCollectRandomId() { return {}; }
bool GameDataAlbum::SetPuzzleCollectByPos(int, int, int) { return false; }
void GameDataAlbum::SavePuzzleIntegral(int) {}
void GameDataAlbum::AddFestivalCollectByLevel() {}
int GameDataAlbum::GetCollectActivityTime() const { return 0; }
