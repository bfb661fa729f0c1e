#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "map/Templates.h"
#include "map/hard/HardLevelLists.h"
#include "map/hard/Haunt.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;
using engine::Image;
using Cell = HardLevelMoreBoxBtnControl;

namespace {

constexpr engine::Vec2 kWindow{980, 1560}, kChapter{860, 232}, kChest{280, 270};

void AddChest(const ui::Parent& parent, Cell& cell, engine::Vec2 at, float size) {
  const ui::Place place{.at = at, .size = {size, size}};
  cell.OpenObj = Hidden(AddPicture(parent, "OpenObj", place, {}));
  cell.PassedObj = Hidden(AddPicture(parent, "PassedObj", place, {}));
  cell.ClosedObj = Hidden(AddPicture(parent, "ClosedObj", place, {}));
  cell.ClosedObj->Get<Image>()->color = engine::Color::Rgb(0x7068a8);
  AddPicture(*cell.OpenObj, "Ghost", {.at = {size * 0.34f, size * 0.3f}, .size = {size / 2, size / 2}},
             "hard/ghost_1");
  cell.StarObj = AddStarsLeft(parent, at + engine::Vec2{size * 0.36f, size * 0.3f});
}

void BuildChest(SceneObject& object) {
  engine::UiRect::Ensure(object).place = {.size = kChest};
  auto& cell = object.Add<Cell>();
  object.Add<engine::Button>().onClick.Add(&cell, &Cell::ClickHardLevel);
  AddChest(object, cell, {0, 30}, 190);
  AddPicture(*cell.ClosedObj, "Lock", {.at = {0, -24}, .size = {76, 76}}, "ui/lock");
  Image& plate = ui::AddImage(object, "Plate", {.at = {0, -88}, .size = {140, 60}}, "map/plate");
  cell.id = AddFigure(plate, "Number", {.size = {110, 54}}, 40);
}

void AddStarBar(SceneObject& object, Cell& cell) {
  engine::Slider& bar = ui::AddSlider(object, "Stars", {.at = {50, -36}, .size = {330, 56}});
  AddPicture(bar, "Star", {.anchor = ui::kLeft, .at = {4, 2}, .size = {84, 84}}, "ui/star_full");
  cell.StarText = AddFigure(bar, "Count", {.at = {14, 0}, .size = {240, 52}}, 38);
  cell.StarBar = bar;
  cell.StarsObj = bar.Object();
}

void BuildChapter(SceneObject& object) {
  engine::UiRect::Ensure(object).place = {.size = kChapter};
  auto& cell = object.Add<Cell>();
  auto& button = object.Add<engine::Button>();
  button.quiet = true;
  button.onClick.Add(&cell, &Cell::Click);
  Image& dim = ui::AddImage(object, "LockBg", ui::Filling(4), "shop/card_violet");
  dim.color = engine::Color::Rgb(0x8078b0);
  cell.LockBg = dim.Object();
  cell.CollectBg = ui::AddImage(object, "CollectBg", ui::Filling(4), "shop/card_violet").Object();
  cell.CollectedBg = ui::AddImage(object, "CollectedBg", ui::Filling(4), "shop/card_teal").Object();

  cell.MapSp = AddPicture(object, "MapSp", {.at = {-284, 3}, .size = {216, 162}}, {});
  ui::AddImage(*cell.MapSp, "Frame", ui::Filling(-14), "hard/frame");
  for (int i = 0; i <= 16; ++i) cell.MapSmallRes.push_back("hard/chapter_" + std::to_string(i));
  cell.LockPic = AddPicture(*cell.MapSp, "LockPic", {.size = {84, 84}}, "ui/lock").Object();
  cell.ParkKingBg =
      AddWords(object, "ParkKingBg", {.at = {110, 0}, .size = {500, 100}}, "IDS_COMMON_PIRATEKING_WIN_1", 52)
          .Object();
  cell.LevelText = AddLabel(object, "LevelText", {.at = {44, 48}, .size = {380, 64}}, "IDS_LEVEL_NUMBER",
                            {.size = 44, .outlineWidth = 5});
  AddStarBar(object, cell);
  AddChest(object, cell, {320, 4}, 144);
  cell.id = nullptr;
}

void BuildChapters(SceneObject& window) {
  auto& control = window.Add<HardLevelMoreControl>();
  Image& panel = BuildWindow(window, {.title = "IDS_MAP_CHAPTERS", .size = kWindow});
  Image& well = AddWell(panel, "Well", {.at = {0, 40}, .size = {890, 1250}});
  SceneObject& list = ui::AddScrollView(well, "List", {.size = {kChapter.x, 1230}}).Object();
  list.Add<engine::ListView>().cell = kChapter;
  list.Add<HardLevelList>().item = BuildChapter;
  AddVioletButton(panel, "ChestsBtn", {.anchor = ui::kBottom, .at = {-165, 115}, .size = {510, 128}},
                  "IDS_HARD_CHESTS")
      .onClick.Add(&control, &HardLevelMoreControl::HardLevelWin);
  AddVioletButton(panel, "TaskBtn", {.anchor = ui::kBottom, .at = {265, 115}, .size = {310, 128}},
                  "IDS_MAP_TASKS")
      .onClick.Add(&control, &HardLevelMoreControl::TaskBtn);
}

void BuildChests(SceneObject& window) {
  auto& control = window.Add<HardLevelMoreBoxControl>();
  Image& panel = BuildWindow(window, {.title = "IDS_HARD_CHESTS", .size = kWindow, .panel = kHardPanel});
  AddWords(panel, "Text", {.anchor = ui::kTop, .at = {0, -160}, .size = {820, 120}}, "IDS_HARD_CHESTS_TEXT",
           42);
  Image& well = AddWell(panel, "Well", {.at = {0, -90}, .size = {890, 1260}});
  control.Content = ui::AddScrollView(well, "List", {.size = {3 * kChest.x, 1240}}).content;
  auto& grid = control.Content->Object().Add<engine::GridLayout>();
  grid.cell = kChest;
  grid.columns = 3;
  grid.growsTall = true;
  control.LevelBtnTemplate = BuildChest;
}

}  // namespace

void AddHardLevelLists(engine::Templates& templates) {
  templates.Add(std::string(Configure::HardLevelMore()), BuildChapters);
  templates.Add(std::string(Configure::HardLevelMoreBox()), BuildChests);
}
