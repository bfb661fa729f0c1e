#include <string>
#include <utility>
#include <vector>

#include "board/PoolManager.h"
#include "core/text/Localization.h"
#include "engine/draw/WorldText.h"
#include "engine/motion/Animator.h"
#include "pieces/JewelScore.h"
#include "pieces/MessageFeedback.h"
#include "support/Board.h"

namespace {

using Effect = PoolManager::Effect;

int CountSeen(std::string_view name) {
  int seen = 0;
  for (const SceneObject* object : engine::detail::RootObjects())
    seen += object->ActiveInScene() && object->Name() == name;
  return seen;
}

}  // namespace

TEST(Looks, EffectsEndByThemselvesAndAreHandedOutAgain) {
  const Board board(".");
  PoolManager& pools = *PoolManager::current;
  std::vector<std::pair<const char*, std::function<Effect()>>> rows = {
      {"blast of a bomb", [&] { return pools.GetPooledGoldExplosionEffect(); }},
      {"beam of a line", [&] { return pools.GetPooledSilverExplosion(); }},
      {"its middle", [&] { return pools.GetPooledSilverExplosionsCellEffects(); }},
      {"its burst", [&] { return pools.GetBarEffectBoomEffect(); }},
      {"its end", [&] { return pools.GetLilipadHardStopEffect(); }},
      {"end of an orb's beam", [&] { return pools.GetOrbShootingEffect(); }},
      {"two specials", [&] { return pools.GetJewelForwardShakeEffect(); }},
      {"two orbs", [&] { return pools.GetJewelForwardOrbShakeEffect(); }},
      {"two orbs that strike twice", [&] { return pools.GetJewelForwardOrb2ShakeEffect(); }},
      {"shaking bomb", [&] { return pools.GetJewelBombForwardShakeEffect("red"); }},
      {"lit cell", [&] { return pools.GetCellHighlightEffect(); }},
      {"hammer", [&] { return pools.GetPooledThunderbolt(); }},
      {"dust", [&] { return pools.GetPooledDustEffect(); }},
      {"stars", [&] { return pools.GetPooledSpawnStarEffect(); }},
      {"swap", [&] { return pools.GetPooledChangeJewel(); }},
  };
  for (const char* color : {"blue", "green", "red", "pink", "yellow", "orb"})
    rows.emplace_back(color, [&pools, color] { return pools.GetPooledJewelShatter(color); });

  for (const auto& [name, take] : rows) {
    const Effect effect = take();
    ASSERT_TRUE(effect) << name;
    effect->SetActive(true);
    engine::world().Run(2.5);
    EXPECT_FALSE(effect->ActiveSelf()) << name;
    EXPECT_EQ(take().get(), effect.get()) << name;
    effect->SetActive(false);
  }
}

// What shines on a piece goes with it, and no other piece loses its own.
TEST(Looks, PiecesGiveTheirLightsBack) {
  const Board board("r g b");
  const Ref<Jewel> first = board.Piece(0, 0), second = board.Piece(1, 0);
  for (const int power : {Jewel::kLine, Jewel::kBomb}) {
    const auto lightOf = [power](const Jewel& jewel) {
      return power == Jewel::kLine ? jewel._Silver : jewel._Fire;
    };
    first->SetPowerUp({.powerup = power});
    const Effect light = lightOf(*first);
    EXPECT_TRUE(light->ActiveInScene());
    first->SetJewelTipsAni();
    const Effect hint = first->Tips;
    first->Object().SetActive(false);
    EXPECT_FALSE(light->ActiveSelf() || hint->ActiveSelf());

    second->SetPowerUp({.powerup = power});
    EXPECT_EQ(lightOf(*second).get(), light.get());
    first->Object().SetActive(true);
    EXPECT_FALSE(first->Tips) << "a new life begins without a hint";
    first->SetPowerUp({.powerup = power});
    EXPECT_NE(lightOf(*first).get(), light.get());
    EXPECT_TRUE(lightOf(*first)->ActiveInScene() && light->ActiveInScene());
  }
}

TEST(Looks, ANewSpecialCannotBeHitForAMoment) {
  for (const bool appears : {true, false}) {
    const Board board("r g b");
    const Ref<Jewel> jewel = board.Piece(0, 0);
    jewel->SetPowerUp({.powerup = Jewel::kBomb, .appearEffect = appears});
    EXPECT_EQ(jewel->isCanHint, !appears);
    engine::world().Run(0.15);
    EXPECT_TRUE(jewel->isCanHint);
  }
}

TEST(Looks, OnlyCellsOfTheBoardLightUp) {
  const Board board("r g b y", "g b r g", "b r g b", "y g r p");
  board.Game().CellHighlightEffect(0, 0);
  EXPECT_EQ(CountSeen("CellHighlight(Clone)"), 6);
  engine::world().Run(1);
  board.Game().AddCellHighlights(1, 1, true);
  engine::world().Run(0.1);
  EXPECT_EQ(CountSeen("CellHighlight(Clone)"), 3) << "the middle, then one on each side";
}

TEST(Looks, ScoresAreShownInTens) {
  const Board board(".");
  const Look<JewelScore> score = PoolManager::current->GetPooledScore();
  constexpr std::pair<int, const char*> kScores[] = {{5, "10"},    {10, "10"},   {29, "20"},
                                                     {109, "100"}, {110, "500"}, {500, "500"}};
  for (const auto& [points, text] : kScores) {
    score->setScore(points, "red");
    EXPECT_EQ(score->number->text, text) << points;
  }
  EXPECT_TRUE(score->Object().ActiveInScene());
}

TEST(Looks, OfSeveralPraisesTheLastOneIsShownWhenTheBoardRests) {
  Board board("r g b");
  MessageFeedback& feedback = *MessageFeedback::current;
  board.Game().SetIsLanded(false);
  feedback.ShowMessage(1);
  feedback.ShowMessage(2);
  board.world.Step();
  EXPECT_FALSE(feedback.messageObject->ActiveInScene());
  board.Game().SetIsLanded(true);
  board.world.Run(0.1);
  EXPECT_TRUE(feedback.messageObject->ActiveInScene());
  EXPECT_EQ(feedback.message->text, Localization::Get("IDS_PRAISE_2"));
  board.world.Run(2);
  EXPECT_FALSE(feedback.messageObject->ActiveInScene());
}
