#include "map/road/MapDragon.h"

#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;
using engine::Track;

void ab_s5_mapdragon::Started() {
  const bool isNew = Configure::instance()->s5_ab_dragon == 1;
  spriteBody->sprite = isNew ? newdragon : oldDragon;
  spriteYanpi->sprite = isNew ? newdragon_yanpi : oldDragon_yanpi;
  spriteEye1->sprite = isNew ? newdragon_Eye1 : oldDragon_Eye1;
  spriteEye2->sprite = isNew ? newdragon_Eye2 : oldDragon_Eye2;
}

// It glances up the road, and blinks.
void AddMapDragon(SceneObject& land, const ui::Place& place) {
  constexpr float kEyes = 45;
  static const engine::ClipTable clips = {
      {.name = "Watch",
       .length = 5,
       .loop = true,
       .motion = {engine::Motion::Float(5)},
       .tracks = {Track::Place("Eyes", {{0, {0, 0}}, {1, {0, 0}}, {1.2, {4, 4}}, {3, {4, 4}}, {3.2, {0, 0}}}),
                  Track::Alpha("Lids", {{0, 0.f}, {4, 0.f}, {4.04, 1.f}, {4.16, 1.f}, {4.2, 0.f}})}}};
  SceneObject& object = ui::AddRect(land, "MapDragon", place).Object();
  auto& dragon = object.Add<ab_s5_mapdragon>();
  dragon.oldDragon = "map/dragon_watcher";
  dragon.oldDragon_yanpi = "map/dragon_lids";
  dragon.newdragon = "variants/ember_watcher";
  dragon.newdragon_yanpi = "variants/ember_lids";
  dragon.oldDragon_Eye1 = dragon.oldDragon_Eye2 = dragon.newdragon_Eye1 = dragon.newdragon_Eye2 =
      "map/dragon_pupil";
  dragon.spriteBody = AddPicture(object, "Body", {.size = {256, 296}}, dragon.oldDragon);
  engine::UiRect& eyes = ui::AddRect(object, "Eyes", {});
  dragon.spriteEye1 = AddPicture(eyes, "Left", {.at = {-35, kEyes}, .size = {32, 40}}, dragon.oldDragon_Eye1);
  dragon.spriteEye2 = AddPicture(eyes, "Right", {.at = {35, kEyes}, .size = {32, 40}}, dragon.oldDragon_Eye2);
  dragon.spriteYanpi =
      AddPicture(object, "Lids", {.at = {0, kEyes}, .size = {128, 64}}, dragon.oldDragon_yanpi);
  object.Add<Animator>().Use(clips, "Watch");
}
