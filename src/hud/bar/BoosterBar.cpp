#include <array>
#include <string>

#include "core/text/Label.h"
#include "core/widgets/Button.h"
#include "engine/motion/Collider.h"
#include "engine/ui/Build.h"
#include "hud/bar/Bars.h"
#include "hud/bar/BoardEdges.h"
#include "hud/bar/Header.h"
#include "hud/bar/LockTips.h"

namespace ui = engine::ui;
using engine::Motion;

namespace {

struct Booster {
  const char *name, *picture, *lock;
};

// The bar's tap table knows these names.
constexpr std::array<Booster, Header::kBoosters> kBoosters = {
    Booster{"Lightening", "ui/hammer", "LockBg1"},
    {"SilverBooster", "jewels/common_line_lying", "LockBg2"},
    {"GoldBooster", "jewels/common_bomb", "LockBg3"},
    {"Storm", "ui/shuffle", "LockBg5"},
    {"FiveMoves", "ui/five_moves", "LockBg6"},
};

const engine::ClipTable& BadgeClips() {
  static const engine::ClipTable clips = {
      {.name = "Down_PropTips", .length = 0.5, .motion = {Motion::Pop(1.5f)}},
  };
  return clips;
}

// Draws an element and all below it in a place of its own among the bars.
engine::Canvas& AddLayer(const ui::Parent& element, int order) {
  engine::Canvas& canvas = element.object.Add<engine::Canvas>();
  canvas.overrides = true;
  canvas.layer = kBarLayer;
  canvas.order = order;
  return canvas;
}

// A part of a slot that is hidden at first.
engine::Image& AddHidden(const ui::Parent& slot, std::string_view name, const ui::Place& place,
                         std::string picture) {
  engine::Image& image = ui::AddImage(slot, name, place, std::move(picture));
  image.Object().SetActive(false);
  return image;
}

Look<engine::Text> AddSlot(Header& header, engine::UiRect& down, LockTips& tips, int i) {
  const Booster& booster = kBoosters.at(i);
  const float x = -428 + 178 * static_cast<float>(i);
  engine::Image& slot =
      ui::AddImage(down, "Slot" + std::to_string(i),
                   {.anchor = ui::kBottom, .at = {x, 170}, .size = {160, 160}}, "ui/booster_slot");
  header.PropMask.at(i) = AddLayer(slot, kArmedSlot);
  header.PropMask.at(i)->overrides = false;  // until it is armed
  header.DownHardIcon.emplace_back(AddHidden(slot, "Hard", ui::Filling(), "hard/slot").Object());
  header.BoosterChooseBg.at(i) =
      AddHidden(slot, "ChooseBg", {.size = {188, 188}}, "ui/booster_slot_armed").Object();

  SceneObject& icon =
      ui::AddImage(slot, booster.name, {.at = {0, 6}, .size = {108, 108}}, booster.picture).Object();
  icon.Add<engine::BoxCollider>().size = {176, 176};
  icon.Add<Button>();
  header.Boosters.at(i) = icon;

  constexpr ui::Place kCorner{.at = {58, -58}, .size = {72, 72}};
  engine::UiRect& number = ui::AddRect(slot, "Num", kCorner);
  header.BoosterNumObj.at(i) = number.Object();
  engine::Image& badge = ui::AddImage(number, "Digits", ui::Filling(), "ui/badge");
  badge.Object().Add<Animator>().Use(BadgeClips());
  header.BoosterDigits.at(i) = badge.Object();
  engine::Text& count = ui::AddText(badge, "Count", ui::Filling(12), "", {.size = 42});

  engine::Image& add = AddHidden(slot, "Add", kCorner, "ui/badge");
  ui::AddImage(add, "Plus", ui::Filling(18), "ui/plus");
  header.BoosterAdd.at(i) = add.Object();

  engine::Image& lock = AddHidden(slot, booster.lock, ui::Filling(), "ui/booster_slot");
  lock.Object().Add<engine::BoxCollider>();
  ui::AddImage(lock, "Lock", ui::Filling(34), "ui/lock");
  header.BoosterLocks.at(i) = lock.Object();
  tips.ChooseItemBgPic.at(i) = slot.Object();
  return count;
}

void AddLandShade(Header& header) {
  constexpr engine::Color kDark = engine::Color::Rgb(0x0a0620);
  engine::Canvas& shade = AddLayer(ui::AddRect(header, "Shade", ui::Filling()), kBehindBoard);
  shade.layer = engine::SortingLayer::Default;
  engine::Image& sheet = ui::AddImage(shade, "Sheet", ui::Filling(), {}, kDark);
  sheet.catchesTouches = false;
  sheet.Object().SetActive(false);
  shade.Object().Add<LandShade>().sheet = sheet.Object();
}

// A tap beside the board puts the booster away.
AroundBoard& AddMask(Header& header) {
  engine::UiRect& mask = ui::AddRect(header, "Mask", ui::Filling());
  AroundBoard& around = mask.Object().Add<AroundBoard>();
  engine::Canvas& taps = AddLayer(ui::AddRect(mask, "Taps", ui::Filling()), kBars - 1);
  for (Ref<engine::UiRect>& side : around.sides) {
    side = ui::AddRect(taps, "MaskBg", {.anchor = ui::kBottomLeft, .pivot = {}});
    side->Object().Add<engine::BoxCollider>();
  }

  mask.Object().SetActive(false);
  header.MaskBgObj = mask.Object();
  return around;
}

// Below the slots: what a tap on the board will do.
SceneObject& AddInfo(Header& header, engine::UiRect& down) {
  engine::UiRect& info = ui::AddRect(down, "Info", {.anchor = ui::kBottom, .at = {0, 36}, .size = {980, 80}});
  AddLayer(info, kArmedSlot);
  header.ItemIcon = ui::AddImage(info, "Icon", {.anchor = ui::kLeft, .at = {50, 0}, .size = {80, 80}},
                                 kBoosters[0].picture);
  header.ItemInfo =
      ui::AddText(info, "Text", {.at = {50, 0}, .size = {850, 80}}, "", {.size = 42, .outlineWidth = 5});
  info.Object().SetActive(false);
  return info.Object();
}

// At the end of the row, where no board reaches.
void AddPauseButton(Header& header, engine::UiRect& down) {
  static const engine::ClipTable clips = {
      {.name = "Push_Gear\u200C", .length = 0.3, .motion = {Motion::Spin(0.25f)}},
      {.name = "Push_Gear\u200C 1", .length = 0.3, .motion = {Motion::Spin(-0.25f)}},
  };
  engine::Image& button = ui::AddImage(
      down, "Pause", {.anchor = ui::kBottom, .at = {456, 170}, .size = {116, 116}}, "ui/button_round");
  button.Object().Add<engine::Canvas>();
  button.Object().Add<engine::BoxCollider>().size = {140, 140};
  engine::Image& gear = ui::AddImage(button, "Gear", ui::Filling(23), "ui/gear");
  header.PauseBtn = button.Object();
  header.PauseBtnAnim = gear.Object().Add<Animator>().Use(clips);
  header.PauseBtnAnim1 = nullptr;  // it has one wheel
}

}  // namespace

void AddBoosterBar(Header& header) {
  AddLandShade(header);
  AroundBoard& around = AddMask(header);
  engine::UiRect& down = ui::AddRect(
      header, "DownView", {.anchor = ui::kBottom, .at = {0, 54}, .size = {1080, 300}, .pivot = {0.5f, 0}});
  header.DownView = down.Object();
  around.info = AddInfo(header, down);
  LockTips& tips = down.Object().Add<LockTips>();
  std::array<Look<engine::Text>, Header::kBoosters> counts;
  for (int i = 0; i < Header::kBoosters; ++i) counts.at(i) = AddSlot(header, down, tips, i);
  header.singleAmount = counts[0];
  header.rowAmount = counts[1];
  header.columnAmount = counts[2];
  header.rainbowAmount = counts[3];
  header.ovenAmount = header.fiveMovesAmount = counts[4];
  AddPauseButton(header, down);
  for (const Look<engine::Canvas>& slot : header.PropMask) slot->Object().Add<StepsBack>();
  header.PauseBtn->Add<StepsBack>();
  header.TopView->Add<StepsBack>();

  SceneObject& free = AddHidden(down, "Free", {.size = {150, 62}}, "ui/button_green").Object();
  AddLabel(free, "Text", ui::Filling(12), "IDS_CONTINUE_FREE", {.size = 34, .outlineWidth = 4});
  AddLayer(free, kArmedSlot + 1);
  header.FreePic = free;
}
