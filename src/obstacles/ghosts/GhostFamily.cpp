// What haunts a cell above its piece.
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/ghosts/Crawler.h"
#include "obstacles/ghosts/PurpleGhost.h"
#include "pieces/EffectBuild.h"
#include "state/config/ConfigurePaths.h"

namespace {

using engine::Color;
using engine::Emitter;
using engine::Motion;

constexpr int kCrawlerOrder = kCoverOrder - 1, kGhostOrder = kCoverOrder + 2;
constexpr const char* kFireballs[] = {"effects/fireball", "effects/fireball_inferno",
                                      "effects/fireball_blaze"};

engine::ClipTable ClipsOf(Motion idle, Motion walk) {
  return {
      {.name = "Idle", .length = 1.8, .loop = true, .motion = {idle}},
      {.name = "Walk", .length = 0.25, .loop = true, .motion = {walk}},
      {.name = "Touch", .length = 0.35, .motion = {Motion::Rock(9)}, .next = "Idle"},
      {.name = "Hit", .length = 0.4, .motion = {Motion::Shake(0.12f), Motion::Glow()}, .next = "Idle"},
      {.name = "Aim", .length = 0.68, .motion = {Motion::Shake(0.05f), Motion::Pop(1.15f)}, .next = "Idle"},
      {.name = "Gone",
       .length = 0.4,
       .motion = {effects::Drift({0, 0.6f}), effects::Swell(1, 1.3f), Motion::Glow(), effects::Vanish()}}};
}

struct GhostLooks {
  std::string picture;  // without the number of its hit points
  int hitPoints;
  Debris debris;
  bool hovers = false;
  int order = kCrawlerOrder;
};

// Answers its body, on which its parts belong.
SceneObject& BuildGhost(Ghost& ghost, const GhostLooks& looks) {
  static const engine::ClipTable hovering = ClipsOf(Motion::Float(0.05f), Motion::Float(0.02f));
  static const engine::ClipTable crawling = ClipsOf(Motion::Breathe(0.03f), Motion::Rock(12));
  SceneObject& body = ghost.Object().AddChild("Body");
  body.SetLocalPosition({0.11f, 0.14f});  // aside, for its piece still matches and must show its colour
  body.SetLocalScale(0.84f);
  ghost.HighLightObj = AddPicture(body, "", looks.order);
  ghost.anim = body.Add<Animator>().Use(looks.hovers ? hovering : crawling, "Idle");
  ghost.debris = looks.debris;
  for (int points = 1; points <= looks.hitPoints; ++points)
    ghost.Bodies.push_back("obstacles/" + looks.picture + "_" + std::to_string(points));
  ghost.SetHitPoints(looks.hitPoints);
  return body;
}

// --- Those that crawl ---

template <class Kind>
Kind& BuildCrawler(SceneObject& object, const GhostLooks& looks) {
  Kind& crawler = object.Add<Kind>();
  crawler.moveSpeed = 2;
  BuildGhost(crawler, looks);
  return crawler;
}

void BuildHairBall(SceneObject& object) {
  BuildCrawler<HairBall>(object, {"hair_ball", 2, {Emitter::Feathers, Color::Rgb(0xe8a868)}}).neighbors =
      true;
}

void BuildBat(SceneObject& object) {
  BuildCrawler<HairBall>(object, {"bat", 1, {Emitter::Smoke}, true}).neighbors = true;
}

void BuildSpider(SceneObject& object) {
  Spider& spider = BuildCrawler<Spider>(object, {"spider", 2, {Emitter::Drops, Color::Rgb(0xb8f040)}});
  spider.MoveLeave = "Web";
  spider.WebCreateSound = "WebSpinSound";
}

// As hard as a spider, but it spins nothing.
void BuildCrab(SceneObject& object) {
  BuildCrawler<Spider>(object, {"crab", 1, {Emitter::Shards, Color::Rgb(0xff6a3c)}});
}

// --- Those that drift ---

SceneObject& BuildSpook(BlackGhost& ghost, const char* picture, Color shreds) {
  ghost.HitSounds = {"Ghost3DestroySound", "Ghost2DestroySound", "Ghost1DestroySound"};
  return BuildGhost(ghost, {picture, 3, {Emitter::Shards, shreds}, true, kGhostOrder});
}

void BuildBlackGhost(SceneObject& object) {
  static const engine::ClipTable dropping = {{.name = "Drop",
                                              .length = 0.7,
                                              .motion = {effects::Toss({0.8f, 1.2f}), effects::Vanish()},
                                              .end = engine::AtEnd::Hide}};
  BlackGhost& ghost = object.Add<BlackGhost>();
  SceneObject& body = BuildSpook(ghost, "ghost_black", Color::Rgb(0x9aa4c0));
  SceneObject& scythe = AddPart(body, {"obstacles/scythe"}).Object();
  ghost.Sythe = scythe.Add<Animator>().Use(dropping);
  for (std::size_t i = 0; i < ghost.SytheFires.size(); ++i) {
    ghost.SytheFires[i] = AddPart(scythe, {kFireballs[i], Drawn(110, 14), 0.36f}).Object();
    ghost.SytheFires[i]->SetActive(false);
  }
  engine::SetSorting(body, engine::SortingLayer::GameBoard, kGhostOrder);
}

void BuildPurpleGhost(SceneObject& object) {
  static const engine::ClipTable spinning = {
      {.name = "Spin", .length = 1.2, .loop = true, .motion = {Motion::Spin(-1)}}};
  PurpleGhost& ghost = object.Add<PurpleGhost>();
  BuildSpook(ghost, "ghost_purple", Color::Rgb(0xe0b0ff));
  ghost.Fireball = AddPicture(object.AddChild("Fireball"), kFireballs[0], kGhostOrder + 1);
  ghost.Fireball->Object().Add<Animator>().Use(spinning, "Spin");
}

// --- Rows ---

void AddRow(Kinds& kinds, std::string name, std::string_view path, const char* objective, SetUp setUp = {}) {
  kinds.items.Add({.name = std::move(name),
                   .source = path,
                   .plane = Plane::Ghost,
                   .code = 1,
                   .objective = {objective},
                   .setUp = std::move(setUp)});
}

void AddCrawlers(Kinds& kinds) {
  const SetUp weak = [](Crawler& crawler) { crawler.MakeOneHitPoint(); };
  kinds.templates.Add(std::string(ConfigurePaths::HairBall()), BuildHairBall);
  kinds.templates.Add(std::string(ConfigurePaths::WanderingSpider()), BuildSpider);
  kinds.templates.Add(std::string(ConfigurePaths::Bat()), BuildBat);
  kinds.templates.Add(std::string(ConfigurePaths::Crab()), BuildCrab);
  AddRow(kinds, "HairBall", ConfigurePaths::HairBall(), "HairBall", weak);
  AddRow(kinds, "HairBall2", ConfigurePaths::HairBall(), "HairBall");
  AddRow(kinds, "WanderingSpider", ConfigurePaths::WanderingSpider(), "Spider", weak);
  AddRow(kinds, "WanderingSpiderHard", ConfigurePaths::WanderingSpider(), "Spider");
  AddRow(kinds, "Bat", ConfigurePaths::Bat(), "");
  AddRow(kinds, "Crab", ConfigurePaths::Crab(), "");
  kinds.objectives.Add({.name = "HairBall", .icon = "obstacles/hair_ball_1"});
  kinds.objectives.Add({.name = "HairBall2", .icon = "obstacles/hair_ball_2"});
  kinds.objectives.Add({.name = "Spider", .icon = "obstacles/spider_1"});
}

void AddBlackGhosts(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::BlackGhost()), BuildBlackGhost);
  int arms = 0;
  for (const char* name : {"", "Sythe", "SytheFire", "SytheInferno", "SytheBlaze"}) {
    AddRow(kinds, std::string("BlackGhost") + name, ConfigurePaths::BlackGhost(), "BlackGhost",
           [arms](BlackGhost& ghost) {
             ghost.EnableSythe(arms > 0);
             ghost.EnableFire(arms - 1);
           });
    ++arms;
  }
  kinds.objectives.Add({.name = "BlackGhost", .icon = "obstacles/ghost_black_3", .aim = Aim::Never});
}

void AddPurpleGhosts(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::PurpleGhost()), BuildPurpleGhost);
  const auto add = [&](const char* name, Flame flame) {
    AddRow(kinds, name, ConfigurePaths::PurpleGhost(), "PurpleGhost",
           [flame](PurpleGhost& ghost) { ghost.SetFlame(flame, kFireballs[static_cast<int>(flame)]); });
  };
  add("PurpleGhost", Flame::Fire);
  add("PurpleGhostInferno", Flame::Inferno);
  add("PurpleGhostBlaze", Flame::Blaze);
  kinds.objectives.Add({.name = "PurpleGhost", .icon = "obstacles/ghost_purple_3"});
}

}  // namespace

void AddGhostFamily(Kinds& kinds) {
  AddCrawlers(kinds);
  AddBlackGhosts(kinds);
  AddPurpleGhosts(kinds);
}
