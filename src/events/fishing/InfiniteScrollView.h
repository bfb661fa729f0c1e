#pragma once

#include <vector>

#include "engine/Engine.h"
#include "engine/ui/ListView.h"

class GeoCachingItemData;

// The pond of the fishing contest, from the boat down to the last fish. It follows the hook by itself.
class InfiniteScrollView : public Component, public engine::ListSource {
 public:
  Look<engine::ListView> list;
  int levelNum = 0;  // the row on which the hook is seen

  void Init(int LevelNum, int totalCount);
  Steps ShowAll();             // down to the bottom, at the first opening
  Steps SetScrollVlue();       // to the hook
  Steps SetItem(float times);  // the hook sinks by one row, and the fish there bites

  Ref<SceneObject> GetObject(int index) override;
  void ReturnObject(SceneObject& cell) override;
  void ProvideData(SceneObject& cell, int index) override;

 private:
  Steps ScrollTo(int row, double seconds);
  Look<GeoCachingItemData> ItemOf(int row) const;

  std::vector<Ref<SceneObject>> _spare;
};
