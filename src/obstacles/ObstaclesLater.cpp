#include <algorithm>

#include "obstacles/covers/Curtain.h"
#include "obstacles/covers/CurtainFe.h"
#include "obstacles/crates/Snake.h"
#include "obstacles/fire/Torch.h"
#include "obstacles/floor/EleBlueBerryJam.h"
#include "obstacles/floor/Penguin.h"
#include "obstacles/floor/SucculentLand.h"
#include "obstacles/ground/Chrocodile.h"
#include "obstacles/ground/Rope.h"
#include "obstacles/ground/Teleporter.h"
#include "obstacles/groups/Puzzle.h"
#include "obstacles/guns/RocketGun.h"
#include "obstacles/walkers/WeederStart.h"
#include "pieces/Jewel.h"

// Blocks that collect.
void Curtain::UpdateNum() {}
void Curtain::UpdateShowNum() {}
void Curtain::TakeHit(const Hit&) {}
void CurtainFe::UpdateNum() {}
void CurtainFe::UpdateShowNum() {}
void CurtainFe::TakeHit(const Hit&) {}
bool RocketGun::GetFull() const { return false; }
void RocketGun::UpdateNum() {}
void RocketGun::UpdateShowNum() {}
void RocketGun::BirdBlueDieAni() {}
void RocketGun::TakeHit(const Hit&) {}

// Puzzles, snakes, weeders.
bool Puzzle::IsResolved() const { return false; }
void Puzzle::Reveal() {}
void Puzzle::TakeHit(const Hit&) {}
void Snake::TakeHit(const Hit&) {}
void WeederStart::Init2(int) {}
void WeederStart::StartGame() {}

// What lies under pieces.
void SucculentLand::CurrentJewelOnHit() {}
void Penguin::CollectCheck() {}

// What stands beside or between cells.
bool Teleporter::CanTeleport() const { return false; }
Ref<Jewel> Teleporter::GetJewel() const { return {}; }
void Rope::SwingLeft() {}
void Rope::SwingRight() {}
bool Chrocodile::HasJewel() const { return false; }
void Chrocodile::OnMove() {}

// Jam.
void EleBlueBerryJam::SetShowAnim() {}

// Fire.
void Torch::MoveSpread() {}
