#include "hud/windows/SeasonTipsControl.h"

#include <utility>

#include "core/bus/EventSystem.h"
#include "core/text/Localization.h"
#include "engine/base/Text.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Build.h"
#include "hud/Templates.h"
#include "services/social/SocialManager.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Motion;

void SeasonTipsControl::SetInfoTitle(int index) { Tell(GameData::BeginBoosterUnlockLevels.at(index)); }
void SeasonTipsControl::SetInfoTitle2(int index) { Tell(SocialManager::BoosterUnlockLevels.at(index)); }

void SeasonTipsControl::Tell(int level) {
  InfoTitle->text = engine::Format(Localization::Get("IDS_ITEM_OPEN_TIPS"), level);
  Start(CloseLater(), "CloseLater");
}

Steps SeasonTipsControl::CloseLater() {
  co_await Seconds(2.5);
  CloseWithAni();
}

void SeasonTipsControl::CloseWithAni() {
  if (std::exchange(IsClosing, true)) return;
  Get<Animator>()->Play("BeginBoosterCloseAni");
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_ITEMTIPS_AUTOCLOSE);
}

void BuildBoosterTips(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "Open", .length = 0.25, .motion = {Motion::ScaleIn()}},
      {.name = "BeginBoosterCloseAni",
       .length = 0.2,
       .motion = {Motion::ScaleOut()},
       .end = engine::AtEnd::Destroy},
  };
  engine::UiRect::Ensure(object).place = {.at = {0, 76}, .pivot = {0.5f, 0}};
  object.Add<Animator>().Use(clips, "Open");
  // Off the middle, so that the first booster's stays on the screen.
  engine::Image& bubble = ui::AddImage(
      object, "Bubble", {.anchor = ui::kBottom, .at = {76, 110}, .size = {350, 160}}, "ui/speech_bubble");
  ui::AddImage(object, "Tail", {.anchor = ui::kBottom, .at = {0, 22}, .size = {48, 48}}, "ui/speech_tail");
  engine::Text& text = ui::AddText(bubble, "Text", ui::Filling(24), "", {.size = 46});
  text.color = engine::Color::Rgb(0x3b2380);
  text.wraps = true;
  object.Add<SeasonTipsControl>().InfoTitle = text;
}
