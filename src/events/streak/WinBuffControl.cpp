#include "events/streak/WinBuffControl.h"

#include <fmt/format.h>

#include <algorithm>

#include "board/LevelFactory.h"
#include "core/text/OutOf.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "map/road/MapScene.h"
#include "state/ChosenLevel.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

namespace {
constexpr std::array<engine::Vec2, 3> kBeacons = {{{-483, -156}, {-240, -87}, {0, 0}}};  // from the highest
constexpr int kFullStreak = 10;
}  // namespace

void WinBuffControl::Started() {
  const GameData& player = *GameData::instance();
  NoWifiObj->SetActive(player.IsWinBuffNowifi());
  DragonObj->SetActive(!player.IsWinBuffNowifi());
  winbuffBar->SetValue(static_cast<float>(player.winbuffCoin));
  BarText->text = OutOf(player.winbuffCoin, kFullStreak);
  const int step = std::min(player.winbuffCoin, 3);
  CurWinBuff->SetActive(step >= 1);
  if (step < 1) return;
  WinBuffPic->sprite = fmt::format("ui/streak_{}", step);
  CurWinBuff->SetLocalPosition(kBeacons[step - 1]);
}

void WinBuffControl::GameStart() {
  ChooseLevel({});
  Get<Popup>()->Close();
  MapScene::instance->CutPassShort();
  MapScene::instance->OpenObjectivesForCurrentProgressLevel(true);
}

namespace {

void AddHill(engine::Image& panel, WinBuffControl& streak) {
  static const engine::ClipTable burns = {
      {.name = "Burn", .length = 0.8, .loop = true, .motion = {engine::Motion::Breathe()}}};
  engine::Image& hill = AddPicture(panel, "Hill", {.at = {0, 270}, .size = {860, 680}}, "streak/hill");
  engine::UiRect& top = ui::AddRect(hill, "Beacons", {.at = {250, 170}});
  engine::UiRect& fire = ui::AddRect(top, "CurWinBuff", {});
  AddRays(fire, {}, 320);
  streak.CurWinBuff = fire.Object();
  streak.WinBuffPic = AddPicture(fire, "Flame", {.size = {170, 170}}, "ui/streak_1");
  streak.WinBuffPic->Object().Add<Animator>().Use(burns, "Burn");
  for (int i = 0; i < 3; ++i) {
    AddFigure(top, "Wins", {.at = kBeacons[i] + engine::Vec2{0, -176}, .size = {90, 80}}, 64).text =
        std::to_string(i + 1);
  }
  streak.DragonObj =
      AddPicture(hill, "Dragon", {.at = {-270, 200}, .size = {210, 210}}, "streak/flier").Object();
  LetFloat(*streak.DragonObj->Get<engine::Image>());

  engine::Image& offline = AddWell(hill, "NoWifi", {.at = {-130, 250}, .size = {540, 130}});
  AddPicture(offline, "Sign", {.at = {-205, 0}, .size = {92, 92}}, "streak/offline");
  AddWords(offline, "Text", {.at = {50, 0}, .size = {390, 110}}, "IDS_COMMON_ERRORSHOW_OFFLINE", 36);
  streak.NoWifiObj = Hidden(offline);
}

}  // namespace

void BuildWinBuff(SceneObject& window) {
  auto& streak = window.Add<WinBuffControl>();
  engine::Image& panel = BuildWindow(window, {.title = "IDS_STREAK_TITLE", .size = {960, 1420}});
  AddHill(panel, streak);
  AddWords(panel, "About", {.at = {0, -166}, .size = {880, 176}}, "IDS_STREAK_ABOUT", 42);
  streak.winbuffBar = ui::AddSlider(panel, "Bar", {.at = {-30, -314}, .size = {720, 68}});
  streak.winbuffBar->max = kFullStreak;
  streak.BarText = AddFigure(*streak.winbuffBar, "Count", ui::Filling(6), 44);
  AddPicture(panel, "Orb", {.at = {340, -314}, .size = {120, 120}}, "jewels/orb");
  AddWords(panel, "Ten", {.at = {0, -420}, .size = {840, 100}}, "IDS_STREAK_TEN", 38).color =
      engine::Color::Rgb(0xffe08a);
  AddGoldButton(panel, "StreakPlayBtn", {.anchor = ui::kBottom, .at = {0, 140}, .size = {560, 160}},
                "IDS_PLAY")
      .onClick.Add(&streak, &WinBuffControl::GameStart);
}
