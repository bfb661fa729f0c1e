#include <gmock/gmock.h>

#include "factory/ItemRow.h"
#include "factory/PlaceItem.h"
#include "obstacles/boxes/GemBox.h"
#include "support/Board.h"
#include "support/Log.h"

namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

TEST(PlaceItem, KnowsNamesExactly) {
  Board board(". .");
  for (const char* name : {"crate", "Crate ", ""}) board.Put({0, 0}, name);
  EXPECT_FALSE(SceneObject::FindFirst<Block>());
  EXPECT_EQ(board.TheLevel().Map.Get(0, 0), 1);
}

TEST(PlaceItem, AFaultCostsOneLineAndThatItem) {
  Board board(". .");
  const ItemRow faulty[] = {
      {.name = "Unseen", .source = "UI/Play/Blocks/Unseen"},
      {.name = "Shy", .source = "Pieces/red"},
      {.name = "Miscast", .source = "UI/Play/Blocks/Crate", .code = 20, .setUp = [](GemBox&) {}}};
  for (const ItemRow& row : faulty) {
    PlaceItem(row, {.name = row.name, .position = {1, 0}});
    EXPECT_THAT(support::TakeErrors(), ElementsAre(AllOf(HasSubstr(row.name), HasSubstr("(1, 0)"))));
  }
  EXPECT_FALSE(SceneObject::FindFirst<Block>());
  EXPECT_FALSE(board.Piece(1, 0));
  EXPECT_EQ(board.TheLevel().Map.Get(1, 0), 1);
}

TEST(PlaceItem, LetsALargeItemHangOverTheEdge) {
  Board board({.refill = true}, ". .", ". .");
  board.Put({1, 1}, "GemBox");
  const Ref<Block> box = board.TheLevel().GetBlockAtLocation(1, 1);
  ASSERT_TRUE(box);
  EXPECT_FALSE(board.TheLevel().GetBlockAtLocation(0, 1));
  EXPECT_EQ(box->Object().Position(), engine::Vec3(1.5f, 1.5f, 1));
}

}  // namespace
