#include "state/save/GameDataAlbum.h"

#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

void GameDataAlbum::SaveUniversalCard(int num) { Save(&GameData::universalCard, universalCard + num); }

int GameDataAlbum::GetFestivalCollect() {
  if (festivalCollect < 0) SaveFestivalCollect(0);
  return festivalCollect;
}

void GameDataAlbum::SaveFestivalCollect(int number) { Save(&GameData::festivalCollect, number); }

bool GameDataAlbum::IsDropLevel(int star) const {
  return Configure::instance()->IsCollectActCommon && (star == 0 || GameData::current->PirateKingId > 0);
}
