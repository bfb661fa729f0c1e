#include "events/volcano/VolcanHeads.h"

#include "core/widgets/Ornaments.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/motion/Tween.h"
#include "events/volcano/VolcanoData.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Motion;
using engine::Vec3;

namespace {

void Wear(const Look<engine::Image>& image, const std::vector<std::string>& sprites, int id) {
  if (id < 0 || id >= std::ssize(sprites)) return;
  if (const std::string& sprite = sprites[static_cast<std::size_t>(id)]; !sprite.empty())
    image->sprite = sprite;
}

const VolcanoOnject& Portraits() { return Configure::instance()->volcanoDataAsset; }

}  // namespace

void HeadControl::Set(int iconID, int frameID) {
  Wear(HeadIcon, Portraits().HeadIcons, iconID);
  Wear(HeadFrame, Portraits().HeadKuangIcons, frameID);
}

void HeadControl::RoBotSet(int iconID) { Wear(HeadIcon, Portraits().RobotHeadIcons, iconID); }

HeadControl& AddHead(const ui::Parent& parent, engine::Vec2 at, float size, bool isPlayer) {
  engine::Image& face = AddPicture(parent, isPlayer ? "PlayerHead" : "Head", {.at = at, .size = {size, size}},
                                   "profile/face_0");
  HeadControl& head = face.Object().Add<HeadControl>();
  head.HeadIcon = face;
  head.HeadFrame = AddPicture(face, "Frame", ui::Filling(isPlayer ? -size * 24 / 128 : 0),
                              isPlayer ? "profile/frame_0" : "volcano/ring");
  if (isPlayer) {
    head.Set(Configure::instance()->UserHeadId, Configure::instance()->UserHeadSideId);
  } else {
    head.RoBotSet(engine::random().show.Range(0, static_cast<int>(Portraits().RobotHeadIcons.size())));
  }
  return head;
}

VolcanHeads& VolcanHeads::Of(HeadControl& head, bool isPlayer) {
  static const engine::ClipTable clips = {
      {.name = "VolcanoHead_Appear", .motion = {Motion::ScaleIn()}},
      {.name = "VolcanoHead_MoveReady", .length = 0.2, .motion = {Motion::Pop()}},
      {.name = "VolcanoHead_MoveArrive", .motion = {Motion::Squash()}},
      {.name = "VolcanoHead_Idle", .length = 1.6, .loop = true, .motion = {Motion::Breathe(0.03f)}},
      {.name = "VolcanoHead_Die",
       .length = 0.9,
       .motion = {Motion::Rock(25), Motion::SlideOut({0, -50}), Motion::FadeOut()},
       .end = engine::AtEnd::Hide},
      {.name = "VolcanoHead_SelfDie",
       .length = 1.4,
       .motion = {Motion::Spin(), Motion::ScaleOut()},
       .end = engine::AtEnd::Hide}};
  VolcanHeads& jumper = head.Object().Add<VolcanHeads>();
  jumper.anim = head.Object().Add<Animator>().Use(clips);
  jumper.IsPlayHead = isPlayer;
  return jumper;
}

void VolcanHeads::Started() {
  if (VolcanoData::Instance()->IsPlayAppear) Start(StartAnima(), "StartAnima");
}

Steps VolcanHeads::StartAnima() {
  Object().SetLocalScale(0);
  co_await Seconds(engine::random().show.Range(0.1f, 0.5f));
  Object().SetLocalScale(1);
  anim->Play("VolcanoHead_Appear");
}

void VolcanHeads::StepDown() {
  constexpr float kRows = 90;
  if (!IsPlayHead) engine::Tween::MoveLocalY(this, Object().LocalPosition().y - kRows, 0.25);
}

Steps VolcanHeads::EndAnima(int index, bool arrives) {
  if (index >= std::ssize(vectors)) co_return;
  const Vec3 start = Object().LocalPosition(), end = vectors[static_cast<std::size_t>(index)];
  const Vec3 control{(start.x + end.x) / 2, std::max(start.y, end.y) + 100};
  MoveAnima();
  co_await engine::Tween::Value(this, 0, 1, 0.2, [this, start, control, end](float share) {
    Object().SetLocalPosition(GameData::GetBezierPoint(share, start, control, end));
  }).Ease(engine::Ease::Linear);
  if (arrives) co_return ArriveAnima();
  anim->Play(IsPlayHead ? "VolcanoHead_SelfDie" : "VolcanoHead_Die");
}
