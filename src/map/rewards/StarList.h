#pragma once

#include "core/widgets/RecyclingList.h"

namespace engine {
class Text;
}

// The won levels that have more stars to give.
class StarList : public RecyclingList {
 public:
  Look<SceneObject> emptyText;

  void ProvideData(SceneObject& cell, int idx) override;

 protected:
  void Started() override;
};

// The same for a short road: a button for each, all made at once.
class MoreStarControl : public Component {
 public:
  Look<SceneObject> LevelGrid, emptyText;  // the grid is the scrolled content, and grows with its rows
  engine::Templates::Builder LevelBtnTemplate;
  int showNum = 0;

 protected:
  void Started() override;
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
