#include "core/SceneTransition.h"

#include "core/Transition.h"

void SceneTransition::PerformTransition(std::string_view OpenWin) {
  Transition::LoadLevel(scene, duration, color, BgType, OpenWin);
}
