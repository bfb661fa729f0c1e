#include <fmt/format.h>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/tables/JsonLoader.h"
#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/widgets/Purse.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "events/RaceStage.h"
#include "events/Scenery.h"
#include "events/collect/CollectActivityControl.h"
#include "events/collect/CollectPopupControl.h"
#include "events/collect/Festival.h"
#include "map/MapWindows.h"
#include "map/bars/MapBars.h"
#include "services/adverts/Videos.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopParts.h"
#include "state/ChosenLevel.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using E = EventNameConfig;
using engine::ClipTable;
using engine::Image;
using engine::Motion;

namespace {

constexpr const char *kLantern = "ui/festival", *kTitle = "IDS_FESTIVAL_TITLE";

int SecondsLeft() { return GameData::instance()->GetCollectActivityTime(); }

Scenery BuildFestivalScene(SceneObject& window, float height, bool backCloses = true) {
  const Scenery scenery = BuildSceneWindow(window, {kTitle, "collect/market", height, backCloses});
  AddCountdown(scenery.picture, SecondsLeft);
  return scenery;
}

engine::Text& AddLanterns(const ui::Parent& parent, const ui::Place& place) {
  return AddCounter(parent, "Lanterns", place, kLantern);
}

// --- The market ---

void AddGoods(Image& panel, int id, const Row& row) {
  const auto column = static_cast<float>(id % 4), shelf = static_cast<float>(id / 4);
  engine::Button& card =
      ui::AddButton(panel, "Goods" + std::to_string(id),
                    FromTop(-351 + 234 * column, 930 + 330 * shelf, {226, 316}), {.sprite = kRoseCard});
  CollectActivityItem& goods = card.Object().Add<CollectActivityItem>();
  goods.id = id;
  goods.needNum = row[1].Int();
  goods.award = row[2].Text();
  card.onClick.Add(&goods, &CollectActivityItem::ExchangeBtn);
  card.costs = true;
  AddRewardRow(card, "Item", {.at = {0, 44}, .size = {180, 186}}, 160).Show(Rewards::Read(goods.award));
  Image& price = AddPlate(card, "Price", {.at = {0, -96}, .size = {194, 84}}, "ui/button_gold");
  AddPicture(price, "Lantern", {.at = {-52, 4}, .size = {64, 64}}, kLantern);
  AddFigure(price, "NumText", {.at = {28, 4}, .size = {100, 60}}, 46).text = std::to_string(goods.needNum);
  goods.PriceObj = price.Object();
  goods.IsGetObj = Hidden(AddPicture(card, "Bought", {.at = {0, -92}, .size = {90, 90}}, "ui/check"));
}

void AddGift(engine::Slider& bar, int id, float x) {
  static const ClipTable clips = {{.name = "CollectActivityGiftIdle", .length = 0.1},
                                  {.name = "CollectActivityGiftTips",
                                   .length = 1,
                                   .loop = true,
                                   .motion = {Motion::Rock(14), Motion::Breathe(0.08f)}}};
  SceneObject& place =
      ui::AddRect(bar, "Gift" + std::to_string(id), {.at = {x, 12}, .size = {130, 130}}).Object();
  CollectActivityGift& gift = place.Add<CollectActivityGift>();
  gift.id = id;
  place.Add<engine::Button>().onClick.Add(&gift, &CollectActivityGift::ShowTips);
  gift.Ani = AddPicture(place, "GiftPic", ui::Filling(-8), fmt::format("shop/chest_{}", id + 1))
                 .Object()
                 .Add<Animator>()
                 .Use(clips);
  gift.IsGetPic = Hidden(AddPicture(place, "Taken", {.at = {34, -30}, .size = {70, 70}}, "ui/check"));
}

bool SellsPictures() {
  return std::ranges::any_of(JsonLoader::instance()->CollectShopList, [](const Row& row) {
    return std::ranges::any_of(Rewards::Read(GameData::AwardStr(row[2].Text(), row[3].Text())),
                               &Good::IsPicture);
  });
}

void BuildMarket(SceneObject& window) {
  constexpr float kBar = 780;
  const GameData& player = *GameData::instance();
  const int rows = static_cast<int>(Configure::instance()->FestivalExchange.size());
  CollectActivityControl& market = window.Add<CollectActivityControl>();
  const Scenery scenery = BuildFestivalScene(window, 1640);
  Image& panel = scenery.panel;
  AddHelpButton(scenery.picture).onClick.Add(&market, &CollectActivityControl::HelpBtn);
  AddSmallButton(scenery.picture.Object(), "HeadBtn", {-400, -150}, "profile/face_0", [&market] {
    market.GoToSystemHead();
  }).SetActive(SellsPictures());
  market.festivalCollectText = AddLanterns(panel, FromTop(0, 490, {300, 100}));
  market.festivalCollectText->Object().Add<Purse>().Count(EnumAll::ITEM_ID::festival_collect);

  engine::Slider& bar = ui::AddSlider(panel, "GiftBar", FromTop(-26, 636, {kBar, 56}));
  market.GiftBar = bar;
  for (int id = 0; id < 3; ++id) {
    const int needed = player.GetCollectShopGiftNeedNum(id);
    if (needed > 0) AddGift(bar, id, kBar * (static_cast<float>(needed) / static_cast<float>(rows) - 0.5f));
  }
  AddPlate(panel, "Awning", FromTop(0, 738, {950, 70}), "collect/awning");
  for (int id = 0; id < rows; ++id) {
    if (const Row* row = player.GetCollectShopList(id)) AddGoods(panel, id, *row);
  }

  AnimatedButton& video = AddVideoButton(
      panel, "AdsBtn", {.anchor = ui::kBottom, .at = {-70, 122}, .size = {560, 136}}, "IDS_CONTINUE_VIDEO");
  video.onClick.Add(&market, &CollectActivityControl::AdsPlay);
  market.AdsBtn = video.Object();
  AddRewardRow(video, "Reward", {.at = {370, 4}, .size = {160, 150}}, 130)
      .Show(Rewards::Read(Configure::instance()->DropCollectInfo.AdsAward));
}

void BuildFestivalHelp(SceneObject& window) {
  BuildHelp(window, {kTitle, "collect/market"},
            {{kLantern, "IDS_FESTIVAL_HELP_JEWELS"},
             {"shop/chest_3", "IDS_FESTIVAL_HELP_MARKET"},
             {"ui/coins", "IDS_FESTIVAL_HELP_END"}});
}

// --- What today has brought, and the ways to more ---

void GotoLevel() {
  GameData& player = *GameData::instance();
  const int opened = player.openedLevel;
  if (opened == Configure::instance()->maxLevel && player.GetLevelStar(opened) > 0 &&
      ActivityManager::instance()->PiratekingId > 0)
    return EventSystem::PushDelayEvent(E::EVENT_OPEN_PIRATE_KING);
  ChooseLevel({});
  const auto level = LevelFactory::GetLevel(opened);
  EventSystem::PushDelayEvent(E::EVENT_OPEN_OBJECTIVESNEW, level ? level->DifficultyLevelGrade : 0);
}

class LanternsOfToday : public Component {
 protected:
  void LateUpdate() override {
    const Configure& settings = *Configure::instance();
    Get<engine::Text>()->text = fmt::format("{}/{}", settings.CurDayDrop, settings.DropCollectInfo.DayMax);
  }
};

void BuildFestivalInfo(SceneObject& window) {
  const Scenery scenery = BuildFestivalScene(window, 1140);
  Image& panel = scenery.panel;
  Popup& popup = *window.Get<Popup>();
  AddHelpButton(scenery.picture).onClick.Add([] { OpenWindow(Configure::CollectActivityHelp(), "CanvasH"); });
  AddWords(panel, "Words", FromTop(0, 590, {860, 140}), "IDS_FESTIVAL_HELP_JEWELS");
  AddWords(panel, "Today", FromTop(-200, 770, {360, 80}), "IDS_FESTIVAL_TODAY", 52);
  AddLanterns(panel, FromTop(170, 770, {360, 100})).Object().Add<LanternsOfToday>();
  AddVioletButton(panel, "ToShopBtn", {.anchor = ui::kBottom, .at = {-280, 160}, .size = {320, 140}},
                  "IDS_MAP_SHOP")
      .onClick.Add(&popup, [&popup] {
        popup.Close();
        EventSystem::PushDelayEvent(E::EVENT_OPEN_SHOP);
      });
  AddGoldButton(panel, "ToLevelBtn", {.anchor = ui::kBottom, .at = {180, 160}, .size = {520, 170}},
                "IDS_PLAY")
      .onClick.Add(&popup, [&popup] {
        popup.Close();
        GotoLevel();
      });
}

void BuildFestivalEnd(SceneObject& window) {
  CollectActivityWindow2& end = window.Add<CollectActivityWindow2>();
  Image& panel = BuildFestivalScene(window, 1140, false).panel;
  panel.Object().Child("CloseBtn")->SetActive(false);
  AddWords(panel, "Words", FromTop(0, 590, {860, 140}), "IDS_FESTIVAL_OVER");
  end.festivalCollectText = AddLanterns(panel, FromTop(-240, 770, {300, 100}));
  AddPicture(panel, "Becomes", FromTop(0, 770, {80, 80}), "ui/play");
  end.goldText = AddCounter(panel, "Gold", FromTop(240, 770, {300, 100}), "ui/coin");
  AddGoldButton(panel, "OkBtn", {.anchor = ui::kBottom, .at = {0, 160}, .size = {520, 170}},
                "IDS_COMMON_CONFIRM")
      .onClick.Add(&end, &CollectActivityWindow2::CloseFun);
}

}  // namespace

void AddFestivalButton(SceneObject& column, const SideButton& button) {
  static const ClipTable clips = {{.name = "Collectget", .length = 0.4, .motion = {Motion::Pop(1.4f)}}};
  static const ClipTable comesAndGoes = {
      {.name = "Gain",
       .length = 1,
       .tracks = {engine::Track::Alpha("", {{0, 0.f}, {0.15, 1.f}, {0.7, 1.f}, {1, 0.f}})}}};
  CollectCommonControl& control = column.Add<CollectCommonControl>();
  control.CollectBtn = button.object;
  control.Action2 = button.icon.Object().Add<Animator>().Use(clips);
  control.VideoObj =
      Hidden(AddPicture(button.object, "Video", {.at = {48, 64}, .size = {58, 58}}, "ui/video"));
  engine::Text& gain = AddFigure(button.object, "Gain", {.at = {134, -30}, .size = {120, 70}}, 56);
  control.AddNumText = gain;
  gain.Object().Add<Animator>().Use(comesAndGoes, "Gain");
  control.AddEffect = Hidden(gain);
  AddCountdown(button, SecondsLeft);
}

Ref<SceneObject> AddCollectCoinBar(SceneObject& resultWindow) {
  if (Festival::brought < 1) return nullptr;
  engine::Text& count =
      AddLanterns(resultWindow, {.anchor = ui::kTopRight, .at = {-190, -200}, .size = {300, 92}});
  count.text = std::to_string(Configure::instance()->CurLevelCollect);
  SceneObject& well = *count.Object().Parent();
  CollectCoinBar& bar = well.Add<CollectCoinBar>();
  bar.Num = count;
  AnimatedButton& twice = AddVideoButton(well, "LanternVideoBtn", {.at = {50, -94}, .size = {200, 88}}, "x2");
  twice.onClick.Add(&bar, &CollectCoinBar::ClickVideo);
  twice.Object().SetActive(Videos::IsReady());
  bar.VideoBtn = twice.Object();
  return well;
}

void AddCollectTemplates(engine::Templates& templates) {
  const std::pair<std::string_view, void (*)(SceneObject&)> windows[] = {
      {MapWindows::kCollect, BuildCollectPopup},
      {Configure::CollectActivity(), BuildMarket},
      {Configure::CollectActivityHelp(), BuildFestivalHelp},
      {Configure::CollectActivityWindow(), BuildFestivalInfo},
      {Festival::kEndWindow, BuildFestivalEnd}};
  for (const auto& [path, build] : windows) templates.Add(std::string(path), build);
}
