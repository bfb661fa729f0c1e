#include "obstacles/walkers/Grass.h"

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "obstacles/walkers/Path.h"

// A straight piece is rounded off before a weeder. A corner keeps its shape, and the weeder shows the rest.
void Grass::Show(Cell before, Cell after, bool beginsHere, bool endsHere) {
  const bool turns = IsCorner(before, after);
  const auto side = [turns](Cell cell, bool isWeeder) {
    return isWeeder && !turns ? std::nullopt : std::optional(cell);
  };
  ShowPath(spriteRenderer, "grass_path", At(), side(before, beginsHere), side(after, endsHere));
  if (turns || (beginsHere && endsHere)) return ShowFlow(FlowType::Turn);
  ShowFlow(before.Row == after.Row ? FlowType::Column : FlowType::Row);
}

void Grass::ShowFlow(FlowType flowType) {
  constexpr const char* kFlowers[] = {"obstacles/grass_flowers_lying", "obstacles/grass_flowers_standing",
                                      "obstacles/grass_flower"};
  FlowObj->picture = kFlowers[static_cast<int>(flowType)];
}

void Grass::Mow() {
  iswalk = true;
  FlowObj->Object().SetActive(false);
  engine::Tween::Fade(spriteRenderer, 0, 0.25).OnDone(this, [this] { Object().SetActive(false); });
  ShowChips(debris, Object().Position());
}
