#include <algorithm>

#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "events/Scenery.h"
#include "events/piggy/GoldenPigControl.h"
#include "events/piggy/PiggyBank.h"
#include "map/bars/MapBars.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopParts.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Image;
using engine::Motion;

namespace {

constexpr engine::Color kGold = engine::Color::Rgb(0xffe08a);
constexpr const char* kFull = "IDS_COMMON_SHOPLIFE_WIN_2_3";

// What the product would give now, with its cards in one heap.
Goods ContentsOf(std::string_view product) {
  Goods goods;
  for (const Good& good : PiggyBank::ContentsOf(product, PiggyBank::Coins())) {
    if (!goods.empty() && goods.back().item == good.item) {
      goods.back().count += good.count;
    } else {
      goods.push_back(good);
    }
  }
  return goods;
}

Image& AddPigOnHoard(Image& scene) {
  AddPicture(scene, "Hoard", {.at = {0, -110}, .size = {940, 200}}, "piggy/hoard");
  Image& pig = AddPicture(scene, "Pig", {.at = {0, -30}, .size = {420, 350}}, "piggy/pig");
  const bool full = PiggyBank::Coins() >= PiggyBank::Capacity();
  AddLabel(pig, "Payout", {.at = {-34, -22}, .size = {190, 100}}, full ? kFull : PiggyBank::Size(),
           {.size = 64, .outlineWidth = 7})
      .wraps = true;
  return pig;
}

void AddPig(Image& scene, GoldenPigControl& bank) {
  static const engine::ClipTable clips = {
      {.name = "Idle", .length = 2.4, .loop = true, .motion = {Motion::Breathe(0.02f)}},
      {.name = "GoldenPigAni", .length = 0.7, .motion = {Motion::Rock(12)}, .next = "Idle"}};
  Image& pig = AddPigOnHoard(scene);
  bank.WinAni = pig.Object().Add<Animator>().Use(clips, "Idle");
  AddSparkles(scene, "Sparkles", {}, {.count = 6, .life = 1.4f, .spread = 200});
}

void AddGauge(Image& panel) {
  constexpr float kWidth = 800, kLeastShown = 0.12f;
  engine::Slider& bar = ui::AddSlider(panel, "Bar", FromTop(0, 545, {kWidth, 70}));
  bar.SetValue(std::max(kLeastShown, PiggyBank::Share(PiggyBank::Coins())));
  AddFigure(bar, "BarText", ui::Filling(8), 42).text = PiggyBank::Percent(PiggyBank::Coins());
  for (const int coins : Configure::instance()->golden_pig_coin_list) {
    const float x = (PiggyBank::Share(coins) - 0.5f) * (kWidth - 40);
    AddPicture(bar, "Coin", {.at = {x - 40, -64}, .size = {44, 44}}, "ui/coin");
    engine::Text& mark = AddFigure(bar, "Mark", {.at = {x + 22, -64}, .size = {80, 46}}, 36);
    mark.text = std::to_string(coins);
    mark.color = kGold;
  }
  const bool full = PiggyBank::Coins() >= PiggyBank::Capacity();
  AddWords(panel, "InfoText", FromTop(0, 695, {880, 100}),
           full                   ? "IDS_COMMON_PIGGN_BANK_WIN_3"
           : PiggyBank::CanGrow() ? "IDS_COMMON_PIGGN_BANK_WIN_2"
                                  : "IDS_PIGGY_BREAK",
           40);
}

void AddOffers(Image& panel, GoldenPigControl& bank, float twoLines) {
  const std::pair<std::string_view, const char*> offers[] = {{Purchaser::goldenpig, kVioletCard},
                                                             {Purchaser::goldenpig2, kTealCard},
                                                             {Purchaser::goldenpig3, kRoseCard}};
  constexpr std::size_t kInLine = 4;
  constexpr float kOneLine = 214;
  float down = 751;
  for (const auto& offer : offers) {
    const std::string_view product = offer.first;
    const Goods goods = ContentsOf(product);
    const float high = goods.size() > kInLine ? twoLines : kOneLine;
    Image& card = ui::AddImage(panel, "Offer", FromTop(0, down + high / 2, {930, high}), offer.second);
    AddRewardRow(card, "Items", {.at = {-115, 4}, .size = {650, high - 20}}, 160).Show(goods);
    AnimatedButton& buy = AddMoneyButton(card, "Buy_" + std::string(product),
                                         {.at = {330, 0}, .size = {224, 130}}, Purchaser::PriceOf(product))
                              .button;
    buy.onClick.Add(&bank, [&bank, product] { bank.BuyClick(product); });
    buy.Get<Image>()->grey = PiggyBank::Coins() < PiggyBank::Threshold();
    down += high + 6;
  }
}

void BuildGoldenPig(SceneObject& window) {
  const bool hasAlbum = GameData::instance()->IsPuzzleCollectOpen();
  GoldenPigControl& bank = window.Add<GoldenPigControl>();
  const Scenery scenery = BuildSceneWindow(window, {"IDS_COMMON_PIGGN_BANK_WIN_7", "piggy/vault", 1690});
  AddPig(scenery.picture, bank);
  AddHelpButton(scenery.picture).onClick.Add(&bank, &GoldenPigControl::HelpClick);
  AddCountdown(scenery.picture, [] {
    return GameData::instance()->IsOpenJustLevel("pig") ? 0 : Configure::instance()->GetFAct("pig").runTime;
  });
  AddGauge(scenery.panel);
  AddOffers(scenery.panel, bank, hasAlbum ? 332 : 300);
  if (hasAlbum) return;
  AddWords(scenery.panel, "Cards", FromTop(0, 1618, {900, 60}), "IDS_PIGGY_CARDS", 38)
      .Get<LocalizationText>()
      ->Say("IDS_PIGGY_CARDS", Configure::instance()->puzzle_level);
}

void BuildGoldenPigHelp(SceneObject& window) {
  const Scenery scenery = BuildHelp(window, {"IDS_COMMON_PIGGN_BANK_WIN_7", "piggy/vault"},
                                    {{"ui/star_full", "IDS_PIGGY_HELP_STARS"},
                                     {"piggy/pig", "IDS_COMMON_PIGGN_BANK_WIN_2"},
                                     {"ui/clock", "IDS_PIGGY_HELP_TIME"}});
  AddPigOnHoard(scenery.picture);
}

}  // namespace

void AddGoldenPigBtn(const SideButton& button) {
  constexpr ui::Place kOnFace{.at = {0, -18}, .size = {120, 40}};
  GoldenPigBtnControl& control = button.object.Add<GoldenPigBtnControl>();
  control.GoldenPigCoinNum = AddFigure(button.object, "Fill", kOnFace, 34);
  LocalizationText& full = AddLabel(button.object, "Full", kOnFace, kFull, {.size = 34, .outlineWidth = 4});
  full.color = kGold;
  control.GoldenPigCoinFull = Hidden(full);
  control.TimeText = button.plate;
  control.TimeObj = button.plate.Object().Parent();
}

void AddPiggyTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::GoldenPig()), BuildGoldenPig);
  templates.Add("UI/LevelMap/AwardDaily/GoldenPigHelp", BuildGoldenPigHelp);
}
