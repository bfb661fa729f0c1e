#pragma once

#include "shop/endless/EndlessWindow.h"

// An offer as a card across the whole list, with an arrow to the next one.
class Shop3ItemControl : public EndlessCard {
 public:
  Look<SceneObject> arrow;

  void ScrollCellIndex(int index, int current, bool firstShow);
};

// Hands the list its cards, and keeps those that have left the view for the next ones.
class Shop3List : public Component, public engine::ListSource {
 public:
  int currentProgress = 0;

  void LoadData(int current);
  Ref<SceneObject> GetObject(int index) override;
  void ReturnObject(SceneObject& cell) override;
  void ProvideData(SceneObject& cell, int index) override;

 private:
  bool IsFirst = true;
  std::vector<Ref<SceneObject>> pool;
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
