#pragma once

#include <optional>
#include <string>

#include "core/tables/Tier.h"
#include "engine/Engine.h"

// One reward of a season: a tap takes it, or tells what it still needs.
class SeasonItem : public Component {
 public:
  static constexpr int kCommon = 1, kVip = 2;

  int Type = kCommon;
  std::optional<Tier> tier;
  Look<SceneObject> LockPic, CanGetPic, IsGetPic;

  const std::string& Award() const { return Type == kVip ? tier->passAward : tier->award; }
  bool CanGet() const;
  void Show(bool revealed = true);  // not revealed: the window has yet to climb up to it
  void ItemClick(bool checkGet);    // with `checkGet` it only takes, and explains nothing

 private:
  bool NeedsPass() const;
  void Claim();
  void ShowTips();
  void ShowItemGetTips();
};
