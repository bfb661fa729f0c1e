#pragma once

#include "core/widgets/RecyclingList.h"
#include "shop/endless/EndlessWindow.h"

// An offer as a card across the whole list, with an arrow to the next one.
class Shop3ItemControl : public EndlessCard {
 public:
  Look<SceneObject> arrow;

  void ScrollCellIndex(int index, int current, bool firstShow);
};

// The cards of the chain, from the current one on.
class Shop3List : public RecyclingList {
 public:
  int currentProgress = 0;

  void LoadData(int current);
  void ProvideData(SceneObject& cell, int index) override;

 private:
  bool IsFirst = true;
};

// The endless treasure from Monday to Thursday: the whole chain in one list.
class Shop3Control : public EndlessWindow {
 public:
  Ref<Shop3List> list;

 protected:
  void InitItem() override { list->LoadData(currentProgress); }
  Steps Advance() override;
};

void BuildShop3(SceneObject& window);
