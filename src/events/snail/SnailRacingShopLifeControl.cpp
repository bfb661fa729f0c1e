#include "events/snail/SnailRacingShopLifeControl.h"

#include "board/LevelFactory.h"
#include "core/bus/EventNameConfig.h"
#include "core/bus/EventSystem.h"
#include "core/text/LocalizationText.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "events/RaceStage.h"
#include "services/adverts/Videos.h"
#include "shop/windows/ShopParts.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using EnumAll::ITEM_ID;

namespace {

bool IsFull() { return Configure::instance()->lifeAct >= Configure::instance()->GetMaxLifeAct(); }

void Offer(const Look<engine::CanvasGroup>& button, bool offered) {
  button->interactable = offered;
  button->alpha = offered ? 1 : 0.4f;
}

}  // namespace

void SnailRacingShopLifeControl::Started() {
  LifeUpdate();
  Every(1, [this] { LifeUpdate(); });
}

void SnailRacingShopLifeControl::LifeUpdate() {
  const Configure& settings = *Configure::instance();
  lifeText->text = std::to_string(settings.lifeAct);
  stateText->Say(IsFull() ? "IDS_LIFE_ALL_THERE" : "IDS_LIFE_NEXT");
  stateText->Get<engine::UiRect>()->place.at.y = IsFull() ? 15 : 60;
  timer->SetActive(!IsFull());
  timerText->text =
      GameData::ChangeTimeToString(IsFull() ? 0 : std::max(0, static_cast<int>(settings.timerAct)));
  Offer(goldBtn, !IsFull());
  Offer(adBtn, !IsFull() && Videos::IsReady());
}

void SnailRacingShopLifeControl::BuyLife() {
  constexpr int kForLives = 2;
  GameData& player = *GameData::instance();
  if (IsFull()) return;
  if (player.playerCoin < lifePrice) return EventSystem::PushDelayEvent(EventNameConfig::EVENT_OPEN_SHOP);
  player.SpendPlayerCoin(lifePrice);
  goldBtn->Get<AnimatedButton>()->AskAnew();  // who taps on wants one
  AddLife();
  player.SendConsume(kForLives, LevelFactory::CurrentLevel, ITEM_ID::Gold, lifePrice);
}

// The life doesn't wait for the video's end.
void SnailRacingShopLifeControl::GetLife() {
  if (!IsFull() && Videos::Show("LifeAct")) AddLife();
}

void SnailRacingShopLifeControl::AddLife() {
  GameData::instance()->ItemsUpdate(ITEM_ID::LifeAct, EnumAll::OutputType::cashShop, 1, 0, 0, true);
  LifeUpdate();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_LIFEBAR_ACT_UPDATE);
}

void BuildSnailLifeShop(SceneObject& window) {
  using Shop = SnailRacingShopLifeControl;
  engine::Image& panel = BuildWindow(window, {.title = "IDS_LIFE_TITLE", .size = {900, 1060}});
  Shop& shop = window.Add<Shop>();
  AddPurse(panel, "Purse", {.anchor = ui::kBottom, .at = {0, -70}, .size = {320, 90}});
  AddRays(panel, {0, 250}, 460);
  AddPicture(panel, "Snail", {.at = {-150, 240}, .size = {300, 240}}, "snail/snail");
  shop.lifeText = AddFigure(AddPicture(panel, "Life", {.at = {160, 250}, .size = {240, 240}}, "snail/life"),
                            "Count", ui::Filling(50), 100);
  shop.stateText = AddWords(panel, "State", {.size = {700, 70}}, "").Get<LocalizationText>();
  shop.timerText = AddCounter(panel, "Time", {.at = {0, -30}, .size = {300, 84}}, "ui/clock");
  shop.timer = shop.timerText->Object().Parent();

  const auto row = [&panel](float y) -> engine::Image& {
    engine::Image& well = AddWell(panel, "Offer", {.at = {0, y}, .size = {780, 160}});
    AddPicture(well, "Life", {.at = {-300, 0}, .size = {110, 110}}, "snail/life");
    AddFigure(well, "One", {.at = {-180, 0}, .size = {120, 90}}).text = "+1";
    return well;
  };
  constexpr ui::Place kButton{.at = {170, 0}, .size = {400, 130}};
  const PriceButton coins = AddCoinButton(row(-190), "BuyLifeBtn", kButton);
  coins.price.text = std::to_string(Shop::lifePrice);
  coins.button.onClick.Add(&shop, &Shop::BuyLife);
  shop.goldBtn = coins.button.Object().Add<engine::CanvasGroup>();
  AnimatedButton& video = AddVideoButton(row(-370), "VideoLifeBtn", kButton, "IDS_CONTINUE_FREE");
  video.onClick.Add(&shop, &Shop::GetLife);
  shop.adBtn = video.Object().Add<engine::CanvasGroup>();
}
