#include "core/text/Label.h"
#include "core/text/LocalizationText.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/ui/WideImage.h"
#include "shop/catalogue/Grants.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopParts.h"
#include "shop/windows/ShopWinControl.h"

namespace ui = engine::ui;
using engine::Color;
using engine::Motion;

namespace {

constexpr float kWidth = 1020;

// Cards come in from the left and from the right by turns.
void LetSlide(SceneObject& card) {
  const engine::Vec2 away{card.SiblingIndex() % 2 == 0 ? 1100.f : -1100.f, 0};
  card.Add<Animator>().Use(
      {{.name = "ShopWinAppear", .length = 0.35, .motion = {Motion::SlideIn(away), Motion::FadeIn()}},
       {.name = "ShopWinShow", .length = 0.2, .motion = {Motion::Pop(1.02f)}},
       {.name = "ShopWindisAppear", .length = 0.2, .motion = {Motion::SlideOut(away), Motion::FadeOut()}}});
}

std::string Sized(std::string_view picture, std::size_t place) {
  return std::string(picture) + std::to_string(std::min<std::size_t>(place + 1, 6));
}

void AddBuying(ShopItemControl& pack, const ui::Place& place) {
  const PriceButton buy = AddMoneyButton(pack, "Buy_" + pack.Object().Name(), place);
  buy.button.onClick.Add(&pack, &ShopItemControl::BuyButtonClick);
  pack.MoneyText = buy.price;
  engine::Image& lantern = AddPicture(
      buy.button, "Collect", {.anchor = ui::kTopRight, .at = {-10, 6}, .size = {90, 90}}, "ui/festival");
  pack.CollectObj = lantern.Object();
  pack.collectText = AddFigure(lantern, "Count", {.size = {90, 50}}, 36);
  LetSlide(pack.Object());
}

engine::Text& AddGoldFigure(const ui::Parent& parent, const ui::Place& place, float size) {
  engine::Text& gold = AddFigure(parent, "Gold", place, size);
  gold.color = Color::Rgb(0xffe27a);
  return gold;
}

ShopItemControl& AddCoinPack(const ui::Parent& list, const PayRow& row, std::size_t place) {
  engine::Image& card = ui::AddImage(list, row.itemId, {.size = {kWidth, 216}}, kVioletCard);
  ShopItemControl& pack = card.Object().Add<ShopItemControl>();
  AddPicture(card, "Glow", {.anchor = ui::kLeft, .at = {150, 4}, .size = {230, 200}}, "shop/glow");
  AddPicture(card, "Pile", {.anchor = ui::kLeft, .at = {150, 14}, .size = {220, 220}},
             Sized("shop/coins_", place));
  const float rise = row.items.empty() ? 4 : 36;
  pack.GoldText = AddGoldFigure(
      card, {.anchor = ui::kLeft, .at = {290, rise}, .size = {310, 100}, .pivot = {0, 0.5f}}, 76);
  pack.GoldText->style.align = engine::Align::Left;

  engine::Image& heart =
      AddPicture(card, "Lives", {.anchor = ui::kLeft, .at = {326, -44}, .size = {72, 72}}, "ui/heart");
  AddPicture(heart, "Endless", {.at = {0, 4}, .size = {52, 52}}, "shop/endless");
  pack.TiLiIcon = heart.Object();
  pack.TiLiText = AddLabel(heart, "Hours", {.at = {46, 2}, .size = {230, 60}, .pivot = {0, 0.5f}}, "",
                           {.size = 44, .outlineWidth = 5, .align = engine::Align::Left});
  pack.AddPerText = AddRosette(card, {.anchor = ui::kRight, .at = {-366, 36}, .size = {136, 136}});
  pack.AddPerIcon = pack.AddPerText->Object().Parent();
  AddBuying(pack, OfferButtonPlace());
  return pack;
}

ShopItemControl& AddGiftPack(const ui::Parent& list, const PayRow& row, std::size_t place) {
  engine::Image& card = ui::AddImage(list, row.itemId, {.size = {kWidth, 417}}, kRoseCard);
  ShopItemGiftControl& pack = card.Object().Add<ShopItemGiftControl>();
  AddPicture(card, "Rays", {.anchor = ui::kLeft, .at = {190, 30}, .size = {350, 350}}, "shop/rays");
  AddPicture(card, "Bundle", {.anchor = ui::kLeft, .at = {190, 50}, .size = {300, 300}},
             Sized("shop/bundle_", place));
  AddPicture(card, "Coin", {.anchor = ui::kBottomLeft, .at = {72, 72}, .size = {72, 72}}, "ui/coin");
  pack.GoldText = AddGoldFigure(card, {.anchor = ui::kBottomLeft, .at = {226, 72}, .size = {230, 90}}, 68);
  engine::Image& well =
      AddWell(card, "Well", {.anchor = ui::kTopRight, .at = {-345, -136}, .size = {630, 210}});
  pack.ItemViewList = AddRewardRow(well, "Items", ui::Filling(14), 156);
  pack.ItemViewList->look.plainCount = true;
  pack.NameText = AddLabel(card, "Name", {.anchor = ui::kBottom, .at = {20, 98}, .size = {330, 130}}, "",
                           {.size = 50, .outlineWidth = 5});
  pack.NameText->wraps = true;
  AddBuying(pack, {.anchor = ui::kBottomRight, .at = {-170, 96}, .size = {280, 130}});
  return pack;
}

// What it holds lies above its name and its price, as in a pack.
void AddPiggyContents(SceneObject& card) {
  engine::UiRect::Of(*card.Child("Picture"))->place = {
      .anchor = ui::kLeft, .at = {148, 4}, .size = {240, 240}};
  engine::UiRect::Of(*card.Child("Words"))->place = {
      .anchor = ui::kBottom, .at = {-20, 90}, .size = {370, 110}};
  card.Child("Words")->Get<engine::Text>()->style.align = engine::Align::Center;
  AddRewardRow(AddWell(card, "Well", {.anchor = ui::kTopRight, .at = {-378, -110}, .size = {696, 166}}),
               "Items", ui::Filling(8))
      .Show(Grants::ContentsOf(*Products::Find(Purchaser::goldenpig)).value_or(Goods{}));
}

void AddOffers(ShopWinControl& shop, const ui::Parent& list) {
  const auto card = [&list](std::string name, std::string picture, std::string words,
                            float height = 200) -> SceneObject& {
    SceneObject& object =
        AddOfferCard(list,
                     {std::move(name), kTealCard, std::move(picture), std::move(words), {kWidth, height}})
            .Object();
    LetSlide(object);
    return object;
  };
  shop.SeasonObj = card("Season", "ui/crown", "");
  shop.SeasonObj->Child("Words")->Get<LocalizationText>()->Say(SeasonPassWords(), SeasonPassLives());
  AddMoneyButton(*shop.SeasonObj, "SeasonBtn", OfferButtonPlace(), Purchaser::PriceOf(Purchaser::product_13))
      .button.onClick.Add(&shop, &ShopWinControl::SeasonBuy);
  shop.PigObj = card("Pig", "piggy/pig", "IDS_COMMON_PIGGN_BANK_WIN_1", 350);
  AddPiggyContents(*shop.PigObj);
  AddMoneyButton(*shop.PigObj, "PigBtn",
                 {.anchor = ui::kBottomRight, .at = {-170, 90}, .size = OfferButtonPlace().size},
                 Purchaser::PriceOf(Purchaser::goldenpig))
      .button.onClick.Add(&shop, &ShopWinControl::GoldPigBuy);
  shop.VideoObj = card("Video", "ui/coins", "IDS_SHOP_VIDEO_COINS");
  AddVideoButton(*shop.VideoObj, "VideoBtn", OfferButtonPlace(), "IDS_CONTINUE_FREE")
      .onClick.Add(&shop, &ShopWinControl::WatchAd);
}

void AddShelves(ShopWinControl& shop, SceneObject& signs) {
  engine::ScrollView& view =
      ui::AddScrollView(signs, "Shelves", {.anchor = ui::kAll, .at = {0, -75}, .size = {0, -150}});
  shop.shelves = view;
  SceneObject& list = view.content->Object();
  engine::RowLayout& rows = list.Add<engine::RowLayout>();
  rows.upright = rows.growsTall = true;
  rows.hold = {0.5f, 1};
  rows.spacing = {0, 14};
  rows.padding = {.top = 90, .bottom = 60};

  engine::Image& note = AddWell(list, "Advertisement", {.size = {kWidth, 110}});
  AddPicture(note, "Sign", {.anchor = ui::kLeft, .at = {80, 0}, .size = {90, 90}}, "shop/no_adverts");
  AddWords(note, "Words", {.at = {50, 0}, .size = {840, 90}}, "IDS_SHOP_NO_ADVERTS", 42);
  shop.Advertisement = note.Object();
  AddOffers(shop, list);
  for (const PayRow& row : PayTable::GiftPacks())
    shop.ShopItemGiftList.emplace_back(AddGiftPack(list, row, shop.ShopItemGiftList.size()));
  for (const PayRow& row : PayTable::CoinPacks())
    shop.ShopItemList.emplace_back(AddCoinPack(list, row, shop.ShopItemList.size()));

  AnimatedButton& more = AddVioletButton(list, "MoreBtn", {.size = {520, 130}}, "IDS_SHOP_MORE");
  more.onClick.Add(&shop, [&shop] { shop.ShopItemMoreShow ? shop.ShowAllGift(true) : shop.ShowOneGift(); });
  shop.ShopItemMore = more.Object().Child("Text")->Get<LocalizationText>();
}

void AddAwning(ShopWinControl& shop, SceneObject& window) {
  engine::Image& top = ui::AddWideImage(
      window, "Top", {.anchor = ui::kAlongTop, .size = {0, 220}, .pivot = {0.5f, 1}}, "shop/awning", 2);
  SceneObject& signs = AddSigns(top);
  engine::Image& sign =
      ui::AddImage(signs, "Sign", {.anchor = ui::kTop, .at = {50, -96}, .size = {420, 160}}, kVioletCard);
  MakeHeadline(AddLabel(sign, "Title", {.at = {0, 4}, .size = {320, 110}}, "IDS_SHOP_TITLE", {.size = 80}));
  shop.NewCoinText = AddPurse(signs, "Purse", {.anchor = ui::kTopLeft, .at = {190, -76}, .size = {320, 84}});
  shop.GoldObj = signs.Child("Purse/Coin");
  engine::Button& close =
      ui::AddButton(signs, "ShopCloseBtn", {.anchor = ui::kTopRight, .at = {-90, -80}, .size = {120, 120}},
                    {.sprite = "ui/button_round_red"});
  AddPicture(close, "Cross", ui::Filling(30), "ui/cross");
  close.onClick.Add(&shop, &ShopWinControl::CloseWin);
}

}  // namespace

void BuildShopWin(SceneObject& window) {
  BuildSceneryWindow(window, "shop/wall");
  ShopWinControl& shop = window.Add<ShopWinControl>();
  AddShelves(shop, AddSigns(window));
  AddAwning(shop, window);
}
