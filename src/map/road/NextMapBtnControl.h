#pragma once

#include "engine/Engine.h"
#include "map/road/MapScene.h"

// The sign where the road leaves the land. It is locked until the chapter is finished.
class NextMapBtnControl : public Component {
 public:
  Look<SceneObject> LockBtn, OpenBtn;

  void BtnClick() {
    if (MapScene::instance) MapScene::instance->MapDeliveryBtn(false);
  }
};
