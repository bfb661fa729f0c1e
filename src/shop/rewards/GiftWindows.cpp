#include "core/effects/WaitedClips.h"
#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "shop/rewards/GiftControl.h"
#include "shop/rewards/NewGiftControl.h"
#include "shop/rewards/RewardFlights.h"
#include "shop/rewards/StarAwardItemControl.h"

namespace ui = engine::ui;
using engine::Clip;
using engine::Motion;
using engine::Track;

namespace {

constexpr ui::Place kMainButton{.size = {560, 170}};
constexpr ui::Place kSecondButton{.at = {0, -160}, .size = {420, 110}};

// The box ducks, bursts open and settles.
Clip Opening(std::string_view name) {
  return Waited(name,
                {.tracks = {Track::Scale("Box", {{0, 0.7f}, {0.1, 1}, {0.2, 0.85f}, {0.3, 1.15f}, {0.5, 1}}),
                            Track::Turn("Box", {{0, 0}, {0.06, 7}, {0.14, -7}, {0.22, 0}})},
                 .events = {{0.22, engine::Call(&GiftControl::Reveal)}},
                 .call = engine::Call(&GiftControl::PlayAniEnd)});
}

Clip Waiting(std::string name) {
  return {.name = std::move(name),
          .length = 1.4,
          .loop = true,
          .tracks = {Track::Turn("Box", {{0, 0}, {0.1, 6}, {0.2, -6}, {0.3, 4}, {0.4, 0}, {1.4, 0}})}};
}

const engine::ClipTable& GiftClips() {
  static const engine::ClipTable clips = {
      Opening("Gift_A"),       Opening("Gift_Open1"), Opening("Gift_Festival_A"), Opening("Gift_chest_A"),
      Opening("Gift_GoldPig"), Waiting("Gift_Wait"),  Waiting("Gift_Wait1")};
  return clips;
}

void AddGiftButtons(GiftControl& gift, SceneObject& stage) {
  engine::UiRect& buttons = ui::AddRect(stage, "Buttons", {.at = {0, -620}});
  gift.ButtonObj = buttons.Object();
  const auto wire = [&gift](AnimatedButton& button, void (GiftControl::*action)()) -> SceneObject& {
    button.onClick.Add(&gift, action);
    return Hidden(button);
  };
  gift.OpenBtn =
      wire(AddGoldButton(buttons, "OpenBtn", kMainButton, "IDS_REWARD_OPEN"), &GiftControl::GetActivityOpen);
  gift.GetBtn =
      wire(AddGoldButton(buttons, "GetBtn", kMainButton, "IDS_REWARD_TAKE"), &GiftControl::GetActivityGift);
  gift.DoubleGiftBtn = wire(AddVideoButton(buttons, "DoubleGiftBtn", kMainButton, "IDS_LEVEL_DOUBLE_COINS"),
                            &GiftControl::RequestDoubleByVideo);
  gift.DoubleGiftGetBtn = wire(AddQuietButton(buttons, "DoubleGiftGetBtn", kSecondButton, "IDS_REWARD_TAKE"),
                               &GiftControl::GetActivityGift);
  engine::Image& hand = AddPicture(buttons, "Hand", {.at = {250, -80}, .size = {170, 170}}, "ui/hand");
  LetFloat(hand, 16);
  gift.HandObj = Hidden(hand);
}

}  // namespace

void BuildGift(SceneObject& window) {
  BuildStageWindow(window);
  GiftControl& gift = window.Add<GiftControl>();
  gift.transition = window.Add<SceneTransition>();
  gift.Shield = ui::AddRect(window, "Shield", ui::Filling()).Object();
  gift.Shield->Add<engine::Button>();
  gift.PackageObj = AddBag(window);

  SceneObject& stage = ui::AddRect(window, "Stage", {}).Object();
  gift.Ani = stage.Add<Animator>().Use(GiftClips());
  gift.dress = stage.Add<engine::CanvasGroup>();
  AddRays(stage, {0, -140}, 1150);
  gift.GiftNameText =
      AddLabel(stage, "GiftName", {.at = {0, 555}, .size = {900, 70}}, "", {.size = 48, .outlineWidth = 5});
  gift.InfoText =
      AddLabel(stage, "Info", {.at = {0, -480}, .size = {940, 80}}, "", {.size = 46, .outlineWidth = 5});
  gift.GiftBoxObj = AddPicture(stage, "Box", {.at = {0, -210}, .size = {500, 500}}, "shop/box");
  gift.GiftBoxObj->catchesTouches = true;
  auto& box = gift.GiftBoxObj->Object().Add<engine::Button>();
  box.quiet = true;
  box.onClick.Add(&gift, &GiftControl::GetActivityOpen);
  gift.burst =
      AddSparkles(stage, "Burst", {0, -120},
                  {.emitter = engine::Emitter::Confetti, .count = 40, .spread = 190, .loops = false});
  gift.TaskText = AddRibbon(stage, "Ribbon", {0, 680}, "IDS_REWARD_TITLE");
  AddGiftButtons(gift, stage);
  gift.GiftItemsGrid = AddRewardRow(window, "Items", {.at = {0, 270}, .size = {980, 520}}, 280);
  gift.GiftItemsGrid->look = {.showBg = true, .showEffect = true};
}

void BuildNewGift(SceneObject& window) {
  static const engine::ClipTable beckons = {
      {.name = "Beckon", .length = 1.4, .loop = true, .motion = {Motion::Breathe(0.05f)}}};
  BuildStageWindow(window);
  NewGiftControl& gift = window.Add<NewGiftControl>();
  gift.ItemBagPos = AddBag(window);

  engine::UiRect& dress = ui::AddRect(window, "Dress", ui::Filling());
  gift.BtnGroup = dress.Object().Add<engine::CanvasGroup>();
  engine::Button& anywhere = ui::AddRect(dress, "TapArea", ui::Filling()).Object().Add<engine::Button>();
  anywhere.quiet = true;
  anywhere.onClick.Add(&gift, &NewGiftControl::OnGetBtnClick);
  gift.tapArea = anywhere;
  AddRays(dress, {0, 60}, 1150);
  AddRibbon(dress, "Ribbon", {0, 560}, "IDS_REWARD_TITLE");
  gift.LoadingObj =
      AddSparkles(dress, "Waiting", {0, 60}, {.count = 12, .life = 1.4f, .spread = 260}).Object();

  engine::UiRect& buttons = ui::AddRect(dress, "Buttons", {.at = {0, -500}});
  LocalizationText& hint =
      AddLabel(buttons, "GetBtn", {.size = {900, 110}}, "IDS_REWARD_TAP", {.size = 64, .outlineWidth = 7});
  hint.Object().Add<Animator>().Use(beckons, "Beckon");
  gift.GetBtn = Hidden(hint);
  AnimatedButton& twice = AddVideoButton(buttons, "GetBtnWithAd2", kMainButton, "IDS_LEVEL_DOUBLE_COINS");
  twice.onClick.Add(&gift, &NewGiftControl::OnGetBtnWithAd2Click);
  gift.GetBtnWithAd2 = Hidden(twice);
  AnimatedButton& once = AddQuietButton(buttons, "GetBtnWithAd", kSecondButton, "IDS_REWARD_TAKE");
  once.onClick.Add(&gift, &NewGiftControl::OnGetBtnClick);
  gift.GetBtnWithAd = Hidden(once);

  engine::UiRect& middle = ui::AddRect(window, "Middle", {.at = {0, 60}});
  gift.ItemListParent = AddRewardRow(middle, "Items", {.size = {980, 700}}, 320);
  gift.ItemListParent->look = {.showBg = true, .showEffect = true};
}
