#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "engine/draw/Particles.h"
#include "engine/ui/Build.h"

class AnimatedButton;
class LocalizationText;

// The common kit of windows and bars. None of it catches a finger but the buttons.

engine::Image& AddPicture(const engine::ui::Parent& parent, std::string_view name,
                          const engine::ui::Place& place, std::string sprite);
// Stretched to its place.
engine::Image& AddPlate(const engine::ui::Parent& parent, std::string_view name,
                        const engine::ui::Place& place, std::string sprite = "map/plate");
engine::Image& AddRays(const engine::ui::Parent& parent, engine::Vec2 at, float size);  // they turn slowly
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

engine::Button& AddCross(const engine::ui::Parent& parent, engine::ui::Place place);  // it has its own size

// Makes the object a window without a panel: things stand on a dark sheet, and fade with it.
void BuildStageWindow(SceneObject& window);

// Small and round, with a picture. It is hidden at first.
SceneObject& AddSmallButton(SceneObject& parent, std::string_view name, engine::Vec2 at, std::string icon,
                            std::function<void()> click);

// The red dot on a button that has something new. Its object is hidden at first.
engine::Text& AddBadge(const engine::ui::Parent& parent, std::string_view name, engine::Vec2 at);

// Its fingertip lies at that place. It is hidden at first.
SceneObject& AddPointingHand(const engine::ui::Parent& parent, std::string_view name, engine::Vec2 at);

SceneObject& Hidden(const Component& element);  // hides its object and gives it
