#include "tutorial/guide/HintHand.h"

#include <cmath>
#include <numbers>

#include "engine/draw/Sprite.h"
#include "pieces/Jewel.h"
#include "pieces/looks/PieceClips.h"
#include "play/GameManager.h"
#include "tutorial/guide/HintManager.h"

using engine::Track;

namespace {

constexpr float kShown = 2.5f;
constexpr const char* kArrow = "tutorial/arrow";

// The hand presses, draws one cell along its object's x, and lets go.
const engine::ClipTable& Clips() {
  static const engine::ClipTable clips = {
      {.name = "Swipe",
       .length = kShown / 2,
       .loop = true,
       .tracks = {Track::Place("Hand", {{0, {}}, {0.3, {}}, {0.85, {1, 0}}, {1.25, {1, 0}}}),
                  Track::Scale("Hand", {{0, 1.2f}, {0.2, 1.f}, {0.95, 1.f}, {1.25, 1.2f}}),
                  Track::Alpha("Hand/Picture", {{0, 0.f}, {0.15, 1.f}, {1.05, 1.f}, {1.25, 0.f}})}},
      {.name = "Point",
       .length = 0.8,
       .loop = true,
       .tracks = {Track::Place("Arrow", {{0, {0, -0.55f}}, {0.4, {0, -0.85f}}, {0.8, {0, -0.55f}}})}},
  };
  return clips;
}

void AddPicture(SceneObject& object, std::string picture, float size) {
  engine::Sprite& sprite = object.Add<engine::Sprite>();
  sprite.picture = std::move(picture);
  sprite.size = {size, size};
  sprite.layer = engine::SortingLayer::UILayer;
}

}  // namespace

SceneObject& HintHand::Make() {
  SceneObject& object = SceneObject::Make("HintHand");
  HintHand& hand = object.Add<HintHand>();
  hand.HandSprite = object.AddChild("Hand");
  SceneObject& glove = hand.HandSprite->AddChild("Picture");
  glove.SetLocalPosition({0.42f, -0.5f});  // its finger tip is the hand's place
  AddPicture(glove, "ui/hand", 1.3f);
  hand.ArrowSprite = object.AddChild("Arrow");
  AddPicture(*hand.ArrowSprite, kArrow, 1.2f);
  hand.anim = object.Add<Animator>().Use(Clips());
  object.SetActive(false);
  return object;
}

void HintHand::Created() { current = this; }

void HintHand::ShowHint(const Match& hint, bool AutoHide, bool HideHand, bool loop) {
  Stir(hint);
  ShowArrow(false, HideHand || !HintManager::current || HintManager::current->needWaitGuide);
  if (HandSprite->ActiveSelf() && hint.length() >= 2 && hint.jewels[0] && hint.jewels[1])
    Draw(hint.jewels[0]->Object().Position(), hint.jewels[1]->Object().Position());
  if (AutoHide) After(kShown, [this] { Object().SetActive(false); }, "Destroy");
  if (loop) Start(LoopShowHint(hint, AutoHide, HideHand, kShown), "LoopShowHint");
}

Steps HintHand::LoopShowHint(Match hint, bool AutoHide, bool HideHand, float time) {
  co_await Seconds(time);
  ShowHint(hint, AutoHide, HideHand, true);
}

// The piece that gives way is part of the picture only if there are no others.
void HintHand::Stir(const Match& hint) {
  for (int i = 0; i < hint.length(); ++i) {
    if ((i == 1 && hint.length() != 2) || !hint.jewels[i]) continue;
    hint.jewels[i]->SetJewelTipsAni();
    _shown.push_back(hint.jewels[i]);
  }
  if (hint.length() > 1 && hint.jewels[0] && hint.jewels[1]) NudgeTowards(*hint.jewels[0], *hint.jewels[1]);
  if (hint.length() == 1 && hint.jewels[0]) hint.jewels[0]->JewelTipsAni->Play("NudgeAlone");
}

// The object turns towards the goal; the glove stays upright.
void HintHand::Draw(engine::Vec3 from, engine::Vec3 to) {
  const float turn = std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi_v<float>;
  Object().SetPosition(from);
  Object().SetRotation(turn);
  HandSprite->SetLocalRotation(-turn);
  anim->Play("Swipe");
}

void HintHand::ShowArrow(bool isShow, bool HideHand) {
  const bool seen = !HideHand && GameManager::current && GameManager::current->GameMode != GameModes::Paused;
  ArrowSprite->SetActive(seen && isShow);
  HandSprite->SetActive(seen && !isShow);
}

void HintHand::ShowTap(float localtion_x, float localtion_y, float rotation, bool changePic) {
  ArrowSprite->Get<engine::Sprite>()->picture = changePic ? ArrowHandSprite : kArrow;
  ShowArrow(true, false);
  Object().SetPosition({localtion_x, localtion_y});
  Object().SetRotation(rotation);
  anim->Play("Point");
}

// With a swap it goes, and so does all that it has made pulse.
void HintHand::Deactivated() {
  for (const Ref<Jewel>& jewel : _shown) {
    if (!jewel) continue;
    jewel->HideTipes();
    EndNudge(*jewel);
  }
  _shown.clear();
}

// --- Neither the game nor a tool calls these ---

void HintHand::ShowHand(float localtion_x, float localtion_y) {
  ShowArrow(false, false);
  Draw({localtion_x, localtion_y}, {localtion_x + 1, localtion_y});
}
