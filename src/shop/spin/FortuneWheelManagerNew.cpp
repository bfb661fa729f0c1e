#include "shop/spin/FortuneWheelManagerNew.h"

#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/motion/Tween.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/videos/VideoOfferButton.h"
#include "shop/windows/ShopParts.h"

namespace ui = engine::ui;
using engine::Motion;
using Event = EventNameConfig;
using Price = LuckySpins::Price;

FortuneWheelManagerNew::FortuneWheelManagerNew()
    : WheelWindow(WheelSectors::OfSecondWheel(),
                  {Event::EVENT_LOOK_VIDEO_BACK_LUCKYSPIN, Event::EVENT_UPDATE_LUCKSTAR_SILDER}) {}

void FortuneWheelManagerNew::Started() {
  WheelWindow::Started();
  SetStar_Silder();
}

// The price of the next spin is told when this one is over.
void FortuneWheelManagerNew::Update() {
  ShowSpinButton(LuckySpins::HasFreeSpin());
  ShowIfLive(*BuyButton);
  if (!_isStarted) _turnCostText->text = std::to_string(LuckySpins::TurnCost());
}

void FortuneWheelManagerNew::EventProcess(std::string_view cmd, const Value&) {
  if (cmd == Event::EVENT_UPDATE_LUCKSTAR_SILDER) return SetStar_Silder();
  TurnWheel(Price::Video);
}

// --- A spin ---

void FortuneWheelManagerNew::StopButtonClick() {
  if (MaySpin() && !TurnWheel(Price::Free)) AskForVideo();
}

void FortuneWheelManagerNew::StopButtonBuyClick() {
  if (MaySpin() && !TurnWheel(Price::Coins)) EventSystem::PushEvent(Event::EVENT_OPEN_SHOP);
}

bool FortuneWheelManagerNew::TurnWheel(Price price) {
  const std::optional<LuckySpins::Spin> spin = LuckySpins::SpinSecondWheel(_sectors, price);
  if (spin) Start(ShowSpin(*spin), "ShowSpin");
  return spin.has_value();
}

Steps FortuneWheelManagerNew::ShowSpin(LuckySpins::Spin spin) {
  constexpr float kScatter = 20;
  co_await While([this] { return _isStarted; });  // a video may end during a bought spin
  _isStarted = true;
  co_await Turn({.slot = spin.slot,
                 .scatter = engine::random().show.Range(-kScatter, kScatter),
                 .seconds = 6,
                 .pace = rotationCurve});
  if (LuckySpins::Luck() == 0) ShowLuck(0);
  co_await Seconds(waitChooseEffectTime);
  if (spin.owed != 0) GiveAward(spin);
  co_await Seconds(1);
  _isStarted = false;
}

void FortuneWheelManagerNew::GiveAward(LuckySpins::Spin spin) {
  RewardPopups::ShowOwed(spin.owed, {.isShowDouble = _sectors[spin.slot]->IconId != WheelSector::kSpecial,
                                     .ItemFlyArcHeight = 600});
}

// --- The meter ---

void FortuneWheelManagerNew::SetStar_Silder() { ShowLuck(LuckySpins::Luck()); }

void FortuneWheelManagerNew::ShowLuck(float share) {
  const bool full = share == 1;
  engine::Tween::Fill(start_Max, share, 0.4);
  MeterText->Say(full ? "IDS_WHEEL_JACKPOT_NEXT" : "IDS_WHEEL_LUCK");
  EffectMax->SetActive(full);
  wheel->ani->Play(full ? "LuckySpinPopup_Light_Jackpot" : "LuckySpinPopup_Light_A");
  if (full) {
    _Ani->Play("LuckySpinPopup_Gift_Jackpot");
  } else {
    _Ani->Stop();
  }
}

// --- Its looks ---

namespace {

void AddLuckMeter(FortuneWheelManagerNew& spins, SceneObject& stage) {
  static const engine::ClipTable clips = {{.name = "LuckySpinPopup_Gift_Jackpot",
                                           .length = 0.9,
                                           .loop = true,
                                           .motion = {Motion::Rock(12), Motion::Breathe(0.08f)}}};
  engine::Image& bar = ui::AddImage(stage, "Luck", {.at = {0, 520}, .size = {720, 76}}, "ui/progress_frame");
  spins.start_Max = ui::AddImage(bar, "Fill", {.size = {640, 52}}, "ui/progress_fill");
  spins.start_Max->filled = 0;
  spins.MeterText = AddLabel(bar, "Text", {.size = {540, 54}}, "", {.size = 38, .outlineWidth = 5});
  AddPicture(bar, "Clover", {.at = {-360, 2}, .size = {124, 124}}, "wheel/clover");
  spins.EffectMax = AddRays(bar, {365, 8}, 330).Object();
  spins._Ani = AddPicture(bar, "Jackpot", {.at = {365, 10}, .size = {150, 150}}, "shop/coins_6")
                   .Object()
                   .Add<Animator>()
                   .Use(clips);
}

}  // namespace

void BuildLuckySpinPopupNew(SceneObject& window) {
  FortuneWheelManagerNew& spins = window.Add<FortuneWheelManagerNew>();
  SceneObject& stage = BuildWheelWindow(spins, {.at = {-210, -765}, .size = {520, 170}});
  AddLuckMeter(spins, stage);
  const PriceButton buy = AddCoinButton(stage, "BuySpinBtn", {.at = {275, -765}, .size = {390, 170}});
  buy.button.onClick.Add(&spins, &FortuneWheelManagerNew::StopButtonBuyClick);
  spins.BuyButton = buy.button;
  spins._turnCostText = buy.price;
}
