#include "obstacles/Outline.h"
#include "support/Board.h"

namespace {

TEST(Outline, EachCornerFollowsItsThreeNeighbours) {
  using enum Outline::Corner;
  const struct {
    bool beside, over, across;
    Outline::Corner corner;
  } cases[] = {{false, false, false, Outer},  {false, false, true, Linked}, {true, false, true, Across},
               {false, true, false, Upright}, {true, true, false, Inner},   {true, true, true, Full}};
  Board board(". . .", ". . .", ". . .");
  SceneObject& cell = SceneObject::Make("Pond");
  cell.SetPosition({1, 1});
  const Outline& outline = AddOutline(cell, "pond", 0, Outline::ByCode({601}));
  for (const auto& [beside, over, across, corner] : cases) {
    Grid<int>& map = board.TheLevel().Map;
    map.Set(2, 1, beside ? 601 : 1);
    map.Set(1, 0, over ? 601 : 651);
    map.Set(2, 0, across ? 601 : 1);
    EXPECT_EQ(outline.CornerTo(1, -1), corner);
    EXPECT_EQ(outline.CornerTo(-1, 1), Outer);
  }
}

}  // namespace
