#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/walkers/EleGolf.h"
#include "obstacles/walkers/EleGolfHole.h"
#include "pieces/EffectBuild.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

void BuildBall(SceneObject& object) {
  static const engine::ClipTable ballClips = {
      clips::Hit("Golf_Hit"),
      {.name = "Roll", .length = 0.3, .motion = {Motion::Spin(-1)}},
      {.name = "Sink", .length = 0.45, .motion = {effects::Shrink()}, .end = engine::AtEnd::Hide}};
  EleGolf& ball = object.Add<EleGolf>();
  ball.HitTime = ball.StartTime = 0.1f;
  BuildStaged(ball, {.pictures = PicturesByLives("golf_ball", 4),
                     .clips = ballClips,
                     .touch = "Golf_Hit",
                     .debris = kGreenery,
                     .hitSound = ""});
}

void BuildHole(SceneObject& object) {
  static const engine::ClipTable holeClips = {
      clips::Touch(),
      clips::Break(),
      {.name = "Golf_End", .length = 0.8, .motion = {Motion::Rock(9), Motion::Glow(0.5f)}}};
  BuildStaged(object.Add<EleGolfHole>(), {.pictures = PicturesByLives("golf_hole", 4),
                                          .clips = holeClips,
                                          .debris = {engine::Emitter::Confetti},
                                          .hitSound = "GolfHoleSound",
                                          .breakSound = "GroupLeaveSound"});
}

}  // namespace

// A ball's stripe has the colour of its flag.
void AddGolf(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::Golf()), BuildBall);
  kinds.templates.Add(std::string(ConfigurePaths::GolfHole()), BuildHole);
  kinds.objectives.Add({.name = "Golf",
                        .icon = "obstacles/golf_icon",
                        .aim = Aim::Block,
                        .token = {.clip = "flyTarget_Position", .wait = 0.5f}});
  for (int id = 1; id <= 4; ++id) {
    kinds.items.Add({.name = "Golf" + std::to_string(id),
                     .source = ConfigurePaths::Golf(),
                     .code = 54,
                     .objective = {.name = "Golf", .countedByKind = true},
                     .unbreakable = true,
                     .placed = [id](EleGolf& ball) {
                       ball.spriteRenderer->picture = ball.HitSprites[id - 1];
                       ball.Init(id);
                     }});
    kinds.items.Add(
        {.name = "GolfHole" + std::to_string(id),
         .source = ConfigurePaths::GolfHole(),
         .code = EleGolf::kHoles + id,
         .unbreakable = true,
         .placed = [id](EleGolfHole& hole) { hole.spriteRenderer->picture = hole.HitSprites[id - 1]; }});
  }
}
