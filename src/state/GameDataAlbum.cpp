/*
 * Card and festival counts, changed through Save so that memory, store and cloud copy follow
 * together.
 */
#include "state/GameDataAlbum.h"

#include "state/Configure.h"
#include "state/GameData.h"
#include "state/SavedFields.h"

// num is an amount to add: 3 held and 2 given saves 5.
void GameDataAlbum::SaveUniversalCard(int num) { Save(&GameData::universalCard, universalCard + num); }

int GameDataAlbum::GetFestivalCollect() {
  // A negative count means none yet; the first read saves it as 0.
  if (festivalCollect < 0) SaveFestivalCollect(0);
  return festivalCollect;
}

void GameDataAlbum::SaveFestivalCollect(int number) { Save(&GameData::festivalCollect, number); }

bool GameDataAlbum::IsDropLevel(int star) const {
  return Configure::instance()->IsCollectActCommon && (star == 0 || GameData::current->PirateKingId > 0);
}
