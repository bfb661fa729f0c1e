#include <map>

#include "engine/scene/Templates.h"
#include "obstacles/Crate.h"
#include "state/config/Configure.h"
#include "support/Board.h"
#include "support/Mode.h"

namespace {

constexpr int kFree = 1, kCrate = 20, kRock = 44;

Hit Beside(int powerup = Hit::kMatch) { return {.neighborHit = true, .powerup = powerup}; }
Hit On(int powerup) { return {.powerup = powerup}; }
Hit Wave() { return {.neighborHit = true, .powerup = Hit::kLine, .DirectDestruction = true}; }

struct Case {
  const char* what;
  const char* item;
  void (*change)(Crate&);
  std::vector<Hit> hits;  // of one moment
  int lives;              // 0: it has gone
  int code;
};

void ThreeLives(Crate& crate) { crate.SetLives(3, 0); }
void BlueOnly(Crate& crate) {
  crate.Object().tag = "blue";
  crate.ColorSensitive = true;
}
void Cover(Crate& crate) {
  crate.SetLives(3, 0);
  crate.IsReinforce = true;
}
void Flower(Crate& crate) {
  crate.SetLives(2, 0);
  crate.MulticoloredFlower = {"red", "blue"};
}

TEST(Crate, LosesLivesByItsRules) {
  const Case cases[] = {
      {"a match beside it", "Crate", nullptr, {Beside()}, 0, kFree},
      {"a match beside a hard rock", "HardRock1", nullptr, {Beside()}, 1, kRock},
      {"a blast beside it without a piece", "HardRock1", nullptr, {Beside(Hit::kLine)}, 0, kFree},
      {"a blast on it", "HardRock1", nullptr, {On(Hit::kLine)}, 0, kFree},
      {"two hits of one moment", "Crate", ThreeLives, {Beside(), Beside()}, 1, kCrate},
      {"a cover is shielded after each", "Crate", Cover, {Beside(), Beside()}, 2, kCrate},
      {"another colour", "Crate", BlueOnly, {Beside()}, 1, kCrate},
      {"a blast of any colour on its cell", "Crate", BlueOnly, {On(Hit::kLine)}, 0, kFree},
      {"a wave asks for nothing", "Crate", BlueOnly, {Wave()}, 0, kFree},
      {"a chain goes first, once a moment", "CrateChain", nullptr, {Beside(), Beside()}, 1, kCrate},
      {"a forced hit takes all", "CrateChainLock", ThreeLives, {On(Hit::kForced)}, 0, kFree},
      {"a flower wants each colour once", "Crate", Flower, {{.color2 = "red"}, {.color2 = "red"}}, 1, kCrate},
      {"an orb brings the next one", "Crate", Flower, {{.color2 = "orb"}, {.color2 = "orb"}}, 0, kFree},
      {"or none at all", "Crate", Flower, {{.powerup = Hit::kLine, .color2 = "nothit"}}, 2, kCrate},
  };
  for (const bool saving : {false, true}) {
    Board board("r .");
    board.Ask({"Crate", "HardRock", "SoftRock", "ColorCrate"});
    const auto counted = [&] {
      return board.Counted("Crate") + board.Counted("HardRock") + board.Counted("SoftRock") +
             board.Counted("ColorCrate");
    };
    Configure::instance()->powersavingmode = saving;
    for (const Case& each : cases) {
      SCOPED_TRACE(each.what);
      const int before = counted();
      board.Put({1, 0}, each.item);
      const Ref<Crate> crate = board.TheLevel().BlockMap.Get(1, 0)->Get<Crate>();
      if (each.change) each.change(*crate);
      for (const Hit& hit : each.hits) crate->OnHit(hit);
      board.world.Run(3);
      EXPECT_EQ(crate ? crate->HitLives : 0, each.lives);
      EXPECT_EQ(board.TheLevel().Map.Get(1, 0), each.code);
      EXPECT_EQ(counted() == before, each.lives > 0);
      if (!crate) continue;
      crate->OnHit(On(Hit::kForced));  // and once more: the end counts once
      crate->OnHit(On(Hit::kForced));
      board.world.Run(3);
      EXPECT_FALSE(crate);
    }
    EXPECT_EQ(board.Counted("Crate"), 11);
    EXPECT_EQ(board.Counted("HardRock"), 3);
    EXPECT_FALSE(SceneObject::FindFirst<Crate>());
  }
}

// Only what leaves the board in play counts.
TEST(Crate, CountsNothingWhenItIsHiddenOrTheLevelIsLeft) {
  Board board("r .");
  board.Ask({"Crate"});
  board.Put({1, 0}, "Crate");
  const Ref<Block> crate = board.TheLevel().BlockMap.Get(1, 0);
  crate->Object().SetActive(false);
  crate->Object().SetActive(true);
  AnyMode::Set(GameModes::Quit);
  crate->OnHit(Beside());
  EXPECT_EQ(board.Counted("Crate"), 0);
}

TEST(Crate, AMatchBesideItOpensOnlyTheChain) {
  Board board("b r b . .", "r b r . .");
  board.Ask({"Crate"});
  board.Put({3, 0}, "CrateChain");
  board.Put({4, 0}, "Crate");
  const Ref<Crate> chained = board.TheLevel().BlockMap.Get(3, 0)->Get<Crate>();
  board.Swipe({.column = 1, .row = 0}, Up);
  EXPECT_TRUE(chained);
  EXPECT_FALSE(chained->Child);
  EXPECT_EQ(board.Counted("Crate"), 0);
}

// Fruit and specials can't be matched out of their chains. A jewel can.
TEST(Crate, AMatchBesideItFreesWhatJoinsNone) {
  constexpr std::pair<int, bool> kCases[] = {{9, true},   {14, true},  {10001, true}, {8, true},
                                             {116, true}, {10, false}, {1, false}};
  for (const auto& [code, frees] : kCases) {
    SCOPED_TRACE(code);
    Board board("b r b .", "r b r .");
    board.Game().CreateItem(code, 3, 0, true, true);
    if (!board.TheLevel().BlockMap.Get(3, 0)) board.Put({3, 0}, "Chain");  // from the layer above
    board.Swipe({.column = 1, .row = 0}, Up);
    EXPECT_EQ(!board.TheLevel().BlockMap.Get(3, 0), frees);
  }
}

TEST(Crate, ALineTakesAllThatItCrosses) {
  constexpr int kChainedFruit = 9;
  Board board("g b r- . . .");
  board.Ask({"Crate"});
  board.Put({3, 0}, "Crate");
  board.Put({4, 0}, "Crate");
  board.Put({5, 0}, kChainedFruit);
  board.Hit({2, 0});
  board.world.Run(0.5);
  EXPECT_EQ(board.Counted("Crate"), 2);
  EXPECT_FALSE(board.TheLevel().BlockMap.Get(5, 0)) << "the chain of a fruit";
}

// One blow takes one layer: what lay below it is safe until the next.
TEST(Crate, ACoverShieldsWhatLiesBelow) {
  Board board("r .");
  board.Put({0, 0}, "Crate");
  const Ref<Block> below = board.TheLevel().BlockMap.Get(0, 0);
  const Ref<Crate> cover = engine::Instantiate("UI/Play/Blocks/Crate")->Get<Crate>();
  cover->Enter({.plane = Plane::Cover});
  const auto hitCell = [&] { board.TheLevel().GetBlockAtLocation(0, 0)->OnHit({.powerup = Hit::kLine}); };
  hitCell();
  hitCell();
  board.world.Run(0.1);
  EXPECT_FALSE(cover);
  EXPECT_TRUE(below);
  board.world.Run(0.1);
  hitCell();
  board.world.Run(0.1);
  EXPECT_FALSE(below);
}

TEST(Crate, ALockOpensAfterItsChain) {
  Board board("r .");
  board.Ask({"Crate"});
  board.Put({1, 0}, "CrateChainLock");
  const Ref<Crate> crate = board.TheLevel().BlockMap.Get(1, 0)->Get<Crate>();
  const Ref<SceneObject> lock = crate->Child, chain = lock->Get<Crate>()->Child;
  const auto hit = [&] {
    crate->OnHit(Beside());
    crate->OnHit(Beside());
    board.world.Step();
    return std::vector<bool>{bool(crate), bool(lock), bool(chain)};
  };
  EXPECT_EQ(hit(), std::vector<bool>({true, true, false}));
  EXPECT_EQ(hit(), std::vector<bool>({true, false, false}));
  EXPECT_EQ(hit(), std::vector<bool>({false, false, false}));
  EXPECT_EQ(board.Counted("Crate"), 1);
}

}  // namespace
