#include <gtest/gtest.h>

#include <algorithm>

#include "app/Rooms.h"
#include "core/effects/WaitedClips.h"
#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"

namespace {

using Duty = WaitedClip::Duty;

// What would leave play waiting for ever, or nothing.
std::string Fault(const engine::Clip& clip) {
  const auto waited = std::ranges::find(WaitedClips(), clip.name, &WaitedClip::name);
  if (waited == WaitedClips().end()) return {};
  if (clip.length <= 0) return "has no length";
  if (waited->duty == Duty::Call && !clip.call && clip.events.empty()) return "calls nothing";
  if (waited->duty == Duty::Leave && clip.end == engine::AtEnd::Stay && !clip.call) return "never leaves";
  return {};
}

TEST(Templates, AllCanBeBuiltAndTheirClipsComeToTheirEnds) {
  engine::World world({.templates = AddRooms});
  SceneObject& shelf = SceneObject::Make("Canvas");  // hidden: many come to life only inside a level
  shelf.Add<engine::Canvas>();
  shelf.SetActive(false);
  for (const std::string& path : engine::templates().Paths()) {
    const Ref<SceneObject> object = engine::Instantiate(path, {.parent = &shelf});
    ASSERT_TRUE(object) << path;
    for (const Ref<Animator>& animator : object->GetAllInChildren<Animator>(true)) {
      for (const engine::Clip& clip : animator->Clips()) {
        EXPECT_EQ(Fault(clip), "") << path << ": " << clip.name << ", and play waits for its end";
      }
    }
    object->DestroyNow();
  }
}

}  // namespace
