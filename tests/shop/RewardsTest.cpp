#include <filesystem>
#include <utility>

#include "Customer.h"
#include "core/tables/JsonLoader.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/device/Sounds.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "shop/catalogue/EndlessOffers.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/save/RewardString.h"
#include "support/Assets.h"
#include "support/Log.h"

namespace {

using EnumAll::OutputType;

constexpr const char* kEveryKind =
    "0#1:1#2:2#3:3#4:4#5:5#6:6#7:7#8:8#9:9#100:10#1:11#1:12#1:13#5:14#6:15#7:16#8:17#1:18#1:19#1:28#9:29#1:"
    "1001#1:1201#2";
constexpr const char* kHeld =
    "0#1:1#2:2#3:3#4:4#5:5#6:6#7:7#8:8#9:9#100:10#1:13#125:14#6:15#7:16#8:17#1:18#2:28#9:29#1 1001-1201";

void OpenPopup(bool newer, const std::string& reward, bool offersDouble = false) {
  if (newer) return RewardPopups::Give(reward, OutputType::star, {.isShowDouble = offersDouble});
  RewardPopups::OpenGift()->SetCommonInfo(
      {.itemList = reward, .outPutType = OutputType::star, .GetItem = true, .ShowDouble = offersDouble});
}

TEST(RewardPopups, BothShowAndGrantEveryKindOfItem) {
  for (const bool newer : {false, true}) {
    Customer game;
    OpenPopup(newer, kEveryKind);
    game.world.Run(1.5);
    const Ref<RewardRow> row = SceneObject::FindFirst<RewardRow>();
    ASSERT_EQ(row->cells.size(), 24u);
    EXPECT_TRUE(row->cells[17]->GetGood().IsCard());
    EXPECT_TRUE(row->cells[17]->IsNewObj->ActiveSelf());
    for (const Ref<StarAwardItemControl>& cell : row->cells)
      EXPECT_NE(cell->icon->sprite, "") << cell->itemId;
    game.Tap(newer ? "TapArea" : "GetBtn", 3.5);
    EXPECT_FALSE(RewardPopups::IsBusy());
    EXPECT_EQ(game.Holdings(), kHeld);
  }
}

// What is on the disk after a frame is all that a killed game leaves.
TEST(RewardPopups, ClosingTheGameAtAnyFrameNeitherLosesNorDoubles) {
  for (const bool newer : {false, true}) {
    const engine::PrivateFolder folder;
    std::set<std::string> saves;
    {
      Customer game(folder.Path());
      OpenPopup(newer, "9#100:0#2:17#1");
      for (int frame = 0; frame < 300; ++frame) {
        if (const auto gift = SceneObject::FindFirst<GiftControl>()) gift->GetActivityGift();
        if (const auto gift = SceneObject::FindFirst<NewGiftControl>()) gift->OnGetBtnClick();
        game.world.Step();
        saves.insert(engine::ReadFile(folder / "store").value());
      }
      EXPECT_FALSE(RewardPopups::IsBusy());
    }
    for (const std::string& save : saves) {
      const engine::PrivateFolder left;
      engine::WriteFile(left / "store", save);
      Customer again(left.Path());
      RewardPopups::ShowOwed();
      RewardPopups::ShowOwed();
      again.TakeRewards();
      EXPECT_EQ(again.Holdings(), "0#2:9#100:17#1");
    }
  }
}

TEST(RewardPopups, AVideoDoublesOnceAndOnlyWhatIsCounted) {
  for (const bool newer : {false, true}) {
    Customer game;
    OpenPopup(newer, "9#50:1#2:17#1:1001#1", true);
    for (int video = 0; video < 2; ++video) {
      game.world.Run(video == 0 ? 1.5 : 0.5);
      EventSystem::PushDelayEvent(newer ? "EVENT_DAILYREWARD_DOUBLE_BYVIDEO" : "EVENT_DOUBLEGIFT_BYVIDEO");
    }
    game.TakeRewards();
    EXPECT_EQ(game.Holdings(), "1#4:9#100:17#1 1001-");
  }
}

TEST(RewardPopups, RewardsWaitForTheCurtainAndForEachOther) {
  Customer game;
  game.player.IsLoadingShow = true;
  RewardPopups::Give("9#5", OutputType::season);
  RewardPopups::Give("9#5", OutputType::season);
  game.world.Run(1);
  EXPECT_FALSE(RewardPopups::IsOpen());
  game.player.IsLoadingShow = false;
  game.TakeRewards();
  EXPECT_EQ(game.Holdings(), "9#10");
  EXPECT_TRUE(OwedRewards::All().empty());
}

TEST(RewardPopups, TheBagGoesWithTheDarkness) {
  Customer game;
  OpenPopup(true, "0#1");
  game.world.Run(1.5);
  game.Tap("TapArea", 1);
  const engine::Image& bag = *SceneObject::Find("Package")->Get<engine::Image>();
  EXPECT_EQ(bag.color.a, 1);
  game.world.Run(1);
  EXPECT_EQ(bag.color.a, 0);
}

TEST(RewardPopups, SignsAndTagsLeaveTheNextCellAlone) {
  Customer game;
  StarAwardItemControl& cell = AddRewardCell(*SceneObject::Find("Canvas"));
  cell.SetInfo({EnumAll::ITEM_ID::Item7_limit, 30});
  for (const char* sign : {"Repeat", "New", "Twice", "Endless"}) {
    const SceneObject& object = *cell.Object().Child(sign);
    const engine::Rect area = engine::UiRect::Of(object)->Area();
    for (const float x : {area.x, area.x + area.width}) {
      for (const float y : {area.y, area.y + area.height}) {
        const engine::Vec3 corner = cell.Object().World().Undo(object.World().Apply({x, y}));
        EXPECT_LE(std::abs(corner.x), StarAwardItemControl::kSize.x / 2 + 0.1f) << sign;
      }
    }
  }
}

TEST(RewardPopups, LookingGivesNothingAndAClosedBoxWaits) {
  Customer game;
  RewardPopups::OpenGift()->SetCommonInfo({.itemList = kEveryKind, .IsWait = true});
  game.world.Run(2);
  EXPECT_FALSE(SceneObject::FindFirst<RewardRow>());
  game.Tap("Box", 1);  // it opens like its button, once
  game.Tap("Box", 0.1);
  EXPECT_TRUE(SceneObject::FindFirst<RewardRow>());
  game.Tap("GetBtn", 2);
  EXPECT_FALSE(RewardPopups::IsBusy());
  EXPECT_EQ(game.Holdings(), "");
}

TEST(RewardPopups, TheBoxShowsNoButtonThatDoesNotAnswerYet) {
  for (const bool closed : {false, true}) {
    Customer game;
    RewardPopups::OpenGift()->SetCommonInfo({.itemList = "0#1:1#1", .GetItem = true, .IsWait = closed});
    if (closed) game.Tap("Box", 0);
    ASSERT_TRUE(game.world.RunUntil([] { return SceneObject::Find("GetBtn") != nullptr; }, 2));
    game.Tap("GetBtn", 2);
    EXPECT_FALSE(RewardPopups::IsBusy());
  }
}

TEST(RewardPopups, ATapIsHeardOnlyIfItTakesThem) {
  for (const bool newer : {false, true}) {
    Customer game;
    engine::store().SetInt("sound_on", 1);
    OpenPopup(newer, "0#1");
    game.world.Run(0.5);
    const long heard = engine::sounds().Asked();
    game.Tap(newer ? "TapArea" : "Box", 0);
    EXPECT_EQ(engine::sounds().Asked(), heard) << "it is still opening";
    game.world.Run(1.5);
    game.Tap(newer ? "TapArea" : "GetBtn", 0.15);
    EXPECT_EQ(engine::sounds().Asked(), heard + 1);
  }
}

TEST(RewardPopups, TheBoxFadesWhenItsGoodsLeave) {
  Customer game;
  RewardPopups::OpenGift()->SetCommonInfo({.itemList = "0#1", .GetItem = true});
  game.world.Run(1);
  game.Tap("GetBtn", 0.15);
  EXPECT_TRUE(SceneObject::Find("Box"));
  game.world.Run(0.2);
  EXPECT_FALSE(SceneObject::Find("Box")) << "it would take the taps meant for what lies behind";
}

TEST(RewardPopups, AnActivitysGiftIsTakenOnce) {
  Customer game;
  JsonLoader::instance()->ActivityList.push_back({"77", "", "", "", "", "", "9#40"});
  game.settings.ActivityGiftId = 77;
  for (int opening = 0; opening < 2; ++opening) {
    const Ref<GiftControl> gift = RewardPopups::OpenGift();
    gift->SetActivityInfo();
    game.world.Run(1);
    for (int tap = 0; gift && tap < 2; ++tap) gift->GetActivityGift();
    game.world.Run(1);
  }
  EXPECT_EQ(game.Holdings(), "9#40");
}

TEST(Rewards, ABrokenEntryCostsOnlyItself) {
  Customer game;
  Rewards::Grant("9#10:x:0#-3:1#0:2#1:2999#1", OutputType::star);
  EXPECT_EQ(game.Holdings(), "2#1:9#10");
  EXPECT_EQ(support::TakeErrors().size(), 3u);
}

// The game leaves out what it can't read, and only the player would miss it.
TEST(Rewards, CanBeReadInAllTables) {
  const Customer game;
  const auto isKnown = [](const Good& good) { return PictureOf(good) != "ui/gift_closed"; };
  for (const auto& table : std::filesystem::directory_iterator(AssetsFolder() + "/DB")) {
    bool isQuoted = false;
    for (const std::string& text : engine::Split(engine::ReadFile(table.path()).value(), '"')) {
      if (!std::exchange(isQuoted, !isQuoted) || text.find('#') == text.npos) continue;
      EXPECT_TRUE(RewardString::IsSound(text) && std::ranges::all_of(Rewards::Read(text), isKnown))
          << table.path().filename() << ": " << text;
    }
  }
}

TEST(Rewards, SpareCardsBecomePointsAndThenAUniversalCard) {
  Customer game;
  OwedRewards::Add("2032#1:2032#1", OutputType::star);
  const Goods twins = OwedRewards::All()[0].goods;
  EXPECT_TRUE(twins[0].isNew && !twins[1].isNew);
  EXPECT_TRUE(Rewards::Grant(Goods{Good::Card(3, 2, 3)}, OutputType::star)[0].isNew);
  EXPECT_EQ(game.player.puzzleIntegral, 20);
  EXPECT_FALSE(Rewards::Grant(Goods{Good::Card(3, 2, 19)}, OutputType::star)[0].isNew);
  EXPECT_EQ(game.player.puzzleIntegral, 10);
  game.TakeRewards();
  EXPECT_EQ(game.player.universalCard, 1);
}

TEST(Rewards, NoOrderOfClaimsGivesAFreeOfferTwice) {
  Customer game;
  for (const int index : {1, 0, 0, 3, 1, 1, 0, 2, 2, 3}) EndlessOffers::ClaimFree(index);
  EXPECT_EQ(game.Holdings(), "0#1:9#30");
  EXPECT_EQ(engine::store().GetInt(Configure::endless_getid), 2);
}

}  // namespace
