#include "obstacles/Kinds.h"
#include "obstacles/Tinted.h"
#include "obstacles/throwers/Trophy.h"
#include "pieces/EffectBuild.h"
#include "pieces/JewelColors.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

// All stand on the same plinth, whose lamps count the hits.
SceneObject& BuildPlinth(Trophy& trophy, engine::Color color) {
  static const engine::ClipTable trophyClips = {
      clips::Hit("TrophyHit0"),
      clips::Hit("TrophyHit1"),
      clips::Windup("TrophyHit2", 0.8),
      {.name = "TrophyEject", .length = 0.4, .motion = {Motion::Squash(-0.3f), Motion::Glow()}},
      clips::Touch()};
  trophy.HitTime = 0.2f;
  SceneObject& body = BuildStaged(trophy, {.pictures = {"obstacles/trophy_plinth"},
                                           .clips = trophyClips,
                                           .debris = {engine::Emitter::Sparks, color},
                                           .hitSound = "TrophySound",
                                           .breakSound = "JackpotSound"});
  for (const float x : {34.f, 64.f, 94.f}) {
    SceneObject& lamp = AddPart(body, {"obstacles/lamp_on", Drawn(x, 107), 0.7f, 5}).Object();
    lamp.SetActive(false);
    trophy.holeObj.emplace_back(lamp);
  }
  return body;
}

void BuildCup(SceneObject& object, const std::string& color) {
  object.tag = color;
  SceneObject& body = BuildPlinth(object.Add<Trophy>(), JewelTint(color));
  AddTinted(body, {"obstacles/trophy"}, {Drawn(64, 38), 0.42f}).SetColor(color);
}

void BuildFigure(SceneObject& object, Trophy::Kind kind, const std::string& picture, double hitTime) {
  Trophy& trophy = object.Add<Trophy>();
  trophy.IsButterfly = kind;
  trophy.hitTime = hitTime;
  SceneObject& body = BuildPlinth(trophy, effects::kGold);
  AddPart(body, {picture});
  trophy.TrophyGrey = AddPart(body, {.picture = picture, .order = 2});
  trophy.TrophyGrey->grey = true;
  trophy.TrophyGrey->color.a = 0.55f;
  trophy.TrophyGrey->fillFrom = engine::FillFrom::Top;
}

void BuildPufferfish(SceneObject& object) {
  TrophyPufferfish& trophy = object.Add<TrophyPufferfish>();
  trophy.hitTime = 0.8;
  SceneObject& body = BuildPlinth(trophy, engine::Color::Rgb(0x8af0ff));
  trophy.fish =
      AddPart(body, {"obstacles/trophy_pufferfish", Drawn(66, 49), TrophyPufferfish::kSlim}).Object();
}

void AddShot(engine::Templates& templates, const std::string& name, const std::string& picture, bool tints) {
  templates.Add("Effects/" + name, [picture, tints](SceneObject& object) {
    static const engine::ClipTable flight = {
        {.name = "Fly", .length = 0.7, .motion = {Motion::Pop(1.3f), Motion::Rock(25)}}};
    object.Add<Animator>().Use(flight);
    effects::AddSpray(
        object,
        {.emitter = engine::Emitter::Trail, .count = 12, .life = 0.3f, .spread = 0.5f, .loops = true});
    TrophyJewel& shot = object.Add<TrophyJewel>();
    shot.tints = tints;
    shot.icon = effects::AddPicture(object, "Icon",
                                    {.sprite = picture, .size = {0.8f, 0.8f}, .additive = false, .order = 2});
  });
}

void AddTrophy(Kinds& kinds, const std::string& name, std::string_view path,
               engine::Templates::Builder build) {
  kinds.templates.Add(std::string(path), std::move(build));
  kinds.items.Add({.name = name, .source = path, .z = -1, .unbreakable = true});
}

}  // namespace

void AddTrophies(Kinds& kinds) {
  const auto cup = [](const char* color) {
    return [color](SceneObject& object) { BuildCup(object, color); };
  };
  AddTrophy(kinds, "TrophyBlue", ConfigurePaths::TrophyBlue(), cup("blue"));
  AddTrophy(kinds, "TrophyGreen", ConfigurePaths::TrophyGreen(), cup("green"));
  AddTrophy(kinds, "TrophyRed", ConfigurePaths::TrophyRed(), cup("red"));
  AddTrophy(kinds, "TrophyPink", ConfigurePaths::TrophyPink(), cup("pink"));
  AddTrophy(kinds, "TrophyYellow", ConfigurePaths::TrophyYellow(), cup("yellow"));
  AddTrophy(kinds, "TrophyButterfly", ConfigurePaths::TrophyButterfly(), [](SceneObject& object) {
    BuildFigure(object, Trophy::kButterfly, "obstacles/trophy_butterfly", 0.65);
  });
  AddTrophy(kinds, "TrophyDarts", ConfigurePaths::TrophyDarts(),
            [](SceneObject& object) { BuildFigure(object, Trophy::kDarts, "obstacles/trophy_dart", 0.9); });
  AddTrophy(kinds, "TrophyPufferfish", ConfigurePaths::TrophyPufferfish(), BuildPufferfish);

  AddShot(kinds.templates, "TrophyJewel", "jewels/jewel_blue", false);
  AddShot(kinds.templates, "TrophyButterflyFly", "jewels/butterfly", true);
  AddShot(kinds.templates, "TrophyDartsFly", "jewels/dart", true);
  AddShot(kinds.templates, "TrophyPufferfishFly", "obstacles/bubble", true);
}
