#include "map/rewards/ChallengeLevelAwardControl.h"

#include <utility>

#include "engine/World.h"
#include "engine/files/Store.h"
#include "state/config/ConfigureKeys.h"

void ChallengeLevelAwardControl::SetShown(bool shown) {
  IsShow = shown;
  ShowItem->SetActive(shown);
  CloseBtn->SetActive(shown);
}

void ChallengeLevelAwardControl::Update() {
  if (std::exchange(CleanData, false)) engine::store().SetInt(ConfigureKeys::string_challengeawardid, 0);
}
