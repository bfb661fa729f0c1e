#include "obstacles/effects/EffectAnimation.h"

#include <algorithm>

#include "board/Level.h"
#include "engine/motion/Collider.h"
#include "obstacles/Block.h"
#include "obstacles/ghosts/Ghost.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

void EffectAnimation::Update() {
  const Ref<engine::Collider> beam = Get<engine::Collider>();
  GameManager& game = *GameManager::current;
  const Level& level = *game.level;
  std::vector<Ref<SceneObject>> covered;
  const auto cover = [&](const auto& thing) {
    if (!thing) return;
    const Ref<SceneObject> object = thing->Object();
    const bool mine = std::ranges::count(_covered, object) > 0;
    if (!mine && std::ranges::count(game.LaserLit, object) > 0) return;  // another beam's
    game.LightByLaser(object, true);
    covered.push_back(object);
  };
  for (int row = 0; row < level.Rows; ++row) {
    for (int column = 0; column < level.Columns; ++column) {
      if (!beam->Contains({static_cast<float>(column), static_cast<float>(row)})) continue;
      cover(level.GetJewel(column, row));
      cover(level.GetBlockAtLocation(column, row));
      cover(level.GetGhostAtLocation(column, row));
    }
  }
  for (const Ref<SceneObject>& object : _covered) {
    if (object && std::ranges::count(covered, object) == 0) game.LightByLaser(object, false);
  }
  _covered = std::move(covered);
}
