/*
 * Makes the player's data on first use and starts it at level 1; instance() can return null while
 * quitting.
 */
#include "state/GameData.h"

#include "state/Configure.h"
#include "state/Service.h"

Ref<GameData> GameData::instance() {
  if (current) return current;
  Ref<GameData> made = MakeService<GameData>(Configure::GameDataManager());
  if (made) made->Init();
  return made;
}

void GameData::Created() { current = this; }

void GameData::Init() { openedLevel = 1; }

void GameData::Update() {}
