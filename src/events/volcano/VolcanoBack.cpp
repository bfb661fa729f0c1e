#include "events/volcano/VolcanoBack.h"

#include "core/widgets/Ornaments.h"
#include "engine/ui/Build.h"
#include "events/volcano/VolcanoData.h"

void VolcanoBack::Created() {
  for (int stage = 0; const Look<SceneObject>& island : volcanoList)
    island->SetActive(stage++ >= VolcanoData::Instance()->PassLevel());
}

void BuildVolcanoBack(SceneObject& object) {
  constexpr engine::Color kDusk = engine::Color::Rgb(0x8a70a8);  // so that the jewels outshine the lava
  engine::ui::AddImage(object, "Sky", {.size = {1350, 2400}}, "volcano/lake", kDusk);
  VolcanoBack& back = object.Add<VolcanoBack>();
  for (int stage = 0; stage < VolcanoData::kStages; ++stage) {
    const engine::Vec2 at{static_cast<float>(96 * stage - 110), stage % 2 == 0 ? 590.f : 620.f};
    const bool isLast = stage == VolcanoData::kStages - 1;
    engine::Image& island = AddPicture(object, "Island", {.at = at, .size = {98, 70}},
                                       isLast ? "volcano/island_goal" : "volcano/island");
    if (isLast) AddPicture(island, "Pot", {.at = {0, 40}, .size = {66, 66}}, "shop/coins_6");
    back.volcanoList.emplace_back(island.Object());
  }
}
