/*
 * Shows praise or a warning over the board once it has come to rest. ShowMessage notes the level
 * and starts ShowMessageWait, which waits until moves are allowed, gives way if another level was
 * asked for meanwhile, and calls Show. Show picks text, colour and sound, fits the message to
 * board and camera, and switches its object on, whose clip hides it again. AddMessageFeedback
 * builds that object with its wings, letters and stars.
 */
#include "pieces/feedback/MessageFeedback.h"

#include <algorithm>
#include <array>

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "core/text/Localization.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Particles.h"
#include "engine/motion/Animator.h"
#include "hud/bar/DragonAniControl.h"
#include "hud/bar/HeaderMoves.h"
#include "pieces/effects/EffectShapes.h"
#include "pieces/feedback/GoesAtTouch.h"
#include "pieces/feedback/Lettering.h"
#include "play/GameManager.h"

namespace {

constexpr int kFiveMoves = 7;
constexpr double kShown = 2;  // seconds

struct Message {
  const char* text;
  engine::Color color;
  float size = 2.1f;
};
// Praise for levels 1 to 6 stands at 0 to 5; the warning must stay last, where Show looks for it.
constexpr std::array<Message, kFiveMoves> kMessages = {
    {{"IDS_PRAISE_1", engine::Color::Rgb(0x38c8ff)},
     {"IDS_PRAISE_2", engine::Color::Rgb(0x5cf05a)},
     {"IDS_PRAISE_3", engine::Color::Rgb(0xffd428)},
     {"IDS_PRAISE_4", engine::Color::Rgb(0xff9430)},
     {"IDS_PRAISE_5", engine::Color::Rgb(0xff66d8)},
     {"IDS_PRAISE_6", engine::Color::Rgb(0xc088ff)},
     {"IDS_LEVEL_FIVE_LEFT", engine::Color::Rgb(0xffffff), 0.9f}}};

// It springs up, stands for half a second, and lets the board shine through while it goes: the next move is
// possible by now.
engine::Motion Announce() {
  return {[](engine::Pose& pose, float t, engine::Vec2 by) {
            // It has grown by t = 1/7 and goes from 0.29 to 0.68. Halfway, at 0.485, it has 0.875
            // of its scale, a quarter of the way behind it and a quarter of its alpha.
            const float gone = std::clamp((t - 0.29f) / 0.39f, 0.f, 1.f);
            const float grown = engine::Eased(engine::Ease::OutBack, std::min(1.f, t * 7)) * (1 - gone / 4);
            pose.scale = {pose.scale.x * grown, pose.scale.y * grown};
            pose.offset = pose.offset + by * (gone * gone);
            pose.tint.a *= (1 - gone) * (1 - gone);
          },
          {0, 0.8f}};
}

// Without a counter the answer is no.
bool AreFiveMovesLeft() { return HeaderMoves::current && HeaderMoves::current->GetMovesLeft() == 5; }

}  // namespace

void MessageFeedback::Created() { current = this; }

void MessageFeedback::ShowMessage(int level) {
  MessageLevel = level;
  Start(ShowMessageWait(level), "ShowMessageWait");
}

// It waits for the end of the cascade.
Steps MessageFeedback::ShowMessageWait(int level) {
  co_await Until([] { return GameManager::current->IsLanded && GameManager::current->AllowMove; });
  // A later call has changed the level during the wait, so only the newer message is shown.
  if (MessageLevel != level) co_return;
  if (GameManager::current->GameMode == GameModes::Play) Show(level);
  co_await NextFrame();
  // The dragon is asked even when the game mode kept the message from showing, but not for the
  // warning.
  if (level != kFiveMoves) DragonAniControl::Ask(DragonAniControl::DragonAni::Praise);
}

void MessageFeedback::Show(int level) {
  const bool fiveLeft = AreFiveMovesLeft();
  const int praise = level < kFiveMoves ? level - 1 : 0;
  // The counter decides at this moment, not the level: level 3 with five moves left shows the
  // warning, though the sound is still that of level 3.
  const Message& chosen = kMessages[fiveLeft ? kFiveMoves - 1 : praise];
  message->text = Localization::Get(chosen.text);
  message->style.color = chosen.color;
  message->style.size = chosen.size;
  adjustCamera(fiveLeft ? 1.2f : 0);
  messageObject->SetActive(false);  // from the beginning, if one is still shown
  messageObject->SetActive(true);
  SoundManager::current()->PlaySound(SoundManager::MessageSounds[praise]);
}

// As broad as the board, a little above its middle. Without a size it gets the board's.
void MessageFeedback::adjustCamera(float size) {
  const Level& level = *GameManager::current->level;
  const auto cells = static_cast<float>(std::max(level.Columns, level.Rows));
  // A board of 9 by 9 gets 9 / 11, about 0.82.
  const float scale = size > 0 ? size : cells / 11;
  messageObject->SetLocalScale(scale);
  // The wrap is in the message's own units, so it is divided by the scale: 9 columns at 1.2 give 8
  // * 0.92 / 1.2, about 6.1.
  message->style.wrap = static_cast<float>(level.Columns - 1) * 0.92f / scale;
  const Ref<engine::Camera> camera = GameManager::current->GameCamera;
  if (!camera) return;
  const engine::Vec3 eye = camera->Object().Position();
  // Larger boards push it further down from the same point of the view: 9 cells by one unit.
  messageObject->SetPosition({eye.x, camera->ViewportToWorld({0, 0.55f}).y - cells / 9});
}

void AddMessageFeedback() {
  MessageFeedback& feedback = SceneObject::Make("MessageFeedback").Add<MessageFeedback>();
  SceneObject& object = feedback.Object().AddChild("Message");
  feedback.messageObject = object;
  // Hidden until Show switches it on.
  object.SetActive(false);
  object.Add<Animator>().Use(
      {{.name = "Announce", .length = kShown, .motion = {Announce()}, .end = engine::AtEnd::Hide}},
      "Announce");
  // It asks its own object for the Animator as soon as it is activated, so the two belong together
  // here.
  object.Add<GoesAtTouch>();
  effects::Elastic& wings = object.AddChild("Wings").Add<effects::Elastic>();
  wings.picture = "effects/praise";
  wings.size = {10.4f, 4.55f};
  wings.finest = 560;
  wings.layer = engine::SortingLayer::Cage;
  // Within the layer the wings lie at 9, the letters at 10 and the stars at 11.
  wings.order = 9;
  Lettering& text = object.Add<Lettering>();
  text.layer = engine::SortingLayer::Cage;
  text.order = 10;
  feedback.message = text;
  engine::Particles& stars = object.AddChild("Stars").Add<engine::Particles>();
  stars.emitter = engine::Emitter::Stars;
  stars.count = 16;
  stars.spread = 3.4f;
  stars.order = 11;
  stars.layer = engine::SortingLayer::Cage;
}
