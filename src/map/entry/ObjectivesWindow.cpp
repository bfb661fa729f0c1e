#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "events/silver/SilverManager.h"
#include "events/snail/SnailRacingData.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/drop_itemControl.h"
#include "map/MapWindows.h"
#include "map/Templates.h"
#include "map/bars/MapSwitches.h"
#include "map/entry/BeginBoosterControl.h"
#include "map/entry/ObjectivesNewControl.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;
using engine::Image;
using engine::Motion;

namespace {

struct Variant {
  std::string_view path;
  const char* panel;
  const char* badge = "ui/pirate_flag";  // in place of the stars
  bool hasStars = true;
  void (*dress)(Image& badge) = nullptr;
};

void ShowBalloonsLeft(Image& badge) {
  badge.sprite = "ui/balloons_" + std::to_string(Configure::instance()->GetSnailRacingData().BalloonCount);
}

constexpr Variant kVariants[] = {
    {MapWindows::kObjectives, "ui/window_panel"},
    {Configure::LevelDifficulty(), kHardPanel},
    {Configure::LevelDragon(), "ui/window_panel", "ui/balloons_3", false, ShowBalloonsLeft},
    {Configure::ObjectivesNew_SilverCoin(), "ui/window_panel", "map/silver_chest", false,
     SilverManager::ShowChosenChest},
    {Configure::LevelPirateBoss(), kHardPanel},
};

// --- The level ---

// Over a lost level the dragon has their place.
void AddStars(Image& panel, ObjectivesNewControl& control, const Variant& variant) {
  engine::UiRect& top = ui::AddRect(panel, "Top", {.anchor = ui::kTop, .at = {0, 150}});
  top.Object().SetActive(!GameManager::current);
  Image& badge = AddPicture(top, "Badge", {.at = {0, 20}, .size = {200, 200}}, variant.badge);
  control.PirateKingPic = badge.Object();
  if (variant.dress) variant.dress(badge);
  if (!variant.hasStars) return;
  engine::UiRect& row = ui::AddRect(top, "Stars", {});
  control.StarPic = row.Object();
  for (const float side : {-1.f, 0.f, 1.f}) {
    const float size = side == 0 ? 200 : 160;
    Image& socket = AddPicture(
        row, "Socket", {.at = {side * 190, side == 0 ? 34.f : 0}, .size = {size, size}}, "ui/star_empty");
    socket.Object().SetLocalRotation(-12 * side);
    SceneObject& coins = Hidden(AddPicture(socket, "Coins", {.at = {0, -6}, .size = {62, 62}}, "ui/coin"));
    control.starToGold.emplace_back(coins);
    control.Stars.emplace_back(AddPicture(socket, "Star", ui::Filling(-3), "ui/star_full").Object());
  }
}

void AddTargets(Image& panel, ObjectivesNewControl& control) {
  AddWords(panel, "ClearThese", {.anchor = ui::kTop, .at = {0, -150}, .size = {760, 70}},
           "IDS_LEVEL_CLEAR_THESE", 48);
  Image& well = AddWell(panel, "Targets", {.anchor = ui::kTop, .at = {0, -305}, .size = {780, 220}});
  SceneObject& row = ui::AddRect(well, "Row", {.size = {540, 100}}).Object();
  row.Add<engine::RowLayout>();
  row.SetLocalScale(1.8f);
  control.TargetListObj = row;
  for (const char* sprite : {"", "", "", "", "jewels/fruit", "puzzles/icon"}) {
    engine::UiRect& slot = ui::AddRect(row, "Target", {.size = {124, 100}});
    FruitCounter& counter = slot.Object().Add<FruitCounter>();
    counter.TargetImage = AddPicture(slot, "Picture", {.size = {90, 90}}, sprite);
    counter.TargetImage->keepsShape = true;
    control.TargetList.emplace_back(counter);
  }
}

void AddDrop(Image& panel, ObjectivesNewControl& control) {
  Image& plate = AddPicture(panel, "Drop", {.anchor = ui::kTopRight, .at = {-70, -215}, .size = {150, 150}},
                            "ui/button_round");
  auto& drop = plate.Object().Add<drop_itemControl>();
  drop.dropIcon = {"ui/festival", "ui/crown", "ui/crown", "ui/card"};
  engine::UiRect& both = ui::AddRect(plate, "Items", {});
  both.Object().Add<engine::RowLayout>();
  drop.ItemObj = both.Object();
  drop.Icon = AddPicture(both, "Season", {.size = {100, 100}}, drop.dropIcon[0]);
  drop.NumText = AddFigure(*drop.Icon, "Count", {.at = {0, -56}, .size = {130, 56}}, 46);
  drop.SeasonItem = Hidden(*drop.Icon);
  drop.CollectItem = Hidden(AddPicture(both, "Collect", {.size = {100, 100}}, "ui/festival"));
  control.dropObj = drop;
}

// --- The boosters ---

BeginBoosterControl& AddBooster(Image& panel, ObjectivesNewControl& control, int index) {
  static const engine::ClipTable nods = {
      {.name = "Down_PropTips", .length = 0.45, .motion = {Motion::Squash(0.2f)}}};
  constexpr ui::Place kCorner{.anchor = ui::kBottomRight, .at = {-18, 22}, .size = {76, 76}};
  constexpr ui::Place kBelow{.anchor = ui::kBottom, .at = {0, -4}, .size = {190, 56}};
  const float x = 250 * static_cast<float>(index - 1);
  engine::Button& button =
      ui::AddButton(panel, "Booster" + std::to_string(index + 1),
                    {.anchor = ui::kTop, .at = {x, -630}, .size = {204, 204}}, {.sprite = "ui/booster_slot"});
  button.flips = true;
  button.onClick.Add(&control, [&control, index] { control.SlotClick(index); });
  auto& booster = button.Object().Add<BeginBoosterControl>();
  booster.Index = index;
  booster.ChooseItemBgPic = button.Get<Image>();
  booster.Icon = AddPicture(button, "Icon", ui::Filling(30), Configure::instance()->GetItemRes(6 + index));
  booster.Icon->Object().Add<Animator>().Use(nods);
  booster.ResOpen = AddPicture(button, "Lock", ui::Filling(54), "ui/lock").Object();
  Image& bubble = AddPicture(button, "Count", kCorner, "ui/badge");
  booster.ChooseItemNumPic = bubble.Object();
  booster.ChooseItemText = AddFigure(bubble, "Text", ui::Filling(8), 44);
  booster.ChooseItemAddPic = AddPicture(button, "Add", kCorner, "map/add").Object();
  booster.ChooseItemOkPic =
      AddPicture(button, "Check", {.anchor = ui::kTopRight, .at = {-20, -22}, .size = {92, 92}}, "ui/check")
          .Object();
  Image& time = AddPlate(button, "Time", kBelow);
  booster.TimeLimitObj = time.Object();
  booster.TimeLimitText = AddFigure(time, "Text", ui::Filling(6), 36);
  Image& free = AddPlate(button, "Free", kBelow);
  AddLabel(free, "Text", {.size = {160, 48}}, "IDS_CONTINUE_FREE", {.size = 36, .outlineWidth = 4});
  booster.isTenFreeImage = free.Object();
  return booster;
}

// --- The way in ---

// Play catches the eye once the window stands, and then breathes.
class ObjectivesNewButtonEffectControl : public Component {
 public:
  Look<Animator> buttonAni;
  void PlayNext() { buttonAni->Play("levellost_2"); }
};

void LetBeckon(SceneObject& button) {
  static const engine::ClipTable clips = {
      {.name = "levellost_1",
       .length = 0.7,
       .motion = {Motion::Pop(1.06f)},
       .events = {{0.7, engine::Call(&ObjectivesNewButtonEffectControl::PlayNext)}}},
      {.name = "levellost_2", .length = 1.6, .loop = true, .motion = {Motion::Breathe(0.02f)}}};
  button.Add<ObjectivesNewButtonEffectControl>().buttonAni = button.Add<Animator>().Use(clips, "levellost_1");
}

constexpr ui::Place kFoot{.anchor = ui::kBottom, .at = {0, 150}};

// On Play's corners: the win streak, and lives that cost nothing.
std::pair<Look<Image>, Look<SceneObject>> AddMarks(AnimatedButton& play) {
  Image& streak = AddPicture(play, "Streak", {.anchor = ui::kTopLeft, .at = {30, -22}, .size = {130, 130}},
                             "ui/streak_1");
  Image& heart =
      AddPicture(play, "Lives", {.anchor = ui::kTopRight, .at = {-26, -20}, .size = {96, 96}}, "ui/heart");
  AddPicture(heart, "Endless", {.at = {0, 5}, .size = {70, 70}}, "shop/endless");
  return {streak, heart.Object()};
}

void AddPlay(Image& panel, ObjectivesNewControl& control) {
  engine::UiRect& plain = ui::AddRect(panel, "StarBtnObj", kFoot);
  AnimatedButton& play = AddGoldButton(plain, "PlayBtn", {.size = {680, 170}}, "IDS_PLAY");
  play.onClick.Add(&control, &ObjectivesNewControl::PlayGameClick);
  LetBeckon(plain.Object());
  control.StarBtnObj = plain.Object();
  control.StartBtn = play;
  control.PlayBtnText = play.Object().Child("Text");
  control.PlayBtnText1 =
      Hidden(AddLabel(play, "Again", {.anchor = ui::kAll, .at = {0, 6}, .size = {-48, -48}},
                      "IDS_LEVEL_TRY_AGAIN", {.size = 64, .outlineWidth = 7}));
  std::tie(control.WinBuffPic, control.InfiniteLifeObj) = AddMarks(play);
  Image& heart = AddPicture(play, "LivesLeft",
                            {.anchor = ui::kTopRight, .at = {-26, -20}, .size = {124, 124}}, "ui/heart");
  control.livesLeft = AddFigure(heart, "Count", {.at = {0, 6}, .size = {90, 90}}, 64);
  heart.Object().SetActive(false);
  control.GuideHand = AddPointingHand(plain, "GuideHand", {250, -10});
}

void AddPlayWithVideo(Image& panel, ObjectivesNewControl& control) {
  constexpr float kWidth = 780, kGap = 20;
  engine::UiRect& both = ui::AddRect(panel, "PlayGameADBtn", kFoot);
  control.PlayGameADBtn = Hidden(both);
  auto& forms = both.Object().Add<ab_s5_level_playad>();
  forms.WinBuffRes = control.WinBuffRes;
  const auto add = [&](Look<SceneObject>& form, float videoWidth, float videoSide) {
    const float playWidth = kWidth - kGap - videoWidth;
    form = Hidden(ui::AddRect(both, "Form", {}));
    AnimatedButton& video = AddVideoButton(
        *form, "VideoPlayBtn", {.at = {videoSide * (kWidth - videoWidth) / 2, 0}, .size = {videoWidth, 170}},
        "IDS_LEVEL_VIDEO_GIFT");
    video.Object().Child("Text")->Get<engine::Text>()->wraps = true;
    video.onClick.Add(&control, &ObjectivesNewControl::PlayGameClickByAd);
    AnimatedButton& play = AddGoldButton(
        *form, "SmallPlayBtn", {.at = {-videoSide * (kWidth - playWidth) / 2, 0}, .size = {playWidth, 170}},
        "IDS_PLAY");
    play.onClick.Add(&control, &ObjectivesNewControl::PlayGameClick);
    return AddMarks(play);
  };
  std::tie(control.WinBuffPic2, control.InfiniteLifeObj2) = add(forms.BaseVersion, 380, 1);
  for (const auto& [streak, heart] : {add(forms.A_Version, 470, 1), add(forms.B_Version, 380, -1)}) {
    forms.WinBuffPic.push_back(streak);
    forms.InfiniteLifeObj.push_back(heart);
  }
}

// The piece that a video has brought.
void AddVideoGift(SceneObject& window, ObjectivesNewControl& control) {
  static const engine::ClipTable clips = {{.name = "Show", .length = 0.4, .motion = {Motion::ScaleIn()}}};
  Image& dark = ui::AddImage(window, "AdEffect", ui::Filling(), {}, engine::Color::Rgb(0x0b0628, 0.7f));
  AddRays(dark, {}, 900);
  control.AdItemObj = AddPicture(dark, "Item", {.size = {320, 320}}, "jewels/orb");
  control.AdItemObj->Object().Add<Animator>().Use(clips, "Show");
  control.AdItemIconRes = {"jewels/orb", "jewels/common_line_lying", "jewels/common_bomb"};
  control.AdEffectObj = Hidden(dark);
}

// A lesson darkens all but the boosters and Play, also what stands out over the panel's edge.
void AddMask(Image& panel, ObjectivesNewControl& control) {
  constexpr float kAnyScreen = 6000;
  Image& dark = ui::AddImage(panel, "Mask", {.size = {kAnyScreen, kAnyScreen}}, {},
                             engine::Color::Rgb(0x0b0628, 0.55f));
  dark.catchesTouches = false;
  control.MaskPic = Hidden(dark);
}

void Build(SceneObject& window, const Variant& variant) {
  ObjectivesNewControl& control = window.Add<ObjectivesNewControl>();
  control.transition = window.Add<SceneTransition>();
  control.shoppropPopup = window.Add<PopupOpener>();
  control.shoppropPopup->popupPrefab = Configure::ShopProp();
  control.WinBuffRes = {"ui/streak_1", "ui/streak_2", "ui/streak_3"};
  Image& panel = BuildWindow(
      window,
      {.title = "IDS_LEVEL_NUMBER", .size = {900, 1040}, .panel = variant.panel, .backCloses = false});
  engine::UiRect::Of(panel.Object())->place.at = {0, -70};
  control.LevelNumberText = panel.Object().Child("TitlePlate/Title")->Get<LocalizationText>();
  engine::Button& cross = *panel.Object().Child("CloseBtn")->Get<engine::Button>();
  cross.onClick.Clear();
  cross.onClick.Add(&control, &ObjectivesNewControl::Close);

  AddStars(panel, control, variant);
  AddTargets(panel, control);
  AddDrop(panel, control);
  AddMask(panel, control);
  AddWords(panel, "Boosters", {.anchor = ui::kTop, .at = {0, -475}, .size = {760, 70}},
           "IDS_LEVEL_CHOOSE_BOOSTERS", 48);
  for (int index = 0; index < ObjectivesNewControl::kBoosters; ++index)
    control.Boosters.at(static_cast<std::size_t>(index)) = AddBooster(panel, control, index);
  AddPlay(panel, control);
  AddPlayWithVideo(panel, control);
  AddVideoGift(window, control);
}

}  // namespace

void AddObjectivesWindows(engine::Templates& templates) {
  for (const Variant& variant : kVariants)
    templates.Add(std::string(variant.path), [&variant](SceneObject& window) { Build(window, variant); });
}
