#include "obstacles/Bomb.h"
#include "obstacles/Butterfly.h"
#include "obstacles/Dirt.h"
#include "obstacles/FeBox.h"
#include "obstacles/Feather.h"
#include "obstacles/Fossil.h"
#include "obstacles/Parrot.h"
#include "obstacles/Pumpkin.h"
#include "obstacles/SilverCoin.h"
#include "obstacles/Snowman.h"

// What rides on pieces.
void Bomb::CountDown() {}
void Bomb::OnHit() {}
void Bomb::SetColor(std::string_view) {}
void Butterfly::OnHit() {}
void Butterfly::SetColor(std::string_view) {}
void Snowman::OnHit(int, int, int) {}
void Fossil::OnHit(int, int, int, bool) {}
void Fossil::PlayDropAnim() {}
void Feather::OnHit(int) {}
Steps Feather::OnMove() { co_return; }
void Feather::UpdateColor(std::string_view) {}
void SilverCoin::OnHit(int, int, int) {}
void Pumpkin::OnHit(int, int, int) {}
void Pumpkin::Recovery() {}
void FeBox::SetDropImage(bool, int) {}

// Obstacles that are pieces.
void Parrot::PlayDropAnim() {}
Steps Parrot::CheckAnimationComplete() { co_return; }
Steps Parrot::ParrotEventHandle() { co_return; }
void Parrot::OnHit(const JewelHit& hit) { Jewel::OnHit(hit); }
void Dirt::OnHit(const JewelHit& hit) { Jewel::OnHit(hit); }
void Dirt::OnLanded() {}
void Dirt::RefreshSprite() {}
void Dirt::AddShatterEffect() {}
