#include "shop/lives/ShopLifeControl.h"

#include <fmt/format.h>

#include "core/sound/SoundManager.h"
#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "services/adverts/MyAdRotator.h"
#include "services/adverts/Videos.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/lives/Life.h"
#include "shop/lives/Lives.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/windows/ShopParts.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

namespace {

constexpr engine::Vec2 kCard{860, 200};
constexpr float kPitch = 210;

void Enable(engine::Button& button, bool on) {
  button.interactable = on;
  button.Get<engine::CanvasGroup>()->alpha = on ? 1 : 0.4f;
}

}  // namespace

ShopLifeControl::ShopLifeControl() : Subscriber({EventNameConfig::EVENT_SHOP_LIFE_UPDATE}) {}

void ShopLifeControl::Created() {
  if (MyAdRotator::current && !Configure::IsRussiaWithNoAds()) return;
  VideoBuyLifeObj->SetActive(false);
  panel->place.size.y -= kPitch;
}

// Lives come back, and purchases arrive, while it is open.
void ShopLifeControl::Started() {
  UpdateCost();
  Every(0.25, [this] { UpdateCost(); });
}

void ShopLifeControl::UpdateCost() {
  const int price = std::max(0, 5 * Configure::instance()->recoveryCostPerLife);
  const bool limited = !Lives::IsUnlimited(), missing = Lives::Missing() > 0;
  cost = missing ? price : 0;
  priceText->text = std::to_string(price);
  const bool wantsVideo = limited && Configure::instance()->life < Configure::instance()->maxLife;
  VideoCanPlay = wantsVideo && Videos::IsReady();
  Enable(*GoldBuyBtn, limited && cost > 0);
  Enable(*MoneyBuyBtn, limited);
  Enable(*MoneyBuyInfiniteBtn, limited);
  Enable(*SeeVideoBtn, VideoCanPlay);
  SeeVideoBtn->interactable = wantsVideo;
  ShowLives();
}

void ShopLifeControl::ShowLives() {
  const Configure& settings = *Configure::instance();
  const bool unlimited = Lives::IsUnlimited(), counts = unlimited || Lives::Missing() > 0;
  endless->SetActive(unlimited);
  lifeText->text = unlimited ? "" : std::to_string(settings.life);
  stateText->Say(unlimited ? "IDS_COMMON_SHOPLIFE_WIN_1" : counts ? "IDS_LIFE_NEXT" : "IDS_LIFE_ALL_THERE");
  stateText->Get<engine::UiRect>()->place.at.y = counts ? 56 : 0;
  timerText->text = counts ? CountdownText(unlimited ? settings.timerInfinite : settings.timer) : "";
}

void ShopLifeControl::GoldBuyLifeClick() {
  UpdateCost();
  if (GoldBuyBtn->interactable && !Lives::RefillForCoins(cost)) OpenCoinShop();
  UpdateCost();
}

void ShopLifeControl::MoneyBuy5LifeClick() { Purchaser::current()->BuyProduct(Purchaser::product_11); }
void ShopLifeControl::MoneyBuyHoursLifeClick() { Purchaser::current()->BuyProduct(Purchaser::product_12); }

void ShopLifeControl::LookAdvertisementBuyLifeClick() { Start(PlayVideoAd(), "PlayVideoAd"); }

Steps ShopLifeControl::PlayVideoAd() {
  SoundManager::current()->PlayClickSound();
  co_await Seconds(0.1);
  if (Videos::Show("AddLife1")) co_return;
  OpenWindow(Configure::VideoLoad(), "CanvasH");
  Videos::Request();
}

void ShopLifeControl::AdServiceVideoBack() {
  RewardPopups::Show(Rewards::Grant("10#1", EnumAll::OutputType::ad));
  UpdateCost();
}

void BuildShopLife(SceneObject& window) {
  ShopLifeControl& shop = window.Add<ShopLifeControl>();
  engine::Image& panel = BuildWindow(window, {.title = "IDS_LIFE_TITLE", .size = {960, 500 + 4 * kPitch}});
  shop.panel = panel.Get<engine::UiRect>();
  engine::Image& well =
      AddWell(panel, "State", {.anchor = ui::kTop, .at = {0, -270}, .size = {kCard.x, 310}});
  engine::Image& heart = AddPicture(well, "Heart", {.at = {-260, 0}, .size = {260, 260}}, "ui/heart");
  LetFloat(heart, 6);
  shop.lifeText = AddFigure(heart, "Count", {.at = {0, 10}, .size = {170, 170}}, 130);
  shop.endless = AddPicture(heart, "Endless", {.at = {0, 10}, .size = {180, 180}}, "shop/endless").Object();
  shop.stateText =
      AddWords(well, "Words", {.at = {140, 56}, .size = {520, 116}}, "", 48).Get<LocalizationText>();
  shop.timerText = AddFigure(well, "Timer", {.at = {140, -56}, .size = {500, 120}}, 96);

  float y = -330;
  const auto card = [&](const char* sprite, const char* picture, const char* words) -> engine::Image& {
    engine::Image& made = AddOfferCard(panel, {"Offer", sprite, picture, words, kCard});
    made.Get<engine::UiRect>()->place = {.anchor = ui::kTop, .at = {0, y -= kPitch}, .size = kCard};
    return made;
  };
  const auto wire = [&shop](engine::Button& button, void (ShopLifeControl::*action)()) -> engine::Button& {
    button.Object().Add<engine::CanvasGroup>();
    button.onClick.Add(&shop, action);
    return button;
  };
  const ui::Place place = OfferButtonPlace();
  const PriceButton refill =
      AddCoinButton(card(kVioletCard, "ui/heart", "IDS_LIFE_REFILL"), "GoldBuyBtn", place);
  shop.priceText = refill.price;
  shop.GoldBuyBtn = wire(refill.button, &ShopLifeControl::GoldBuyLifeClick);
  shop.MoneyBuyBtn = wire(AddMoneyButton(card(kVioletCard, "shop/hearts", "IDS_LIFE_FIVE"), "MoneyBuyBtn",
                                         place, Purchaser::PriceOf(Purchaser::product_11))
                              .button,
                          &ShopLifeControl::MoneyBuy5LifeClick);
  shop.MoneyBuyInfiniteBtn =
      wire(AddMoneyButton(card(kRoseCard, "shop/winged_heart", "IDS_LIFE_TWO_HOURS"), "MoneyBuyInfiniteBtn",
                          place, Purchaser::PriceOf(Purchaser::product_12))
               .button,
           &ShopLifeControl::MoneyBuyHoursLifeClick);
  shop.VideoBuyLifeObj = card(kTealCard, "ui/heart", "IDS_LIFE_ONE").Object();
  shop.SeeVideoBtn = wire(AddVideoButton(*shop.VideoBuyLifeObj, "SeeVideoBtn", place, "IDS_CONTINUE_FREE"),
                          &ShopLifeControl::LookAdvertisementBuyLifeClick);
}

// --- The small window ---

void LifePopup::Started() {
  const Configure& settings = *Configure::instance();
  const int missing = Lives::Missing(), most = settings.GetMaxLife();
  cost = settings.recoveryCostPerLife * missing;
  lifeRemain->text = fmt::format("Life: {}/{}", most - missing, most);
  recoveryCost->text = std::to_string(cost);
  recoveryButton->SetActive(missing > 0);
}

void LifePopup::RecoveryButtonClick() {
  Lives::RefillForCoins(Configure::instance()->recoveryCostPerLife * Lives::Missing());
  Started();
}

void BuildLifePopup(SceneObject& window) {
  LifePopup& popup = window.Add<LifePopup>();
  engine::Image& panel = BuildWindow(window, {.title = "IDS_LIFE_TITLE", .size = {760, 760}});
  AddPicture(panel, "Hearts", {.at = {0, 130}, .size = {300, 300}}, "shop/hearts");
  popup.lifeRemain = AddFigure(panel, "Lives", {.at = {0, -70}, .size = {600, 100}});
  const PriceButton refill =
      AddCoinButton(panel, "RecoveryBtn", {.anchor = ui::kBottom, .at = {0, 140}, .size = {380, 150}});
  refill.button.onClick.Add(&popup, &LifePopup::RecoveryButtonClick);
  popup.recoveryCost = refill.price;
  popup.recoveryButton = refill.button.Object();
}
