#pragma once

#include <string>
#include <string_view>

#include "core/widgets/AnimatedButton.h"
#include "engine/base/DateTime.h"
#include "engine/ui/Build.h"

// What all shops are made of.

inline constexpr const char* kVioletCard = "shop/card_violet";  // coins and boosters
inline constexpr const char* kRoseCard = "shop/card_rose";      // packs
inline constexpr const char* kTealCard = "shop/card_teal";      // what is special or free
inline constexpr const char* kGoldCard = "shop/card_gold";      // whose turn it is

// A green button with a sum of money, or a gold one with a sum of coins.
struct PriceButton {
  AnimatedButton& button;
  engine::Text& price;
};
PriceButton AddMoneyButton(const engine::ui::Parent& parent, std::string_view name,
                           const engine::ui::Place& place, std::string price = {});
PriceButton AddCoinButton(const engine::ui::Parent& parent, std::string_view name,
                          const engine::ui::Place& place);

// A slanted rosette with a few letters, such as "+25%". They are given.
engine::Text& AddRosette(const engine::ui::Parent& parent, const engine::ui::Place& place);

// A card as wide as a list, with a picture at its left and a line of words beside that.
struct OfferCard {
  std::string name, sprite, picture, words;
  engine::Vec2 size;
};
engine::Image& AddOfferCard(const engine::ui::Parent& list, const OfferCard& offer);
engine::ui::Place OfferButtonPlace();

// A clock and a time that somebody counts down.
engine::Text& AddClockPlate(const engine::ui::Parent& parent, std::string_view name,
                            const engine::ui::Place& place);
std::string TimeToMidnight(engine::DateTime now);  // "07:59:59"

// The season's pass, also in the days after the season, when only its rewards wait.
bool IsSeasonOver();
std::string SeasonPassWords();  // the key of what it brings now: rewards, and so many lives at most
int SeasonPassLives();

Ref<SceneObject> OpenCoinShop();  // none if it is open already
