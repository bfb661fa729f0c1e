#include "map/hard/Haunt.h"

#include <algorithm>

#include "core/widgets/Ornaments.h"
#include "map/hard/HardLevel.h"
#include "map/road/MapScene.h"
#include "state/save/GameData.h"

using engine::Motion;

bool IsAvailable(const HardLevel& chapter) { return GameData::instance()->openedLevel >= chapter.openlevel; }

std::string ChestOf(const HardLevel& chapter, bool opened) {
  const auto& chests = opened ? MapScene::instance->HardLevelGetRes : MapScene::instance->HardLevelOpenRes;
  return chests.at(std::clamp<int>(chapter.boxType, 1, static_cast<int>(chests.size())) - 1);
}

Animator& AddGhost(const engine::ui::Parent& parent, std::size_t level, engine::Vec2 at, float size) {
  const auto goes = [](const char* name, double length) {
    return engine::Clip{
        .name = name,
        .length = length,
        .motion = {Motion::Rock(25), Motion::Pop(1.3f), Motion::SlideOut({0, 120}), Motion::FadeOut()},
        .end = engine::AtEnd::Hide};
  };
  const double pace = 1.7 + 0.3 * static_cast<double>(level);  // so that they don't float in step
  engine::Image& ghost =
      AddPicture(parent, "Ghost" + std::to_string(level + 1), {.at = at, .size = {size, size}},
                 "hard/ghost_" + std::to_string(level + 1));
  return ghost.Object().Add<Animator>().Use(
      {{.name = "Idle", .length = pace, .loop = true, .motion = {Motion::Float(size / 16)}},
       goes("siwang1", 1),
       goes("siwang", level == 2 ? 2 : 1)},
      "Idle");
}

SceneObject& AddStarsLeft(const engine::ui::Parent& parent, engine::Vec2 at) {
  engine::Image& star = AddPicture(parent, "StarObj", {.at = at, .size = {64, 64}}, "ui/star_full");
  AddPicture(star, "More", {.at = {20, -18}, .size = {36, 36}}, "map/add");
  return Hidden(star);
}
