#pragma once

// Small look-ups that pieces of the board share.
struct GameTools {
  // Droppers and boxes show what they drop: which of their pictures belongs to a drop code of the level.
  static int IconIdChange(int dropId);
};
