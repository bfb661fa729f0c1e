#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class MapScene;

// While star-up runs, a level that is played again for more stars gives one extra. This is its badge: on the
// map with the time that is left, in a level that profits, and on the result that got the star.
class StarUpActivityControl : public Component {
 public:
  bool IsLevel = false, IsLevelEnd = false;
  bool wasArmed = false;  // before the result took the star
  Look<SceneObject> StarPic;
  Look<engine::Text> TimeText;

 protected:
  void Started() override;

 private:
  bool ShowRun();
};

void AddStarUpButton(MapScene& map);
void AddStarUpToLevel(const engine::ui::Parent& canvas, const engine::ui::Place& place);
void AddStarUpToResult(const engine::ui::Parent& panel, const engine::ui::Place& place);
