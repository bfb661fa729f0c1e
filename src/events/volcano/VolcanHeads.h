#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"

// The portrait of somebody in a race.
class HeadControl : public Component {
 public:
  Look<engine::Image> HeadIcon, HeadFrame;

  void Set(int iconID, int frameID);
  void RoBotSet(int iconID);
};

// The player's own, or that of anybody else.
HeadControl& AddHead(const engine::ui::Parent& parent, engine::Vec2 at, float size, bool isPlayer);

// A portrait that jumps from island to island, or into the lava.
class VolcanHeads : public Component {
 public:
  Look<Animator> anim;
  bool IsPlayHead = false;
  std::vector<engine::Vec3> vectors;  // where it lands from each island

  static VolcanHeads& Of(HeadControl& head, bool isPlayer);

  void StepDown();  // from the back rows, where nobody stands in front any more
  Steps EndAnima(int index, bool arrives);
  void MoveAnima() { anim->Play("VolcanoHead_MoveReady"); }
  void ArriveAnima() { anim->Play("VolcanoHead_MoveArrive"); }
  void IdleAnima() { anim->Play("VolcanoHead_Idle"); }

 protected:
  void Started() override;

 private:
  Steps StartAnima();
};
