#include "core/widgets/AnimatedButton.h"
#include "core/windows/WindowFrame.h"
#include "engine/ui/Build.h"
#include "hud/Templates.h"
#include "hud/offer/PayShowControl.h"
#include "hud/offer/PayShowFailGiftItem.h"
#include "hud/offer/PayShowGiftItem.h"

namespace ui = engine::ui;

namespace {

constexpr engine::Vec2 kPage{1035, 320};

engine::Image& AddCard(const ui::Parent& row, std::string_view name) {
  engine::UiRect& page = ui::AddRect(row, name, {.size = kPage});
  return ui::AddImage(page, "Card", ui::Filling(18), "ui/window_panel");
}

engine::Text& AddName(engine::Image& card) {
  return AddWords(card, "Name", {.anchor = ui::kTop, .at = {0, -60}, .size = {840, 70}}, "", 46);
}

AnimatedButton& AddBuy(engine::Image& card) {
  return AddVioletButton(card, "BuyBtn", {.anchor = ui::kRight, .at = {-170, -36}, .size = {270, 130}}, "?");
}

template <class Kind>
Kind& AddPack(const ui::Parent& row, std::string_view name) {
  engine::Image& card = AddCard(row, name);
  Kind& pack = card.Object().Parent()->Add<Kind>();
  pack.NameText = AddName(card);
  AnimatedButton& buy = AddBuy(card);
  buy.onClick.Add(&pack, &Kind::GiftClick);
  pack.MoneyText = buy.Object().Child("Text")->Get<engine::Text>();
  engine::UiRect& items =
      ui::AddRect(card, "Items", {.anchor = ui::kLeft, .at = {350, -36}, .size = {640, 140}});
  items.Object().Add<engine::RowLayout>().spacing = {6, 0};
  for (PayShowCard::Award& award : pack.awards) {
    engine::UiRect& item = ui::AddRect(items, "Item", {.size = {98, 140}});
    award.item = item.Object();
    award.icon = ui::AddImage(item, "Icon", {.at = {0, 18}, .size = {92, 92}});
    award.text = AddFigure(item, "Count", {.anchor = ui::kBottom, .at = {0, 22}, .size = {98, 44}}, 38);
  }
  return pack;
}

void AddSeason(PayShowControl& offers, const ui::Parent& row) {
  engine::Image& card = AddCard(row, "Season");
  offers.SeasonBuyObj = *card.Object().Parent();
  offers.NameSeasonText = AddName(card);
  AddVioletButton(card, "SeasonBtn", {.at = {0, -36}, .size = {400, 130}}, "IDS_PLAY")
      .onClick.Add(&offers, &PayShowControl::SeasonClick);
}

}  // namespace

PayShowControl& AddPayShow(const ui::Parent& window) {
  engine::ScrollView& pages =
      ui::AddScrollView(window, "Offers", {.anchor = ui::kBottom, .at = {0, 190}, .size = kPage});
  pages.horizontal = true;
  pages.vertical = false;
  pages.content->place = {.anchor = ui::kLeft, .size = kPage, .pivot = {0, 0.5f}};
  engine::RowLayout& row = pages.content->Object().Add<engine::RowLayout>();
  row.hold = {0, 0.5f};
  row.growsWide = true;

  PayShowControl& offers = pages.Object().Add<PayShowControl>();
  offers.scrollRect = pages;
  offers.FailGift = AddPack<PayShowFailGiftItem>(row, "FailGift");
  AddSeason(offers, row);
  for (Ref<PayShowGiftItem>& gift : offers.ShopGift) gift = AddPack<PayShowGiftItem>(row, "ShopGift");
  float x = -50;
  for (Look<engine::Image>& dot : offers.dots) {
    dot = ui::AddImage(pages, "Dot", {.anchor = ui::kBottom, .at = {x, 8}, .size = {22, 22}}, "ui/badge");
    x += 50;
  }
  return offers;
}
