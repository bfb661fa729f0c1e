/*
 * Takes the counter's calls without touching Count or the picture; the two coroutines finish
 * without waiting for anything.
 */
#include "hud/FruitCounter.h"

void FruitCounter::SetObstacleName(std::string_view) {}
void FruitCounter::SetCount(int, bool) {}
void FruitCounter::OnDrop() {}
void FruitCounter::OnDrop2(bool) {}
void FruitCounter::OnDrop2_Add(bool) {}
void FruitCounter::OnDrop3(int, int) {}
void FruitCounter::ShowDropEffect() {}
void FruitCounter::PlayAni() {}
Steps FruitCounter::CheckLevelCompleted() { co_return; }
Steps FruitCounter::ShowNum() { co_return; }
