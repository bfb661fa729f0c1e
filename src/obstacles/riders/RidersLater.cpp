#include "obstacles/riders/Bomb.h"
#include "obstacles/riders/Butterfly.h"
#include "obstacles/riders/Dirt.h"
#include "obstacles/riders/Fossil.h"
#include "obstacles/riders/Parrot.h"
#include "obstacles/riders/Pumpkin.h"
#include "obstacles/riders/SilverCoin.h"
#include "obstacles/riders/Snowman.h"
#include "pieces/Jewel.h"

void Bomb::CountDown() {}
void Bomb::OnHit() {}
void Bomb::SetColor(std::string_view) {}
void Butterfly::OnHit() {}
void Butterfly::SetColor(std::string_view) {}
void Snowman::OnHit(int, int, int) {}
void Fossil::OnHit(int, int, int, bool) {}
void Fossil::PlayDropAnim() {}
void SilverCoin::OnHit(int, int, int) {}
void Pumpkin::OnHit(int, int, int) {}
void Pumpkin::Recovery() {}
void Parrot::PlayDropAnim() {}
Steps Parrot::CheckAnimationComplete() { co_return; }
Steps Parrot::ParrotEventHandle() { co_return; }
void Parrot::OnHit(const JewelHit& hit) { Jewel::OnHit(hit); }
void Dirt::OnHit(const JewelHit& hit) { Jewel::OnHit(hit); }
void Dirt::OnLanded() {}
void Dirt::RefreshSprite() {}
void Dirt::AddShatterEffect() {}
