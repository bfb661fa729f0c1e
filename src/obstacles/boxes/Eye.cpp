#include "obstacles/boxes/Eye.h"

#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/motion/Tween.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "pieces/EffectBuild.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

void Eye::SetLives(int lives, int) {
  HitLives = lives;
  Show();
}

void Eye::Show() {
  ShowStage(HitLives);
  if (CurType != 0) spriteRenderer->picture = "obstacles/eye_closed";
}

bool Eye::Takes(const Hit& hit) { return IsForced(hit) || (CurType == 0 && Harms(hit)); }

void Eye::Refuse(const Hit& hit) {
  if (hit.powerup == Hit::kMatch) anim->Play(CurType == 0 ? "EyeDontHit" : "EyeDontHitUnderground");
}

void Eye::Strike(const Hit& hit) {
  const int lost = IsForced(hit) ? HitLives : 1;
  HitLives -= lost;
  Count(lost);
  if (HitLives < 1) return Break();
  Show();
  Jolt("EyeHit", HitSound);
}

void Eye::OnMove(MoveStep& step) {
  WhenSettled(step, [this] { MoveSpread(); });
}

void Eye::MoveSpread() {
  if (HitLives < 1) return;
  if (CurType == 0 && engine::random().board.Range(0, 100) > UndergroundPre) return;
  CurType = CurType > UndergroundMax ? 0 : CurType + 1;
  if (CurType > 1) return;
  anim->Play(CurType == 0 ? "EyeOntheground" : "EyeUnderground");
  Show();
}

// --- The lock box ---

void Eye2::SetType(int type) {
  CurType = type == 0 ? 1 : 0;
  shutter->filled = static_cast<float>(CurType);
}

void Eye2::Started() {
  Eye::Started();
  Every(3, [this] { star->SetActive(engine::random().show.Chance(0.3f)); });
}

void Eye2::Count(int lives) {
  for (int lock = 0; lock < lives; ++lock) Report("lockbox");
}

void Eye2::Show() {
  ShowStage(HitLives);
  if (HasStarted()) engine::Tween::Fill(shutter, CurType == 0 ? 0 : 1, 0.25);
}

namespace {

const engine::ClipTable& EyeClips() {
  static const engine::ClipTable table = {
      clips::Hit("EyeHit"),
      clips::Touch(),
      clips::Break(),
      {.name = "EyeDontHit", .length = 0.4, .motion = {Motion::Rock(9)}},
      {.name = "EyeDontHitUnderground", .length = 0.3, .motion = {Motion::Shake(0.04f)}},
      {.name = "EyeUnderground", .length = 0.35, .motion = {Motion::Squash(-0.25f)}},
      {.name = "EyeOntheground", .length = 0.35, .motion = {Motion::Squash(0.3f)}}};
  return table;
}

void BuildEye(SceneObject& object) {
  static const engine::ClipTable idle = {
      {.name = "Eye", .length = 2.6, .loop = true, .motion = {Motion::Breathe(0.025f)}}};
  Eye& eye = object.Add<Eye>();
  eye.HitTime = 0.2f;
  BuildStaged(eye, {.pictures = {"obstacles/eye_1", "obstacles/eye_2"},
                    .clips = EyeClips(),
                    .debris = {engine::Emitter::Stones, engine::Color::Rgb(0xe0a874)},
                    .hitSound = "HelmetSound",
                    .breakSound = "SqueakSound"})
      .Add<Animator>()
      .Use(idle, "Eye");
}

void BuildLockBox(SceneObject& object) {
  Eye2& box = object.Add<Eye2>();
  box.HitTime = 0.2f;
  SceneObject& body =
      BuildStaged(box, {.pictures = {"obstacles/lock_box_1", "obstacles/lock_box_2", "obstacles/lock_box_3"},
                        .clips = EyeClips(),
                        .debris = {engine::Emitter::Shards, engine::Color::Rgb(0xffc94a)},
                        .hitSound = "ChainBreakSound"});
  box.shutter = AddPart(body, {"obstacles/lock_box_shutter"});
  box.shutter->fillFrom = engine::FillFrom::Top;
  box.star = AddPart(body, {"effects/spark", Drawn(80, 62), 0.5f, 2}).Object();
  effects::LastFor(*box.star, 0.7, {effects::Flare(), Motion::Spin(0.25f)});
  box.star->SetActive(false);
}

}  // namespace

void AddEyes(Kinds& kinds) {
  constexpr int kCode = 114;
  kinds.templates.Add(std::string(ConfigurePaths::Eye()), BuildEye);
  kinds.objectives.Add({.name = "Eye", .icon = "obstacles/eye_1", .aim = Aim::Block});
  for (const int lives : {1, 2}) {
    kinds.items.Add({.name = lives == 1 ? "Eye1" : "Eye",
                     .source = ConfigurePaths::Eye(),
                     .lives = lives,
                     .code = kCode,
                     .objective = {"Eye"}});
  }

  kinds.templates.Add(std::string(ConfigurePaths::Eye2()), BuildLockBox);
  kinds.objectives.Add({.name = "lockbox", .icon = "obstacles/lock_box_1"});
  for (int lives = 1; lives <= 3; ++lives) {
    for (const int type : {0, 1}) {
      kinds.items.Add({.name = "Eye2_" + std::to_string(lives) + (type == 0 ? "_close" : ""),
                       .source = ConfigurePaths::Eye2(),
                       .lives = lives,
                       .code = kCode,
                       .objective = {.name = "lockbox", .all = lives, .countedByKind = true},
                       .setUp = [type](Eye2& box) { box.SetType(type); }});
    }
  }
}
