#include "state/save/GameData.h"

void GameDataAlbum::AddFestivalCollectByLevel() {}
int GameDataAlbum::GetCollectActivityTime() const { return 0; }
