#include "obstacles/Recounts.h"

#include "board/Level.h"
#include "obstacles/Crate.h"
#include "play/GameManager.h"

void IsFireTargetUpdate() {
  const Level& level = *GameManager::current->level;
  int fires = 0;
  for (int row = 0; row < level.Rows; ++row) {
    for (int column = 0; column < level.Columns; ++column) {
      const auto* crate = dynamic_cast<const Crate*>(level.BlockMap.Get(column, row).get());
      fires += crate && crate->CountsFor("Fire");
    }
  }
  Recount("Fire", fires);
}

void UpdateTragetNum(std::string_view TragetName) {
  if (TragetName == "ColorCrate") Recount(TragetName, GameManager::current->level->GetMapColorCrateNum());
}
