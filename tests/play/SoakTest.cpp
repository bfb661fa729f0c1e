#include "board/Level.h"
#include "engine/base/Random.h"
#include "obstacles/ground/Rope.h"
#include "play/Pilot.h"
#include "state/config/Configure.h"
#include "support/Board.h"

namespace {

void AddRope(Board& board, int column, int row, bool horizontal) {
  Rope& rope = SceneObject::Make("Rope").Add<Rope>();
  rope.Column = column;
  rope.Row = row;
  rope.IsHorizontal = horizontal;
  board.Game().ropes.emplace_back(rope);
}

struct Player {
  std::uint64_t seed;
  int moves = 200;
  bool savesPower = false;
  bool looksForHints = false;
  bool firesByClick = true;
  bool bounces = true;
};

// Plays on a board with all that stands in the way of falling pieces. Answers the board at the end.
std::string Play(const Player& player) {
  Board board({.refill = true,
               .seed = player.seed,
               .savesPower = player.savesPower,
               .change = [](LevelData& level) { level.MapTop.Set(6, 3, 2); }},
              ". . . . # . . .", ". . . . . . . .", ". ~ . . . # . .", ". ~ . . . . . .", ". . . . . . . .",
              "# . . # . . . .", ". . . . . ~ . .", ". . . # . . . .");
  Configure::instance()->s5_ab_powerup_trigger = player.firesByClick;
  Configure::instance()->drop_continuity = !player.bounces;
  AddRope(board, 2, 4, true);
  AddRope(board, 6, 5, false);
  board.Run();
  engine::Random dice(player.seed);
  for (int move = 0; move < player.moves; ++move) {
    const int column = dice.Range(0, 8), row = dice.Range(0, 8);
    const bool up = dice.Chance(0.5f), careful = dice.Chance(0.9f);
    if (player.looksForHints) board.TheLevel().GetHintList();
    const Ref<Jewel> neighbor = board.Piece(column + !up, row + up);
    if (careful && !board.TheLevel().checkPossibleMoveByTwoJewel(board.Piece(column, row), neighbor))
      continue;
    board.Swipe({column, row}, up ? Up : Right);
    const std::string complaint = Pilot::FindFault(board.Game());
    if (complaint.empty()) continue;
    ADD_FAILURE() << complaint << ": seed " << player.seed << ", move " << move << '\n' << board.Text();
    break;
  }
  return board.Text();
}

}  // namespace

TEST(Soak, EveryRestIsOneAndTheSeedTellsTheBoard) {
  for (std::uint64_t seed = 1; seed <= 10; ++seed) {
    const std::string first = Play({.seed = seed});
    EXPECT_EQ(first, Play({.seed = seed, .savesPower = true, .looksForHints = true}));
  }
}

TEST(Soak, EveryVariantOfTheRulesComesToRest) {
  std::uint64_t seed = 100;
  for (const bool firesByClick : {false, true}) {
    for (const bool bounces : {false, true}) {
      for (int game = 0; game < 3; ++game)
        Play({.seed = ++seed, .firesByClick = firesByClick, .bounces = bounces});
    }
  }
}
