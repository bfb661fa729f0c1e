/*
 * Grows a ball with each hit and, when it is full, sows leaves on random cells from a stock that
 * the level's balls share. Strike takes the leaves out of the stock at once, EjectFun draws cells
 * for them, and EjectPos flies one leaf and lays it down. Leaves without a cell go back to the
 * stock. The last throw to finish with the stock empty pushes the event on which EventProcess
 * withers a ball.
 */
#include "obstacles/throwers/GrassBall.h"

#include <algorithm>

#include "board/Level.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/throwers/Ejection.h"
#include "pieces/EffectBuild.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

// Each may still give leaves back to the stock.
struct Throws {
  // Counts the EjectFun runs of the whole level that haven't finished; until it is 0, an empty
  // stock is not yet final.
  int underWay = 0;
};

// A leaf whose cell was taken meanwhile goes back to the stock.
Steps EjectPos(engine::Vec3 from, Cell cell) {
  const BoardHold hold;
  GameManager& game = *GameManager::current;
  const Ref<SceneObject> leaf =
      engine::Instantiate(ConfigurePaths::DuckCao(), engine::Placement{.position = from});
  if (leaf) {
    // Lives only for the flight, and is gone before AddItem lays the leaves.
    const Reservation reservation(cell);
    co_await FlyTo(leaf, cell);
    leaf->Destroy();
  }
  const auto [column, row] = cell;
  if (game.level->GetLeavesAtLocation(column, row)) co_return game.AddGrassBallTotalNumReduce(1);
  game.AddItem({.name = "Leaves", .position = cell, .id = game.level->Map.Get(column, row)});
  ShowChips(kGreenery, leaf ? leaf->Position() : from);
}

}  // namespace

void GrassBall::SetIdle() {
  ShowStage(HintCount);
  Every(2, [this] {
    // One chance in ten every 2 seconds makes a blink about every 20 seconds.
    if (engine::random().show.Chance(0.1f)) Yanpi->Play("Yanpi");
  });
}

bool GrassBall::Takes(const Hit&) {
  // A full ball refuses hits until EjectFun has set it back to 1, so Strike starts from sizes 1 to
  // 4, the numbers of its Grass_Hit clips.
  return HintCount < MaxHitCount && GameManager::current->GrassBallTotalNumLeft() > 0;
}

void GrassBall::Strike(const Hit&) {
  Jolt("Grass_Hit" + std::to_string(HintCount), HitSound);
  ShowStage(++HintCount);
  if (HintCount < MaxHitCount) return;
  GameManager& game = *GameManager::current;
  // With 2 leaves in stock, a throw of 3 becomes 2. They are taken now and not on landing, so that
  // another ball can't promise the same ones.
  const int leaves = std::min(BallConsumeCount, game.GrassBallTotalNumLeft());
  game.GrassBallTotalNumReduce(leaves);
  Start(EjectFun(leaves), "EjectFun");
}

Steps GrassBall::EjectFun(int leaves) {
  const BoardHold hold;
  GameManager& game = *GameManager::current;
  Level& level = *game.level;
  int& throws = level.State<Throws>().underWay;
  ++throws;
  co_await Seconds(0.2);
  ShowStage(HintCount = 1);
  std::erase_if(level.EleIcepos,
                [&](Cell cell) { return !level.CanLeavesAtLocation(cell.Column, cell.Row); });
  const std::vector<Cell> cells = level.GetRandomGrassBall(leaves);
  // There may be fewer cells than leaves: 3 leaves and 1 cell give 2 back.
  game.AddGrassBallTotalNumReduce(leaves - static_cast<int>(cells.size()));
  for (const Cell& cell : cells) game.Start(EjectPos(Object().Position(), cell), "EjectPos");
  co_await Seconds(kEjectTime);
  // The extra frame lets leaves that land just as the flight time ends go back to the stock before
  // it is read.
  co_await NextFrame();
  // The count drops whatever the stock is. With two balls throwing, the first to finish leaves 1
  // and pushes nothing.
  if (--throws == 0 && game.GrassBallTotalNumLeft() < 1)
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_GRASSBALL_DIE);
}

void GrassBall::EventProcess(std::string_view, const Value&) {
  // A second event changes nothing, so the end is played once.
  if (std::exchange(isEnd, true)) return;
  HitSprites = {"obstacles/grass_ball_spent"};
  ShowStage(1);
  Yanpi->Object().SetActive(false);
  Jolt("End", "LeafDestroySound");
}

namespace {

void BuildGrassBall(SceneObject& object) {
  static const engine::ClipTable ballClips = {
      clips::Hit("Grass_Hit1"),
      clips::Hit("Grass_Hit2"),
      clips::Hit("Grass_Hit3"),
      {.name = "Grass_Hit4", .length = 0.4, .motion = {Motion::Pop(1.35f), Motion::Glow(0.6f)}},
      {.name = "End", .length = 0.4, .motion = {Motion::Squash(0.3f)}},
      clips::Touch()};
  // The height goes from full at t = 0 to nothing at 0.5 and is full again at 1.
  static const Motion blink = {
      [](engine::Pose& pose, float t, engine::Vec2) { pose.scale.y *= std::abs(1 - 2 * t); }};
  static const engine::ClipTable eyeClips = {{.name = "Yanpi", .length = 0.25, .motion = {blink}}};
  GrassBall& ball = object.Add<GrassBall>();
  ball.StartTime = 0.3f;
  SceneObject& body = BuildStaged(ball, {.pictures = {"obstacles/grass_ball_1", "obstacles/grass_ball_2",
                                                      "obstacles/grass_ball_3", "obstacles/grass_ball_4"},
                                         .clips = ballClips,
                                         .debris = kGreenery,
                                         .hitSound = "RustleSound"});
  ball.Yanpi =
      AddPart(body, {"obstacles/grass_ball_eyes", Drawn(64, 80)}).Object().Add<Animator>().Use(eyeClips);
}

void BuildLeaf(SceneObject& object) {
  object.Add<Animator>().Use(
      {{.name = "Fly", .length = kEjectTime, .motion = {Motion::ScaleIn(), Motion::Spin()}}});
  effects::AddPicture(object, "Leaves", {.sprite = "obstacles/leaves", .additive = false});
}

}  // namespace

void AddGrassBalls(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::GrassBall()), BuildGrassBall);
  kinds.templates.Add(std::string(ConfigurePaths::DuckCao()), BuildLeaf);
  kinds.items.Add({.name = "GrassBall",
                   .source = ConfigurePaths::GrassBall(),
                   .z = -1,
                   .lives = 3,
                   .unbreakable = true,
                   .setUp = [](GrassBall& ball) { ball.SetIdle(); }});
}
