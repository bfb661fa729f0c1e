#pragma once

#include <optional>
#include <string_view>

#include "obstacles/groups/Grouped.h"

// A tile with a picture of its own, one to three quarter turns from upright. Each hit turns it back by one.
// When all of its group stand upright they go, and may each leave a piece.
class PuzzleSecond : public Grouped {
 public:
  static constexpr float duration = 0.5f;  // of a quarter turn

  Look<SceneObject> puzzle_Sprite;
  Look<engine::Sprite> frame;

  void SetType(int colorType, int hitlevel);
  void SetID(std::string_view PType);  // "115" or "115,2041:...": the piece that it leaves, or one of two

 protected:
  void Strike(const Hit& hit) override;
  bool AskLevel() override;
  void Collect(bool IsCollect) override;

 private:
  Steps SetOverSprite();

  std::optional<int> newObstacles;
};
