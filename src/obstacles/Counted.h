#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Engine.h"

// What goes to the counter. Without `item` and `FlySelf` a token does, and the reporter stays as it is.
struct Counted {
  Ref<SceneObject> item{};  // a part that leaves the board: it flies, and is gone afterwards
  int count = 1;
  bool FlySelf = false;                // so does the reporter itself
  std::optional<engine::Vec3> from{};  // where the token starts, if not at the reporter
  std::string picture{};               // what it shows, if not the objective's icon
};

// The one door through which pieces and obstacles count: the level feeds its curtains and guns and lowers its
// objectives, then the top bar shows it. What would fly goes at once if no counter waits for it. Nothing
// counts once the player has left.
void ReportCleared(SceneObject& reporter, std::string_view objective, const Counted& what = {});

// For objectives of which the board grows more: so many stand on it now.
void Recount(std::string_view objective, int standing);
