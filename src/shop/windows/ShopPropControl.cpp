#include "shop/windows/ShopPropControl.h"

#include "board/LevelFactory.h"
#include "core/sound/SoundManager.h"
#include "core/text/LocalizationText.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "shop/rewards/Rewards.h"
#include "shop/windows/ShopParts.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

void ShopPropControl::Activated() { _pause.emplace(); }

void ShopPropControl::Deactivated() { _pause.reset(); }

void ShopPropControl::UpdateItemIcon(int index) {
  const Row* row = GameData::instance()->GetBuyItemInfo(index);
  if (!row) return;
  itemId = index;
  for (const Look<engine::Image>& icon : ItemIcons) icon->sprite = Configure::instance()->GetItemRes(index);
  ItemName->Say("IDS_COMMON_SHOPPROP_WIN_1_" + std::to_string(index));
  ItemInfoText->Say("IDS_COMMON_SHOPPROP_WIN_2_" + std::to_string(index));
  auto cell = row->begin();
  for (Tier& tier : tiers) {
    tier.itemNum = (++cell)->Int();
    tier.itemMoney = (++cell)->Int();
    const int sale = (++cell)->Int(), discount = (++cell)->Int();
    tier.BuyNumText->text = "x" + std::to_string(tier.itemNum);
    tier.NeedMoneyText->text = std::to_string(tier.itemMoney);
    tier.DiscountView->Object().SetActive(sale != 0);
    tier.DiscountView->sprite = sale == 1 ? "shop/rosette_green" : "shop/rosette_red";
    tier.DiscountText->text = discount == 0 ? "" : "-" + std::to_string(discount) + "%";
  }
}

void ShopPropControl::BuyCheck(const Tier& tier) {
  GameData& player = *GameData::instance();
  if (tier.itemNum < 1 || tier.itemMoney < 0 || Get<Popup>()->IsClosing()) return;
  if (player.playerCoin < tier.itemMoney) {
    OpenCoinShop();
    return;
  }
  SendConsumeGold(tier.itemMoney);
  player.SpendPlayerCoin(tier.itemMoney);
  Rewards::Grant(Goods{Good::Of(itemId, tier.itemNum)}, EnumAll::OutputType::goldShop,
                 LevelFactory::CurrentLevel);
  SoundManager::current()->ButtonClickBuyItemAudio();
  Get<Popup>()->Close();
}

void ShopPropControl::SendConsumeGold(int needGold) const {
  constexpr int kKinds[] = {10, 11, 12, 13, 14, 0, 7, 8, 9};  // by booster; 0: not reported
  if (itemId < 0 || itemId >= std::ssize(kKinds) || kKinds[itemId] == 0) return;
  GameData::instance()->SendConsume(kKinds[itemId], LevelFactory::CurrentLevel, EnumAll::ITEM_ID::Gold,
                                    needGold);
}

namespace {

// Its picture shows one, two or three of the booster, side by side: some carry letters.
void AddTier(ShopPropControl& shop, engine::Image& panel, int place) {
  ShopPropControl::Tier& tier = shop.tiers.at(place);
  const std::string number = std::to_string(place + 1);
  engine::Image& card = ui::AddImage(panel, "Tier" + number,
                                     {.at = {296.f * static_cast<float>(place - 1), 190}, .size = {286, 470}},
                                     place == 2 ? kRoseCard : kVioletCard);
  AddPicture(card, "Glow", {.at = {0, 100}, .size = {260, 260}}, "shop/glow");
  static const std::array<std::vector<engine::Vec2>, 3> kHeaps = {
      {{{0, 96}}, {{-62, 96}, {62, 96}}, {{0, 146}, {-60, 52}, {60, 52}}}};
  const float size = std::array{160.f, 122.f, 112.f}.at(place);
  for (const engine::Vec2 at : kHeaps.at(place))
    shop.ItemIcons.emplace_back(AddPicture(card, "Icon", {.at = at, .size = {size, size}}, ""));
  tier.BuyNumText = AddFigure(card, "Count", {.at = {0, -26}, .size = {220, 90}}, 76);
  tier.DiscountText = AddRosette(card, {.anchor = ui::kTopRight, .at = {-48, -10}, .size = {130, 130}});
  tier.DiscountView = tier.DiscountText->Object().Parent()->Get<engine::Image>();
  const PriceButton buy =
      AddCoinButton(card, "BuyBtn" + number, {.anchor = ui::kBottom, .at = {0, 92}, .size = {254, 130}});
  tier.NeedMoneyText = buy.price;
  buy.button.onClick.Add(&shop, std::array{&ShopPropControl::BuyOne, &ShopPropControl::BuyThree,
                                           &ShopPropControl::BuyNine}[place]);
}

}  // namespace

// Its prices lie above the slots that open it, wherever those are: who clicks twice on one buys nothing.
void BuildShopProp(SceneObject& window) {
  ShopPropControl& shop = window.Add<ShopPropControl>();
  engine::Image& panel = BuildWindow(window, {.title = "IDS_SHOP_TITLE", .size = {980, 1160}});
  shop.ItemName = panel.Object().Child("TitlePlate/Title")->Get<LocalizationText>();
  engine::Image& well = AddWell(panel, "About", {.at = {0, -255}, .size = {878, 340}});
  AddRays(well, {-270, 0}, 330);
  engine::Image& icon = AddPicture(well, "Icon", {.at = {-270, 0}, .size = {240, 240}}, "");
  LetFloat(icon);
  shop.ItemIcons.emplace_back(icon);
  shop.ItemInfoText =
      AddWords(well, "Info", {.at = {150, 0}, .size = {500, 280}}, "", 52).Get<LocalizationText>();
  for (int place = 0; place < 3; ++place) AddTier(shop, panel, place);
  AddPurse(panel, "Purse", {.anchor = ui::kBottom, .at = {0, 90}, .size = {330, 80}});
}
