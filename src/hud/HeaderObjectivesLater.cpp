/*
 * Takes what was cleared straight off the level's four objective slots, with no flight or display
 * in between; the other calls here do nothing or answer 0 or false.
 */
#include <algorithm>
#include <utility>

#include "board/Level.h"
#include "hud/Header.h"
#include "play/GameManager.h"

Steps Header::ShowTarget() { co_return; }
void Header::UpdateTargetNumber(const Cleared& cleared) {
  Level& level = *GameManager::current->level;
  // The pairs hold references, so the count below changes the level itself.
  const std::pair<std::string&, int&> slots[] = {{level.ObstacleName1, level.ObstacleNum},
                                                 {level.ObstacleName2, level.ObstacleNum2},
                                                 {level.ObstacleName3, level.ObstacleNum3},
                                                 {level.ObstacleName4, level.ObstacleNum4}};
  for (const auto& [name, left] : slots) {
    if (name != cleared.ObstacleName || left < 1) continue;
    // With 2 left and 3 cleared it stops at 0. A finished slot is skipped above, so it asks for
    // the end of the level only once.
    left = std::max(0, left - cleared.AddNum);
    if (left == 0) GameManager::current->IsLevelCompleted(false);
  }
}
void Header::UpdateTargetNumber_Add(const Cleared&) {}
void Header::OnBananaDrop(const Ref<SceneObject>&) {}
int Header::GetTragetNumByname(std::string_view) const { return 0; }
bool Header::IsSpecialTarget(std::string_view) { return false; }
bool Header::IsNotFlyTarget(std::string_view) { return false; }
