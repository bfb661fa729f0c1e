#pragma once

// What a player's finger did on the board.
enum class Actions { Left, Right, Up, Down, Tap, DoubleTap, Escape, Touch };
