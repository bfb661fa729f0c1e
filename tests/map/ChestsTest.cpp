#include "core/bus/EventNameConfig.h"
#include "core/tables/JsonLoader.h"
#include "engine/files/PrivateFolder.h"
#include "engine/ui/Image.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "map/Traveller.h"
#include "map/rewards/StarList.h"
#include "play/GameManager.h"
#include "shop/awards/StarAwardControl.h"
#include "shop/rewards/Rewards.h"
#include "support/Log.h"

namespace {

void TakeGift(Traveller& me) {
  for (int i = 0; i < 10 && me.Sees("Gift(Clone)"); ++i) {
    me.hand.Back();
    me.world.Run(1);
  }
}

// Up to its result window.
void PassLevel(Traveller& me) {
  engine::scenes().Load("PlayNew");
  ASSERT_TRUE(me.world.RunUntil(
      [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; }));
  GameManager::current->GM_PassLevel();
  ASSERT_TRUE(me.Sees("LevelEndWindow(Clone)", 120));
}

TEST(StarChests, ReachAlongTheWholeRoad) {
  const Traveller me(1);
  int id = 0, stars = 0;
  for (const Row& chest : JsonLoader::instance()->StarAwardList) {
    EXPECT_EQ(chest[0].Int(), ++id);
    EXPECT_GT(chest[1].Int(), std::exchange(stars, chest[1].Int()));
    EXPECT_EQ(Rewards::Write(Rewards::Read(chest[2].Text())), chest[2].Text());
  }
  EXPECT_EQ(stars, 3 * me.settings.maxLevel);
}

TEST(StarChests, OneTapOpensOneAndItStaysOpenedAfterARestart) {
  const engine::PrivateFolder folder;
  {
    Traveller me(27, folder.Path().string());
    me.Rest();
    EXPECT_EQ(me.Map().StarRedText->text, "2");
    me.Tap("StarBtn", 0);
    me.Map().StarAwardButtonClick();
    EXPECT_EQ(SceneObject::Find("Box")->Get<engine::Image>()->sprite, "map/star_chest") << "as in the bar";
    TakeGift(me);
    me.world.Run(3);
    EXPECT_EQ(me.Map().coinText->text, "50");
  }
  Traveller me(0, folder.Path().string());
  me.Rest();
  EXPECT_EQ(me.player.playerCoin, 50);
  EXPECT_EQ(me.Map().StarRedText->text, "1");
  me.Tap("StarBtn");
  TakeGift(me);
  EXPECT_FALSE(me.Map().StarRed->ActiveSelf());
  me.Tap("StarBtn");
  EXPECT_TRUE(me.Sees("StarAward(Clone)"));
  EXPECT_EQ(me.player.startAwardId, 2);
}

TEST(StarChests, ADamagedOneCostsALogLineAndGivesWay) {
  Traveller me(27);
  JsonLoader::instance()->StarAwardList[0][2] = "nine#fifty";
  me.Rest();
  me.Tap("StarBtn");
  EXPECT_EQ(support::TakeErrors().size(), 1u);
  EXPECT_EQ(me.player.startAwardId, 1);
  EXPECT_EQ(me.player.singleBreaker, 0);
}

TEST(StarChests, ANumberWithoutAGoalStandsInTheMiddleOfItsBar) {
  Traveller me(27);
  me.Rest();
  ASSERT_EQ(me.Map().starGoalText->text, "") << "more stars than the next chest wants";
  const auto fromMiddle = [&] { return engine::UiRect::Of(me.Map().starText->Object())->place.at.x; };
  const float alone = fromMiddle();
  me.player.SaveStartAwardId(20);
  me.Map().updateStarAward();
  ASSERT_NE(me.Map().starGoalText->text, "");
  EXPECT_LT(fromMiddle(), alone) << "the goal needs its room";
}

TEST(StarChests, TheCounterNeverDrifts) {
  Traveller me(9);
  me.Rest();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_StarFlyEndStarShow);
  me.world.Run(0.1);
  EXPECT_EQ(me.Map().starText->text, "8");
  me.player.SaveStartAwardId(1000);
  me.Map().updateStarAward();
  EXPECT_EQ(me.Map().starText->text, "");
}

TEST(StarChests, AFullOneOpensOnTheResultWindowAndNotAgainOnTheMap) {
  Traveller me(4);
  for (int level = 1; level < 4; ++level) me.player.SaveLevelStatistics(level, 9000, 3, false);
  PassLevel(me);
  me.world.Run(4);
  const int coins = me.player.playerCoin;
  EXPECT_TRUE(me.Sees("GuideHand"));
  me.Tap("StarBox", 0);
  EXPECT_EQ(SceneObject::Find("Box")->Get<engine::Image>()->sprite, "map/star_chest");
  TakeGift(me);
  me.Tap("StarBox");
  EXPECT_EQ(me.player.playerCoin, coins + 50);
  me.Arrive();
  EXPECT_EQ(me.Map().StarNum, 0);
}

TEST(MoreStars, ListsWhatCanBeBetteredAndLeadsThereAndBackToTheChest) {
  Traveller me(10);
  int level = 0;
  for (const int stars : {3, 2, 3, 1, 3, 3, 2, 3, 3})
    me.player.SaveLevelStatistics(++level, 9000, stars, false);
  me.player.SaveStartAwardId(1);
  me.Rest();
  me.Map().StarMoreButtonClick();
  me.world.Run(0.5);
  std::vector<int> listed;
  for (const auto& cell : me.Map().StarMoreWin->GetAllInChildren<MoreStarLevelBtnControl>())
    listed.push_back(cell->level);
  EXPECT_EQ(listed, (std::vector{2, 4, 7}));
  me.Tap("LevelBtn(Clone)");
  me.Tap("PlayBtn", 2.5);
  EXPECT_EQ(LevelFactory::CurrentLevel, 2);
  me.Win(2, 3);
  me.Arrive();
  EXPECT_TRUE(me.Sees("StarAward(Clone)", 1));
}

TEST(MoreStars, WhoHasThemAllIsSentToNoLevel) {
  Traveller me(4);
  for (int level = 1; level < 4; ++level) me.player.SaveLevelStatistics(level, 9000, 3, false);
  me.Rest();
  me.Map().StarMoreButtonClick();
  me.world.Run(0.5);
  const Ref<SceneObject> panel = me.Map().StarMoreWin->Child("Panel");
  EXPECT_TRUE(panel->Child("Well/Empty")->ActiveInScene());
  EXPECT_FALSE(panel->Child("Text")->ActiveInScene());
}

// Nothing opens after it, so it stays the newest when it is won.
TEST(MoreStars, LeadToTheLastLevelOfTheRoadOnceItIsWon) {
  constexpr int kLast = LevelFactory::TotalLevels;
  Traveller me(kLast);
  for (int level = 1; level < kLast; ++level) me.player.SaveLevelStatistics(level, 9000, 3, false);
  me.player.SaveStartAwardId(214);  // the last chest needs them all
  const auto offersMore = [&me] {
    me.player.StarAllNumber = 0;
    me.Rest();
    me.Map().StarAwardButtonClick();
    me.world.Run(0.5);
    return me.Map().StarAwardWin->Get<StarAwardControl>()->Btn1->ActiveSelf();
  };
  EXPECT_FALSE(offersMore()) << "nothing can be bettered yet";
  me.player.SaveLevelStatistics(kLast, 9000, 1, false);
  EXPECT_TRUE(offersMore());
  me.Tap("Btn1");
  me.Tap("LevelBtn(Clone)");
  EXPECT_TRUE(ObjectivesNewControl::IsOpen());
  EXPECT_EQ(LevelFactory::CurrentLevel, kLast);
}

TEST(MoreStars, ThousandsOfLevelsNeedAFewCells) {
  Traveller me(3000);
  me.Rest();
  me.Map().StarMoreButtonClick();
  me.world.Run(0.5);
  me.Map().StarMoreWin->GetInChildren<engine::ListView>()->RefillCells(2998);
  const auto cells = me.Map().StarMoreWin->GetAllInChildren<MoreStarLevelBtnControl>(true);
  EXPECT_LT(cells.size(), 30u);
  EXPECT_TRUE(std::ranges::any_of(cells, [](const auto& cell) { return cell->level == 2999; }));
}

TEST(LevelGifts, WhatIsWrappedOnTheRoadIsShownAndGivenOnce) {
  Traveller me(7);
  PassLevel(me);
  EXPECT_EQ(me.player.singleBreaker, 3) << "it is the player's with the win";
  me.Arrive();
  EXPECT_TRUE(me.Map().NodeOf(8)->Object().Child("PassAward(Clone)"));
  EXPECT_FALSE(me.Map().NodeOf(9)->Object().Child("PassAward(Clone)"));
  EXPECT_TRUE(me.Sees("Gift(Clone)", 10));
  TakeGift(me);
  EXPECT_TRUE(me.world.RunUntil(ObjectivesNewControl::IsOpen, 2));
  me.Rest();
  EXPECT_FALSE(me.Map().NodeOf(8)->Object().Child("PassAward(Clone)"));
  EXPECT_EQ(me.player.singleBreaker, 3);
}

TEST(Gifts, AListInTheSaveAndAFirstLoginPayOnceHoweverSoonTheMapIsLeft) {
  Traveller me(9);
  engine::store().SetText(Configure::string_item_list, "9#70:1#2");
  engine::store().SetInt(Configure::fb_first_loading, 1);
  me.Arrive();
  me.Arrive();
  me.world.Run(2);
  EXPECT_EQ(me.player.playerCoin, 120);
  EXPECT_EQ(me.player.rowBreaker, 2);
  EXPECT_NEAR(me.settings.timerInfinite, 1800, 10);
}

TEST(Gifts, AFaceThatDoesNotExistIsNoError) {
  Traveller me(9);
  me.settings.UserHeadId = me.settings.UserHeadSideId = 4711;
  me.Rest();
  EXPECT_TRUE(me.StandsOn(9));
}

}  // namespace
