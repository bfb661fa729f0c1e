#include "engine/local/LocalPanels.h"

#include <fmt/format.h>

#include "engine/motion/Tween.h"
#include "engine/ui/Build.h"

namespace engine {
namespace {

constexpr double kAdvertSeconds = 5;
constexpr int kInFront = 250;  // of all windows, but behind the curtain between scenes

const Color kShade = Color::Rgb(0x120a2a, 0.75f);
const Color kNight = Color::Rgb(0x2a1758);

// A panel that the player closes once, in one way or another.
template <class Outcome>
class ClosingPanel : public Component, public BackHandler {
 public:
  std::function<void(Outcome)> closed;
  Outcome onBack{};

  void Close(Outcome outcome) {
    if (!closed) return;
    Object().Destroy();
    std::exchange(closed, {})(outcome);
  }
  bool OnBack() override {
    Close(onBack);
    return true;
  }
};

using Question = ClosingPanel<bool>;
using AdvertScreen = ClosingPanel<AdOutcome>;

void Ask(SceneObject& canvas, const LocalPanels::Words& words, std::function<void(bool)> closed) {
  Image& shade = ui::AddImage(canvas, "ServiceQuestion", ui::Filling(), {}, kShade);
  Question& question = shade.Object().Add<Question>();
  question.closed = std::move(closed);

  Image& panel = ui::AddImage(shade, "Panel", {.size = {880, 680}}, "ui/window_panel");
  ui::AddText(panel, "Title", {.anchor = ui::kTop, .at = {0, -120}, .size = {720, 100}}, words.title,
              {.size = 68, .outlineWidth = 6});
  ui::AddText(panel, "Text", {.at = {0, 30}, .size = {700, 240}}, words.text, {.size = 44}).wraps = true;

  const Vec2 size{320, 130};
  ui::AddButton(panel, "ServiceNo", {.anchor = ui::kBottom, .at = {-180, 130}, .size = size},
                {.sprite = "ui/button_violet", .text = words.no})
      .onClick.Add(&question, [&question] { question.Close(false); });
  ui::AddButton(panel, "ServiceYes", {.anchor = ui::kBottom, .at = {180, 130}, .size = size},
                {.text = words.yes})
      .onClick.Add(&question, [&question] { question.Close(true); });
}

}  // namespace

void LocalPanels::ShowBanner(bool shown) {
  if (shown && !_banner) {
    Image& banner =
        ui::AddImage(Canvas(), "ServiceBanner",
                     {.anchor = ui::kAlongBottom, .size = {0, 110}, .pivot = {0.5f, 0}}, {}, kNight);
    ui::AddText(banner, "Text", ui::Filling(10), "A place for an advert", {.size = 40});
    _banner = banner.Object();
  }
  if (_banner) _banner->SetActive(shown);
}

void LocalPanels::PlayAdvert(AdFormat, std::function<void(AdOutcome)> closed) {
  Image& sheet = ui::AddImage(Canvas(), "ServiceAdvert", ui::Filling(), {}, kNight);
  AdvertScreen& advert = sheet.Object().Add<AdvertScreen>();
  advert.closed = std::move(closed);
  advert.onBack = AdOutcome::ClosedEarly;

  ui::AddImage(sheet, "Picture", {.at = {0, 220}, .size = {360, 360}}, "ui/video");
  ui::AddText(sheet, "Text", {.at = {0, -80}, .size = {860, 200}}, "Here an advert would play", {.size = 60});
  Slider& bar = ui::AddSlider(sheet, "Bar", {.at = {0, -260}, .size = {760, 60}});
  ui::AddButton(sheet, "ServiceClose", {.anchor = ui::kTopRight, .at = {-90, -90}, .size = {110, 110}},
                {.sprite = "ui/cross"})
      .onClick.Add(&advert, [&advert] { advert.Close(AdOutcome::ClosedEarly); });
  Tween::Value(bar, 0, 1, kAdvertSeconds, [&bar](float share) { bar.SetValue(share); })
      .Ease(Ease::Linear)
      .Unscaled()
      .OnDone(&advert, [&advert] { advert.Close(AdOutcome::Watched); });
}

void LocalPanels::OfferPurchase(const std::string& title, const std::string& price,
                                std::function<void(bool)> closed) {
  if (purchaseWords) return Ask(Canvas(), purchaseWords(title, price), std::move(closed));
  Ask(Canvas(),
      {.title = "Practice shop",
       .text = fmt::format("Take \"{}\" for {}?\nNo money is spent here.", title, price),
       .yes = "Take it",
       .no = "No"},
      std::move(closed));
}

void LocalPanels::AskConsent(std::function<void(bool)> closed) {
  Ask(Canvas(),
      {.title = "Adverts", .text = "May adverts be chosen by what you play?", .yes = "Yes", .no = "Not now"},
      std::move(closed));
}

SceneObject& LocalPanels::Canvas() {
  if (!_canvas) {
    _canvas = ui::AddCanvas("ServiceCanvas", {.layer = SortingLayer::UILayer, .order = kInFront}).Object();
    _canvas->KeepAcrossScenes();
  }
  return *_canvas;
}

}  // namespace engine
