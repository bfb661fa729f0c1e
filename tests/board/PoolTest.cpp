#include <gmock/gmock.h>

#include "board/PoolManager.h"
#include "engine/base/Random.h"
#include "engine/files/Store.h"
#include "engine/scene/Missing.h"
#include "engine/scene/Templates.h"
#include "pieces/PieceTemplates.h"
#include "state/config/ConfigureKeys.h"
#include "support/Board.h"
#include "support/Log.h"

namespace {

using testing::ElementsAre;

// How the pools would find a piece without an index: walk through all of them.
Ref<Jewel> Scan(const std::function<bool(const Jewel&)>& fits) {
  for (int kind = 0; kind < static_cast<int>(Pieces::count); ++kind) {
    for (const Ref<Jewel>& jewel : PoolManager::current->GetPieces(static_cast<Pieces>(kind))) {
      if (jewel && fits(*jewel)) return jewel;
    }
  }
  return nullptr;
}

Ref<Jewel> ScanCoordination(int column, int row) {
  return Scan(
      [&](const Jewel& jewel) { return jewel.IsActive && jewel.column == column && jewel.row == row; });
}

Ref<Jewel> ScanLocation(int x, int y) {
  return Scan([&](const Jewel& jewel) {
    const engine::Vec3 place = jewel.Object().Position();
    return jewel.pool == Pieces::jewels
               ? jewel.column == x && jewel.row == y && jewel.Object().ActiveInScene()
               : jewel.IsActive && place.x == static_cast<float>(x) && place.y == static_cast<float>(y);
  });
}

Ref<Jewel> TakeAnyPiece(engine::Random& random) {
  PoolManager& pools = *PoolManager::current;
  switch (random.Range(0, 6)) {
    case 0:
      return pools.GetPooledFruit();
    case 1:
      return pools.GetPooledLilipad();
    case 2:
      return pools.GetPooledGiftBox(0);
    default:
      return pools.GetRandomJewel();
  }
}

}  // namespace

TEST(Pools, FindThePieceThatAWalkThroughAllWouldFind) {
  const Board board(".");
  PoolManager& pools = *PoolManager::current;
  engine::Random random(7);
  std::vector<Ref<Jewel>> placed;
  const auto anyCell = [&] { return random.Range(-1, 13); };  // outside, too

  for (int step = 0; step < 3000; ++step) {
    const Ref<Jewel> jewel =
        placed.empty() ? nullptr : placed[random.Range(0, static_cast<int>(placed.size()))];
    switch (jewel ? random.Range(0, 8) : 0) {
      case 0:
      case 1:
        placed.push_back(TakeAnyPiece(random));
        placed.back()->column = anyCell();
        placed.back()->row = anyCell();
        placed.back()->Object().SetActive(true);
        break;
      case 2:
        jewel->column = anyCell();
        break;
      case 3:
        jewel->row = anyCell();
        break;
      case 4:
        jewel->Object().SetPosition({static_cast<float>(jewel->column), static_cast<float>(jewel->row)});
        break;
      case 5:
        jewel->IsActive = !jewel->IsActive && jewel->Object().ActiveInScene();
        break;
      case 6:
        jewel->Object().SetActive(false);
        break;
      default:
        jewel->Object().DestroyNow();
    }
    std::erase_if(placed, [](const Ref<Jewel>& each) { return !each || !each->Object().ActiveInScene(); });
    for (int column = -1; column < 13; ++column) {
      for (int row = -1; row < 13; ++row) {
        ASSERT_EQ(pools.GetJewelAtCoordination(column, row), ScanCoordination(column, row)) << step;
        ASSERT_EQ(pools.GetJewelAtLocation(column, row), ScanLocation(column, row)) << step;
      }
    }
  }
}

TEST(Pools, ACoverHidesAPieceFromOneLookupOnly) {
  const Board board("r");
  for (const auto& [cover, isFound] : {std::pair(0, true), {2, false}, {20, true}, {22, false}}) {
    board.TheLevel().SetTopReinforceLevel(0, 0, cover);
    EXPECT_EQ(static_cast<bool>(PoolManager::current->GetJewelAtCoordination(0, 0)), isFound) << cover;
    EXPECT_TRUE(PoolManager::current->GetJewelAtLocation(0, 0)) << cover;
  }
}

TEST(Pools, HandOutOnlyWhatIsFreeAndFits) {
  const Board board(".");
  PoolManager& pools = *PoolManager::current;
  const Ref<Jewel> first = pools.GetPooledJewel("red");
  first->Object().SetActive(true);
  const Ref<Jewel> second = pools.GetPooledJewel("red");
  EXPECT_EQ(second->color, "red");
  EXPECT_NE(second, first);
  first->IsClearing = true;
  first->Object().SetActive(false);
  EXPECT_EQ(pools.GetPooledJewel("red"), second);
  first->IsClearing = false;
  EXPECT_EQ(pools.GetPooledJewel("red"), first);

  // Nobody has white pieces; those who ask get blue ones, and the same again.
  const std::size_t made = pools.GetJewels().size();
  EXPECT_EQ(pools.GetPooledJewel("white")->color, "blue");
  EXPECT_EQ(pools.GetJewels().size(), made);

  // However many are in use: the fifth orb is no blue jewel.
  for (const std::string_view color : PoolManager::Colors) {
    for (int i = 0; i < 30; ++i) {
      const Ref<Jewel> piece = pools.GetPooledJewel(color);
      ASSERT_EQ(piece->Object().tag, color);
      piece->Object().SetActive(true);
    }
  }

  EXPECT_EQ(pools.GetPooledGiftBox(0)->GiftboxType, 0);
  EXPECT_FALSE(pools.GetPooledGiftBox(55));
  EXPECT_FALSE(pools.GetPooledGiftBox(55));
  EXPECT_EQ(support::TakeErrors().size(), 1u);
}

TEST(Pools, AnEffectThatHasRunOutIsNotMissed) {
  const Board board(".");
  for (int i = 0; i < 500; ++i) PoolManager::current->GetPooledJewelShatter("red")->SetPosition({});
  EXPECT_TRUE(engine::Missing::All().empty());
}

TEST(Pools, TheBoardRestsWhenNothingMovesOrIsStillToCome) {
  const Board board("r g", "b p");
  PoolManager& pools = *PoolManager::current;
  EXPECT_TRUE(pools.AllJewelsLanded());
  board.Piece(0, 0)->IsLanded = false;
  EXPECT_FALSE(pools.AllJewelsLanded());
  EXPECT_FALSE(pools.IsColumnLanded(0));
  EXPECT_TRUE(pools.IsColumnLanded(1));
  board.Piece(0, 0)->IsLanded = true;
  board.TheLevel().Map.Set(3, board.TheLevel().Rows - 1, 1);  // a free cell under the upper edge
  EXPECT_FALSE(pools.AllJewelsLanded());
}

TEST(Pools, EffectsComeBackWhenNobodySeesThem) {
  for (const bool savesPower : {false, true}) {
    engine::World world({.templates = [](engine::Templates& templates) {
      AddPieceTemplates(templates);
      for (const char* name : {"Dust", "CellHighlight", "OrbShooting", "DartsSelected"})
        templates.Add("Effects/" + std::string(name), [](SceneObject&) {});
    }});
    engine::store().SetInt(ConfigureKeys::string_powersavingmode, savesPower);
    PoolManager& pools = SceneObject::Make("Pools").Add<PoolManager>();

    // There are ten clouds of dust, or none.
    int dusts = 0;
    while (const PoolManager::Effect dust = pools.GetPooledDustEffect()) {
      dust->SetActive(true);
      ++dusts;
    }
    EXPECT_EQ(dusts, savesPower ? 0 : 10);

    // A light is free when what it lies on is hidden, the end of a beam only when it is hidden itself.
    SceneObject& piece = SceneObject::Make("Piece");
    const PoolManager::Effect light = pools.GetCellHighlightEffect(), end = pools.GetOrbShootingEffect();
    for (const PoolManager::Effect& effect : {light, end}) {
      effect->SetParent(&piece);
      effect->SetActive(true);
    }
    EXPECT_NE(pools.GetCellHighlightEffect().get(), light.get());
    piece.SetActive(false);
    EXPECT_EQ(pools.GetCellHighlightEffect().get(), light.get());
    EXPECT_NE(pools.GetOrbShootingEffect().get(), end.get());
    pools.HideOrbShootingEffect();
    EXPECT_EQ(pools.GetOrbShootingEffect().get(), end.get());

    const PoolManager::Effect marker = pools.GetDartsSelectedEffect();
    marker->Destroy();
    EXPECT_NE(pools.GetDartsSelectedEffect().get(), marker.get());
  }
}

TEST(Pools, WhatHasWingsAlwaysHasAColour) {
  const Board board(".");
  for (const char* color : {"random", "orb", "white", ""}) {
    EXPECT_EQ(PoolManager::current->GetPooledDarts(color)->Object().tag, "blue") << color;
    EXPECT_EQ(PoolManager::current->GetPooledButterflyFly(color)->tag, "blue") << color;
  }
}

TEST(Colors, ThoseThatTheLevelNeedsComeFirstAndStopFallingLast) {
  const Board board(".");
  PoolManager& pools = *PoolManager::current;
  board.TheLevel().Map.Set(0, 0, 2055);  // red
  const std::vector<std::string> colors = {"red", "blue", "", "green", "yellow", "pink"};
  const std::vector<std::string> goals = {"green", "20"};
  pools.UpdateColor(colors, goals);
  EXPECT_THAT(pools.ColorsDrop, ElementsAre("red", "green", "blue", "yellow", "pink"));
  EXPECT_EQ(board.Game().GetMustColorNum(), 2);

  const auto count = [&](int decay, const std::vector<std::string>& ignore) {
    board.Game().DropDecayNum = decay;
    std::map<std::string, int> drawn;
    for (int i = 0; i < 7000; ++i) ++drawn[pools.GetRandomColor(ignore, 6, true)];
    return drawn;
  };
  EXPECT_NEAR(count(0, {})["pink"], 7000 * 19 / 100, 150);
  EXPECT_EQ(count(0, {"red"}).count("red"), 0);
  std::map<std::string, int> decayed = count(30, {});
  EXPECT_EQ(decayed.count("pink"), 0);
  EXPECT_NEAR(decayed["yellow"], 7000 * 9 / 70, 150);
  EXPECT_EQ(pools.GetRandomColor(colors, 5, true), "");

  board.TheLevel().AllDrop = {{.column = 0, .row = 0, .dropName = "CurFe_2x2:p:6"}};
  board.TheLevel().MapDown.Set(0, 0, 27);  // a yellow carpet
  pools.UpdateColor(colors, goals);
  EXPECT_THAT(pools.ColorsDrop, ElementsAre("red", "green", "yellow", "pink", "blue"));
}

TEST(Colors, AllFourObjectivesOfALevelAreNeeded) {
  const Board board(".");
  const std::vector<std::string> colors = {"blue", "green", "red", "pink", "yellow"};
  PoolManager::current->UpdateColor(
      colors, std::vector<std::string>{"yellow", "9", "pink", "9", "red", "9", "green", "9"});
  EXPECT_EQ(PoolManager::current->ColorsDrop.back(), "blue");
  EXPECT_EQ(board.Game().GetMustColorNum(), 4);
}

TEST(Colors, FourAlwaysFall) {
  const Board board(".");
  board.Game().DropDecayNum = 100;
  std::map<std::string, int> drawn;
  for (int i = 0; i < 7000; ++i) ++drawn[PoolManager::current->GetRandomColor({}, 4, true)];
  EXPECT_EQ(drawn.size(), 4);
}
