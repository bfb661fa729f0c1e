#pragma once

#include <deque>

#include "engine/scene/Component.h"

namespace engine {

class ScrollView;

// Where the cells of a long list come from, and what stands in them.
class ListSource {
 public:
  virtual Ref<SceneObject> GetObject(int index) = 0;  // a new cell or one that was returned
  virtual void ReturnObject(SceneObject& cell) = 0;   // no longer seen: hide it and keep it for later
  virtual void ProvideData(SceneObject& cell, int index) = 0;  // fills it

 protected:
  ~ListSource() = default;
};

// A list of any length that has only as many cells as can be seen. Stands beside a `ScrollView` and lays its
// content out along the direction in which that scrolls.
class ListView : public Component {
 public:
  int totalCount = 0;
  Vec2 cell{900, 160};
  Vec2 spacing;
  int lines = 1;  // cells side by side, across the direction
  Ref<ListSource> source;

  void RefillCells(int from = 0);  // all anew, with this cell at the beginning of the view
  void ScrollToCell(int index, double seconds);
  void ClearCells();

  int FirstShown() const { return _first; }
  const std::deque<Ref<SceneObject>>& Shown() const { return _cells; }

 protected:
  void Created() override;
  void Destroyed() override { _cells.clear(); }

 private:
  ScrollView& View() const;
  bool Upright() const;
  float Step() const;                // from one row of cells to the next
  float OffsetFor(int index) const;  // how far the content has to be pushed to begin with that cell
  void SetOffset(float offset);
  void ShowCells();
  Ref<SceneObject> Bring(int index);
  void PlaceCell(SceneObject& object, int index) const;
  Steps Travel(float from, float to, double seconds);

  int _first = 0;
  std::deque<Ref<SceneObject>> _cells;
};

}  // namespace engine
