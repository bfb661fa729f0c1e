#include "core/SceneTransition.h"
#include "hud/Header.h"
#include "play/GameManager.h"
#include "state/GameData.h"

// Nothing asks the player yet: the gear leads straight out of the level.
void Header::ShowPauseMenu() {
  const Ref<SceneTransition> door = GameManager::current->toMap;
  door->scene = GameData::instance()->GetLevelMapName(GameData::instance()->ChooseMap);
  door->PerformTransition();
}
Steps Header::ShowPauseMenuWait() { co_return; }
void Header::PauseBtnIe() {}
