#include "obstacles/fire/Torch.h"

void Torch::MoveSpread() {}
