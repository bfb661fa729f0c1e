#include "core/windows/SceneTransition.h"

#include "core/windows/Transition.h"

void SceneTransition::PerformTransition(std::string_view OpenWin) {
  Transition::LoadLevel(scene, duration, color, BgType, OpenWin);
}
