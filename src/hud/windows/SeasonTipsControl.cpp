#include "hud/windows/SeasonTipsControl.h"

#include <utility>

#include "core/bus/EventSystem.h"
#include "core/text/Localization.h"
#include "engine/base/Text.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Build.h"
#include "hud/Templates.h"
#include "services/social/SocialManager.h"

namespace ui = engine::ui;
using engine::Motion;

void SeasonTipsControl::SetInfoTitle2(int index) {
  InfoTitle->text =
      engine::Format(Localization::Get("IDS_ITEM_OPEN_TIPS"), SocialManager::BoosterUnlockLevels.at(index));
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
  engine::UiRect::Ensure(object).place = {.at = {0, 160}, .size = {290, 150}};
  object.Add<Animator>().Use(clips, "Open");
  engine::Image& bubble = ui::AddImage(object, "Bubble", ui::Filling(), "ui/speech_bubble");
  engine::Text& text = ui::AddText(bubble, "Text", ui::Filling(20), "", {.size = 38, .outlineWidth = 5});
  text.wraps = true;
  object.Add<SeasonTipsControl>().InfoTitle = text;
}
