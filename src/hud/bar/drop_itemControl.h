#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

// What a level brings besides its objectives: a picture and how many.
class drop_itemControl : public Component {
 public:
  Look<engine::Image> Icon;
  Look<engine::Text> NumText;
  Look<SceneObject> ItemObj, SeasonItem, CollectItem;
  std::vector<std::string> dropIcon;  // by id, from 1
  float TwoScale = 0.6f;              // of the first item, when there are two
  int ShowNum = 0;

  void SetInfo(int id, int num);
  void ShowCollectItem();
};
