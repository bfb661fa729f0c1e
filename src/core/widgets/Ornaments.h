#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "engine/draw/Particles.h"
#include "engine/ui/Build.h"

class AnimatedButton;
class LocalizationText;

// What windows and bars are dressed with. Only the buttons among it react to touches.

engine::Image& AddPicture(const engine::ui::Parent& parent, std::string_view name,
                          const engine::ui::Place& place, std::string sprite);
// A picture that is stretched to fill its place.
engine::Image& AddPlate(const engine::ui::Parent& parent, std::string_view name,
                        const engine::ui::Place& place, std::string sprite = "map/plate");
// Rays of light that turn slowly.
engine::Image& AddRays(const engine::ui::Parent& parent, engine::Vec2 at, float size);
LocalizationText& AddRibbon(const engine::ui::Parent& parent, std::string_view name, engine::Vec2 at,
                            std::string_view key);
void LetFloat(const Component& picture, float height = 10);

struct Sparkles {
  engine::Emitter emitter = engine::Emitter::Stars;
  int count = 0;
  float life = 0;
  float spread = 100;  // units of the canvas
  bool loops = true;   // off: a burst each time it is played
};
engine::Particles& AddSparkles(const engine::ui::Parent& parent, std::string_view name, engine::Vec2 at,
                               const Sparkles& sparkles);

// A green button that plays a video.
AnimatedButton& AddVideoButton(const engine::ui::Parent& parent, std::string_view name,
                               const engine::ui::Place& place, std::string_view key);

// Closes a window; its size is fixed.
engine::Button& AddCross(const engine::ui::Parent& parent, engine::ui::Place place);

// Makes the object a window without a panel: things stand on a dark sheet, and fade with it.
void BuildStageWindow(SceneObject& window);
// The same with scenery, which is still seen behind other windows. Words, counters and buttons go on
// `AddSigns`, lest they look out there; it fills its parent.
void BuildSceneryWindow(SceneObject& window, std::string backdrop, int wings = 2);
SceneObject& AddSigns(const engine::ui::Parent& parent);

// A small round button with a picture. It is hidden at first.
SceneObject& AddSmallButton(SceneObject& parent, std::string_view name, engine::Vec2 at, std::string icon,
                            std::function<void()> click);

// The red dot with a number, on a button that has something new. Its object is hidden at first.
engine::Text& AddBadge(const engine::ui::Parent& parent, std::string_view name, engine::Vec2 at);

// A hand whose fingertip lies at that place. It is hidden at first.
SceneObject& AddPointingHand(const engine::ui::Parent& parent, std::string_view name, engine::Vec2 at);

SceneObject& Hidden(const Component& element);  // hides the element's object, and answers it

// Plays the clip "Leave" of what is seen; once is enough, for what is on its way.
void SendOff(const Look<SceneObject>& view);
