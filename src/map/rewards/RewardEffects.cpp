// What flies and shines on the map.
#include <array>

#include "core/effects/WaitedClips.h"
#include "core/widgets/Ornaments.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "hud/result/FlyGold.h"
#include "map/Templates.h"
#include "map/rewards/AnimEvents.h"
#include "map/rewards/ChallengeLevelAwardControl.h"
#include "map/rewards/LevelStarsEffectControl.h"
#include "map/road/MapScene.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;
using engine::AtEnd;
using engine::Call;
using engine::Clip;
using engine::ClipTable;
using engine::Ease;
using engine::Motion;
using engine::Track;

namespace {

constexpr const char* kBurst = "UI/LevelMap/Effect/MapStar";
constexpr const char* kOpening = "UI/LevelMap/Effect/Maplevel";
constexpr const char* kParcel = "UI/LevelMap/Effect/PassAward";
constexpr std::pair<const char*, const char*> kSparks[] = {
    {"UI/LevelMap/Effect/FlyGold", "ui/coin"},
    {"UI/LevelMap/Effect/FlyLife", "ui/heart"},
    {"UI/LevelMap/Effect/FlyLives", "shop/winged_heart"}};
constexpr engine::Color kGold = engine::Color::Rgb(0xffe08a);
constexpr float kDrop = 0.3f;    // seconds of a star's way onto its level
constexpr float kCarry = 0.65f;  // and from there into the chest

// Above bars and windows, below the curtain.
void PutInFront(SceneObject& object) {
  engine::Canvas& canvas = object.Add<engine::Canvas>();
  canvas.overrides = true;
  canvas.layer = engine::SortingLayer::UILayer;
  canvas.order = 210;
}

// --- Coins and lives ---

void BuildSpark(SceneObject& object, const char* sprite, float size) {
  static const ClipTable clips = {{.name = "Show", .length = 0.35, .motion = {Motion::ScaleIn()}}};
  engine::UiRect::Ensure(object).place = {.size = {size, size}};
  PutInFront(object);
  AddPicture(object, "Picture", ui::Filling(), sprite);
  object.Add<FlyGold>().animator = object.Add<Animator>().Use(clips, "Show");
}

// A ring that widens and fades.
void BuildRing(SceneObject& object, float size, double seconds) {
  engine::UiRect::Ensure(object).place = {.size = {size, size}};
  AddPicture(object, "Ring", ui::Filling(), "effects/ring").color = kGold;
  object.Add<Animator>().Use({{.name = "Widen",
                               .length = seconds,
                               .tracks = {Track::Scale("Ring", {{0, 0.3f}, {seconds, 1.f, Ease::OutQuad}}),
                                          Track::Alpha("Ring", {{0, 1.f}, {seconds, 0.f}})}}},
                             "Widen");
}

void BuildUpNumText(SceneObject& object) {
  static const ClipTable clips = {
      {.name = "UpNumText",
       .length = 1.5,
       .tracks = {Track::Place("Text", {{0, {0, 0}}, {1.5, {0, 190}, Ease::OutQuad}}),
                  Track::Alpha("", {{0, 0.f}, {0.15, 1.f}, {1.1, 1.f}, {1.5, 0.f}})}}};
  engine::UiRect::Ensure(object).place = {};
  PutInFront(object);
  object.Add<engine::CanvasGroup>();  // what stands beside the number fades with it
  ui::AddText(object, "Text", {.size = {400, 110}}, "", {.size = 84, .color = kGold, .outlineWidth = 9});
  object.Add<Animator>().Use(clips, "UpNumText");
}

// --- On a level ---

void BuildOpening(SceneObject& object) {
  static const ClipTable clips = {
      {.name = "Shine",
       .length = 1.6,
       .tracks = {Track::Scale("Rays", {{0, 0.f}, {0.4, 1.f}, {1.1, 1.f}, {1.6, 0.f}})},
       .end = AtEnd::Destroy}};
  engine::UiRect::Ensure(object).place = {};
  AddPicture(object, "Rays", {.size = {440, 440}}, "effects/rays").color = kGold;
  AddSparkles(object, "Sparks", {}, {.spread = 130, .loops = false}).Play();
  object.Add<Animator>().Use(clips, "Shine");
}

void BuildBadge(SceneObject& object, engine::Vec2 at, const char* sprite) {
  engine::UiRect::Ensure(object).place = {.at = at, .size = {84, 84}};
  LetFloat(AddPicture(object, "Picture", ui::Filling(), sprite), 5);
}

// --- The stars of a win ---

constexpr std::array kStars = {"Star1", "Star2", "Star3"};

Clip Appear(std::string_view name, std::initializer_list<int> stars) {
  Clip clip{.call = Call(&LevelStarsEffectControl::StarsFlyToBtn)};
  double at = 0.02;
  for (const int star : stars) {
    clip.events.push_back({at, engine::ShowChild(kStars.at(static_cast<std::size_t>(star)))});
    at += 0.15;
  }
  clip.events.insert(clip.events.begin(), {0.01, Call(&AnimEvents::PlayStarBig)});
  return Waited(name, clip);
}

Clip Fall(const char* name, int slot) {
  return {.name = name,
          .length = kDrop,
          .tracks = {Track::Scale("", {{0, 1.f}, {kDrop, 0.22f, Ease::InQuad}})},
          .call = [slot](SceneObject& star) { star.Get<LevelStarsFlyControl>()->ShowStarPic(slot); },
          .end = AtEnd::Hide};
}

Clip Carry(std::string_view name, int stars) {
  using Effect = LevelStarsEffectControl;
  Clip clip{.events = {{0.2, Call(&Effect::StarToBox1)},
                       {0.35, Call(&Effect::StarToBox2)},
                       {0.5, Call(&Effect::StarToBox3)}}};
  clip.events.resize(static_cast<std::size_t>(stars));
  return Waited(name, clip);
}

Look<SceneObject> AddStar(SceneObject& effect, int place, const ui::Place& where) {
  static const ClipTable clips = {
      {.name = "Show", .length = 0.35, .motion = {Motion::ScaleIn(), Motion::Glow(0.6f)}},
      Fall("LevelStarsFly1", 0),
      Fall("LevelStarsFly2", 1),
      Fall("LevelStarsFly3", 2),
      Fall("LevelStarsFly4", 0),
      {.name = "StarFlyAni", .length = kCarry, .motion = {Motion::Spin(1), Motion::Pop(1.8f)}},
      {.name = "StarFlyToBtn",
       .length = 0.12,
       .motion = {Motion::ScaleOut()},
       .events = {{0.01, Call(&LevelStarsFlyControl::AddStar)}, {0.01, Call(&AnimEvents::PlayStarHit)}},
       .end = AtEnd::Hide}};
  engine::Image& star = AddPicture(effect, kStars.at(static_cast<std::size_t>(place)), where, "ui/star_full");
  star.Object().Add<LevelStarsFlyControl>();
  star.Object().Add<Animator>().Use(clips, "Show");
  return Hidden(star);
}

SceneObject& AddStarsEffect(SceneObject& canvas, const char* name, const ClipTable& clips, float size,
                            float apart) {
  SceneObject& object = ui::AddRect(canvas, name, {}).Object();
  auto& effect = object.Add<LevelStarsEffectControl>();
  effect.StarFlyTime = kDrop;
  effect.StarFlyWaitTime = 0;
  effect.StarFlyToBtnTime = kCarry;
  effect.Star1 = AddStar(object, 0, {.at = {-apart, size * 0.9f}, .size = {size, size}});
  effect.Star2 = AddStar(object, 1, {.at = {0, size * 1.2f}, .size = {size * 1.15f, size * 1.15f}});
  effect.Star3 = AddStar(object, 2, {.at = {apart, size * 0.9f}, .size = {size, size}});
  effect.starShowAni = object.Add<Animator>().Use(clips);
  object.Add<AnimEvents>().CurAni = effect.starShowAni;
  return Hidden(effect);
}

SceneObject& AddChallengeBubble(SceneObject& canvas) {
  engine::UiRect& panel = ui::AddRect(canvas, "ChallengeLevelAwardShow", {});
  auto& control = panel.Object().Add<ChallengeLevelAwardControl>();
  engine::Button& anywhere =
      ui::AddRect(panel, "CloseBtn", {.size = {4000, 4000}}).Object().Add<engine::Button>();
  anywhere.onClick.Add(&control, &ChallengeLevelAwardControl::Hide);
  control.CloseBtn = anywhere.Object();
  engine::Image& bubble = AddPlate(panel, "ShowItem", {.size = {200, 170}}, "ui/speech_bubble");
  AddPicture(bubble, "Gift", {.size = {110, 110}}, "ui/gift_closed");
  control.ShowItem = bubble.Object();
  return Hidden(panel);
}

}  // namespace

void AddRewardEffects(MapScene& map) {
  static const ClipTable shown = {Appear("LevelStarsEffect1", {1}), Appear("LevelStarsEffect2", {0, 1}),
                                  Appear("LevelStarsEffect", {0, 1, 2})};
  static const ClipTable carried = {Carry("LevelStarsEffectFlyToBox1", 1),
                                    Carry("LevelStarsEffectFlyToBox2", 2),
                                    Carry("LevelStarsEffectFlyToBox", 3)};
  SceneObject& canvas = map.CanvasMap->Object();
  map.LevelStarsEffectTemplate = AddStarsEffect(canvas, "LevelStarsEffect", shown, 230, 250);
  map.LevelStarsFlyToBtnTemplate = AddStarsEffect(canvas, "LevelStarsEffect2", carried, 56, 44);
  map.ChallengeLevelAwardShowTemplate = AddChallengeBubble(canvas);
  for (const auto& [path, sprite] : kSparks) map.EndShootingEffectTemplate.emplace_back(path);
  map.MapStarObj = kBurst;
  map.MaplevelTemplate = kOpening;
  map.PassAwardEffect = kParcel;
}

void AddRewardEffectTemplates(engine::Templates& templates) {
  for (const auto& spark : kSparks) {
    const float size = &spark == kSparks ? 84 : 150;
    templates.Add(spark.first,
                  [&spark, size](SceneObject& object) { BuildSpark(object, spark.second, size); });
  }
  templates.Add(kBurst, [](SceneObject& object) { BuildRing(object, 220, 0.35); });
  templates.Add(kOpening, BuildOpening);
  templates.Add(kParcel, [](SceneObject& object) { BuildBadge(object, {66, 46}, "ui/gift_closed"); });
  templates.Add(std::string(Configure::EvilBtn()),
                [](SceneObject& object) { BuildBadge(object, {-104, 0}, "streak/boss"); });
  templates.Add(std::string(Configure::UpNumText()), BuildUpNumText);
}
