#include <algorithm>
#include <cmath>

#include "core/text/Label.h"
#include "core/text/LocalizationText.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Visual.h"
#include "engine/ui/Build.h"
#include "hud/Templates.h"
#include "hud/offer/PayShowControl.h"
#include "hud/offer/PayShowFailGiftItem.h"
#include "hud/offer/PayShowGiftItem.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopParts.h"

namespace ui = engine::ui;

namespace {

constexpr engine::Vec2 kPage{1035, 320};

constexpr ui::Place kButton{.anchor = ui::kRight, .at = {-150, -44}, .size = {250, 130}};

// Only the page in the middle is there: in a wide window the others would lie beside the picture.
class Page : public engine::Surrounding {
 public:
  void Enter(engine::DrawScope& scope) const override {
    const float middle = scope.place.Apply(Get<engine::UiRect>()->Area().Center()).x;
    const float away = std::abs(middle - engine::screen().Picture().Center().x) / (kPage.x * scope.place.a);
    scope.tint.a *= std::clamp(1.05f - away * 1.1f, 0.f, 1.f);
  }
};

engine::Image& AddCard(const ui::Parent& row, std::string_view name, std::string sprite) {
  engine::UiRect& page = ui::AddRect(row, name, {.size = kPage});
  page.Object().Add<Page>();
  return ui::AddImage(page, "Card", ui::Filling(14), std::move(sprite));
}

LocalizationText& AddName(engine::Image& card) {
  return AddLabel(card, "Name",
                  {.anchor = ui::kTopLeft, .at = {140, -54}, .size = {680, 70}, .pivot = {0, 0.5f}}, "",
                  {.size = 50, .outlineWidth = 5, .align = engine::Align::Left});
}

engine::Image& AddEmblem(engine::Image& card, std::string sprite) {
  return AddPicture(card, "Picture", {.anchor = ui::kTopLeft, .at = {76, -44}, .size = {110, 110}},
                    std::move(sprite));
}

template <class Kind>
Kind& AddPack(const ui::Parent& row, std::string_view name, std::string sprite) {
  engine::Image& card = AddCard(row, name, std::move(sprite));
  Kind& pack = card.Object().Parent()->Add<Kind>();
  pack.NameText = AddName(card);
  pack.picture = AddEmblem(card, "shop/box");
  pack.adsObj = Hidden(AddPicture(
      card, "NoAdverts", {.anchor = ui::kTopRight, .at = {-70, -62}, .size = {84, 84}}, "shop/no_adverts"));
  const PriceButton buy = AddMoneyButton(card, std::string(name) + "Btn", kButton);
  buy.button.onClick.Add(&pack, &Kind::GiftClick);
  pack.MoneyText = buy.price;
  engine::Image& well = AddWell(card, "Well", {.anchor = ui::kLeft, .at = {374, -36}, .size = {696, 160}});
  pack.awards = AddRewardRow(well, "Items", ui::Filling(8));
  pack.awards->look.plainCount = true;
  return pack;
}

void AddSeason(PayShowControl& offers, const ui::Parent& row) {
  engine::Image& card = AddCard(row, "Season", kVioletCard);
  offers.SeasonBuyObj = *card.Object().Parent();
  offers.NameSeasonText = AddName(card);
  AddEmblem(card, "ui/crown");
  AddWords(card, "Words", {.anchor = ui::kLeft, .at = {374, -36}, .size = {660, 150}}, "")
      .Get<LocalizationText>()
      ->Say(SeasonPassWords(), SeasonPassLives());
  AddMoneyButton(card, "SeasonBtn", kButton, Purchaser::PriceOf(Purchaser::product_13))
      .button.onClick.Add(&offers, &PayShowControl::SeasonClick);
}

}  // namespace

PayShowControl& AddPayShow(const ui::Parent& window) {
  constexpr float kWidth = 1080;  // of the picture: the pages may leave it
  engine::ScrollView& pages =
      ui::AddScrollView(window, "Offers", {.anchor = ui::kBottom, .at = {0, 190}, .size = {kWidth, kPage.y}});
  pages.horizontal = true;
  pages.vertical = false;
  pages.content->place = {.anchor = ui::kLeft, .size = kPage, .pivot = {0, 0.5f}};
  engine::RowLayout& row = pages.content->Object().Add<engine::RowLayout>();
  row.hold = {0, 0.5f};
  row.padding.left = row.padding.right = (kWidth - kPage.x) / 2;
  row.growsWide = true;

  PayShowControl& offers = pages.Object().Add<PayShowControl>();
  offers.scrollRect = pages;
  offers.FailGift = AddPack<PayShowFailGiftItem>(row, "FailGift", kTealCard);
  AddSeason(offers, row);
  for (Ref<PayShowGiftItem>& gift : offers.ShopGift)
    gift = AddPack<PayShowGiftItem>(row, "ShopGift", kRoseCard);
  float x = -50;
  for (Look<engine::Image>& dot : offers.dots) {
    dot = ui::AddImage(pages, "Dot", {.anchor = ui::kBottom, .at = {x, 8}, .size = {22, 22}}, "ui/badge");
    x += 50;
  }
  return offers;
}
