#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/GiftOffers.h"
#include "shop/windows/ShopParts.h"

namespace ui = engine::ui;

namespace {

// A pack that is sold once holds about as many coins as its price buys on the shelf, and the boosters on top.
constexpr std::string_view kHolidayPack = "9#2500:0#3:1#3:2#3:8#3:13#180";
constexpr std::string_view kSmallPack = "9#1000:0#2:6#2:13#60";
constexpr std::string_view kLargePack = "9#4500:1#4:2#4:8#4:13#240";
constexpr std::string_view kCupPack = "9#2500:6#4:7#4:8#4:13#180";

struct Offer {
  std::string title, picture;
  std::string_view reward, product;
  std::string words = "IDS_SHOP_ONCE";
};

// A picture on rays, a line of words, what it holds, and its price.
AnimatedButton& BuildOffer(SceneObject& window, const Offer& offer) {
  const Goods goods = Rewards::Read(offer.reward);
  const float wellHeight = goods.size() > 4 ? 420 : 250;
  engine::Image& panel = BuildWindow(window, {.title = offer.title, .size = {940, 920 + wellHeight}});
  engine::UiRect& stage = ui::AddRect(panel, "Stage", {.anchor = ui::kTop, .at = {0, -320}});
  AddRays(stage, {}, 600);
  LetFloat(AddPicture(stage, "Picture", {.size = {640, 430}}, offer.picture));
  AddSparkles(stage, "Sparkles", {}, {.count = 6, .life = 1.4f, .spread = 200});
  AddWords(panel, "Words", {.anchor = ui::kTop, .at = {0, -600}, .size = {800, 110}}, offer.words, 48);
  engine::Image& well = AddWell(
      panel, "Well", {.anchor = ui::kBottom, .at = {0, 250}, .size = {820, wellHeight}, .pivot = {0.5f, 0}});
  AddRewardRow(well, "Items", ui::Filling(18), 180).Show(goods);
  return AddMoneyButton(panel, "BuyBtn", {.anchor = ui::kBottom, .at = {0, 140}, .size = {520, 170}},
                        Purchaser::PriceOf(offer.product))
      .button;
}

struct Twin {
  Look<SceneObject>& button;
  Look<SceneObject>& bought;
};

void AddTwin(ThanksGivingGiftControl& gift, engine::Image& panel, int id, Twin parts) {
  const bool first = id == 1;
  engine::Image& card =
      ui::AddImage(panel, "Pack", {.at = {first ? -226.f : 226.f, -40}, .size = {440, 1000}},
                   first ? kTealCard : kRoseCard);
  AddRays(card, {0, 300}, 400);
  AddPicture(card, "Picture", {.at = {0, 300}, .size = {340, 340}},
             first ? "shop/bundle_2" : "shop/bundle_5");
  engine::Image& well = AddWell(card, "Well", {.at = {0, -90}, .size = {386, 430}});
  AddRewardRow(well, "Items", ui::Filling(10), 160).Show(Rewards::Read(first ? gift.GiftDB : gift.GiftDB2));
  const ui::Place below{.anchor = ui::kBottom, .at = {0, 104}, .size = {340, 140}};
  AnimatedButton& buy =
      AddMoneyButton(card, "BuyBtn" + std::to_string(id), below,
                     Purchaser::PriceOf(first ? Purchaser::commongift1 : Purchaser::commongift2))
          .button;
  buy.onClick.Add(&gift, [&gift, id] { gift.BuyButtonClick(id); });
  parts.button = buy.Object();
  parts.bought = Hidden(AddPicture(card, "Bought", below, "ui/check"));
}

}  // namespace

void BuildLimitedTimeGift(SceneObject& window) {
  LimitedTimeGiftControl& gift = window.Add<LimitedTimeGiftControl>();
  BuildOffer(window, {"IDS_COMMON_S_GIFT_WIN_1", "shop/bundle_3", LimitedTimeGiftControl::kReward,
                      Purchaser::product_00, ""})
      .onClick.Add(&gift, &LimitedTimeGiftControl::BuyButtonClick);
  engine::Image& well =
      AddWell(*window.Child("Panel"), "Time", {.anchor = ui::kTop, .at = {0, -596}, .size = {400, 90}});
  AddPicture(well, "Clock", {.anchor = ui::kLeft, .at = {30, 4}, .size = {110, 110}}, "ui/clock");
  gift.TimeText = AddFigure(well, "Left", {.at = {36, 0}, .size = {280, 80}}, 56);
}

void BuildThanksGivingGift(SceneObject& window) {
  ThanksGivingGiftControl& gift = window.Add<ThanksGivingGiftControl>();
  gift.GiftDB = kHolidayPack;
  gift.IsCommon = true;
  BuildOffer(window, {"IDS_COMMON_S_GIFT_WIN_2", "shop/holiday", kHolidayPack, Purchaser::commongift})
      .onClick.Add(&gift, [&gift] { gift.BuyButtonClick(0); });
}

void BuildThanksGivingGift2(SceneObject& window) {
  ThanksGivingGiftControl& gift = window.Add<ThanksGivingGiftControl>();
  gift.GiftDB = kSmallPack;
  gift.GiftDB2 = kLargePack;
  engine::Image& panel = BuildWindow(window, {.title = "IDS_SHOP_TWO_PACKS", .size = {1000, 1200}});
  AddTwin(gift, panel, 1, {gift.buyButton_First, gift.Purchased_first});
  AddTwin(gift, panel, 2, {gift.buyButton_Second, gift.Purchased_second});
}

void BuildWorldCupGift(SceneObject& window) {
  WorldCupGiftControl& gift = window.Add<WorldCupGiftControl>();
  gift.GiftDB = kCupPack;
  BuildOffer(window, {"IDS_COMMON_S_GIFT_WIN_3", "shop/coins_6", kCupPack, Purchaser::worldcup})
      .onClick.Add(&gift, &WorldCupGiftControl::BuyButtonClick);
}

void BuildAbsTip(SceneObject& window) {
  AbsTip& tip = window.Add<AbsTip>();
  BuildOffer(window, {"IDS_COMMON_SHOPWIN_WIN_19", "shop/no_adverts", "9#1000", Purchaser::removeads,
                      "IDS_SHOP_NO_ADVERTS_TEXT"})
      .onClick.Add(&tip, &AbsTip::BuyBtn);
}
