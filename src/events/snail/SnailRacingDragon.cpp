#include "events/snail/SnailRacingDragon.h"

#include "engine/ui/Build.h"

using engine::Motion;

SnailRacingDragon& SnailRacingDragon::AddTo(SceneObject& floor, engine::Vec2 at) {
  static const engine::ClipTable clips(
      {{.name = "snail_dragon_idle", .length = 3, .loop = true, .motion = {Motion::Breathe(0.02f)}},
       {.name = "snail_dragon_click", .motion = {Motion::Rock(6)}, .next = "snail_dragon_idle"},
       {.name = "snail_dragon_open", .motion = {Motion::Pop(1.15f)}},
       {.name = "snail_dragon_openidle", .length = 1.2, .loop = true, .motion = {Motion::Rock(5)}},
       {.name = "snail_dragon_clickopen", .motion = {Motion::Pop(1.15f)}},
       {.name = "snail_dragon_rescue", .length = 0.8, .loop = true, .motion = {Motion::Squash(0.06f)}}},
      {{.to = "snail_dragon_rescue", .on = "DragonAni", .equals = 2},
       {.from = "snail_dragon_idle", .to = "snail_dragon_openidle", .on = "DragonAni", .equals = 1},
       {.from = "snail_dragon_open", .to = "snail_dragon_openidle", .on = "DragonAni", .equals = 1}});

  engine::Image& picture =
      engine::ui::AddImage(floor, "Dragon", {.at = at, .size = {400, 400}}, "ui/dragon_doze");
  Animator& moods = picture.Object().Add<Animator>().Use(clips, "snail_dragon_idle");
  moods.onEnter = [&picture](const std::string& state) {
    if (state.starts_with("snail_dragon_open")) picture.sprite = "ui/dragon_idle";
    if (state == "snail_dragon_rescue") picture.sprite = "ui/dragon_cheer";
  };
  SnailRacingDragon& dragon = picture.Object().Add<SnailRacingDragon>();
  dragon.dragonAni = moods;
  return dragon;
}
