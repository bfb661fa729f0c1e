#include "obstacles/boxes/EleMine.h"

#include <utility>

#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "state/config/Configure.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

void EleMine::Strike(const Hit&) {
  constexpr float kBelchTime = 0.47f;  // of guard, while a beryl comes out
  if (HitCount == kEmpty) return Break();
  isHit = true;
  std::string clip = "Mine_Hit" + std::to_string(HitCount);
  const bool belches = ++HitCount == kEmpty;
  if (belches) {
    Guard(kBelchTime);
    Beryls[AllBelchCount - ++NowBelchCount]->SetActive(false);
    Report("Beryl");
    if (NowBelchCount < AllBelchCount) HitCount = 1;
    if (NowBelchCount == AllBelchCount) clip = "Mine_HitEnd";
  }
  ShowStage(HitCount);
  Jolt(clip, belches ? HitSound2 : HitSound);
}

void EleMine::OnMove(MoveStep& step) {
  const Configure& settings = *Configure::instance();
  if (HitCount == kEmpty || IsGuarded() || settings.AutoRunLevel || settings.AutoRunLevelTestPass) return;
  WhenSettled(step, [this] { Recovery(); });
}

void EleMine::Recovery() {
  if (std::exchange(isHit, false) || HitCount <= 1 || HitCount == kEmpty) return;
  anim->Play(HitCount == 2 ? "Mine_Hit2_1" : "Mine_Hit3_2");
  ShowStage(--HitCount);
}

namespace {

void BuildMine(SceneObject& object) {
  static const engine::ClipTable mineClips = {
      clips::Hit("Mine_Hit1"),
      clips::Hit("Mine_Hit2"),
      clips::Hit("Mine_Hit3"),
      clips::Hit("Mine_HitEnd"),
      {.name = "Mine_Hit2_1", .motion = {Motion::Pop(0.92f), Motion::Shake(0.04f)}},
      {.name = "Mine_Hit3_2", .motion = {Motion::Pop(0.92f), Motion::Shake(0.04f)}},
      clips::Touch(),
      clips::Break()};
  EleMine& mine = object.Add<EleMine>();
  mine.StartTime = 0.2f;
  SceneObject& body = BuildStaged(
      mine, {.pictures = {"obstacles/mine_1", "obstacles/mine_2", "obstacles/mine_3", "obstacles/mine_4"},
             .clips = mineClips,
             .debris = {engine::Emitter::Stones},
             .hitSound = "PickSound",
             .breakSound = "StoneBreakSound"});
  mine.spriteRenderer->picture = mine.HitSprites.front();
  mine.HitSound2 = "GemSound";
  for (const float x : {68.f, 128.f, 188.f})
    mine.Beryls.emplace_back(AddPart(body, {"obstacles/beryl", Drawn(x, 204, 2), 0.44f}).Object());
}

}  // namespace

void AddMines(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::Mine()), BuildMine);
  kinds.objectives.Add({.name = "Beryl",
                        .icon = "obstacles/beryl",
                        .aim = Aim::Block,
                        .token = {.clip = "flyTarget_Scale3", .wait = 0.27f, .offset = {0, 1}}});
  kinds.objectives.Add({.name = "Mine", .icon = "obstacles/mine_3"});
  kinds.items.Add({.name = "Mine",
                   .source = ConfigurePaths::Mine(),
                   .size = {2, 2},
                   .code = 54,
                   .objective = {.name = "Beryl", .all = 3, .countedByKind = true}});
}
