#include <fmt/format.h>

#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/WorldText.h"
#include "factory/ItemRegistry.h"
#include "factory/MapCodes.h"
#include "support/Board.h"

namespace {

constexpr Board::At kCell{2, 1};

// What a player could tell apart when the board rests. Jewels shine now and then.
std::string Seen(const SceneObject& object) {
  if (!object.ActiveInScene() || object.Name().starts_with("JewelShine")) return "";
  const engine::Vec3 at = object.Position();
  std::string text = fmt::format("{} {:.2f} {:.2f} {:.0f}", object.Name(), at.x, at.y, object.Rotation());
  for (const Ref<engine::Sprite>& sprite : object.GetAll<engine::Sprite>())
    text += fmt::format(" {} {:.2f} {:.2f}", sprite->picture, sprite->color.a, sprite->filled);
  for (const Ref<engine::WorldText>& label : object.GetAll<engine::WorldText>()) text += " " + label->text;
  text += '\n';
  for (const SceneObject* child : object.Children()) text += Seen(*child);
  return text;
}

std::string Seen(const Board& board) {
  std::string text;
  for (const Level::Objective& objective : board.TheLevel().Objectives())
    text += fmt::format("{} {}\n", objective.name, objective.left);
  for (const SceneObject* root : engine::detail::RootObjects()) text += Seen(*root);
  return text;
}

void Settle(Board& board) {
  board.world.Run(1.5);
  board.Run();
  board.world.Run(1);
}

bool StandsSomething(const Level& level) {
  const auto [column, row] = kCell;
  return level.GetJewel(column, row) || level.GetBlockAtLocation(column, row) ||
         level.GetGhostAtLocation(column, row) || level.GetLeavesAtLocation(column, row);
}

bool BlowChangesSomething(Board& board) {
  const std::string before = Seen(board);
  board.Game().StrikeWithHammer(kCell.column, kCell.row);
  Settle(board);
  return Seen(board) != before;
}

// Other hits and a move bring it into other states.
void Trouble(Board& board, engine::Random& random) {
  constexpr const char* kColors[] = {"red", "blue", "green", "pink", "yellow"};
  for (int hit = 0; hit < 3; ++hit) {
    if (const Ref<Block> block = board.TheLevel().GetBlockAtLocation(kCell.column, kCell.row))
      block->OnHit({.neighborHit = true,
                    .powerup = random.Range(0, 3),
                    .column = kCell.column,
                    .row = kCell.row,
                    .color2 = kColors[random.Range(0, 5)]});
    board.world.Run(0.5);
  }
  board.Game().CheckMoveInfluenceForObstacle();
  Settle(board);
}

void StrikeInEveryState(Board& board) {
  engine::Random random;
  Settle(board);
  for (int state = 0; state < 8 && StandsSomething(board.TheLevel()); ++state) {
    const bool isKept = board.Game().IsHammerImmuneTarget(kCell.column, kCell.row);
    const bool changes = BlowChangesSomething(board);
    EXPECT_TRUE(isKept || changes) << "in state " << state;
    if (!changes || state % 3 == 2) Trouble(board, random);
  }
}

Board BoardWithAHole() {
  return Board({.refill = true}, "r g b y r g", "g b r r g b", "b r . . . y", "y g . . . r", "r b . . . g",
               "g y r b y b");
}

TEST(Hammer, IsSpentOnAnItemOnlyIfThatChangesSomething) {
  Board board = BoardWithAHole();
  for (const auto& [name, item] : ItemRegistry::instance().Rows()) {
    if (!item.source || item.plane == Plane::None) continue;
    for (const int asked : {999, 2}) {
      SCOPED_TRACE(fmt::format("{}, {} asked for", name, asked));
      board.Restart();
      board.Ask({item.objective.name}, asked);
      if (item.plane != Plane::Block) board.Put(kCell, -5);  // a jewel
      board.Put(kCell, name);
      StrikeInEveryState(board);
    }
  }
}

TEST(Hammer, IsSpentOnAPieceOnlyIfThatChangesSomething) {
  Board board = BoardWithAHole();
  const PieceOfCode* last = nullptr;
  for (int code = -30; code < 11000; ++code) {
    const PieceOfCode* piece = FindItemOfCode(code) ? nullptr : FindPieceOfCode(code);
    if (!piece || std::exchange(last, piece) == piece) continue;
    SCOPED_TRACE(code);
    board.Restart();
    board.Put(kCell, code);
    StrikeInEveryState(board);
  }
}

TEST(Hammer, LiftsACarpetUnderAJewelOfAnyColor) {
  Board board = BoardWithAHole();
  for (const int jewel : {-3, -4, -5, -6, -7}) {
    board.Restart();
    board.Ask({"Carpet"});
    board.Put(kCell, jewel);
    board.Put(kCell, "LeavesRed");
    board.Game().AddThunderBolt(kCell.column, kCell.row);
    Settle(board);
    EXPECT_EQ(board.Counted("Carpet"), 1) << jewel;
  }
}

TEST(Hammer, BreaksACoverWhateverLiesBelow) {
  constexpr int kJewel = -5, kPear = 8, kStoneLily = 954;
  Board board = BoardWithAHole();
  for (const char* cover : {"Tile", "Clouds1", "Reinforce1"}) {
    for (const int piece : {kJewel, kPear, kStoneLily}) {
      SCOPED_TRACE(fmt::format("{} over {}", cover, piece));
      board.Restart();
      board.Put(kCell, piece);
      board.Put(kCell, cover);
      EXPECT_FALSE(board.Game().IsHammerImmuneTarget(kCell.column, kCell.row));
      EXPECT_TRUE(BlowChangesSomething(board));
    }
  }
}

}  // namespace
