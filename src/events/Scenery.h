#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "engine/ui/Build.h"

struct SideButton;

// What the windows of the collecting events have in common.

// A window with a framed picture below its title.
struct SceneWindow {
  std::string title, picture;
  float height = 1640;
  bool backCloses = true;
};
struct Scenery {
  engine::Image& panel;    // 1020 wide
  engine::Image& picture;  // it ends 490 below the panel's upper edge
};
Scenery BuildSceneWindow(SceneObject& window, const SceneWindow& look);

constexpr engine::ui::Place FromTop(float x, float down, engine::Vec2 size) {
  return {.anchor = engine::ui::kTop, .at = {x, -down}, .size = size};
}

// Shows the time that is left, and hides `plate` while there is none or the end is months away.
class Countdown : public Component {
 public:
  std::function<int()> secondsLeft;
  Look<engine::Text> TimeText;
  Look<SceneObject> plate;

 protected:
  void Started() override { Tick(); }
  void Activated() override;

 private:
  void Tick();
};
void AddCountdown(engine::Image& picture, std::function<int()> secondsLeft);  // in its upper right corner
void AddCountdown(const SideButton& button, std::function<int()> secondsLeft);

engine::Button& AddHelpButton(engine::Image& picture);  // in its upper left corner

// A window that explains an event: its scene, and below it a note with a picture and a sentence for each
// step.
struct HelpStep {
  std::string picture, key;
  int first = 0, second = 0;  // the numbers that its text names
};
Scenery BuildHelp(SceneObject& window, SceneWindow look, std::initializer_list<HelpStep> steps);

// Opens one of the bubbles that list a reward, above its owner.
void ShowRewardBubble(std::string_view bubble, SceneObject& owner, std::string_view reward, int lockType = -1,
                      float aside = 0);

// It stays where it is seen, but no list of its window cuts it off any more.
void LiftOutOfList(SceneObject& thing);
