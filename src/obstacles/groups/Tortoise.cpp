#include "obstacles/groups/Tortoise.h"

#include <algorithm>
#include <cmath>

#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "pieces/EffectBuild.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

namespace {

constexpr double kTurnTime = 0.36, kIdleTime = 2.4;

}  // namespace

void Tortoise::SetType(int colorType, int hitlevel) {
  Join("EVENT_TORTOISE_COLLECT_", colorType, hitlevel);
  GameManager::current->tortoises[ColorType].emplace_back(this);
  ShowSide();
}

void Tortoise::Started() {
  if (CanCollect()) {
    Start(ComeOut(), "ComeOut");
  } else {
    Every(kIdleTime, [this] { UpdateSleep(); });
  }
}

// A group may be awake from the start.
Steps Tortoise::ComeOut() {
  co_await Until([] {
    const GameManager& game = *GameManager::current;
    return game.NotNeedWait() && !game.isEntering;
  });
  anim->Play("tortoie_out_shell");
  co_await CheckGroup();
}

void Tortoise::Strike(const Hit&) {
  HitLives = 0;
  SleepEffect->Object().SetActive(false);
  Start(Turn(), "Turn");
}

Steps Tortoise::Turn() {
  const BoardHold hold;
  Jolt("tortoise_rotate", HitSound);
  co_await Seconds(kTurnTime / 2);
  ShowSide();
  co_await Seconds(kTurnTime / 2);
  co_await CheckGroup();
}

bool Tortoise::AskLevel() {
  std::vector<Ref<Tortoise>>& group = GameManager::current->tortoises[ColorType];
  std::erase_if(group, [](const Ref<Tortoise>& each) { return !each; });
  GameManager::current->CheckTortoise(ColorType);
  return std::ranges::all_of(group, [](const Ref<Tortoise>& each) { return each->CanCollect(); });
}

void Tortoise::Collect(bool IsCollect) {
  ShowSide();
  if (!IsCollect) return Break();
  SoundManager::current()->PlayOnAudioSource(CrackSound);
  ShowChips(debris, Object().Position());
  Release(spriteRenderer->Object(), "Tortoise");
  Leave();
}

void Tortoise::ShowSide() {
  spriteRenderer->picture =
      (CanCollect() ? "obstacles/tortoise_awake_" : "obstacles/tortoise_asleep_") + std::to_string(ColorType);
}

void Tortoise::UpdateSleep() {
  if (CanCollect() || engine::random().show.Range(0, 100) >= SleepPre) return;
  SleepEffect->Object().SetActive(true);
  SleepEffect->Play("tortoie_sleep");
}

namespace {

// Edge-on half way, where its picture changes.
engine::Motion Flip() {
  return {.shape = [](engine::Pose& pose, float share, engine::Vec2) {
    const float away = std::abs(1 - 2 * share);
    pose.scale.x *= away;
    pose.offset.y += 0.2f * (1 - away * away);
  }};
}

void BuildTortoise(SceneObject& object) {
  using engine::Motion;
  static const engine::ClipTable tortoiseClips = {
      {.name = "Touch", .length = 0.3, .motion = {Motion::Rock(8)}},
      {.name = "tortoise_rotate", .length = kTurnTime, .motion = {Flip()}, .next = "tortoie_out_shell"},
      {.name = "tortoie_out_shell", .length = 0.3, .motion = {Motion::Squash(0.16f)}},
      clips::Break("tortoise_Disappear", 0.35)};
  static const engine::ClipTable sleepClips = {
      {.name = "tortoie_sleep",
       .length = 1.6,
       .motion = {effects::Fly({0.12f, 0.25f}), effects::Swell(0.6f, 1.1f), effects::Flare()},
       .end = engine::AtEnd::Hide}};
  Tortoise& tortoise = object.Add<Tortoise>();
  BuildStaged(tortoise, {.pictures = {"obstacles/tortoise_asleep_1"},
                         .clips = tortoiseClips,
                         .end = "tortoise_Disappear",
                         .debris = {engine::Emitter::Stars},
                         .hitSound = "TortoiseWakeSound",
                         .breakSound = "GroupLeaveSound"});
  AddGroupGround(tortoise);
  SceneObject& snore = AddPart(object, {"obstacles/snore", Drawn(100, 34), 0.42f, 5}).Object();
  tortoise.SleepEffect = snore.Add<Animator>().Use(sleepClips);
  snore.SetActive(false);
}

}  // namespace

void AddTortoises(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::Tortoise()), BuildTortoise);
  kinds.objectives.Add({.name = "Tortoise", .icon = "ui/objective_tortoise"});
  for (int group = 1; group <= Grouped::kGroups; ++group) {
    for (const int hits : {1, 0}) {
      kinds.items.Add({.name = "Tortoise_" + std::to_string(group) + (hits == 0 ? "_1" : ""),
                       .source = ConfigurePaths::Tortoise(),
                       .code = hits == 0 ? 20 : 610 + group,
                       .objective = {.name = "Tortoise", .countedByKind = true},
                       .placed = [group, hits](Tortoise& tortoise) { tortoise.SetType(group, hits); }});
    }
  }
}
