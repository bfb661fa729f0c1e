#include "events/fishing/InfiniteScrollView.h"

#include <algorithm>

#include "engine/ui/ScrollView.h"
#include "engine/ui/UiRect.h"
#include "events/fishing/GeoCachingItemData.h"

void InfiniteScrollView::Init(int LevelNum, int totalCount) {
  levelNum = LevelNum;
  list->source = Ref<InfiniteScrollView>(this);
  list->totalCount = totalCount;
  list->RefillCells(std::max(0, levelNum - 1));
}

Steps InfiniteScrollView::ShowAll() {
  co_await Seconds(0.3);
  co_await ScrollTo(list->totalCount, 1.2);
  co_await Seconds(0.4);
  co_await ScrollTo(levelNum, 0.5);
}

Steps InfiniteScrollView::SetScrollVlue() { return ScrollTo(levelNum, 0.25); }

Steps InfiniteScrollView::ScrollTo(int row, double seconds) {
  list->ScrollToCell(std::clamp(row - 1, 0, list->totalCount - 1), seconds);
  co_await Seconds(seconds);
}

Steps InfiniteScrollView::SetItem(float times) {
  const int row = levelNum + 1;
  if (const Look<GeoCachingItemData> above = ItemOf(levelNum)) above->SetIconShow(levelNum, row);
  if (const Look<GeoCachingItemData> item = ItemOf(row)) item->OnFishMove(times);
  co_await ScrollTo(row, times);
  levelNum = row;
  if (const Look<GeoCachingItemData> item = ItemOf(row)) item->ShowAward();
  co_await Seconds(times);
}

// None while the row is out of sight.
Look<GeoCachingItemData> InfiniteScrollView::ItemOf(int row) const {
  const int place = row - list->FirstShown();
  if (place < 0 || place >= std::ssize(list->Shown())) return nullptr;
  return list->Shown()[place]->Get<GeoCachingItemData>();
}

Ref<SceneObject> InfiniteScrollView::GetObject(int index) {
  if (_spare.empty()) return GeoCachingItemData::Make(Get<engine::ScrollView>()->content->Object());
  const Ref<SceneObject> cell = _spare.back();
  _spare.pop_back();
  cell->SetActive(true);
  return cell;
}

void InfiniteScrollView::ReturnObject(SceneObject& cell) {
  cell.SetActive(false);
  _spare.emplace_back(cell);
}

void InfiniteScrollView::ProvideData(SceneObject& cell, int index) {
  cell.Get<GeoCachingItemData>()->SetIconShow(index, levelNum);
}
