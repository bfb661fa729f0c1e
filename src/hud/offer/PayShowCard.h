#pragma once

#include <array>
#include <string>

#include "engine/Engine.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

// A card of the offers strip: a name, what the pack holds, and its price.
class PayShowCard : public Component {
 public:
  struct Award {
    Look<SceneObject> item;
    Look<engine::Image> icon;
    Look<engine::Text> text;
  };
  Look<engine::Text> NameText, MoneyText;
  std::array<Award, 6> awards;

 protected:
  void ShowAward(std::size_t place, int item, int count);
  void HideAwards(std::size_t from);
};
