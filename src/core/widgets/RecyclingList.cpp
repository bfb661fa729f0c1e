#include "core/widgets/RecyclingList.h"

void RecyclingList::Fill(int count, int from) {
  engine::ListView& view = *Get<engine::ListView>();
  view.totalCount = totalCount = count;
  view.source = this;
  view.RefillCells(from);
}

Ref<SceneObject> RecyclingList::GetObject(int) {
  if (pool.empty()) return engine::Instantiate("LevelBtn", item, {.parent = &Object()});
  const Ref<SceneObject> cell = pool.back();
  pool.pop_back();
  cell->SetActive(true);
  return cell;
}

void RecyclingList::ReturnObject(SceneObject& cell) {
  cell.SetActive(false);
  pool.emplace_back(cell);
}
