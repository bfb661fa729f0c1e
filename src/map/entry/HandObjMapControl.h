#pragma once

#include "engine/Engine.h"
#include "map/road/MapScene.h"
#include "map/road/UILevel.h"
#include "state/save/GameData.h"

// The hand that points at the next level. Tapping it is as good as tapping the level.
class HandObjMapControl : public Component {
 public:
  void HandObjMapClick() {
    if (const Ref<UILevel> node = MapScene::instance->NodeOf(GameData::instance()->openedLevel))
      node->LevelClick();
  }
};
