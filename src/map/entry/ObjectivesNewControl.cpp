#include "map/entry/ObjectivesNewControl.h"

#include <utility>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/text/LocalizationText.h"
#include "core/windows/Popup.h"
#include "core/windows/SceneTransition.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "play/GameManager.h"
#include "shop/lives/Lives.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

void ObjectivesNewControl::Started() {
  const GameData& player = *GameData::instance();
  if (player.HardLevelId >= 1) {
    LevelNumberText->Say(player.HardLevelName);
  } else {
    LevelNumberText->Say("IDS_LEVEL_NUMBER", player.GetRealLevelNumber());
  }
  PlayBtnText->Say(GameManager::current ? "IDS_LEVEL_TRY_AGAIN" : "IDS_PLAY");
  ShowObjectives();
}

void ObjectivesNewControl::ShowObjectives() {
  const std::shared_ptr<Level> level =
      LevelFactory::GetLevelToPlay(GameData::instance()->GetRealLevelNumber());
  if (!level) return;
  const std::vector<std::string>& names = level->GetObstacleNameList();
  for (std::size_t i = 0; i + 1 < TargetList.size() && 2 * i + 1 < names.size(); ++i) {
    if (!names[2 * i].empty()) Show(TargetList[i], names[2 * i], names[2 * i + 1]);
  }
  if (level->BananaCount > 0) Show(TargetList.back(), "Fruit", std::to_string(level->BananaCount));
}

void ObjectivesNewControl::Show(const Target& target, const std::string& name, const std::string& count) {
  target.slot->SetActive(true);
  target.picture->sprite = Configure::instance()->GetTargetRes(name);
  target.count->text = count;
}

void ObjectivesNewControl::PlayGameClick() {
  if (GameData::instance()->IsLoadingShow || _leaves || !Lives::PayForLevel()) return;
  _leaves = true;
  transition->scene = "PlayNew";
  transition->PerformTransition();
}

void ObjectivesNewControl::CloseWithFun() {
  GameData& player = *GameData::instance();
  if (player.IsLoadingShow || std::exchange(_leaves, true)) return;
  if (!GameManager::current) return Get<Popup>()->Close();
  GameManager::current->GameMode = GameModes::Quit;
  transition->scene = player.GetLevelMapName(player.ChooseMap);
  transition->PerformTransition();
}

bool ObjectivesNewControl::OnBack() {
  CloseWithFun();
  return true;
}
