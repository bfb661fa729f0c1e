#include "core/sound/SoundManager.h"
#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "map/settings/IconSideType.h"
#include "map/settings/SystemHeadControl.h"
#include "map/settings/TipBubble.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;
using engine::Image;

namespace {

// More than 15 stand closer. There is one frame more than faces.
struct Grid {
  engine::Vec2 cell;
  int columns;
  float size;
};
constexpr Grid FormFor(std::size_t count) {
  return count > 15 ? Grid{{142, 178}, 6, 112} : Grid{{166, 178}, 5, 148};
}
constexpr Grid kFaces = FormFor(IconSideType::kIds.size()), kFrames = FormFor(IconSideType::kIds.size() + 1);

void AddPreview(Image& panel, SystemHeadControl& editor) {
  engine::UiRect& portrait =
      ui::AddRect(panel, "Portrait", {.anchor = ui::kTop, .at = {-280, -260}, .size = {210, 210}});
  portrait.Object().Add<IconAndSideControl>();
  editor.CurIconObj = ui::AddRect(portrait, "Icon", ui::Filling()).Object();
  editor.CurSideObj = ui::AddRect(portrait, "Side", ui::Filling()).Object();
}

void AddNameField(Image& panel, SystemHeadControl& editor) {
  AddWords(panel, "NameTitle", {.anchor = ui::kTop, .at = {150, -180}, .size = {520, 60}}, "IDS_PROFILE_NAME",
           40);
  engine::TextInput& field =
      ui::AddTextInput(panel, "NameEdit", {.anchor = ui::kTop, .at = {150, -280}, .size = {540, 120}});
  field.limit = SystemHeadControl::kLongestName + 10;  // who writes too much is told so
  field.label->style.size = 52;
  field.onSubmitted.Add(&editor, [&editor](const std::string&) { editor.NameEditClick(); });
  AddPicture(field, "Pencil", {.anchor = ui::kTopRight, .at = {-14, -8}, .size = {68, 68}}, "profile/pencil");
  editor.NameEdit = field;
}

template <class Choice>
void AddCell(engine::UiRect& grid, const std::string& name, int id, const std::string& path, float size) {
  engine::UiRect& cell = ui::AddRect(grid, name + std::to_string(id), {});
  auto& choice = cell.Object().Add<Choice>();
  auto& toggle = cell.Object().Add<engine::Toggle>();
  toggle.mark = Hidden(AddPicture(cell, "Mark", {.size = {size + 30, size + 30}}, "ui/booster_slot_armed"));
  Image& holder = AddPicture(cell, "Holder", {.size = {size, size}}, "profile/nobody");
  engine::Instantiate(path, {.parent = &holder.Object()});
  toggle.onChanged.Add(&choice, [&choice](bool on) { choice.OnClick_Toggle(on); });
  choice.Id = id;
  choice.ToggleBtn = toggle;
  choice.LockObj = AddPicture(cell, "Lock", {.at = {48, -48}, .size = {64, 64}}, "ui/lock").Object();
}

engine::UiRect& AddGrid(Image& well, std::string_view name, const Grid& form) {
  engine::UiRect& grid = ui::AddRect(well, name, ui::Filling());
  auto& layout = grid.Object().Add<engine::GridLayout>();
  layout.cell = form.cell;
  layout.columns = form.columns;
  layout.hold = {0.5f, 0.5f};
  grid.Object().Add<engine::ToggleGroup>();
  return grid;
}

engine::Toggle& AddTab(engine::UiRect& tabs, std::string_view name, float x, std::string_view key,
                       std::function<void()> show) {
  engine::Toggle& tab = ui::AddToggle(tabs, name, {.at = {x, 0}, .size = {420, 116}},
                                      {.sprite = "ui/button_violet", .mark = "ui/button_green"});
  AddWords(tab, "Text", ui::Filling(24), key);
  tab.onChanged.Add([show = std::move(show)](bool on) {
    if (on) show();
  });
  return tab;
}

void AddChoices(Image& panel, SystemHeadControl& editor) {
  Image& well = AddWell(panel, "Well", {.anchor = ui::kTop, .at = {0, -830}, .size = {870, 580}});
  engine::UiRect& faces = AddGrid(well, "Faces", kFaces);
  engine::UiRect& frames = AddGrid(well, "Frames", kFrames);
  for (const int id : IconSideType::kIds) {
    AddCell<HeadIconControl>(faces, "Face", id, Configure::PersonIcon(id), kFaces.size);
    AddCell<HeadSideControl>(frames, "Frame", id, Configure::PersonSide(id), kFrames.size);
  }
  AddCell<HeadSideControl>(frames, "Frame", IconSideType::kPiggyFrame,
                           Configure::PersonSide(IconSideType::kPiggyFrame), kFrames.size);
  editor.IconObj = editor.IconList = faces.Object();
  editor.SideObj = editor.SideList = frames.Object();

  engine::UiRect& tabs = ui::AddRect(panel, "Tabs", {.anchor = ui::kTop, .at = {0, -470}});
  tabs.Object().Add<engine::ToggleGroup>();
  AddTab(tabs, "IconTab", -218, "IDS_PROFILE_FACE", [&editor] { editor.ToggleIcon(); }).Set(true);
  AddTab(tabs, "SideTab", 218, "IDS_PROFILE_FRAME", [&editor] { editor.ToggleSide(); });
}

}  // namespace

void BuildProfileWindow(SceneObject& window) {
  constexpr ui::Place kOk{.anchor = ui::kBottom, .at = {0, 135}, .size = {440, 150}};
  auto& editor = window.Add<SystemHeadControl>();
  Image& panel = BuildWindow(window, {.title = "IDS_PROFILE", .size = {960, 1360}});
  AddPreview(panel, editor);
  AddNameField(panel, editor);
  AddChoices(panel, editor);

  AnimatedButton& ok = AddGoldButton(panel, "OkBtn", kOk, "IDS_COMMON_CONFIRM");
  ok.onClick.Add(&editor, [&editor] {
    SoundManager::current()->ButtonClickAudio();
    editor.OkClick();
  });
  editor.OkBtn = ok.Object();
  AnimatedButton& greyed = AddGoldButton(panel, "OkGrayBtn", kOk, "IDS_COMMON_CONFIRM");
  greyed.Get<Image>()->grey = true;
  greyed.interactable = false;
  editor.OkGrayBtn = Hidden(greyed);

  const TipBubble tip =
      AddTipBubble(panel, "NameTips", {.anchor = ui::kTop, .at = {150, -150}, .size = {600, 150}}, "NameTip");
  editor.NameTips = tip.object;
  editor.NameTipsText = tip.text;
}
