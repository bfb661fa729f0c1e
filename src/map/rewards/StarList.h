#pragma once

#include <vector>

#include "engine/Engine.h"
#include "engine/scene/Templates.h"
#include "engine/ui/ListView.h"

namespace engine {
class Text;
}

// The won levels that have more stars to give. There may be thousands, so its cells are used again and again.
class StarList : public Component, public engine::ListSource {
 public:
  engine::Templates::Builder item;  // of a cell, with a MoreStarLevelBtnControl
  Look<SceneObject> emptyText;
  int totalCount = -1;

  Ref<SceneObject> GetObject(int index) override;
  void ReturnObject(SceneObject& cell) override;
  void ProvideData(SceneObject& cell, int idx) override;

 protected:
  void Started() override;

 private:
  std::vector<Ref<SceneObject>> pool;
};

// One level of that list; a tap leads in.
class MoreStarLevelBtnControl : public Component {
 public:
  Look<SceneObject> Star1, Star2;
  Look<engine::Text> LevelNum;
  int level = 0;

  void SetInfo(int star, int aLevel);
  void ScrollCellIndex(int idx);
  void LevelBtnClick();
};
