#pragma once

#include "engine/Engine.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class LocalizationText;
class RewardRow;

// A card of the offers strip: a name, what the pack holds, and its price.
class PayShowCard : public Component {
 public:
  Look<LocalizationText> NameText;
  Look<engine::Text> MoneyText;
  Look<engine::Image> picture;
  Look<SceneObject> adsObj;  // the first purchase ends the adverts
  Ref<RewardRow> awards;
};
