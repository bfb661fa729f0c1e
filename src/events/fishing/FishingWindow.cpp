#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "engine/ui/ScrollView.h"
#include "events/fishing/GeoCachingItemData.h"
#include "events/fishing/GeocachingTask.h"
#include "events/fishing/InfiniteScrollView.h"
#include "shop/windows/ShopParts.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;

namespace {

void AddPond(GeocachingTask& task, engine::Image& panel) {
  const engine::Vec2 size{GeoCachingItemData::kSize.x, 1040};
  engine::Image& pond = AddPicture(panel, "Pond", {.at = {0, 46}, .size = size}, "fishing/pond");
  SceneObject& list = ui::AddScrollView(pond, "List", ui::Filling()).Object();
  engine::ListView& view = list.Add<engine::ListView>();
  view.cell = GeoCachingItemData::kSize;
  task.scrollView = list.Add<InfiniteScrollView>();
  task.scrollView->list = view;
  AddPicture(pond, "Rim", ui::Filling(-10), "fishing/rim");
}

engine::Text& AddClock(const ui::Parent& parent, std::string_view name, const ui::Place& place) {
  engine::Image& well = AddWell(parent, name, place);
  AddPicture(well, "Clock", {.anchor = ui::kLeft, .at = {34, 0}, .size = {56, 56}}, "ui/clock");
  return AddFigure(well, "Time", {.anchor = ui::kAll, .at = {26, 0}, .size = {-80, -10}}, 38);
}

void AddAnswers(GeocachingTask& task, engine::Image& panel) {
  AnimatedButton& watch = AddVideoButton(
      panel, "WatchBtn", {.anchor = ui::kBottom, .at = {-215, 130}, .size = {410, 150}}, "IDS_GEOCACHING_3");
  watch.onClick.Add(&task, &GeocachingTask::OnWatchBtn);
  task.WatchBtn = watch.Object();
  task.Watch_text = watch.Object().GetInChildren<LocalizationText>(true);
  task.WatchBtnNowIcon =
      AddPicture(watch, "Ready", {.anchor = ui::kTopRight, .at = {-16, -12}, .size = {48, 48}}, "ui/badge")
          .Object();
  task.WatchText_time = AddClock(watch, "Rest", {.anchor = ui::kTop, .at = {0, 18}, .size = {220, 62}});
  task.WatchBtnLoadIcon = task.WatchText_time->Object().Parent();

  const PriceButton all =
      AddMoneyButton(panel, "CatchAllBtn", {.anchor = ui::kBottom, .at = {215, 130}, .size = {410, 150}});
  all.button.onClick.Add(&task, &GeocachingTask::OnShopBtn);
  task.ShopBtn = all.button.Object();
  task.nowMoney = all.price;
  engine::Image& offer = AddWell(all.button, "Offer", {.anchor = ui::kTop, .at = {0, 18}, .size = {390, 62}});
  AddWords(offer, "All", {.at = {-66, 0}, .size = {240, 52}}, "IDS_GEOCACHING_5", 34);
  task.oldMoney = AddFigure(offer, "OldPrice", {.at = {115, 0}, .size = {130, 52}}, 34);
  ui::AddImage(*task.oldMoney, "Stroke", {.size = {124, 5}}, {}, engine::Color::Rgb(0xff4d5e))
      .Object()
      .SetLocalRotation(8);

  task.AllBtn = AddWords(panel, "AllBtn", {.anchor = ui::kBottom, .at = {0, 150}, .size = {820, 170}},
                         "IDS_GEOCACHING_6", 48)
                    .Object();
}

void BuildFishing(SceneObject& window) {
  GeocachingTask& task = window.Add<GeocachingTask>();
  engine::Image& panel = BuildWindow(window, {.title = "IDS_GEOCACHING_1", .size = {960, 1560}});
  task.AllGlod_text = AddLabel(panel, "Round", {.anchor = ui::kTop, .at = {-245, -150}, .size = {350, 64}},
                               {}, {.size = 44, .outlineWidth = 5});
  engine::Image& loot = AddWell(panel, "Loot", {.anchor = ui::kTop, .at = {50, -150}, .size = {170, 68}});
  AddPicture(loot, "Coins", {.anchor = ui::kLeft, .at = {34, 0}, .size = {56, 56}}, "ui/coins");
  task.AllGlod = AddFigure(loot, "All", {.anchor = ui::kAll, .at = {26, 0}, .size = {-70, -10}}, 38);
  task.activityTime = AddClock(panel, "Week", {.anchor = ui::kTop, .at = {290, -150}, .size = {280, 68}});
  AddPond(task, panel);
  AddAnswers(task, panel);
  task.MaskIcon = Hidden(ui::AddImage(panel, "MaskIcon", ui::Filling(40), {}, engine::Color::Rgb(0, 0.004f)));
}

}  // namespace

void AddFishingTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::Geocaching()), BuildFishing);
}
