#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "board/PoolManager.h"
#include "core/text/Localization.h"
#include "engine/device/Hand.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/WorldText.h"
#include "engine/motion/Animator.h"
#include "pieces/feedback/JewelScore.h"
#include "pieces/feedback/MessageFeedback.h"
#include "pieces/looks/Entrance.h"
#include "support/Board.h"
#include "tutorial/guide/HintHand.h"

namespace {

using Effect = PoolManager::Effect;

int CountSeen(std::string_view name) {
  int seen = 0;
  for (const SceneObject* object : engine::detail::RootObjects())
    seen += object->ActiveInScene() && object->Name() == name;
  return seen;
}

bool IsSeen(std::string_view color) {
  for (const SceneObject* object : engine::detail::RootObjects()) {
    if (!object->ActiveInScene()) continue;
    for (const Ref<engine::Sprite>& sprite : object->GetAllInChildren<engine::Sprite>()) {
      if (sprite->picture.find(color) != std::string::npos) return true;
    }
  }
  return false;
}

}  // namespace

// Whoever sees a jewel tries to match it, and a special that a click fires joins no match.
TEST(Looks, NothingShowsASpecialThatAClickFiresAsAJewel) {
  const struct {
    const char* what;
    int power;
    void (*act)(Board& board, const Ref<Jewel>& special);
  } kRows[] = {
      {"a line goes off", Jewel::kLine, [](Board&, const Ref<Jewel>& line) { line->OnHit({}); }},
      {"a bomb goes off", Jewel::kBomb, [](Board&, const Ref<Jewel>& bomb) { bomb->OnHit({}); }},
      {"a hint points at it", Jewel::kBomb, [](Board&, const Ref<Jewel>& bomb) { bomb->SetJewelTipsAni(); }},
      {"it becomes an orb", Jewel::kLine,
       [](Board&, const Ref<Jewel>& line) { line->SetPowerUp({.powerup = Jewel::kOrb}); }},
      {"it meets another", Jewel::kBomb, [](Board& board, const Ref<Jewel>& bomb) {
         board.Piece(0, 1)->SetPowerUp({.powerup = Jewel::kLine});
         board.Game().SwipeJewels(bomb, board.Piece(0, 1));
       }}};
  for (const auto& row : kRows) {
    Board board("g b r", "b y g", "r g b");
    EXPECT_TRUE(IsSeen("yellow"));
    const Ref<Jewel> special = board.Piece(1, 1);
    special->SetPowerUp({.powerup = row.power});
    bool isSeen = false;
    const auto watch = [&] {
      for (int frame = 0; frame < 150; ++frame, board.world.Step()) isSeen |= IsSeen("yellow");
    };
    watch();
    EXPECT_FALSE(isSeen) << "while it appears";
    row.act(board, special);
    watch();
    EXPECT_FALSE(isSeen) << row.what;
  }
}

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

TEST(Looks, TheLightningOfAnOrbEndsWithTheCellsThatItHasReached) {
  const auto shines = [] {
    return std::ranges::any_of(engine::detail::RootObjects(), [](const SceneObject* object) {
      return object->Name() == "SilverEffect(Clone)" && object->ActiveInScene() && object->Drawn().tint.a > 0;
    });
  };
  for (const int partner : {Jewel::kPlain, Jewel::kLine, Jewel::kBomb}) {
    SCOPED_TRACE(partner);
    Board board("r g b p r", "b @ r g b", "p g b r p");
    const Ref<Jewel> red = board.Piece(2, 1), first = board.Piece(0, 2);
    red->SetPowerUp({.powerup = partner});
    board.world.Run(0.5);
    board.Piece(1, 1)->OnHit({.target = red});
    ASSERT_TRUE(board.world.RunUntil([&] { return first->IsDestroyed; }));
    EXPECT_TRUE(shines());
    board.world.Run(0.15);
    EXPECT_FALSE(shines());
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

TEST(Looks, PiecesThatGoTogetherShareOneNumber) {
  Board board(".");
  for (const float x : {1.f, 2.f, 3.f}) JewelScore::Show(20, "red", {x, 0});
  const Ref<JewelScore> sum = SceneObject::FindFirst<JewelScore>();
  EXPECT_EQ(sum->number->text, "60");
  EXPECT_FLOAT_EQ(sum->Object().Position().x, 2);
  JewelScore::Show(20, "red", {2, 6});  // far away
  board.world.Run(0.3);
  JewelScore::Show(20, "red", {2, 0});  // later
  EXPECT_EQ(CountSeen("JewelScore(Clone)"), 3);
}

TEST(Looks, ThreeBombsDoNotWhiteOutTheBoard) {
  Board board("r g b y p", "g r* y b* r", "b y p* r g", "y p r g b", "p r g b y");
  engine::Renderer renderer;
  board.Piece(2, 2)->OnHit({});
  for (int glance = 0; glance < 8; ++glance) {
    board.world.Run(0.05);
    const engine::Pixels& pixels = renderer.Draw().pixels;
    const auto white =
        std::ranges::count_if(pixels, [](std::uint32_t pixel) { return (pixel & 0xe0e0e0) == 0xe0e0e0; });
    const float cell = engine::Camera::main->ToPixels().d;
    EXPECT_LT(static_cast<float>(white), 4 * cell * cell) << glance;
  }
}

TEST(Looks, AHintNudgesItsPieceTowardsItsPlace) {
  Board board("r r g b", "b g r y");
  board.Game().HintHandObj->SetActive(true);
  HintHand::current->ShowHint(board.TheLevel().GetHintList(), true, false, false);
  board.world.Run(0.3);
  const Look<SceneObject> picture = board.Piece(2, 0)->JewelTipsAniObj;
  EXPECT_GT(picture->Drawn().offset.y, 0.2f);
  board.Game().HintHandObj->SetActive(false);
  EXPECT_EQ(picture->Drawn().offset.y, 0);
}

TEST(Looks, NewPiecesAreNotSeenAboveTheBoard) {
  Board board({.refill = true}, "r g b", "g b r", "b r g");
  engine::Renderer renderer;
  board.Piece(1, 2)->Destroy();
  ASSERT_TRUE(board.world.RunUntil(
      [&] { return board.Piece(1, 2) && board.Piece(1, 2)->Object().Position().y < 2.8f; }));
  const engine::Bitmap& frame = renderer.Draw();
  const auto pixel = [&](engine::Vec3 place) {
    const engine::Vec2 at = engine::Camera::main->WorldToScreen(place);
    return frame.Row(frame.height - static_cast<int>(at.y))[static_cast<int>(at.x)];
  };
  EXPECT_EQ(pixel({1, 2.7f}), pixel({0, 2.7f}));
  EXPECT_NE(pixel({1, 2.5f}), pixel({0, 2.5f}));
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

TEST(Looks, APraiseMakesWayForTheNextTouch) {
  Board board("r g b");
  MessageFeedback& feedback = *MessageFeedback::current;
  for (const double touchedAfter : {0.4, 1.0}) {
    feedback.ShowMessage(1);
    board.world.Run(touchedAfter);
    ASSERT_TRUE(feedback.messageObject->ActiveInScene());
    engine::Hand().TapCell(0, 0);
    board.world.Run(0.15);
    EXPECT_FALSE(feedback.messageObject->ActiveInScene());
  }
}

TEST(Looks, APieceThatIsHitWhileItEntersBurstsOnTheBoard) {
  Board board("r g b");
  Jewel& piece = *board.Piece(0, 0);
  Entrance::Through({0, 0}, piece);
  piece.Object().SetPosition({0, 0.9f});
  piece.AddShatterEffect();
  EXPECT_EQ(SceneObject::Find("ShatterEffect_red(Clone)")->Position().y, 0);
}

TEST(Looks, AShiftingJewelAlwaysShowsTheColorThatItCountsAs) {
  Board board("r . g");
  board.Put({1, 0}, -15);
  Jewel& piece = *board.Piece(1, 0);
  for (int move = 0; move < 5; ++move) {
    piece.SetRandomColor("", true);
    for (int frame = 0; frame < 30; ++frame) {
      board.world.Step();
      ASSERT_EQ(piece.JewelPic->picture, piece.GetRandomSprite(piece.color)) << frame;
    }
  }
}
