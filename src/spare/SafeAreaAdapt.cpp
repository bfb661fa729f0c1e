/*
 * Lowers an element by the height of the notch, either by placing its rect or by shifting the keys
 * of its clips. Created picks the way by adaptType; the static one is repeated whenever the rect
 * is resized.
 */
#include "spare/SafeAreaAdapt.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Canvas.h"

using engine::Clip;
using engine::Track;

float QVSafeArea::GetSafeArea() {
  const engine::Screen& screen = engine::screen();
  // What is left above the safe area: a screen 2400 high with an area 2250 high from y 50 gives
  // 100.
  return screen.height - screen.safeArea.height - screen.safeArea.y;
}

void SafeAreaAdapt::Created() {
  _rect = Get<engine::UiRect>();
  if (adaptType == AdaptType::ANIMATED) return AdaptClips();
  AdaptOnce();
  if (_rect) _rect->OnResized([this] { AdaptOnce(); });
}

void SafeAreaAdapt::AdaptOnce() {
  // Starts from originPosY and not from the present place, so repeated calls don't add up.
  if (_rect && adaptType == AdaptType::STATIC) _rect->place.at.y = originPosY - Inset();
}

float SafeAreaAdapt::Inset() const {
  const Ref<engine::Canvas> canvas = Object().GetInParents<engine::Canvas>();
  return QVSafeArea::GetSafeArea() / (canvas ? canvas->PixelsPerUnit() : 1);
}

void SafeAreaAdapt::AdaptClips() const {
  const Ref<Animator> animator = Get<Animator>();
  if (!animator) return;
  const float inset = Inset();
  animator->Adapt([&](Clip& clip) {
    for (Track& track : clip.tracks) {
      const bool listed = std::ranges::any_of(adaptAnims, [&](const AdaptAnim& anim) {
        return anim.animationClip == clip.name && anim.path == track.child;
      });
      if (!listed || track.of != Track::Of::Place) continue;
      for (auto& key : track.keys) key.value[1] -= inset;
    }
  });
}
