#include "shop/spin/WheelWindow.h"

#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "engine/World.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "map/road/MapScene.h"
#include "services/adverts/Videos.h"
#include "shop/lives/Life.h"
#include "shop/videos/VideoOfferButton.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

namespace {

constexpr std::string_view LAST_FREE_TURN_TIME_NAME = "LastFreeTurnTimeTicks";

void NoteLastSpin(engine::DateTime moment) {
  engine::store().SetText(LAST_FREE_TURN_TIME_NAME, std::to_string(moment.Ticks()));
}

}  // namespace

WheelWindow::WheelWindow(WheelSectors sectors, EventList events)
    : Subscriber(std::move(events), Hears::SinceCreated), _sectors(std::move(sectors)) {}

void WheelWindow::Started() {
  if (!engine::store().Has(LAST_FREE_TURN_TIME_NAME)) NoteLastSpin(engine::wallClock().Local().AddDays(-7));
  LuckySpins::CheckDay();
  wheel->ShowPrizes(_sectors);
  const auto keepVideoAtHand = [] {
    if (!Videos::IsReady()) Videos::Request();
  };
  keepVideoAtHand();
  Every(1, keepVideoAtHand);
}

void WheelWindow::LateUpdate() { ShowIfLive(*Cross); }

void WheelWindow::Deactivated() {
  if (GameData::current) GameData::current->AdAddLifeOne = false;
}

bool WheelWindow::MaySpin() const { return !_isStarted && !Get<Popup>()->IsClosing(); }

void WheelWindow::AskForVideo() {
  if (LuckySpins::CoolDown() == 0) Videos::Show(LuckySpins::kVideo);
}

void WheelWindow::ShowSpinButton(bool free) {
  if (_isStarted) return StopButton->ShowBusy();
  if (free) return StopButton->ShowFree();
  const int wait = LuckySpins::CoolDown();
  wait > 0 ? StopButton->ShowWait(CountdownText(static_cast<float>(wait))) : StopButton->ShowVideo();
}

void WheelWindow::ShowIfLive(engine::Button& button) const {
  button.interactable = !_isStarted;
  button.Get<engine::Image>()->color = _isStarted ? engine::Color::Rgb(0x8c84a0) : engine::Color{};
}

Steps WheelWindow::Turn(PrizeWheel::Turn turn) {
  co_await wheel->TurnTo(std::move(turn));
  NoteLastSpin(engine::wallClock().Local());
}

void WheelWindow::MenuCloseClickAudio() {
  if (!MaySpin()) return;
  if (MapScene::instance) MapScene::instance->OpenObjectivesAfterLuckySpinClose();
  Get<Popup>()->Dismiss();
}

bool WheelWindow::OnBack() {
  MenuCloseClickAudio();
  return true;
}

SceneObject& BuildWheelWindow(WheelWindow& window, const ui::Place& spinButton) {
  BuildStageWindow(window.Object());
  SceneObject& stage = ui::AddRect(window, "Stage", {}).Object();
  window.wheel = AddPrizeWheel(stage, {0, -90});
  AddRibbon(stage, "Ribbon", {0, 690}, "IDS_WHEEL_TITLE");
  window.Cross = AddCross(stage, {.at = {465, 760}});
  window.Cross->onClick.Add(&window, &WheelWindow::MenuCloseClickAudio);
  window.StopButton =
      AddVideoOfferButton(stage, "SpinBtn", spinButton, {"IDS_WHEEL_FREE_SPIN", "IDS_WHEEL_SPIN"});
  window.StopButton->onUse = [&window] { window.StopButtonClick(); };
  return stage;
}
