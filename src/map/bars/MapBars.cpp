#include "map/bars/MapBars.h"

#include <algorithm>

#include "core/effects/WaitedClips.h"
#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/widgets/Purse.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/device/Screen.h"
#include "events/album/PuzzleCollectControl.h"
#include "events/collect/Festival.h"
#include "events/daily/DailyRewardsControl.h"
#include "events/piggy/GoldenPigControl.h"
#include "events/pirate/PirateKingBtn.h"
#include "events/schedule/ActivityControl.h"
#include "events/schedule/ActivityUiCenter.h"
#include "events/snail/SnailControl.h"
#include "events/streak/StarUpActivityControl.h"
#include "events/streak/WinBuffBtnControl.h"
#include "map/bars/MapSwitches.h"
#include "map/rewards/StarChest.h"
#include "map/road/MapScene.h"
#include "map/road/PersonControl.h"
#include "shop/lives/Life.h"
#include "shop/spin/LuckySpinControl.h"
#include "shop/windows/ShopBadges.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::ClipTable;
using engine::Image;
using engine::Motion;
using engine::Track;
using engine::UiRect;

namespace {

constexpr float kTopBar = 160, kBottomBar = 190;  // what they cover of the screen
constexpr float kTab = 164;
constexpr engine::Vec2 kSideButton{150, 166};

using Door = void (MapScene::*)();

std::function<void()> Opens(MapScene& map, Door door) {
  return [&map, door] {
    if (map.IsChangingScene()) return;
    map.MenuOpenClickAudio();
    (map.*door)();
  };
}

// Above all windows, while something flies to it.
void CanBeRaised(SceneObject& part) {
  part.Add<engine::Canvas>();
  part.Add<engine::CanvasGroup>();
}

// --- Above ---

SceneObject& LetBounce(SceneObject& target) {
  static const ClipTable clips = {
      {.name = "flyTargetGold_End2", .length = 0.15, .motion = {Motion::Pop(1.25f)}}};
  target.Add<Animator>().Use(clips);
  return target;
}

// The whole counter is the button; its plus tells so.
void SellsMore(MapScene& map, engine::Button& counter, std::string_view name, Door shop) {
  map.Pluses.emplace_back(
      ui::AddImage(counter, name, {.anchor = ui::kRight, .at = {-30, 0}, .size = {66, 66}}, "map/add")
          .Object());
  counter.onClick.Add(Opens(map, shop));
}

void AddLives(Image& bar, MapScene& map) {
  Life& lives = AddLifeBar(bar, {.at = {-330, 4}, .size = {310, 76}});
  CanBeRaised(lives.Object());
  SellsMore(map, *lives.Get<engine::Button>(), "LifeAdd", &MapScene::ShopLifeButtonClick);
  for (const SceneObject* text : {&lives.timerText->Object(), lives.fullText.get()})
    UiRect::Of(*text)->place = {.at = {10, 0}, .size = {160, 70}};
  map.TopsLife = LetBounce(lives.lifeTypeIcon->Object());
  map.TopsLifeEffect = lives.wuxianEffect;
}

void AddCoins(Image& bar, MapScene& map) {
  Image& well = AddWell(bar, "GoldObj", {.at = {4, 4}, .size = {310, 76}});
  CanBeRaised(well.Object());
  map.GoldObj = well.Object();
  map.coinText = AddFigure(well, "Coins", {.at = {8, 0}, .size = {166, 70}}, 44);
  map.coinText->Object().Add<Purse>();
  map.TopsGold = LetBounce(
      AddPicture(well, "Coin", {.anchor = ui::kLeft, .at = {30, 0}, .size = {92, 92}}, "ui/coin").Object());
  SellsMore(map, well.Object().Add<engine::Button>(), "GoldAdd", &MapScene::ShopWinButtonClick);
}

void AddStars(Image& bar, MapScene& map) {
  static const ClipTable clips = {{.name = "StarAniCanGet",
                                   .length = 1.2,
                                   .loop = true,
                                   .motion = {Motion::Rock(12), Motion::Breathe(0.06f)}},
                                  {.name = "StarAniAdd", .length = 0.15, .motion = {Motion::Pop(1.3f)}}};
  Image& well = AddWell(bar, "StarBtn", {.at = {336, 4}, .size = {304, 76}});
  well.Object().Add<engine::Button>().onClick.Add(&map, Opens(map, &MapScene::StarAwardButtonClick));
  map.StarBtnObj = well.Object();
  map.StarBar = AddPlate(well, "Bar", {.at = {26, 0}, .size = {232, 56}}, "ui/progress_fill");
  map.starText = ui::AddText(well, "Stars", {.at = {-20, 0}, .size = {96, 60}}, "",
                             {.size = 44, .outlineWidth = 5, .align = engine::Align::Right});
  map.starGoalText = ui::AddText(well, "Goal", {.at = {84, 0}, .size = {112, 60}}, "",
                                 {.size = 44, .outlineWidth = 5, .align = engine::Align::Left});
  Image& chest = AddPicture(well, "Chest", {.anchor = ui::kLeft, .at = {34, 4}, .size = {104, 104}},
                            StarChest::kPicture);
  chest.Object().Add<Animator>().Use(clips);
  map.StarBtn = map.StarAdd = chest.Object();
  map.StarRedText = AddBadge(well, "StarRed", {-76, -40});
  map.StarRed = map.StarRedText->Object().Parent();
}

void AddTopBar(SceneObject& canvas, MapScene& map) {
  Image& bar = ui::AddImage(canvas, "Tops", {.anchor = ui::kTop, .at = {0, -88}, .size = {1052, 148}},
                            "ui/window_panel");
  CanBeRaised(bar.Object());
  map.Tops = bar.Object();
  AddLives(bar, map);
  AddCoins(bar, map);
  AddStars(bar, map);
}

// --- Below ---

// It rises above a banner.
SceneObject& AddLift(SceneObject& canvas, Look<Animator>& animator, const std::string& clip) {
  const auto to = [](float y) { return std::vector{Track::Place("Lifted", {{0, {0, y}}})}; };
  UiRect& foot = ui::AddRect(canvas, clip, {.anchor = ui::kBottom});
  animator = foot.Object().Add<Animator>().Use({{.name = clip, .length = 0.1, .tracks = to(kBanner)},
                                                {.name = clip + "stop", .length = 0.1, .tracks = to(0)}});
  return ui::AddRect(foot, "Lifted", {}).Object();
}

SceneObject& AddTab(UiRect& row, MapScene& map, std::string_view name, const char* icon, const char* key,
                    Door door) {
  static const ClipTable clips = {Waited("PackageBtn", {.motion = {Motion::Squash()}})};
  SceneObject& tab = ui::AddRect(row, name, {.size = {kTab, kBottomBar}}).Object();
  tab.Add<engine::Button>().onClick.Add(&map, Opens(map, door));
  tab.Add<Animator>().Use(clips);
  AddPicture(tab, "Icon", {.at = {0, 36}, .size = {124, 124}}, icon);
  AddLabel(tab, "Text", {.at = {0, -56}, .size = {kTab - 20, 50}}, key,
           {.size = 31, .color = engine::Color::Rgb(0xffe9b0), .outlineWidth = 4});
  return tab;
}

// However many tabs there are, they share the bar evenly.
class TabRow : public engine::RowLayout {
 protected:
  void LateUpdate() override {
    const auto tabs =
        static_cast<float>(std::ranges::count_if(Object().Children(), &SceneObject::ActiveSelf));
    spacing.x = (UiRect::Of(Object())->Width() - tabs * kTab) / (tabs + 1);
  }
};

void AddBottomBar(SceneObject& canvas, MapScene& map) {
  constexpr engine::Vec2 kDot{58, 78};
  SceneObject& lift = AddLift(canvas, map.AdServiceShowAni1, "AdServiceShowAni1");
  UiRect& bar = ui::AddRect(lift, "Buttons", {});
  map.Buttons = bar.Object();
  // Its foot lies below the picture, where only a tall window shows it.
  ui::AddImage(bar, "Panel", {.at = {0, 160}, .size = {1052, 220}, .pivot = {0.5f, 1}}, "ui/window_panel");
  UiRect& row = ui::AddRect(bar, "Tabs", {.at = {0, kBottomBar / 2}, .size = {1000, kBottomBar}});
  row.Object().Add<TabRow>();

  SceneObject& shop = AddTab(row, map, "ShopBtn", "ui/shop", "IDS_MAP_SHOP", &MapScene::ShopWinButtonClick);
  shop.Add<ShopVideoControl>().VideoRed = AddBadge(shop, "VideoRed", kDot).Object().Parent();
  map.TasksBtn = AddTab(row, map, "TasksBtn", "ui/calendar", "IDS_MAP_TASKS", &MapScene::TasksButtonClick);
  map.TasksRed = AddBadge(*map.TasksBtn, "TasksRed", kDot).Object().Parent();
  map.TaskRedNumText = AddBadge(*map.TasksBtn, "TasksRed2", kDot);
  map.TasksRed2 = map.TaskRedNumText->Object().Parent();
  map.HardLevelListBtn =
      AddTab(row, map, "HardLevelListBtn", "ui/map", "IDS_MAP_CHAPTERS", &MapScene::HardLevelMoreButtonClick);
  map.HardLevelText = AddFigure(*map.HardLevelListBtn, "Progress", {.at = {0, -6}, .size = {130, 44}}, 32);
  map.HardLevelRedDot = AddBadge(*map.HardLevelListBtn, "HardLevelRedDot", kDot).Object().Parent();
  map.PuzzleCollectBtn = AddTab(row, map, "PuzzleCollectBtn", "album/book", "IDS_ALBUM_TITLE",
                                &MapScene::PuzzleCollectButtonClick);
  AddAlbumButtons(*map.PuzzleCollectBtn, AddBadge(*map.PuzzleCollectBtn, "Badge", kDot),
                  *map.EventColumn->Child("Extras"));
  map.DailySignBtn = AddTab(row, map, "DailySignBtn", "ui/gift_closed", "IDS_MAP_DAILY_GIFT",
                            &MapScene::DailySignButtonClick);
  map.Settings = map.SettingBtn =
      AddTab(row, map, "SettingBtn", "ui/gear", "IDS_MAP_SETTINGS", &MapScene::SystemButtonClick);
  for (const Look<SceneObject>& home : {map.PuzzleCollectBtn, map.SettingBtn}) CanBeRaised(*home);
}

void AddFindButton(SceneObject& canvas, MapScene& map) {
  SceneObject& lift = AddLift(canvas, map.AdServiceShowAni2, "AdServiceShowAni2");
  engine::Button& button =
      ui::AddButton(lift, "FoundTargetBtn", {.at = {0, kBottomBar + 84}, .size = {132, 132}},
                    {.sprite = "ui/button_round"});
  // The player's own figure: a bare pin on a round button would pass for a level.
  constexpr ui::Place kFace{.at = {0, 10}, .size = {77, 77}};
  auto& figure = button.Object().Add<PersonControl>();
  AddPicture(button, "Pin", {.size = {120, 120}}, "map/pin");
  figure.IconObj = ui::AddRect(button, "Icon", kFace).Object();
  figure.SideObj = ui::AddRect(button, "Side", kFace).Object();
  button.onClick.Add(&map, &MapScene::FoundTargetButtonClick);
  button.Object().Add<Animator>().Use(
      {{.name = "Show", .length = 0.2, .motion = {Motion::ScaleIn()}},
       {.name = "Leave", .length = 0.15, .motion = {Motion::ScaleOut()}, .end = engine::AtEnd::Hide}},
      "Show");
  map.foundTarget = Hidden(button);
}

// --- Left and right ---

// Where the window is wide, it stands beside the road instead of on it.
class SideColumn : public Component {
 public:
  Ref<SceneObject> below;  // stands at its foot when it is there
  float side = 1;          // -1: on the left

 protected:
  void LateUpdate() override {
    constexpr float kFromEdge = 84, kFarthest = 626;
    const float edge = engine::screen().Shape() * engine::Screen::kReference.y / 2;
    const float x = side * std::min(edge - kFromEdge, kFarthest);
    Get<UiRect>()->place.at.x = x;
    if (below) UiRect::Of(*below)->place.at.x = x;
    const float banner = GameData::instance()->IsShowBannerView ? kBanner : 0;
    const float foot = below && below->ActiveSelf() ? 150 : 0;
    const float room = UiRect::Of(*Object().Parent())->Height() - kTopBar - kBottomBar - banner - foot - 26;
    Object().SetLocalScale(std::min(1.f, room / std::max(1.f, Get<engine::Layout>()->Needed().y)));
  }
};

SceneObject& AddColumn(SceneObject& canvas, std::string_view name, float side) {
  SceneObject& column =
      ui::AddRect(canvas, name,
                  {.anchor = ui::kTop, .at = {0, -kTopBar - 24}, .size = kSideButton, .pivot = {0.5f, 1}})
          .Object();
  auto& layout = column.Add<engine::RowLayout>();
  layout.upright = true;
  layout.hold = {0.5f, 1};
  column.Add<SideColumn>().side = side;
  return column;
}

// Small buttons, two of them as wide as the column.
SceneObject& AddSmallRow(SceneObject& column, std::string_view name) {
  SceneObject& row = ui::AddRect(column, name, {.size = {kSideButton.x, 76}}).Object();
  row.Add<engine::RowLayout>();
  row.SetLocalScale(0.84f);
  return row;
}

SceneObject& AddActivity(MapScene& map, std::string_view name, const char* icon, int id,
                         std::string_view restKey = {}) {
  const SideButton button = AddSideButton(*map.EventColumn, name, icon, nullptr);
  AddActivityControl(button, id, restKey);
  return button.object;
}

void AddSnailRace(MapScene& map) {
  const SideButton race = AddSideButton(*map.EventColumn, "DragonBtn", "ui/balloons_3",
                                        Opens(map, &MapScene::SaveGoldenDragonBtnClick));
  race.plate.Object().Parent()->SetActive(true);
  auto& center = map.EventColumn->Add<ActivityUiCenter>();
  SnailRacingMapBtn::AddTo(race);
  center.DragonObj = race.object;
  center.DragonTimeText = race.plate;
}

int LadderId() {
  for (const Row& cells : JsonLoader::instance()->ActivityList) {
    const ActivityRow row(cells);
    if (row.IsLadder()) return row.id;
  }
  return 0;
}

void AddEvents(MapScene& map) {
  SceneObject& column = *map.EventColumn;
  map.SeasonBtn = AddActivity(map, "SeasonBtn", "ui/crown", GameData::FirstSeason, "IDS_EVENT_OVER");
  map.CollectBtn = AddActivity(map, "CollectBtn", "collect/flag", LadderId());
  map.ActivityIconList = {map.SeasonBtn, map.CollectBtn};
  AddFestivalButton(column, AddSideButton(column, "FestivalBtn", "ui/festival",
                                          Opens(map, &MapScene::CollectExchangeButtonClick)));
  AddSmallRow(column, "Extras");
  AddSnailRace(map);
  PirateKingBtn::AddTo(column);
  auto& races = column.Add<ab_s5_ab_open_fishing>();
  races.VolcanoBtn = AddActivity(map, "VolcanoBtn", "ui/volcano", ActivityRow::Volcano, "IDS_EVENT_VOLCANO");
  races.A_Version = map.GeocachingBtn =
      AddActivity(map, "GeocachingBtn", "ui/objective_fish", ActivityRow::Fishing);
  const SideButton streak =
      AddSideButton(column, "WinBuffBtn", "ui/streak_3", Opens(map, &MapScene::WinBuffButtonClick));
  AddWinBuffControl(streak);
  map.WinBuffBtn = streak.object;
  Image& tenInARow = AddRays(*map.WinBuffBtn, {0, 18}, 230);
  tenInARow.Object().SetSiblingIndex(0);
  map.WinBuffBtn->Add<ab_s5_ab_winbuff_ten>().TenEffect = tenInARow.Object();
}

void AddPiggyBank(MapScene& map) {
  const SideButton pig = AddSideButton(*map.OfferColumn, "GoldenPigBtn", "piggy/pig",
                                       Opens(map, &MapScene::GoldenPigButtonClick));
  auto& forms = pig.object.Add<ab_s5_ab_gpshow>();
  forms.BaseVersion = AddPicture(pig.object, "Coin", {.at = {48, 66}, .size = {44, 44}}, "ui/coin").Object();
  forms.coins = AddFigure(pig.object, "Coins", {.at = {0, 74}, .size = {120, 40}}, 34);
  forms.A_Version = forms.coins->Object();
  AddGoldenPigBtn(pig);
  map.GoldenPigBtn = pig.object;
}

SceneObject& AddWheelButton(MapScene& map, std::string_view name) {
  const SideButton button =
      AddSideButton(*map.OfferColumn, name, "map/wheel", Opens(map, &MapScene::LuckySpinButtonClick));
  auto& spins = button.object.Add<LuckySpinControl>();
  spins.FreeGiftText = button.badge;
  spins.IsGetPic = button.badge.Object().Parent();
  return button.object;
}

SceneObject& AddFreeGiftButton(MapScene& map) {
  const SideButton button =
      AddSideButton(*map.OfferColumn, "FreeGiftBtn", "ui/video", Opens(map, &MapScene::FreeGiftButtonClick));
  SceneObject& plate = *button.plate.Object().Parent();
  plate.SetActive(true);
  auto& gift = button.object.Add<DailyRewardsControl>();
  gift.NextFreeTurnTimerText = button.plate;
  gift.FreeGiftText =
      AddLabel(plate, "Free", {.size = {124, 42}}, "IDS_CONTINUE_FREE", {.size = 30, .outlineWidth = 3})
          .Object();
  gift.IsGetPic = button.badge.Object().Parent();
  return button.object;
}

// A switch is there from the level on at which its offer opens.
void AddOffers(MapScene& map) {
  static const ClipTable stirs = {{.name = "idel", .length = 0.8, .motion = {Motion::Rock(14)}}};
  SceneObject& column = *map.OfferColumn;
  const Configure& settings = *Configure::instance();
  const int opened = GameData::instance()->openedLevel;
  const auto add = [&](std::string_view name, const char* icon, Door door) -> SceneObject& {
    return AddSideButton(column, name, icon, Opens(map, door)).object;
  };
  const SideButton limited = AddSideButton(column, "LimitedTimeGiftBtn", "shop/bundle_3",
                                           Opens(map, &MapScene::LimitedTimeGiftButtonClick));
  limited.plate.Object().Parent()->SetActive(true);
  map.LimitedTimeGiftBtn = limited.object;
  map.LimitedTimeGiftText = limited.plate;
  auto& packs = column.Add<FestivalGiftControl>();
  packs.ThanksGivingBtn = add("ThanksGivingBtn", "shop/holiday", &MapScene::ThanksGivingGiftButtonClick);
  packs.ThanksGivingBtn_TwoGift = add("TwoGiftBtn", "shop/bundle_2", &MapScene::ThanksGivingGiftButtonClick2);
  packs.WorldCupBtn = AddSmallButton(*map.EventColumn->Child("Extras"), "WorldCupBtn", {}, "collect/today",
                                     Opens(map, &MapScene::WorldCupGiftButtonClick));
  AddPiggyBank(map);
  AddStarUpButton(map);
  map.GoldCoinBtn = add("GoldCoinBtn", "ui/coins", &MapScene::GoldCoinButtonClick);
  if (opened >= settings.TreasureOpenLevel) {
    auto& endless = column.Add<ab_s5_ab_endless>();
    endless.A_Version = add("EndlessBtn", "shop/chest_3", &MapScene::Shop3ButtonClick);
    endless.WaitAnimation = endless.A_Version->Child("Face/Icon")->Add<Animator>().Use(stirs);
    ActivityUiCenter& center = *map.EventColumn->Get<ActivityUiCenter>();
    center.TreasureObj = endless.A_Version;
    center.TreasureTimeText = endless.A_Version->Child("Plate/Text")->Get<engine::Text>();
    endless.A_Version->Child("Plate")->SetActive(true);
  }
  if (opened >= settings.LuckySpinOpenLevel) {
    auto& wheel = column.Add<ab_s5_ab_luckyspin2>();
    wheel.BaseVersion = AddWheelButton(map, "LuckySpinBtn");
    wheel.A_Version = AddWheelButton(map, "LuckySpinNewBtn");
  }
  if (opened >= settings.ShowGiftOpenLev) {
    auto& gift = column.Add<ab_s5_ab_freegift_justgold>();
    gift.BaseVersion = AddFreeGiftButton(map);
    const SideButton coins =
        AddSideButton(column, "FreeGiftGoldBtn", "shop/coins_2", Opens(map, &MapScene::OnClickFreeGiftGold));
    coins.plate.Object().Parent()->SetActive(true);
    auto& videos = coins.object.Add<DailyRewardsGoldControl>();
    videos.proText = coins.plate;
    videos.redDot = coins.badge.Object().Parent();
    gift.A_Version = coins.object;
  }
}

// What is always there and never urgent stands small below the offers.
void AddCornerButtons(SceneObject& canvas, MapScene& map) {
  SceneObject& corner = AddSmallRow(*map.OfferColumn, "Corner");
  SceneObject& besideOffers =
      ui::AddRect(canvas, "Developer", {.anchor = ui::kTop, .at = {330, -kTopBar - 70}}).Object();
  const auto add = [&](SceneObject& place, std::string_view name, const char* icon,
                       Door door) -> SceneObject& {
    return AddSmallButton(place, name, {}, icon, Opens(map, door));
  };
  map.GMBtn = add(besideOffers, "GMBtn", "ui/hammer", &MapScene::OpenGM);
  map.PraiseBtn = add(corner, "PraiseBtn", "ui/star_full", &MapScene::PingfenButtonClick);
  corner.Add<ab_s5_ab_insert_buyremove>().A_Version =
      add(corner, "RemoveAdsBtn", "shop/no_adverts", &MapScene::OnClickRemoveAds);
}

}  // namespace

SideButton AddSideButton(SceneObject& column, std::string_view name, std::string icon,
                         std::function<void()> click) {
  UiRect& cell = ui::AddRect(column, name, {.size = kSideButton});
  engine::Button& button = cell.Object().Add<engine::Button>();
  if (click) button.onClick.Add(std::move(click));
  Image& face = AddPicture(cell, "Face", {.at = {0, 18}, .size = {140, 140}}, "ui/button_round");
  Image& picture = AddPicture(face, "Icon", {.at = {0, 4}, .size = {92, 92}}, std::move(icon));
  picture.keepsShape = true;
  Image& plate = AddPlate(cell, "Plate", {.at = {0, -56}, .size = {146, 48}});
  engine::Text& text = AddFigure(plate, "Text", {.size = {124, 42}}, 30);
  Hidden(plate);
  return {Hidden(cell), picture, text, AddBadge(cell, "Badge", {48, 64})};
}

void AddMapBars(MapScene& map, SceneObject& canvas) {
  map.EventColumn = AddColumn(canvas, "EventColumn", -1);
  map.OfferColumn = AddColumn(canvas, "OfferColumn", 1);
  AddEvents(map);
  AddOffers(map);
  AddCornerButtons(canvas, map);
  AddFindButton(canvas, map);
  map.OfferColumn->Get<SideColumn>()->below = map.foundTarget;
  AddBottomBar(canvas, map);
  AddTopBar(canvas, map);
}
