#pragma once

#include <functional>

namespace engine {

// Calls as soon as the disk has what the store holds now: at this frame's end, or when the game pauses or
// quits. If the disk takes nothing, it calls all the same.
void OnceSaved(std::function<void()> call);

namespace detail {
void TellSaved();  // the store's part
}

}  // namespace engine
