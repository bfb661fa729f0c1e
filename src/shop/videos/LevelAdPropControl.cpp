#include "shop/videos/LevelAdPropControl.h"

#include <fmt/format.h>

#include "core/bus/EventSystem.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "shop/windows/ShopParts.h"

namespace ui = engine::ui;

namespace {

struct Help {
  std::string_view event;
  const char *picture, *words, *card;
  void (LevelAdPropControl::*choose)();
};

constexpr Help kHelps[] = {
    {EventNameConfig::EVENT_LEVELGIFT1_BYVIDEO, "ui/shuffle", "IDS_COMMON_SHOPPROP_WIN_1_3", kTealCard,
     &LevelAdPropControl::ChooseItem1},
    {EventNameConfig::EVENT_LEVELGIFT2_BYVIDEO, "wheel/butterflies", "IDS_LEVEL_HELP_BUTTERFLIES",
     kVioletCard, &LevelAdPropControl::ChooseItem2},
    {EventNameConfig::EVENT_LEVELGIFT3_BYVIDEO, "ui/three_moves", "IDS_LEVEL_HELP_MOVES", kRoseCard,
     &LevelAdPropControl::ChooseItem3},
};

}  // namespace

void LevelAdPropControl::Activated() { _pause.emplace(); }

void LevelAdPropControl::Deactivated() { _pause.reset(); }

void LevelAdPropControl::ShowJiantou() {
  After(waitTime, [this] { jiantou->SetActive(true); });
}

void LevelAdPropControl::ChooseItem(std::size_t choice) {
  if (Get<Popup>()->IsClosing()) return;
  Get<Popup>()->Close();
  EventSystem::PushSynchronizationEvent(kHelps[choice].event, {items.at(choice)->Position()});
}

void BuildLevelAdProp(SceneObject& window) {
  LevelAdPropControl& offer = window.Add<LevelAdPropControl>();
  engine::Image& panel = BuildWindow(
      window, {.title = "IDS_LEVEL_HELP_TITLE", .size = {1020, 660}, .hasCross = false, .backCloses = false});
  for (std::size_t i = 0; i < std::size(kHelps); ++i) {
    const Help& help = kHelps[i];
    AnimatedButton& card = ui::AddButton<AnimatedButton>(
        panel, fmt::format("Help{}", i + 1),
        {.at = {312 * (static_cast<float>(i) - 1), -35}, .size = {304, 460}}, {.sprite = help.card});
    card.onClick.Add(&offer, help.choose);
    AddPicture(card, "Glow", {.at = {0, 70}, .size = {280, 280}}, "shop/glow");
    LetFloat(AddPicture(card, "Picture", {.at = {0, 70}, .size = {230, 230}}, help.picture), 6);
    AddWords(card, "Words", {.at = {0, -125}, .size = {260, 140}}, help.words, 42);
    offer.items[i] = card.Object();
  }
  offer.jiantou = AddPointingHand(panel, "Hand", {340, -225});
}
