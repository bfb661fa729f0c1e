#pragma once

#include "engine/Engine.h"

namespace engine {
class Text;
}

// The coin shop. While it is open, coins fly to its counter instead of the map's.
class ShopWinControl : public Component {
 public:
  Look<SceneObject> GoldObj;
  Look<engine::Text> NewCoinText;
};
