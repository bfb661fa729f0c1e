#pragma once

class GameData;

// How many of a booster the player has. A count below 0 can only come from a damaged save: the player gets
// `mended` instead.
int GetBooster(int GameData::* count, int mended = 1);
void SaveBooster(int GameData::* count, int number);  // 99 at most
