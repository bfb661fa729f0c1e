#pragma once

#include <array>

#include "engine/Engine.h"
#include "engine/draw/Visual.h"

namespace engine {
class UiRect;
}

// Stretches elements from the edges of the window to the board, whatever the sizes of both.
class AroundBoard : public Component {
 public:
  std::array<Ref<engine::UiRect>, 4> sides;
  Look<SceneObject> info;  // comes and goes with them

 protected:
  void Activated() override;
  void Update() override { Stretch(); }
  void Deactivated() override { info->SetActive(false); }

 private:
  void Stretch();
};

// While a booster is armed, the bars are as dark as the land behind the board. Its own slot stays bright. Who
// looks over the lower edge of the screen makes room there for the line that tells what the booster does.
class StepsBack : public engine::Surrounding {
 public:
  bool isBelow = false;

  void Enter(engine::DrawScope& scope) const override;

 protected:
  void LateUpdate() override;

 private:
  float _shade = 0;  // 1 when it is all dark
};

// The sheet between the land and the board.
class LandShade : public Component {
 public:
  Look<SceneObject> sheet;

 protected:
  void LateUpdate() override;

 private:
  float _shade = 0;
};
