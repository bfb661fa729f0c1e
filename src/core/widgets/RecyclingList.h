#pragma once

#include <vector>

#include "engine/Engine.h"
#include "engine/scene/Templates.h"
#include "engine/ui/ListView.h"

// Feeds the `ListView` beside it. There may be thousands of entries, so its cells are used again and again.
class RecyclingList : public Component, public engine::ListSource {
 public:
  engine::Templates::Builder item;  // of a cell
  int totalCount = -1;

  Ref<SceneObject> GetObject(int index) override;
  void ReturnObject(SceneObject& cell) override;

 protected:
  void Fill(int count, int from = 0);

 private:
  std::vector<Ref<SceneObject>> pool;
};
