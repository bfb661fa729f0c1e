#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class MapScene;

constexpr float kBanner = 110;  // the height of an advert at the foot of the map

// Lives, coins and stars above; shop, tasks and settings below; events on the left and offers on the right.
void AddMapBars(MapScene& map, SceneObject& canvas);

// A round button in `MapScene::EventColumn` or `OfferColumn`. It is hidden at first. A column closes up over
// hidden buttons, and shrinks when more are shown than the screen is tall.
struct SideButton {
  SceneObject& object;
  engine::Image& icon;
  engine::Text& plate;  // below it, for a time or a count; `plate.Object().Parent()` is hidden at first
  engine::Text& badge;  // the red dot, likewise
};
SideButton AddSideButton(SceneObject& column, std::string_view name, std::string icon,
                         std::function<void()> click);
