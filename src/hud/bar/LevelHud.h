#pragma once

class GameManager;

// Puts the top bar, the boosters and the banners of a level into the scene that is being built, and shows
// the controller where they are. The bar is hidden until the board is ready.
void AddLevelHud(GameManager& game);
