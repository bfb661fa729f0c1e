#include "hud/entry/JewelForwardUseControl.h"

#include <map>
#include <string>

#include "engine/motion/Animator.h"
#include "engine/ui/Build.h"
#include "hud/bar/HeaderMoves.h"
#include "pieces/Jewel.h"
#include "pieces/JewelChange.h"
#include "pieces/JewelColors.h"

namespace ui = engine::ui;
using engine::Motion;
using enum EnumAll::ITEM_ID;

namespace {

const std::map<std::string, std::string, std::less<>> kPictures = {
    {"orb", "jewels/orb"},         {"addMove3", "ui/three_moves"},    {"addMove5", "ui/five_moves"},
    {"addMove10", "ui/ten_moves"}, {"addMove15", "ui/fifteen_moves"}, {"addMove30", "ui/thirty_moves"},
};

// Up towards the player, then down to the size of a jewel.
Motion Soar() {
  return {[](engine::Pose& pose, float t, engine::Vec2 by) {
            const float arc = 4 * t * (1 - t);
            const float now = engine::Lerp(1, by.y, t) + by.x * arc;
            pose.scale = {pose.scale.x * now, pose.scale.y * now};
          },
          {0.5f, 0.75f}};
}

const engine::ClipTable& TokenClips() {
  static const engine::ClipTable clips = {
      {.name = "JewelForwardUse_A", .length = 1, .motion = {Soar()}},
      {.name = "JewelForwardJump_A", .length = 0.2, .motion = {Motion::Squash()}, .next = "Soar"},
      {.name = "Soar", .length = 0.7, .motion = {Soar()}},
      {.name = "JewelForwardJumpend_A",
       .length = 0.35,
       .motion = {Motion::Pop(1.4f), Motion::FadeOut()},
       .end = engine::AtEnd::Destroy},
  };
  return clips;
}

}  // namespace

Ref<SceneObject> MovesCounter() {
  const Ref<HeaderMoves> moves = HeaderMoves::current;
  return moves && moves->MovesNumber ? Ref<SceneObject>(moves->MovesNumber->Object()) : nullptr;
}

void JewelForwardUseControl::SetType(EnumAll::ITEM_ID type, int index) {
  Type = type;
  Index = index;
}

void JewelForwardUseControl::Init(std::string_view name, bool horizontal, const Ref<SceneObject>& target,
                                  int power) {
  PosEndObj = target;
  PowerUp = power;
  Horizontal = horizontal;
  const auto known = kPictures.find(name);
  const std::string jewel = SpecialPicture(name, Jewel::kLine, horizontal);
  if (known == kPictures.end() && jewel.empty()) return;
  Bomb->sprite = known == kPictures.end() ? jewel : known->second;
}

void JewelForwardUseControl::InitBomb2(std::string_view color, bool horizontal,
                                       const Ref<SceneObject>& target, int power) {
  Init(color, horizontal, target, power);
  const std::string bomb = SpecialPicture(color, Jewel::kBomb, horizontal);
  if (!bomb.empty()) Bomb->sprite = bomb;
}

bool JewelForwardUseControl::IsMoves() const { return Type == Item5 || Type == Item8; }

void JewelForwardUseControl::TakeOff(std::string_view clip) {
  if (const Ref<SceneObject> canvas = SceneObject::Find("Canvas")) Object().SetParent(canvas.get());
  Get<Animator>()->Play(clip);
}

Ref<JewelForwardUseControl> JewelForwardUseControl::Add(SceneObject& tray, int item, int index,
                                                        const JewelChange& change) {
  const auto type = static_cast<EnumAll::ITEM_ID>(item);
  if (type != Item2 && type != Item3 && type != Item5 && type != Item7 && type != Item8 && type != Item9)
    return nullptr;
  engine::Image& picture = ui::AddImage(tray, "JewelForwardUse", {.size = {150, 150}});
  picture.catchesTouches = false;
  JewelForwardUseControl& token = picture.Object().Add<JewelForwardUseControl>();
  token.Object().Add<Animator>().Use(TokenClips());
  token.Bomb = picture;

  token.SetType(type, index);
  const Ref<SceneObject> target = change.jewel ? Ref<SceneObject>(change.jewel->Object()) : nullptr;
  const std::string color = change.jewel ? change.jewel->color : "blue";
  if (token.IsMoves()) {
    token.Init(type == Item8 ? "addMove3" : "addMove5", false, MovesCounter(), 0);
  } else if (type == Item9) {
    token.Init("orb", false, target, change.Power);
  } else if (type == Item3) {
    token.InitBomb2(color, change.Horizontal, target, change.Power);
  } else {
    token.Init(color, change.Horizontal, target, change.Power);
  }
  return token;
}
