#include "obstacles/ground/Chrocodile.h"
#include "obstacles/ground/Rope.h"
#include "obstacles/ground/Teleporter.h"
#include "pieces/Jewel.h"

bool Teleporter::CanTeleport() const { return false; }
Ref<Jewel> Teleporter::GetJewel() const { return {}; }
void Rope::SwingLeft() {}
void Rope::SwingRight() {}
bool Chrocodile::HasJewel() const { return false; }
void Chrocodile::OnMove() {}
