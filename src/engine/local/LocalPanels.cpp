/*
 * Builds the banner, the advert and the yes-or-no questions as UI objects on canvases that outlive
 * a scene change. A question or advert is a full-screen image with a ClosingPanel on it. Its
 * buttons, the back key and the advert's timer all lead to Close, which passes on the first
 * outcome alone and removes the panel some frames later. An advert also stops the clock and the
 * sounds until it closes.
 */
#include "engine/local/LocalPanels.h"

#include "engine/World.h"
#include "engine/device/Sounds.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Build.h"

namespace engine {
namespace {

constexpr float kAdvertSeconds = 5;
// Leaving counts as watched once more than 5 - 0.3 = 4.7 seconds have run.
constexpr float kLastMoment = 0.3f;  // seconds; who leaves then has seen the advert
constexpr int kBehindCurtain = 250;  // but in front of all windows
constexpr int kInFrontOfAll = 400;

const Color kShade = Color::Rgb(0x120a2a, 0.75f);
const Color kNight = Color::Rgb(0x2a1758);

// A panel that the player closes once, in one way or another. It stays until the game has heard of it: a back
// key that comes a frame late would else close the window that a video or a purchase was for.
template <class Outcome>
class ClosingPanel : public Component, public BackHandler {
 public:
  std::function<void(Outcome)> closed;
  // What the back key answers. It starts as the outcome's zero value, so for a Question it is
  // false, the same as No.
  Outcome onBack{};

  // The callback is emptied before it is called, so a second button, a late back key or a call
  // from inside the callback finds nothing to do.
  void Close(Outcome outcome) {
    if (!closed) return;
    Start(Leave());
    std::exchange(closed, {})(outcome);
  }
  // Gives true even when the panel has already closed and is only waiting to be removed.
  bool OnBack() override {
    Close(onBack);
    return true;
  }

 private:
  Steps Leave() {
    constexpr int kUntilHeard = 3;  // frames
    for (int frame = 0; frame < kUntilHeard; ++frame) co_await NextFrame();
    Object().Destroy();
  }
};

using Question = ClosingPanel<bool>;
using AdvertScreen = ClosingPanel<AdOutcome>;

// The shade fills the canvas and carries the Question, so destroying that one object ends the
// whole panel. An image without a sprite, it only darkens what is behind.
void Ask(SceneObject& canvas, const LocalPanels::Words& words, std::function<void(bool)> closed) {
  Image& shade = ui::AddImage(canvas, "ServiceQuestion", ui::Filling(), {}, kShade);
  Question& question = shade.Object().Add<Question>();
  question.closed = std::move(closed);

  Image& panel = ui::AddImage(shade, "Panel", {.size = {880, 680}}, "ui/window_panel");
  ui::AddText(panel, "Title", {.anchor = ui::kTop, .at = {0, -120}, .size = {720, 100}}, words.title,
              {.size = 68, .outlineWidth = 6});
  ui::AddText(panel, "Text", {.at = {0, 30}, .size = {700, 240}}, words.text, {.size = 44}).wraps = true;

  const Vec2 size{350, 130};
  const TextStyle letters{.size = 48, .outlineWidth = 6};
  ui::AddButton(panel, "ServiceNo", {.anchor = ui::kBottom, .at = {-195, 130}, .size = size},
                {.sprite = "ui/button_violet", .text = words.no, .style = letters})
      .onClick.Add(&question, [&question] { question.Close(false); });
  ui::AddButton(panel, "ServiceYes", {.anchor = ui::kBottom, .at = {195, 130}, .size = size},
                {.text = words.yes, .style = letters})
      .onClick.Add(&question, [&question] { question.Close(true); });
}

SceneObject& AddKeptCanvas(std::string_view name, int order) {
  SceneObject& canvas = ui::AddCanvas(name, {.layer = SortingLayer::UILayer, .order = order}).Object();
  canvas.KeepAcrossScenes();
  return canvas;
}

// Behind an advert the game stands still and is silent. Gives what lets it go on.
std::function<void()> StopTheGame() {
  // Read before the clock is stopped, since the returned function needs the old value. With a
  // scale of 1 it restores 1; if a scene has set 0.5 meanwhile, 0.5 stays.
  const float speed = clock().Scale();
  clock().SetScale(0);
  sounds().SetPaused(true);
  return [speed] {
    if (clock().Scale() == 0) clock().SetScale(speed);  // unless a new scene has set its own
    sounds().SetPaused(false);
  };
}

}  // namespace

void LocalPanels::ShowBanner(bool shown) {
  // An old banner goes first, so showing it twice replaces it and asks for the words again.
  if (_banner) _banner->Destroy();
  if (!shown) return;
  _banner = AddKeptCanvas("ServiceBannerCanvas", kBehindCurtain);
  Image& banner =
      ui::AddImage(*_banner, "ServiceBanner",
                   {.anchor = ui::kAlongBottom, .size = {0, 110}, .pivot = {0.5f, 0}}, {}, kNight);
  ui::AddText(banner, "Text", ui::Filling(10), words(Topic::Banner, "").text, {.size = 40});
}

void LocalPanels::PlayAdvert(std::function<void()> clicked, std::function<void(AdOutcome)> closed) {
  Image& sheet = ui::AddImage(Front(), "ServiceAdvert", ui::Filling(), {}, kNight);
  AdvertScreen& advert = sheet.Object().Add<AdvertScreen>();
  // The game stops while this callback is being made. It goes on before the caller hears the
  // outcome, so that whatever the caller starts then finds the clock and sounds restored.
  advert.closed = [goOn = StopTheGame(), closed = std::move(closed)](AdOutcome outcome) {
    goOn();
    closed(outcome);
  };
  advert.onBack = AdOutcome::ClosedEarly;
  // The whole sheet reacts to a tap, which runs the caller's action and does not by itself close
  // the advert.
  auto& anywhere = sheet.Object().Add<Button>();
  anywhere.quiet = true;
  anywhere.onClick.Add(&advert, std::move(clicked));
  // Without a film maker an empty step stands in, so the code below can call the film without
  // asking.
  const Film film = makeFilm ? makeFilm(sheet.Object()) : [](float) {};

  const Words said = words(Topic::Advert, "");
  ui::AddText(sheet, "Title", {.anchor = ui::kTop, .at = {0, -90}, .size = {640, 70}}, said.title,
              {.size = 44, .outlineWidth = 4});
  ui::AddText(sheet, "Text", {.anchor = ui::kBottom, .at = {0, 370}, .size = {900, 200}}, said.text,
              {.size = 54, .outlineWidth = 6})
      .wraps = true;
  Slider& bar = ui::AddSlider(sheet, "Bar", {.anchor = ui::kBottom, .at = {0, 200}, .size = {760, 56}});
  ui::AddButton(sheet, "ServiceClose", {.anchor = ui::kTopRight, .at = {-90, -90}, .size = {110, 110}},
                {.sprite = "ui/cross"})
      .onClick.Add(&advert, [&advert] { advert.OnBack(); });

  // Runs after this method has returned, so it holds its own copy of the film. At 2.5 seconds the
  // bar stands at 0.5; at 4.8 seconds the back key and the cross already give Watched.
  const auto show = [&bar, &advert, film](float seconds) {
    if (seconds > kAdvertSeconds - kLastMoment) advert.onBack = AdOutcome::Watched;
    bar.SetValue(seconds / kAdvertSeconds);
    film(seconds);
  };
  show(0);
  // Unscaled, because the clock's scale is 0 during an advert and a scaled tween would stand
  // still. Linear, so that the value is the number of seconds gone by.
  Tween::Value(bar, 0, kAdvertSeconds, kAdvertSeconds, show)
      .Ease(Ease::Linear)
      .Unscaled()
      .OnDone(&advert, [&advert] { advert.Close(AdOutcome::Watched); });
}

void LocalPanels::OfferPurchase(const std::string&, const std::string& price,
                                std::function<void(bool)> closed) {
  Ask(Front(), words(Topic::Purchase, price), std::move(closed));
}

void LocalPanels::AskConsent(std::function<void(bool)> closed) {
  Ask(Front(), words(Topic::Consent, ""), std::move(closed));
}

void LocalPanels::AskLogIn(const std::string& name, std::function<void(bool)> closed) {
  Ask(Front(), words(Topic::LogIn, name), std::move(closed));
}

// Made at the first question or advert and shared by the later ones.
SceneObject& LocalPanels::Front() {
  if (!_front) _front = AddKeptCanvas("ServiceCanvas", kInFrontOfAll);
  return *_front;
}

}  // namespace engine
