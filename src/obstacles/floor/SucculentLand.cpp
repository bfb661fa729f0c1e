#include "obstacles/floor/SucculentLand.h"

#include <utility>

#include "board/Level.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

void SucculentLand::OnHit(const Ref<Jewel>&, int, bool) {
  if (std::exchange(ishit, true)) return;
  ShowTorn();
  Leave();
}

void SucculentLand::CurrentJewelOnHit() {
  if (const Ref<Jewel> piece = GameManager::current->level->GetJewel(column, row))
    piece->OnHit({.is_effect_hit = true, .isGolfHit = true});
}
