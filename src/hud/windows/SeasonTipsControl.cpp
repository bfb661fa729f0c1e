#include "hud/windows/SeasonTipsControl.h"

#include <utility>

#include "core/bus/EventSystem.h"
#include "core/text/Label.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Collider.h"
#include "engine/ui/Build.h"
#include "hud/Templates.h"
#include "services/social/SocialManager.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopParts.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Motion;

void SeasonTipsControl::SetInfo(std::string_view reward, int lockType) {
  if (lockType == 0 || lockType == 2)
    TipsText->Say(IsSeasonOver() ? "IDS_SEASON_OVER" : "IDS_COMMON_SEASON_WIN_5");
  if (lockType == 1) TipsText->Say("IDS_COMMON_SEASON_WIN_4");
  if (PanelObj) PanelObj->Show(Rewards::Read(reward));
}

void SeasonTipsControl::SetInfoTitle(int index) {
  TipsText->Say("IDS_ITEM_OPEN_TIPS", GameData::BeginBoosterUnlockLevels.at(index));
}

void SeasonTipsControl::SetInfoTitle2(int index) {
  TipsText->Say("IDS_ITEM_OPEN_TIPS", SocialManager::BoosterUnlockLevels.at(index));
  After(2, [this] { CloseWithAni(); }, "AutoClose");
}

void SeasonTipsControl::Update() {
  const Ref<engine::Collider> pressed = CanvasObj ? engine::Collider::Pressed() : nullptr;
  if (pressed && pressed->Object().Name() == "Button") CloseWin();
}

void SeasonTipsControl::CloseWithAni() {
  if (std::exchange(IsClosing, true)) return;
  Get<Animator>()->Play("BeginBoosterCloseAni");
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_ITEMTIPS_AUTOCLOSE);
}

SeasonTipsControl& BuildTipsBubble(SceneObject& object, const ui::Place& bubblePlace) {
  static const engine::ClipTable clips = {
      {.name = "Open", .length = 0.25, .motion = {Motion::ScaleIn()}},
      {.name = "BeginBoosterCloseAni",
       .length = 0.2,
       .motion = {Motion::ScaleOut()},
       .end = engine::AtEnd::Destroy},
  };
  engine::UiRect::Ensure(object).place = {.at = {0, 76}, .pivot = {0.5f, 0}};
  object.Add<Animator>().Use(clips, "Open");
  engine::Image& bubble = ui::AddImage(object, "Bubble", bubblePlace, "ui/speech_bubble");
  ui::AddImage(object, "Tail", {.anchor = ui::kBottom, .at = {0, 22}, .size = {48, 48}}, "ui/speech_tail");
  LocalizationText& text = AddLabel(bubble, "Text", ui::Filling(24), "", {.size = 46});
  text.color = engine::Color::Rgb(0x3b2380);
  text.wraps = true;
  SeasonTipsControl& tips = object.Add<SeasonTipsControl>();
  tips.TipsText = text;
  return tips;
}

// Off the middle, so that the first booster's stays on the screen.
void BuildBoosterTips(SceneObject& object) {
  BuildTipsBubble(object, {.anchor = ui::kBottom, .at = {76, 110}, .size = {350, 160}});
}
