#include "shop/rewards/RewardTips.h"

#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "engine/motion/Collider.h"
#include "engine/scene/Templates.h"
#include "hud/windows/SeasonTipsControl.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;

namespace {

void BuildRewardTips(SceneObject& object, int slots) {
  constexpr float kSlot = 130;
  const float width = std::max(380.f, kSlot * static_cast<float>(slots) + 60);
  SeasonTipsControl& tips =
      BuildTipsBubble(object, {.anchor = ui::kBottom, .at = {0, 165}, .size = {width, 270}});
  tips.TipsText->Get<engine::UiRect>()->place = {
      .anchor = ui::kTop, .at = {0, -58}, .size = {width - 60, 70}};
  tips.TipsText->Say("IDS_REWARD_TITLE");
  tips.PanelObj =
      AddRewardRow(*object.Child("Bubble"), "Items", {.at = {0, -30}, .size = {width - 60, 150}}, kSlot);
  tips.CanvasObj = object.Add<engine::Canvas>();
  tips.CanvasObj->overrides = true;
  tips.CanvasObj->layer = engine::SortingLayer::UILayer;
  ui::AddRect(object, "Button", {.size = {8000, 8000}})
      .Object()
      .Add<engine::BoxCollider>();  // any press closes it
}

}  // namespace

void AddRewardTips(engine::Templates& templates) {
  const std::pair<std::string_view, int> bubbles[] = {
      {Configure::SeasonTips1(), 1},      {Configure::SeasonTips3(), 3},    {Configure::SeasonTips5(), 5},
      {Configure::DailyTaskTips3(), 3},   {Configure::DailyTaskTips4(), 4}, {Configure::DailyTaskTips5(), 5},
      {Configure::PuzzleCollectTips(), 4}};
  for (const auto& bubble : bubbles) {
    templates.Add(std::string(bubble.first),
                  [slots = bubble.second](SceneObject& object) { BuildRewardTips(object, slots); });
  }
}
