#include "shop/windows/ShopParts.h"

#include <fmt/format.h>

#include "core/tables/ActivityRow.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "shop/lives/Lives.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

PriceButton AddMoneyButton(const ui::Parent& parent, std::string_view name, const ui::Place& place,
                           std::string price) {
  AnimatedButton& button = ui::AddButton<AnimatedButton>(parent, name, place);
  button.costs = true;
  engine::Text& text = AddFigure(button, "Price", {.anchor = ui::kAll, .at = {0, 6}, .size = {-50, -30}},
                                 place.size.y * 0.44f);
  text.text = std::move(price);
  text.style.outline = engine::Color::Rgb(0x064a26);
  return {button, text};
}

PriceButton AddCoinButton(const ui::Parent& parent, std::string_view name, const ui::Place& place) {
  AnimatedButton& button = ui::AddButton<AnimatedButton>(parent, name, place, {.sprite = "ui/button_gold"});
  button.costs = true;
  const float coin = place.size.y * 0.56f;
  AddPicture(button, "Coin", {.anchor = ui::kLeft, .at = {coin / 2 + 26, 6}, .size = {coin, coin}},
             "ui/coin");
  return {button,
          AddFigure(button, "Price", {.anchor = ui::kAll, .at = {coin / 2, 6}, .size = {-coin - 60, -30}},
                    place.size.y * 0.44f)};
}

engine::Text& AddRosette(const ui::Parent& parent, const ui::Place& place) {
  engine::Image& rosette = AddPicture(parent, "Rosette", place, "shop/rosette_red");
  rosette.Object().SetLocalRotation(12);
  return AddFigure(rosette, "Text", ui::Filling(place.size.x * 0.1f), place.size.x * 0.3f);
}

engine::Image& AddOfferCard(const ui::Parent& list, const OfferCard& offer) {
  engine::Image& card = ui::AddImage(list, offer.name, {.size = offer.size}, offer.sprite);
  const float picture = offer.size.y - 36;
  AddPicture(card, "Picture", {.anchor = ui::kLeft, .at = {picture / 2 + 30, 4}, .size = {picture, picture}},
             offer.picture);
  AddWords(card, "Words",
           {.anchor = ui::kLeft,
            .at = {picture + 46, 4},
            .size = {offer.size.x - picture - 370, offer.size.y - 50},
            .pivot = {0, 0.5f}},
           offer.words, 48)
      .style.align = engine::Align::Left;
  return card;
}

ui::Place OfferButtonPlace() { return {.anchor = ui::kRight, .at = {-170, 0}, .size = {280, 130}}; }

engine::Text& AddClockPlate(const ui::Parent& parent, std::string_view name, const ui::Place& place) {
  engine::Image& well = AddWell(parent, name, place);
  const float height = place.size.y;
  AddPicture(well, "Clock", {.anchor = ui::kLeft, .at = {height * 0.4f, 0}, .size = {height, height}},
             "ui/clock");
  return AddFigure(well, "Time", {.anchor = ui::kAll, .at = {height * 0.4f, 0}, .size = {-height - 20, 0}},
                   height * 0.55f);
}

std::string TimeToMidnight(engine::DateTime now) {
  return fmt::format("{:02}:{:02}:{:02}", 23 - now.Hour(), 59 - now.Minute(), 59 - now.Second());
}

bool IsSeasonOver() {
  const GameData& player = *GameData::instance();
  const Row* season = player.GetActivityInfo(player.CurOpenSeasonId);
  return season && GameData::IsSeasonOpen() &&
         !GameData::IsInSeasonTime(ActivityRow(*season).start, ActivityRow(*season).end);
}

std::string SeasonPassWords() { return IsSeasonOver() ? "IDS_SHOP_SEASON_OVER" : "IDS_SHOP_SEASON"; }

int SeasonPassLives() { return Configure::instance()->maxLife + Lives::kOfSeason; }

Ref<SceneObject> OpenCoinShop() {
  return SceneObject::Find("ShopWin(Clone)") ? nullptr : OpenWindow(Configure::ShopWin(), "CanvasH");
}
