#include "factory/ItemRegistry.h"
#include "factory/PlaceItem.h"
#include "play/GameManager.h"

// An unknown name makes nothing: levels may ask for kinds that are still to come.
void GameManager::AddItem(const ObstacleConfig& config) {
  const ItemRow* row = ItemRegistry::instance().Find(config.name);
  if (row && row->source && level) PlaceItem(*row, config);
}
