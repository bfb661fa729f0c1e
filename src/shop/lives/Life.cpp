#include "shop/lives/Life.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "core/bus/EventSystem.h"
#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/motion/Tween.h"
#include "shop/lives/Lives.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/Incoming.h"

namespace ui = engine::ui;
using engine::Tween;

std::string CountdownText(float seconds) {
  const int all = std::max(0, static_cast<int>(seconds));
  const std::string rest = fmt::format("{:02}:{:02}", all / 60 % 60, all % 60);
  return all < 3600 ? rest : fmt::format("{:02}:{}", all / 3600, rest);
}

namespace {

// The bar keeps its number until they are there.
bool AreComing() {
  using enum EnumAll::ITEM_ID;
  return GameData::instance()->AdAddLifeOne ||
         std::ranges::any_of(std::array{Life, LifeInfinite1, LifeInfinite2, LifeInfinite3},
                             [](EnumAll::ITEM_ID lives) { return Incoming::Of(lives) > 0; });
}

}  // namespace

// It looks more often than the clock strikes, so that no second is skipped or shown twice.
void Life::Started() {
  Lives::LevelOver();
  TimeUpdate();
  SetLife();
  Every(0.25, [this] { TimeUpdate(); });
}

void Life::TimeUpdate() {
  const bool unlimited = Lives::IsUnlimited();
  if (AreComing()) return;
  const Configure& settings = *Configure::instance();
  const bool full = !unlimited && settings.life >= settings.GetMaxLife();
  wuxianEffect->SetActive(unlimited);
  fullText->SetActive(full);
  timerText->text = full ? "" : CountdownText(unlimited ? settings.timerInfinite : settings.timer);
  SetLife();
}

void Life::SetLife() {
  if (AreComing()) return;
  const Configure& settings = *Configure::instance();
  const std::string number = settings.timerInfinite > 0 ? "" : std::to_string(settings.life);
  const std::string before = std::exchange(lifeText->text, number);
  if (before.empty() || before == number) return;
  Tween::Scale(lifeTypeIcon, 1.25f, 0.1).Then(Tween::Scale(lifeTypeIcon, 1, 0.2));
}

void LifeAct::Started() {
  Every(1, [this] {
    const Configure& settings = *Configure::instance();
    if (std::exchange(_told, settings.lifeAct) != settings.lifeAct || settings.timerAct > 0) SetLife();
  });
}

void LifeAct::SetLife() { EventSystem::PushDelayEvent(EventNameConfig::EVENT_LIFEBAR_ACT_UPDATE); }

Life& AddLifeBar(const ui::Parent& parent, const ui::Place& place) {
  const float height = place.size.y, heartSize = height * 1.35f;
  engine::Image& well = AddWell(parent, "LifeBar", place);
  well.Object().Add<engine::Button>();
  well.Object().Add<LifeAct>();
  Life& bar = well.Object().Add<Life>();

  const ui::Place beside{.anchor = ui::kAll, .at = {height * 0.12f, 0}, .size = {-height * 1.95f, 0}};
  bar.timerText = AddFigure(well, "Timer", beside, height * 0.56f);
  bar.fullText =
      Hidden(AddLabel(well, "Full", beside, "IDS_LIFE_FULL", {.size = height * 0.52f, .outlineWidth = 5}));
  engine::Image& heart =
      AddPicture(well, "Heart",
                 {.anchor = ui::kLeft, .at = {height * 0.4f, 0}, .size = {heartSize, heartSize}}, "ui/heart");
  bar.lifeTypeIcon = heart;
  bar.lifeText =
      AddFigure(heart, "Count", {.at = {0, height * 0.06f}, .size = {height, height}}, height * 0.68f);
  bar.wuxianEffect = Hidden(
      AddPicture(heart, "Endless", {.at = {0, height * 0.06f}, .size = {height, height}}, "shop/endless"));
  return bar;
}

// --- Neither the game nor a tool calls these ---

void Life::AddInfiniteTimer(int seconds) {
  GameData::instance()->ItemsUpdate(EnumAll::ITEM_ID::LifeInfinite3, EnumAll::OutputType::none, seconds / 60);
}

void Life::AddLife(int, float wait) { Start(AddLifeWait(wait), "AddLifeWait"); }

Steps Life::AddLifeWait(float wait) {
  co_await Seconds(wait);
  SetLife();
}

void Life::ReduceLife(int) {
  Lives::PayForLevel();
  SetLife();
}
