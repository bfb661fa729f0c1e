#include <fmt/format.h>

#include <set>

#include "core/windows/PopupOpener.h"
#include "core/windows/Transition.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/device/WallClock.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Build.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/WideImage.h"
#include "events/volcano/VolcanoData.h"
#include "map/MapWindows.h"
#include "map/Traveller.h"
#include "map/bars/MapBars.h"
#include "map/hard/HardLevelBtnGhostControl.h"
#include "map/road/PersonControl.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/videos/GoldCoinTips.h"
#include "support/Log.h"
#include "support/WindowSize.h"

namespace {

engine::Rect OnScreen(const SceneObject& element) {
  const engine::Rect area = engine::UiRect::Of(element)->Area();
  const engine::Affine place = engine::SceneToPixels() * element.World();
  const engine::Vec3 low = place.Apply({area.x, area.y}),
                     high = place.Apply({area.x + area.width, area.y + area.height});
  return {low.x + 0.1f, low.y + 0.1f, high.x - low.x - 0.2f, high.y - low.y - 0.2f};
}

TEST(Road, NodesShowHowFarThePlayerIs) {
  Traveller me(27);
  me.player.SaveLevelStatistics(26, 9000, 2, false);
  me.Arrive();
  EXPECT_EQ(engine::scenes().Name(), "LevelMap 2");
  EXPECT_EQ(me.Map().NodeOf(26)->status, MAP_LEVEL_STATUS::OPENED);
  EXPECT_EQ(me.Map().NodeOf(26)->star2->sprite, "ui/star_full");
  EXPECT_EQ(me.Map().NodeOf(26)->star3->sprite, "ui/star_empty");
  EXPECT_EQ(me.Map().NodeOf(27)->status, MAP_LEVEL_STATUS::CURRENT);
  EXPECT_EQ(me.Map().NodeOf(27)->number->text, "27");
  EXPECT_TRUE(me.StandsOn(27));
  me.Tap("28", 0.1);
  EXPECT_FALSE(ObjectivesNewControl::IsOpen());
}

TEST(Road, EveryNodeOfEveryLandLiesAboveTheLastAndCanBeTapped) {
  for (const int chapter : {1, 2, 3}) {
    Traveller me(chapter * 20);
    me.player.ApplyGiftLevelRewardDirectly(7);
    me.Rest();
    for (const Look<SceneObject>& column : {me.Map().EventColumn, me.Map().OfferColumn}) {
      for (SceneObject* button : column->Children()) button->SetActive(true);
    }
    float below = 0;
    for (int level = chapter * 20 - 19; level <= chapter * 20; ++level) {
      SceneObject& node = me.Map().NodeOf(level)->Object();
      EXPECT_GT(node.LocalPosition().y, std::exchange(below, node.LocalPosition().y)) << level;
      me.Map().CenterOn(node);
      me.Tap(node.Name());
      EXPECT_EQ(LevelFactory::CurrentLevel, level);
      me.Tap("CloseBtn");
    }
  }
}

TEST(Road, NeitherTheFigureThatOpensTheGhostsChestNorAButtonHidesIt) {
  for (const int level : {30, 50, 70}) {  // on each land one
    SCOPED_TRACE(level);
    Traveller me(level);
    me.Rest();
    using Ghosts = HardLevelBtnGhostControl;
    const Ghosts& ghosts = *me.Map().HardLevelBtn->Get<Ghosts>();
    const engine::Rect chest = OnScreen(*ghosts.BoxTypePic[Ghosts::Closed]);
    const engine::Rect pin = OnScreen(*me.Map().Person->Get<PersonControl>()->HeaderImage);
    EXPECT_FALSE(chest.x < pin.x + pin.width && pin.x < chest.x + chest.width &&
                 chest.y < pin.y + pin.height && pin.y < chest.y + chest.height);
    const engine::Rect left = OnScreen(me.Map().EventColumn->Child(0)),
                       right = OnScreen(me.Map().OfferColumn->Child(0));
    for (const Look<SceneObject>& ghost : ghosts.GhostPic) {
      const engine::Rect area = OnScreen(*ghost);  // its edges are clear
      EXPECT_GT(area.x + area.width * 0.3f, left.x + left.width);
      EXPECT_LT(area.x + area.width * 0.7f, right.x);
    }
  }
}

TEST(Road, ScrollsAndFindsThePlayersLevelAgain) {
  Traveller me(12);
  me.Rest();
  EXPECT_FALSE(me.Sees("FoundTargetBtn"));
  const float rest = me.Map().scrollContent->LocalPosition().y;
  engine::input().Move({270, 480});
  engine::input().TurnWheel(8);
  me.world.Step();
  EXPECT_GT(me.Map().scrollContent->LocalPosition().y, rest - 400) << "it glides";
  me.world.Run(1);
  EXPECT_LT(me.Map().scrollContent->LocalPosition().y, rest - 1000);
  me.Tap("FoundTargetBtn", 1.2);
  EXPECT_EQ(me.Map().scrollContent->LocalPosition().y, rest);
  // The land beside the road, in a wide window, and the bar below.
  for (const engine::Vec2 mouse : {engine::Vec2{-300, 480}, engine::Vec2{270, 20}}) {
    engine::input().Move(mouse);
    engine::input().TurnWheel(8);
    me.world.Run(1);
    EXPECT_LT(me.Map().scrollContent->LocalPosition().y, rest - 1000);
    me.Tap("FoundTargetBtn", 1.2);
  }
  EXPECT_TRUE(me.hand.Drag("12", {0, 900}));
  me.world.Run(1);
  EXPECT_TRUE(me.Sees("FoundTargetBtn"));
  EXPECT_FALSE(ObjectivesNewControl::IsOpen()) << "a drag is no tap";
}

TEST(Road, LeadsFromChapterToChapterAsFarAsThePlayerHasCome) {
  Traveller me(41);
  me.Rest();
  const auto take = [&](const char* sign) {
    me.Map().CenterOn(*SceneObject::Find(sign));
    me.Tap(sign, 2.5);
  };
  take("NextMapBtn");
  EXPECT_TRUE(me.Sees("ErrorShow(Clone)"));
  me.hand.Back();
  me.world.Run(0.5);
  take("FrontMapBtn");
  take("FrontMapBtn");
  EXPECT_EQ(engine::scenes().Name(), "LevelMap 1");
  EXPECT_FALSE(me.Sees("FrontMapBtn") || me.Sees("Person"));
  take("NextMapBtn");
  EXPECT_TRUE(me.Map().NodeOf(40));
  me.Tap("FoundTargetBtn", 2);
  EXPECT_TRUE(me.StandsOn(41));
}

TEST(Road, TheWayBackStaysClearOfABarThatABannerLifts) {
  Traveller me(22);
  me.Rest();
  me.Map().IsShowAdServiceEffect(true);
  me.world.Run(0.5);
  me.Map().CenterOn(*me.Map().FrontMapBtn);
  me.world.Run(0.5);
  const engine::UiRect& sign = *engine::UiRect::Of(*me.Map().FrontMapBtn);
  const engine::UiRect& tabs = *engine::UiRect::Of(*me.Map().Buttons->Child("Tabs"));
  const float unit = (tabs.Object().Position().y - me.Map().Buttons->Position().y) / tabs.place.at.y;
  EXPECT_GT(sign.Object().Position().y - tabs.Object().Position().y,
            (sign.Height() + tabs.Height()) / 2 * unit);
  me.Tap("FrontMapBtn", 2.5);
  EXPECT_EQ(me.player.ChooseMap, 1);
}

TEST(Road, EndsAtTheLastLevelAndAtTheFirst) {
  Traveller me(4100);
  me.Rest();
  EXPECT_TRUE(me.Sees("OpenSoon"));
  EXPECT_FALSE(me.Sees("NextMapBtn"));
  for (const auto& [level, chapter] : {std::pair{-5, 1}, {99999, 205}}) {
    me.Map().GoToHardLevelMap(level);
    me.Map().MapDeliveryBtn(true);  // behind the curtain
    me.world.Run(2.5);
    EXPECT_EQ(me.player.ChooseMap, chapter);
    EXPECT_TRUE(me.Map().NodeOf(chapter * 20));
  }
}

TEST(Road, AnErrorOnArrivalIsLoggedAndThePassStillEnds) {
  Traveller me(5);
  me.Win(5, 1);
  me.settings.AnotherDayCheck(Configure::Today());
  engine::scenes().onLoaded.push_back(
      [&me](const std::string&) { me.Map().ActivityIconList = {me.Map().Tops}; });
  me.Arrive();
  EXPECT_EQ(support::TakeErrors().size(), 1u);
  EXPECT_TRUE(me.Sees("ObjectivesNew(Clone)", 15));
}

// In the same size. Else the game would stand still for it when the curtain opens.
TEST(Curtain, HidesHowTheNextScenesBackdropIsDrawn) {
  const auto backdrop = [](std::string_view canvas) {
    std::set<std::string> pictures;
    const Ref<SceneObject> sheet = SceneObject::Find(canvas);
    if (!sheet) return pictures;
    for (const Ref<engine::WideImage>& image : sheet->GetAllInChildren<engine::WideImage>()) {
      const engine::Rect area = OnScreen(image->Object());
      pictures.insert(fmt::format("{} {:.0f} x {:.0f}", image->sprite, area.width, area.height));
    }
    return pictures;
  };
  Traveller me(46);
  me.Rest();
  const struct {
    const char *scene, *canvas;
    bool isInRace = false;
  } cases[] = {{"PlayNew", "Background"}, {"LevelMap 3", "Canvas Down"}, {"PlayNew", "Background", true}};
  for (const auto& [scene, canvas, isInRace] : cases) {
    if (isInRace) VolcanoData::Instance()->SetActivityState(VolcanoData::Running);
    Transition::LoadLevel(scene, 0, {}, 0, "");
    me.world.Run(0.5);
    const std::set<std::string> drawn = backdrop("Ahead");
    EXPECT_FALSE(drawn.empty()) << scene;
    ASSERT_TRUE(me.world.RunUntil([scene] { return engine::scenes().Name() == scene; }, 3));
    me.world.Run(1);  // a level's comes nearer at first
    EXPECT_EQ(drawn, backdrop(canvas)) << scene;
  }
}

TEST(Bars, TheWayBackToTheFigureComesAndGoesSoftly) {
  Traveller me(45);
  me.Rest();
  const SceneObject& back = *me.Map().foundTarget;
  for (const int level : {59, 45}) {
    me.Map().CenterOn(me.Map().NodeOf(level)->Object());
    me.world.Run(0.1);
    EXPECT_TRUE(back.ActiveInScene());
    EXPECT_NE(back.Drawn().scale.x, 1) << level;
    me.world.Run(0.2);
    EXPECT_EQ(back.ActiveInScene(), level != 45);
  }
}

TEST(Bars, NoButtonCoversAnotherInAnyWindow) {
  for (const auto& [width, height] :
       {std::pair{540, 960}, {540, 1200}, {600, 960}, {700, 960}, {1024, 768}, {2560, 1080}}) {
    SCOPED_TRACE(fmt::format("{} x {}", width, height));
    Traveller me(45);
    ResizeWindow(width, height);
    const engine::Screen& screen = engine::screen();
    const auto left = static_cast<float>(-screen.margins.left),
               right = screen.width + static_cast<float>(screen.margins.right);
    me.Rest();
    for (int i = 0; i < 3; ++i) AddSideButton(*me.Map().EventColumn, "Race", "ui/crown", nullptr);
    auto buttons = SceneObject::Find("MapBtnWin")->GetAllInChildren<engine::Button>(true);
    for (const auto& button : buttons) button->Object().SetActive(true);
    me.Map().IsShowAdServiceEffect(true);
    me.world.Run(0.2);
    std::erase_if(buttons,
                  [](const auto& button) { return !button->Object().ActiveInScene(); });  // by its time
    const auto middle = [](const SceneObject& element) {
      const engine::Rect area = OnScreen(element);
      return area.x + area.width / 2;
    };
    EXPECT_NEAR(middle(*me.Map().foundTarget), middle(*me.Map().OfferColumn), 1) << "lies over the road";
    for (std::size_t i = 0; i < buttons.size(); ++i) {
      const engine::Rect a = OnScreen(buttons[i]->Object());
      EXPECT_TRUE(a.x >= left && a.y >= 0 && a.x + a.width <= right && a.y + a.height <= screen.height)
          << buttons[i]->Object().Name();
      for (std::size_t j = 0; j < i; ++j) {
        const engine::Rect b = OnScreen(buttons[j]->Object());
        EXPECT_FALSE(a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height &&
                     b.y < a.y + a.height)
            << buttons[i]->Object().Name() << " and " << buttons[j]->Object().Name();
      }
    }
  }
}

std::set<std::string> SideButtons() {
  std::set<std::string> names;
  for (const Look<SceneObject>& column : {Traveller::Map().EventColumn, Traveller::Map().OfferColumn}) {
    for (int i = 0; i < column->ChildCount(); ++i)
      if (column->Child(i).ActiveSelf()) names.insert(column->Child(i).Name());
  }
  return names;
}

TEST(Bars, WhateverDayComesAnOpenMapHasTheButtonsOfANewOne) {
  using engine::DateTime;
  const DateTime wednesday(2027, 3, 3, 12), thursday = wednesday.AddDays(1), friday = wednesday.AddDays(2);
  const std::pair<const char*, std::vector<DateTime>> kTrips[] = {
      {"fishing begins", {{2027, 3, 4, 23, 59}, {2027, 3, 5}}},
      {"fishing ends, and a snail race begins", {{2027, 3, 7, 23, 59}, {2027, 3, 8}}},
      {"the last events end", {{2037, 12, 31, 23, 59}, {2038, 1, 1}}},
      {"the clock was ahead", {wednesday, thursday, wednesday.AddMinutes(1)}},
      {"the clock was behind", {friday, thursday, friday.AddMinutes(1)}}};
  for (const auto& [name, moments] : kTrips) {
    Traveller me(200);
    me.settings.s5_ab_goldcoin_level = 1;
    std::set<std::string> before;
    for (const DateTime moment : moments) {
      engine::wallClock().Fix(moment);
      if (moment != moments.back()) me.Arrive();
      if (moment == moments.front()) {
        for (int level = 0; level < 3; ++level) FinishCoinLevel();
        me.settings.SetCurFreeGoldTimes(me.settings.FreeGoldMaxTimes);
        me.Arrive();
      }
      me.world.Run(2);
      if (moment != moments.back()) before = SideButtons();
    }
    const std::set<std::string> now = SideButtons();
    me.Arrive();
    me.world.Run(2);
    EXPECT_EQ(now, SideButtons()) << name;
    EXPECT_NE(now, before) << name;
  }
}

TEST(Bars, MidnightBringsTheNewDayToOpenWindows) {
  Traveller me(200);
  engine::wallClock().Fix({2027, 3, 4, 23, 59, 40});
  me.settings.AnotherDayCheck(Configure::Today());
  FinishCoinLevel();
  me.settings.AddDayDropNum(30);
  me.settings.SetCurFreeGoldTimes(2);
  me.Arrive();
  const auto textOf = [](std::string_view window, std::string_view text) {
    return OpenWindow(window, "CanvasH")->Child(text)->Get<engine::Text>();
  };
  const Ref<engine::Text> coinLevels = textOf(MapWindows::kGoldCoinTip, "Panel/Left/Progress"),
                          lanterns = textOf(Configure::CollectActivityWindow(), "Panel/Lanterns/Number"),
                          videos = textOf(Configure::FreeGiftGold(), "Panel/Showcase/Left/Text");
  const auto today = [&] { return coinLevels->text + " " + lanterns->text + " " + videos->text; };
  me.world.Run(1);
  EXPECT_EQ(today(), "2/3 30/60 3/5");
  engine::wallClock().Pass(engine::TimeSpan::Seconds(60));
  me.world.Run(2);
  EXPECT_EQ(today(), "3/3 0/60 5/5");
}

TEST(Bars, WhatShinesThroughAWindowOnlyShows) {
  for (void (*open)(MapScene&) : {+[](MapScene& map) { map.DailyRewardsButtonClick(); },
                                  +[](MapScene& map) { map.LuckySpinButtonClick(); }}) {
    Traveller me(45);
    me.Rest();
    open(me.Map());
    me.world.Run(0.5);
    EXPECT_FALSE(me.Sees("GoldAdd"));
    me.hand.TapPixel(engine::Camera::main->WorldToScreen(me.Map().GoldObj->Position()));
    me.world.Run(0.5);
    EXPECT_FALSE(me.Sees("ShopWin(Clone)"));
    me.Tap("CloseBtn", 1);
    EXPECT_TRUE(me.Sees("GoldAdd"));
  }
}

// Its spins cost coins.
TEST(Bars, ThePurseLiesOnTheWheelAndOnNoWindowInFrontOfIt) {
  Traveller me(45);
  me.Rest();
  me.Map().LuckySpinButtonClick();
  me.world.Run(0.5);
  const engine::Canvas& purse = *me.Map().GoldObj->Get<engine::Canvas>();
  RewardPopups::Give("9#40:0#1", EnumAll::OutputType::level);
  me.world.Run(3);
  me.hand.Back();
  for (int frame = 0; frame < 240; ++frame, me.world.Step())
    ASSERT_TRUE(purse.overrides) << "it blinks when the coins are there: " << frame;
  EXPECT_GT(purse.order, me.Map().CanvasMap->order);
  const Ref<SceneObject> shop = OpenWindow(Configure::ShopWin(), "CanvasH");
  me.world.Run(0.5);
  EXPECT_LT(purse.order, shop->Root().Get<engine::Canvas>()->order);
}

TEST(Bars, ATapOnTheBagTakesTheRewardThatWillFlyThere) {
  Traveller me(45);
  me.Rest();
  RewardPopups::Give("0#1", EnumAll::OutputType::level);
  me.world.Run(2);
  EXPECT_FALSE(me.Map().SettingBtn->Get<engine::Canvas>()->overrides) << "it shines while goods fly to it";
  me.hand.TapPixel(engine::Camera::main->WorldToScreen(me.Map().SettingBtn->Position()));
  me.world.Run(4);
  EXPECT_FALSE(RewardPopups::IsBusy());
  EXPECT_EQ(me.player.singleBreaker, 1);
}

TEST(Bars, GoodsFlyWhereTheyAreKept) {
  Traveller me(45);
  me.Rest();
  const MapScene& map = me.Map();
  const auto shines = [](const Look<SceneObject>& home) {
    return home->GetInParents<engine::Canvas>()->overrides;
  };
  const auto icon = [&map] { return map.SettingBtn->Child("Icon")->Get<engine::Image>()->sprite; };
  const struct {
    const char* reward;
    Look<SceneObject> home;
    const char* icon;
  } kCases[] = {{"0#1", map.SettingBtn, "shop/bag"},
                {"1201#2", map.SettingBtn, "ui/gear"},
                {"17#1", map.PuzzleCollectBtn, "ui/gear"},
                {"13#30", map.TopsLife, "ui/gear"}};
  for (const auto& row : kCases) {
    SCOPED_TRACE(row.reward);
    RewardPopups::Give(row.reward, EnumAll::OutputType::level);
    me.world.Run(2);
    me.hand.Back();
    me.world.Run(0.3);
    EXPECT_TRUE(shines(row.home));
    EXPECT_EQ(icon(), row.icon);
    me.world.Run(4);
    EXPECT_FALSE(shines(row.home));
    EXPECT_EQ(icon(), "ui/gear");
  }
  me.Tap("SettingBtn");
  EXPECT_TRUE(me.Sees("System(Clone)"));
}

TEST(Bars, TheBagIsSeenToTakeWhatCameInABox) {
  Traveller me(45);
  me.Rest();
  RewardPopups::GiveInBox({.itemList = "0#1"});
  me.world.Run(2);
  me.hand.Back();
  me.world.Run(1.15);  // it landed 0.1 s ago
  EXPECT_EQ(me.Map().SettingBtn->Child("Icon")->Get<engine::Image>()->sprite, "shop/bag");
}

TEST(Bars, TheMapAnswersAsSoonAsATakenRewardUncoversIt) {
  const struct {
    const char *touched, *window;
    int level;
  } kCases[] = {{"ShopBtn", "ShopWin(Clone)", 45},
                {"SettingBtn", "System(Clone)", 45},
                {"StarBtn", "Gift(Clone)", 45},
                {"43", "ObjectivesNew(Clone)", 43}};
  for (const auto& row : kCases) {
    for (const bool newer : {true, false}) {
      SCOPED_TRACE(std::string(row.touched) + (newer ? "" : ", after a box"));
      Traveller me(45);
      me.Rest();
      if (newer) {
        RewardPopups::Give("9#40", EnumAll::OutputType::level);
      } else {
        RewardPopups::GiveInBox({.itemList = "0#1:1#1", .outPutType = EnumAll::OutputType::level});
      }
      me.world.Run(2);
      me.hand.Back();
      me.world.Run(newer ? 2.1 : 1.5);  // the last goods still land
      me.Tap(row.touched);
      EXPECT_EQ(me.Front(), row.window);
      me.world.Run(3);
      EXPECT_EQ(me.Front(), row.window);
      EXPECT_EQ(LevelFactory::CurrentLevel, row.level) << "what the player chose stands";
    }
  }
}

TEST(Bars, AChestOpensWhileTheGoodsOfTheLastOneLand) {
  Traveller me(96);
  me.Rest();
  const int chests = me.Map().StarNum, taken = me.player.startAwardId;
  ASSERT_GT(chests, 1);
  for (int chest = 1; chest <= chests; ++chest) {
    me.Tap("StarBtn", 0.3);
    me.Tap("OpenBtn", 0.7);
    me.Tap("GetBtn", 1.55);
    EXPECT_EQ(me.player.startAwardId, taken + chest);
  }
  me.world.Run(3);
  EXPECT_FALSE(RewardPopups::IsBusy());
}

TEST(Bars, ButtonsOpenTheirWindowsAndEscapeClosesThem) {
  Traveller me(45);
  me.Rest();
  const std::pair<const char*, const char*> kDoors[] = {{"LifeAdd", "ShopLife"},
                                                        {"GoldAdd", "ShopWin"},
                                                        {"ShopBtn", "ShopWin"},
                                                        {"SettingBtn", "System"},
                                                        {"TasksBtn", "DailyTasksPopup2"},
                                                        {"PraiseBtn", "pingjia_1"},
                                                        {"DailySignBtn", "DailyRewardsPopup"}};
  for (const auto& [button, window] : kDoors) {
    me.Tap(button);
    EXPECT_TRUE(me.Sees(std::string(window) + "(Clone)")) << button;
    for (int i = 0; i < 3 && !PopupManager::Instance()->NothingIsShowing(); ++i) {
      me.hand.Back();
      me.world.Run(1);
    }
  }
  me.hand.Back();
  EXPECT_TRUE(me.Sees("Out(Clone)"));
}

}  // namespace
