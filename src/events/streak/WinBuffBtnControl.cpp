#include "events/streak/WinBuffBtnControl.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"
#include "core/text/OutOf.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "map/bars/MapBars.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

void WinBuffBtnControl::Activated() {
  const GameData& player = *GameData::instance();
  ShowPic(player.winbuffCoin - (player.winbuffAdd ? 1 : 0));
  IsNetWork();
  After(0, [this] { UpdateTime(); });
  Every(1, [this] {
    IsNetWork();
    UpdateTime();
  });
}

void WinBuffBtnControl::ShowPic(int streak) {
  WinbuffBarText->text = OutOf(std::max(0, streak), 10);
  WinBuffPic->sprite = streak < 1 ? "streak/ember" : fmt::format("ui/streak_{}", std::min(streak, 3));
}

void WinBuffBtnControl::IsNetWork() {
  const bool offline = GameData::instance()->IsWinBuffNowifi();
  NoWifiObj->SetActive(offline);
  WinBuffPic->Object().SetActive(!offline);
}

// Asking ends a run whose time is up, and the streak with it.
void WinBuffBtnControl::UpdateTime() {
  if (!GameData::instance()->IsActivityOpen("winbuff")) return Object().SetActive(false);
  const ActivityFromCloud& run = Configure::instance()->GetFAct("winbuff");
  TimeObj->SetActive(!run.open.empty());
  TimeText->text = GameData::ChangeTimeToString(run.runTime);
}

void WinBuffBtnControl::PlayAction() {
  Action->Play("WinBuffupdate");
  SoundManager::current()->PlayRainbowSound(0);
  Start(ShowPicWait(), "ShowPicWait");
}

Steps WinBuffBtnControl::ShowPicWait() {
  co_await Seconds(waitChangePic);
  ShowAllWins();
}

void WinBuffBtnControl::ShowAllWins() {
  GameData::instance()->winbuffAdd = false;
  ShowPic(GameData::instance()->winbuffCoin);
  EventSystem::PushEvent(EventNameConfig::EVENT_WINBUFF_TEN_BUTTON_UPDATE);
}

void AddWinBuffControl(const SideButton& button) {
  using engine::Motion;
  static const engine::ClipTable clips = {
      {.name = "WinBuffupdate", .length = 1, .motion = {Motion::Pop(1.6f), Motion::Glow()}}};
  auto& control = button.object.Add<WinBuffBtnControl>();
  control.WinBuffPic = button.icon;
  control.Action = button.icon.Object().Add<Animator>().Use(clips);
  control.NoWifiObj =
      Hidden(AddPicture(*button.icon.Object().Parent(), "NoWifi", {.size = {88, 88}}, "streak/offline"));
  control.WinbuffBarText = button.plate;
  button.plate.Object().Parent()->SetActive(true);
  engine::Image& time = AddPlate(button.object, "Time", {.at = {0, 78}, .size = {130, 38}});
  control.TimeText = AddFigure(time, "Text", {.size = {112, 34}}, 26);
  control.TimeObj = Hidden(time);
}
