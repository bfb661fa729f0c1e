#include "events/volcano/VolcanoBack.h"

#include "core/widgets/Ornaments.h"
#include "engine/ui/Build.h"
#include "engine/ui/WideImage.h"
#include "events/volcano/VolcanoData.h"
#include "hud/bar/Header.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

// Any other level can end the race, but leads to no island.
void VolcanoBack::Created() {
  const bool counts = IsRoadLevel(GameData::instance()->openedLevel);
  for (int stage = 0; const Look<SceneObject>& island : volcanoList)
    island->SetActive(counts && stage++ >= VolcanoData::Instance()->PassLevel());
}

// What a booster in hand does is written where the islands are, and the dragon of the result stands there.
void VolcanoBack::Update() {
  const bool isWon = GameManager::current && GameManager::current->GameMode == GameModes::LevelCleared;
  islands->SetActive(!isWon && (!Header::current || Header::current->ActiveBooster.empty()));
}

void BuildVolcanoBack(SceneObject& object) {
  constexpr engine::Color kDusk = engine::Color::Rgb(0x8a70a8);  // so that the jewels outshine the lava
  engine::UiRect::Ensure(object).place = ui::Filling();
  ui::AddWideImage(object, "Sky", {.size = {1350, 2400}}, "volcano/lake", 2, kDusk);
  VolcanoBack& back = object.Add<VolcanoBack>();
  engine::UiRect& islands = ui::AddRect(object, "Islands", ui::Filling());
  back.islands = islands.Object();
  // Below the boosters no board covers them, and the dragon and a gift have room beside them.
  for (int stage = 0; stage < VolcanoData::kStages; ++stage) {
    const engine::Vec2 at{static_cast<float>(102 * stage - 150), stage % 2 == 0 ? 44.f : 60.f};
    const bool isLast = stage == VolcanoData::kStages - 1;
    engine::Image& island = AddPicture(islands, "Island", {.anchor = ui::kBottom, .at = at, .size = {98, 70}},
                                       isLast ? "volcano/island_goal" : "volcano/island");
    if (isLast) AddPicture(island, "Pot", {.at = {0, 40}, .size = {66, 66}}, "shop/coins_6");
    back.volcanoList.emplace_back(island.Object());
  }
}
