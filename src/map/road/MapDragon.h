#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/ui/Build.h"

// The dragon that sees the player off at the foot of every land: the teal one, or the red one.
class ab_s5_mapdragon : public Component {
 public:
  Look<engine::Image> spriteBody, spriteYanpi, spriteEye1, spriteEye2;  // yanpi: its eyelids
  std::string oldDragon, oldDragon_yanpi, oldDragon_Eye1, oldDragon_Eye2;
  std::string newdragon, newdragon_yanpi, newdragon_Eye1, newdragon_Eye2;

 protected:
  void Started() override;
};

void AddMapDragon(SceneObject& land, const engine::ui::Place& place);
