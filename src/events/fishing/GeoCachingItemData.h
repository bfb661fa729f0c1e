#pragma once

#include "engine/Engine.h"

class StarAwardItemControl;
namespace engine {
class Image;
class Text;
}  // namespace engine

// One depth of the pond: a float on the line with its number, and a fish that carries the stage's reward. The
// first row is the boat.
class GeoCachingItemData : public Component {
 public:
  static constexpr engine::Vec2 kSize{860, 210};
  static SceneObject& Make(SceneObject& list);

  void SetIconShow(int index, int reached);  // so many stages are claimed
  void OnFishMove(float time);               // the hook sinks onto this row
  void ShowAward();                          // its fish bites

 private:
  void ShowReached(bool reached);

  Look<SceneObject> StartItem, MiddleItem;  // the boat, or a stage
  Look<engine::Image> FishingLine, Fish, LevelItem;
  Look<engine::Text> LevelCount;
  Look<StarAwardItemControl> Award;
  Look<SceneObject> AwardClaimIcon, FishHook;
  Look<Animator> _swims;
};
