/*
 * Supplies a LocalPanels object with its words and with an advert made of pictures. One function
 * turns a topic into localised texts with the detail filled in. The other builds the pictures on a
 * screen and returns a closure, which moves them when it is called with a time in seconds. The
 * closure works out each position from that time alone, so nothing has to be carried over from one
 * call to the next.
 */
#include "services/PracticePanels.h"

#include <cmath>
#include <numbers>

#include "board/Colors.h"
#include "core/text/Localization.h"
#include "core/widgets/Ornaments.h"
#include "engine/base/Text.h"

using engine::LocalPanels;
using engine::Vec2;

namespace {

LocalPanels::Words WordsFor(LocalPanels::Topic topic, const std::string& detail) {
  const auto said = [&](std::string_view key) { return engine::Format(Localization::Get(key), detail); };
  // Title, text and yes share a stem, but the key for no is passed whole, because consent and
  // log-in use the same one.
  const auto question = [&](const std::string& stem, std::string_view no) {
    return LocalPanels::Words{said(stem + "_TITLE"), said(stem + "_TEXT"), said(stem + "_YES"), said(no)};
  };
  switch (topic) {
    case LocalPanels::Topic::Banner:
      return {.text = said("IDS_PRACTICE_BANNER")};
    case LocalPanels::Topic::Advert:
      return {.title = said("IDS_PRACTICE_ADVERT_TITLE"), .text = said("IDS_PRACTICE_ADVERT_TEXT")};
    case LocalPanels::Topic::Purchase:
      return question("IDS_PRACTICE", "IDS_PRACTICE_NO");
    case LocalPanels::Topic::Consent:
      return question("IDS_PRACTICE_CONSENT", "IDS_PRACTICE_NOT_NOW");
    case LocalPanels::Topic::LogIn:
      return question("IDS_PRACTICE_LOGIN", "IDS_PRACTICE_NOT_NOW");
  }
  // A topic without a case gets empty words.
  return {};
}

// Up from one paw and over the head to the other, and quickly back below.
Vec2 JuggledPlace(float share) {
  constexpr float kFlight = 0.8f, kReach = 330, kHeight = 560, kPaws = -170;
  const bool flies = share < kFlight;
  // Flight and return each run way from 0 to 1. At share 0.4 way is 0.5 and the height is -170 +
  // 560 = 390; at 0.9 way is 0.5 again and the height is -170 - 150 = -320.
  const float way = flies ? share / kFlight : (share - kFlight) / (1 - kFlight);
  const float side = std::cos(way * std::numbers::pi_v<float>);
  // The flipped sign joins the two parts: the flight ends at x = 330, where the return begins.
  return {kReach * (flies ? -side : side), kPaws + 4 * way * (1 - way) * (flies ? kHeight : -150)};
}

// The game's clock stands still behind an advert, so all moves by the film's own seconds.
LocalPanels::Film MakeFilm(SceneObject& screen) {
  constexpr float kRound = 2.5f;  // seconds
  engine::Image& glow = AddPicture(screen, "Glow", {.at = {0, -40}, .size = {1300, 1300}}, "shop/glow");
  glow.color.a = 0.5f;
  AddPicture(screen, "Logo", {.anchor = engine::ui::kTop, .at = {0, -330}, .size = {760, 300}}, "ui/logo");
  const Ref<engine::UiRect> dragon =
      AddPicture(screen, "Dragon", {.size = {560, 560}}, "ui/dragon_cheer").Get<engine::UiRect>();
  std::vector<Ref<engine::UiRect>> jewels;
  for (const std::string_view colour : colors::kByCode)
    jewels.push_back(AddPicture(screen, colour, {.size = {150, 150}}, "jewels/jewel_" + std::string(colour))
                         .Get<engine::UiRect>());

  return [dragon, jewels](float seconds) {
    const auto count = static_cast<float>(jewels.size());
    float share = seconds / kRound;
    // The absolute sine repeats whenever share * count grows by 1, so the dragon bobs once for
    // each jewel in a round, between -90 and -74.
    dragon->place.at = {0, -90 + 16 * std::abs(std::sin(share * count * std::numbers::pi_v<float>))};
    for (const Ref<engine::UiRect>& jewel : jewels) {
      jewel->place.at = JuggledPlace(std::fmod(share, 1.0f));
      jewel->Object().SetLocalRotation(-360 * share);
      // Spreads the jewels evenly over the round; four of them would be 0.25 apart.
      share += 1 / count;
    }
  };
}

}  // namespace

std::unique_ptr<LocalPanels> MakePracticePanels() {
  auto panels = std::make_unique<LocalPanels>();
  panels->words = WordsFor;
  panels->makeFilm = MakeFilm;
  return panels;
}
