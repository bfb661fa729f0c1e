/*
 * Adds a tool button that logs row, column, kind and object name of the jewels that aren't plain.
 * Empty references are passed over, and without a pool nothing is logged.
 */
#include "spare/CodeRead.h"

#include "board/PoolManager.h"
#include "engine/base/Log.h"
#include "pieces/Jewel.h"

void CodeRead::Begin() {
  AddToolButton("ShowPowerUp", [this] { ShowPowerUp(); });
}

void CodeRead::ShowPowerUp() const {
  if (!poolMan) return;
  for (const Ref<Jewel>& jewel : poolMan->GetJewels()) {
    if (!jewel || jewel->PowerUp == Jewel::kPlain) continue;
    engine::Log::Info("<color=blue>[{}-{}]:{} - {} </color>", int{jewel->row}, int{jewel->column},
                      jewel->PowerUp, jewel->Object().Name());
  }
}
