#include "obstacles/Counted.h"

#include "board/Level.h"
#include "engine/World.h"
#include "engine/scene/Scenes.h"
#include "hud/bar/Header.h"
#include "obstacles/ground/Teleporter.h"
#include "play/GameManager.h"

namespace {

Level* CountingLevel() {
  const GameManager* game = GameManager::current.get();
  return game && game->GameMode != GameModes::Quit && !engine::scenes().Unloading() ? game->level.get()
                                                                                    : nullptr;
}

}  // namespace

void ReportCleared(SceneObject& reporter, std::string_view objective, const Counted& what) {
  Level* level = CountingLevel();
  if (!level) return;
  const Ref<SceneObject> leaving = what.item || !what.FlySelf ? what.item : Ref<SceneObject>(reporter);
  const engine::Vec3 place = what.from.value_or(leaving ? leaving->Position() : reporter.Position());
  level->CurtainsCollect(objective, place);
  level->CurtainFesCollect(objective, place);
  level->Count(objective, what.count);
  for (const Ref<Teleporter>& teleporter : level->teleporters) {
    if (teleporter) teleporter->ForgetPassengers();
  }
  const Cleared cleared{.ObstacleName = objective,
                        .AddNum = what.count,
                        .place = place,
                        .item = leaving,
                        .picture = what.picture};
  const bool flies = Header::current && Header::current->UpdateTargetNumber(cleared);
  if (leaving && !flies) leaving->Destroy();
}

void Recount(std::string_view objective, int standing) {
  Level* level = CountingLevel();
  if (!level) return;
  level->SetLeft(objective, standing);
  if (Header::current) Header::current->ShowRecount(objective);
}
