#pragma once

#include <vector>

#include "board/Match.h"
#include "engine/Engine.h"

// Points at a possible move.
class HintHand : public Component {
 public:
  static inline Current<HintHand> current;

  void ShowHint(const Match& hint, bool AutoHide, bool HideHand, bool loop);

 protected:
  void Created() override;
  void Deactivated() override;

 private:
  std::vector<Ref<Jewel>> _shown;
};
