// Every way by which coins come to the player, and the purses that are on the screen meanwhile.
#include <gtest/gtest.h>

#include "core/tables/JsonLoader.h"
#include "core/util/TimeUtil.h"
#include "core/windows/PopupOpener.h"
#include "engine/device/WallClock.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "events/collect/Festival.h"
#include "events/volcano/VolcanoData.h"
#include "hud/bar/HeaderScore.h"
#include "hud/result/FlyGold.h"
#include "hud/result/LevelEndWindow.h"
#include "map/MapWindows.h"
#include "map/Traveller.h"
#include "map/hard/HardLevel.h"
#include "play/GameManager.h"
#include "services/Adverts.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/lives/Life.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/videos/FreeGifts.h"
#include "state/config/ActivityManager.h"

namespace {

using EnumAll::OutputType;

// Looks at all purses after each frame.
struct Onlooker : Traveller {
  explicit Onlooker(int opened) : Traveller(opened) {}

  static std::vector<Ref<engine::Text>> Texts() {
    std::vector<Ref<engine::Text>> texts;
    for (const SceneObject* root : engine::objects().Roots()) {
      for (const Ref<engine::Text>& text : root->GetAllInChildren<engine::Text>()) {
        const SceneObject* well = text->Object().Parent();
        if (text->Object().Name() == "Coins" && well &&
            (well->Name() == "Purse" || well->Name() == "GoldObj"))
          texts.push_back(text);
      }
    }
    return texts;
  }
  static std::vector<int> Purses() {
    std::vector<int> numbers;
    for (const Ref<engine::Text>& text : Texts()) {
      std::string digits = text->text;
      std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
      numbers.push_back(digits.empty() ? 0 : std::stoi(digits));
    }
    return numbers;
  }

  // One of them is as white as it gets, and not behind the sheet of a window.
  static bool IsBright() {
    engine::Renderer renderer;
    const engine::Bitmap& picture = renderer.Draw();
    const auto isBright = [&](const Ref<engine::Text>& text) {
      const engine::Vec3 middle = engine::SceneToPixels().Apply(text->Object().Position());
      const int reach = 20, left = static_cast<int>(middle.x) - reach,
                top = picture.height - static_cast<int>(middle.y) - reach;
      for (int y = std::max(0, top); y < std::min(picture.height, top + 2 * reach); ++y) {
        for (int x = std::max(0, left); x < std::min(picture.width, left + 2 * reach); ++x) {
          if ((picture.Row(y)[x] & 0xffffff) > 0xe0e0e0) return true;
        }
      }
      return false;
    };
    return std::ranges::any_of(Texts(), isBright);
  }

  void Look() {
    const std::vector<int> purses = Purses();
    if (purses.empty()) return;
    const auto [least, most] = std::ranges::minmax(purses);
    if (least < shown && !fell) ADD_FAILURE() << "it fell from " << shown << " to " << least;
    if (most > player.playerCoin && !fell)
      ADD_FAILURE() << "it shows " << most << " of " << player.playerCoin;
    fell = fell || least < shown || most > player.playerCoin;
    const bool flies = SceneObject::FindFirst<FlyGold>() != nullptr;
    if (flies && sinceFlight > kCounts) beforeFlight = shown;
    sinceFlight = flies ? 0 : sinceFlight + 1;
    if (sinceFlight == kCounts && beforeFlight == most)
      ADD_FAILURE() << "coins arrive, and it stays " << most;
    if (most > shown && shown > 0 && sinceFlight > kCounts) ++unseen;
    if (most > shown && flies && steps == 5) EXPECT_TRUE(IsBright()) << "coins land in the dark";
    steps += most > shown;
    shown = most;
  }
  bool Await(const std::function<bool()>& condition, double seconds) {
    return world.RunUntil([&] { return Look(), condition(); }, seconds);
  }
  void Watch(double seconds) {
    Await([] { return false; }, seconds);
  }
  void Touch(std::string_view name, double thenWait = 0.5) {
    EXPECT_TRUE(hand.Tap(name)) << name;
    Watch(thenWait);
  }
  void TakeRewards() {
    Watch(1.5);
    for (int tap = 0; tap < 20 && RewardPopups::IsBusy(); ++tap) {
      hand.Back();
      Watch(1.5);
    }
    Watch(3);
  }

  void AwaitPlay() {
    const auto plays = [] {
      return GameManager::current && GameManager::current->GameMode == GameModes::Play;
    };
    ASSERT_TRUE(Await(plays, 30));
  }

  // With so many points, up to what its result window shows.
  void WinLevel(int score) {
    engine::scenes().Load("PlayNew");
    AwaitPlay();
    HeaderScore::current->score = score;
    GameManager::current->GM_PassLevel();
    ASSERT_TRUE(Await([] { return SceneObject::FindFirst<LevelEndWindow>() != nullptr; }, 120));
  }

  static constexpr int kCounts = 40;  // frames from the last coin's landing
  int shown = 0, steps = 0, unseen = 0;
  int sinceFlight = kCounts + 1, beforeFlight = 0;
  bool fell = false;
};

void Buy(Onlooker& me, std::string_view product) {
  Purchaser::current()->BuyProduct(product);
  me.TakeRewards();
}

struct Way {
  const char* name;
  int opened;
  void (*go)(Onlooker& me);
  bool fromMap = true;
};

constexpr int kMany = 900000;

const Way kWays[] = {
    {"a star chest", 27, [](Onlooker& me) { me.Touch("StarBtn"), me.TakeRewards(); }},
    {"a task, the festival's goods and gifts, a picture of the album", 27,
     [](Onlooker& me) { RewardPopups::GiveInBox({.itemList = "9#70"}), me.TakeRewards(); }},
    {"the same with more goods", 27,
     [](Onlooker& me) { RewardPopups::GiveInBox({.itemList = "9#70:0#1:10#1"}), me.TakeRewards(); }},
    {"a season, the snail, the second wheel, a day's gift", 27,
     [](Onlooker& me) { RewardPopups::Give("9#70:0#1", OutputType::season), me.TakeRewards(); }},
    {"a lone prize of a season", 27,
     [](Onlooker& me) {
       me.settings.s5_ab_season = 1;
       ActivityManager::instance()->Init();
       OpenWindow(Configure::SeasonPopup(), "CanvasH");
       me.Watch(1);
       me.Touch("Common0", 6);
     }},
    {"the first wheel", 27,
     [](Onlooker& me) {
       for (Row& row : JsonLoader::instance()->LuckySpinList) {  // 50 coins are certain
         row[2] = 0;
         row[3] = row[0].Int() == 3 ? 100 : 0;
       }
       OpenWindow(MapWindows::kLuckySpin, "CanvasH");
       me.Watch(1);
       me.Touch("SpinBtn", 10);
     }},
    {"the pirate, fishing", 27,
     [](Onlooker& me) {
       RewardPopups::Show(Rewards::Grant("9#70", OutputType::pirateKing)), me.TakeRewards();
     }},
    {"a free gift", 27,
     [](Onlooker& me) {
       me.player.FreeGift = "9#70";
       FreeGifts::Pay();
       EventSystem::PushDelayEvent(EventNameConfig::EVENT_COMMON_BYVIDEO, FreeGifts::kVideo);
       me.TakeRewards();
     }},
    {"the first log-in", 27,
     [](Onlooker& me) {
       engine::store().SetInt(Configure::fb_first_loading, 1);
       me.Map().SocialFirstLoading();
       me.TakeRewards();
     }},
    {"what is left of the lanterns", 86,
     [](Onlooker& me) {
       engine::wallClock().Fix({2038, 1, 2, 12});
       me.player.SaveFestivalCollect(700);
       me.Arrive();
       me.Watch(2);
       me.hand.Back();
       me.TakeRewards();
     },
     false},
    {"a pack of coins in the shop", 27,
     [](Onlooker& me) { me.Touch("GoldObj", 1), Buy(me, Purchaser::product_1); }},
    {"the same, for a lost level", 27,
     [](Onlooker& me) {
       engine::store().SetInt("has_paid_continue", 1);  // the first one is a gift, and shows no purse
       engine::scenes().Load("PlayNew");
       me.AwaitPlay();
       GameManager::current->GM_FailLevel();
       ASSERT_TRUE(me.Await([] { return SceneObject::Find("LoadingBoard(Clone)") != nullptr; }, 20));
       me.Watch(1);
       Buy(me, Purchaser::product_1);
     },
     false},
    {"a pack of goods", 27, [](Onlooker& me) { Buy(me, Purchaser::product_01); }},
    {"the piggy bank", 27,
     [](Onlooker& me) { me.player.SaveGoldenPigCoin(300), Buy(me, Purchaser::goldenpig); }},
    {"the end of adverts", 27, [](Onlooker& me) { Buy(me, Purchaser::removeads); }},
    {"a silver chest, a coin level", 27,
     [](Onlooker& me) {
       OwedRewards::Add("9#70", OutputType::level), RewardPopups::ShowOwed(), me.TakeRewards();
     }},
    {"a list in an old save", 27,
     [](Onlooker& me) {
       engine::store().SetText(Configure::string_item_list, "9#70:1#2");
       me.Map().Start(me.Map().AutoGetItem());
       me.TakeRewards();
     }},
    {"three stars, for those who don't wait for the result", 30,
     [](Onlooker& me) { me.Win(30, 3), me.Arrive(), me.Watch(8); }, false},
    {"three stars, and twice as much for a video", 30,
     [](Onlooker& me) {
       StartVideos();
       me.settings.s5_ab_double_coin = 1;
       me.WinLevel(kMany);
       me.Watch(3);
       me.Touch("DoubleBtn", 20);
     },
     false},
    {"three stars, and the gift of a level without a map", 2,
     [](Onlooker& me) { me.WinLevel(kMany), me.Watch(6); }, false},
    {"three stars, and a boss's loot", 52,
     [](Onlooker& me) {
       constexpr int kBossLevel = 4;
       me.player.Set_LevelInfo(kBossLevel, 52, 52, "", "9#60", 0);
       me.WinLevel(kMany);
       me.Watch(0.5);
       EXPECT_EQ(me.shown, 1000) << "nothing has landed yet";
       me.Watch(6);
     },
     false},
    {"three stars, and the parcel on the road", 27,
     [](Onlooker& me) {
       me.WinLevel(kMany);
       me.Watch(6);
       me.Touch("NextBtn", 14);
       me.TakeRewards();
     },
     false},
    {"the last ghost's chest", 32,
     [](Onlooker& me) {
       me.player.HardLevelDict.at(1)->star = {3, 3, 0};
       me.Map().CenterOn(*me.Map().HardLevelBtn);
       me.Touch("HardLevelBtn", 1);
       me.Touch("HardLevel3", 1);
       me.Touch("PlayBtn", 3);
       me.AwaitPlay();
       GameManager::current->GM_PassLevel();
       ASSERT_TRUE(me.Sees("LevelEndWindow(Clone)", 90));
       me.Watch(5);
       me.Touch("NextBtn", 12);
       me.TakeRewards();
     }},
    {"the volcano's last island", 95,
     [](Onlooker& me) {
       engine::wallClock().Fix({2026, 12, 22, 12});
       VolcanoData& race = *VolcanoData::Instance();
       race.Join();
       for (int stage = 1; stage < VolcanoData::kStages; ++stage) race.SetPassLevel();
       me.WinLevel(kMany);
       ASSERT_TRUE(me.Await([] { return SceneObject::Find("TakeShareBtn") != nullptr; }, 20));
       me.Touch("TakeShareBtn", 4);
       me.Touch("RaceGoOnBtn", 6);
     },
     false},
};

TEST(Purse, GrowsWithWhatArrivesAndEndsAtWhatIsOwned) {
  for (const Way& way : kWays) {
    SCOPED_TRACE(way.name);
    Onlooker me(way.opened);
    me.player.SavePlayerCoin(1000);
    if (way.fromMap) me.Rest();
    me.Look();
    me.steps = 0;
    way.go(me);
    const std::vector<int> purses = Onlooker::Purses();
    ASSERT_FALSE(purses.empty());
    for (const int number : purses) EXPECT_EQ(number, me.player.playerCoin);
    EXPECT_GT(me.player.playerCoin, 1000);
    EXPECT_GT(me.steps, 3) << "it counts up";
    EXPECT_EQ(me.unseen, 0) << "steps that no coin has brought";
  }
}

TEST(Purse, LiesOverNoTitleOfARace) {
  Onlooker me(95);
  me.Rest();
  OpenWindow(Configure::PirateKingAward(), "CanvasH");
  me.Watch(1);
  const Ref<SceneObject> title = SceneObject::Find("Ribbon")->Child("Title");
  RewardPopups::Give("9#70", OutputType::pirateKing);
  me.Watch(2);
  me.hand.Back();
  const auto shines = [&me] { return me.Map().GoldObj->Get<engine::Canvas>()->overrides; };
  ASSERT_TRUE(me.Await(shines, 2));
  me.Watch(0.1);
  EXPECT_FALSE(title->ActiveInScene());
  ASSERT_TRUE(me.Await([&] { return !shines(); }, 5));
  me.Watch(0.1);
  EXPECT_TRUE(title->ActiveInScene());
}

TEST(Purse, TheLifeBarGrowsWhenALifeArrives) {
  Onlooker me(27);
  me.player.ItemsUpdate(EnumAll::ITEM_ID::Life, OutputType::none, -2);
  me.Rest();
  const auto lives = [] { return SceneObject::FindFirst<Life>()->lifeText->text; };
  for (const char* gift : {"10#1", "10#1:0#1"}) {
    const std::string before = lives();
    RewardPopups::GiveInBox({.itemList = gift});
    me.world.Run(2);
    EXPECT_EQ(lives(), before) << gift;
    me.hand.Back();
    me.world.Run(4);
    EXPECT_EQ(lives(), std::to_string(std::stoi(before) + 1)) << gift;
  }
}

}  // namespace
