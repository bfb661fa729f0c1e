#include "obstacles/Counted.h"

#include <string>

#include "board/Level.h"
#include "board/ObstacleTypeManager.h"
#include "engine/World.h"
#include "engine/scene/Scenes.h"
#include "hud/bar/Header.h"
#include "play/GameManager.h"

void ReportCleared(SceneObject& obstacle, std::string_view objective, const Counted& what) {
  const Ref<GameManager> game = GameManager::current;
  if (!game || !game->level || game->GameMode == GameModes::Quit || engine::scenes().Unloading()) return;
  game->level->Reported[std::string(objective)] += what.count;
  const Ref<SceneObject> item = what.item ? what.item : Ref<SceneObject>(obstacle);
  if (Header::current)
    Header::current->UpdateTargetNumber({.item = item,
                                         .ObstacleName = objective,
                                         .AddNum = what.count,
                                         .FlySelf = what.FlySelf,
                                         .IsLeaves = ObstacleTypeManager::IsIceObstacle(objective)});
  const bool awaited = Header::current && game->level->IsLevelType(objective);
  if ((what.item || what.FlySelf) && !awaited) item->Destroy();
}
