/*
 * Steps the playing animators once a frame and runs the actions queued for the ends of clips. Join
 * puts an animator on the list, and Run drops it once it has stopped or is gone.
 */
#include "engine/motion/Animations.h"

#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/scene/Missing.h"
#include "engine/scene/Objects.h"

namespace engine {

void Animations::Join(Animator& animator) {
  // The flag keeps an animator from being listed, and so stepped, twice.
  if (std::exchange(animator._listed, true)) return;
  _playing.emplace_back(&animator);
}

void Animations::CallSoon(std::function<void()> action) { _soon.push_back(std::move(action)); }

void Animations::Miss(const SceneObject& object, std::string_view clip) {
  if (clip.empty()) clip = "at all";
  if (Missing::Note(Missing::Kind::Clip, fmt::format("{} of {}", clip, object.Name())))
    Log::Info("{}: there is no clip {}", object.Name(), clip);
}

void Animations::Run() {
  CallDue();
  const Standstill& still = objects().standstill;
  // A step may let others join and so move the vector's storage. Hence the index, and a count
  // taken beforehand: newcomers wait for the next frame.
  for (std::size_t i = 0, count = _playing.size(); i < count; ++i) {
    Animator* animator = _playing[i].get();
    if (!animator || !animator->_playing) continue;
    if (still.Lasts() && still.Holds(&animator->Object())) continue;
    try {
      animator->Step();
    } catch (...) {
      Log::Error("{}: clip {}: {}", animator->IsLeaving() ? "(removed)" : animator->Object().Name(),
                 animator->_state, ErrorText());
    }
  }
  std::erase_if(_playing, [](const Ref<Animator>& each) {
    Animator* animator = each.get();
    if (animator && animator->_playing) return false;
    // Cleared so that Join takes the animator again when it next plays.
    if (animator) animator->_listed = false;
    return true;
  });
  // Actions queued by the steps above still run in this frame.
  CallDue();
}

// What these calls ask for in their turn waits for the next time, so that a clip that isn't there and begins
// again at its end cannot freeze the game.
void Animations::CallDue() {
  // During a standstill the actions stay queued.
  if (objects().standstill.Lasts()) return;
  for (const std::function<void()>& action : std::exchange(_soon, {}))
    Guarded("animations", "end of a clip", action);
}

}  // namespace engine
