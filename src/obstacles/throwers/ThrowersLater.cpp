#include "obstacles/throwers/Feather.h"

void Feather::OnHit(int) {}
Steps Feather::OnMove() { co_return; }
void Feather::UpdateColor(std::string_view) {}
