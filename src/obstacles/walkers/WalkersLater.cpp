#include "obstacles/walkers/WeederStart.h"

void WeederStart::Init2(int) {}
void WeederStart::StartGame() {}
