#pragma once

#include <array>
#include <optional>

#include "engine/Engine.h"
#include "play/LevelPause.h"

class Jewel;
namespace engine {
class Templates;
}

// The player aims with a laser piece: a touch on the board fires it at all that is lit, the cross puts it
// away.
class LaserControl : public Component {
 public:
  static constexpr const char* kWindow = "UI/Play/Laser/LaserWin";

  bool CanShooting = true;
  Ref<Jewel> LaserJewel;

  static void Open(const Ref<Jewel>& laser);
  void SetShootingState(bool can, const Ref<Jewel>& _jewel);
  void Fire();
  void CloseWin();

 protected:
  void Created() override;
  void Update() override;

 private:
  std::optional<LevelPause> _pause;
};

// The laser's button has a look of its own in the levels that bring something new.
class LaserBtnControl : public Component {
 public:
  std::array<Look<SceneObject>, 4> LaserList;
  int OpenType1 = 1, OpenType2 = 2, OpenType3 = 3;

 protected:
  void Created() override;
};

void AddLaserTemplates(engine::Templates& templates);
