#include "core/effects/WaitedClips.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "engine/scene/Clock.h"

namespace {

using enum WaitedClip::Duty;

constexpr WaitedClip kClips[] = {
    // The level begins and ends.
    {"Traget", 1.6, Leave},
    {"CollectBonus", 0.6, Leave},
    {"LevelStarsEffect", 0.65, Call},
    {"LevelStarsEffect1", 0.65, Call},
    {"LevelStarsEffect2", 0.65, Call},
    {"LevelStarsEffectFlyToBox", 0.5, Call},
    {"LevelStarsEffectFlyToBox1", 0.5, Call},
    {"LevelStarsEffectFlyToBox2", 0.5, Call},
    // Specials go off.
    {"JewelForwardShake_A", 32 * engine::Clock::kFrame, Leave},
    {"JewelForwardShake2_A", 32 * engine::Clock::kFrame, Leave},
    {"BombMatch_baozha", 0.4, Leave},
    // Obstacles go or let the next step begin.
    {"Fish_Hit1", 0.4},
    {"Fish_Collect", 0.4},
    {"Window_Move", 0.25},
    {"Island_Hit", 0.4},
    {"snail_chest_insertkey", 0.4},
    // Gifts and shops: their buttons work from then on.
    {"Gift_A", 0.6, Call},
    {"Gift_Open1", 0.6, Call},
    {"Gift_Festival_A", 0.6, Call},
    {"Gift_chest_A", 0.6, Call},
    {"Gift_GoldPig", 0.6, Call},
    {"Shop4ItemClose", 0.4},
    {"PackageBtn", 0.4},
    {"HintMessagesObj", 0.4},
    {"HintMessagesObjHide", 0.4},
    // The curtain between scenes.
    {"loading_jewel", 1},
    {"loading_jewel 2", 1},
    {"DarkToLight2", 0.5},
};

}  // namespace

std::span<const WaitedClip> WaitedClips() { return kClips; }

engine::Clip Waited(std::string_view name, engine::Clip looks) {
  const auto* row = std::ranges::find(kClips, name, &WaitedClip::name);
  if (row == std::end(kClips)) throw std::logic_error("play waits for no clip " + std::string(name));
  looks.name = name;
  looks.length = row->length;
  if (row->duty == Leave && looks.end == engine::AtEnd::Stay) looks.end = engine::AtEnd::Hide;
  return looks;
}
