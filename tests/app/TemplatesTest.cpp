#include <gtest/gtest.h>

#include <algorithm>

#include "app/Rooms.h"
#include "core/effects/WaitedClips.h"
#include "core/text/Languages.h"
#include "core/text/Localization.h"
#include "core/text/LocalizationText.h"
#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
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

// A label shrinks until it fits. It must not become much smaller than its neighbours, nor too small to be
// read.
TEST(Templates, EveryLabelHasRoomInEveryLanguage) {
  constexpr float kReadable = 24;
  engine::World world({.templates = AddWholeGame});
  SceneObject& shelf = engine::ui::AddCanvas("Canvas", {}).Object();
  shelf.SetActive(false);
  for (const std::string& path : engine::templates().Paths()) engine::Instantiate(path, {.parent = &shelf});
  const std::vector<Ref<LocalizationText>> labels = shelf.GetAllInChildren<LocalizationText>(true);
  ASSERT_GT(labels.size(), 100u);

  engine::Fonts fonts;
  for (const Language& language : Languages::All()) {
    Localization::SwitchLanguage(language.code);
    for (const Ref<LocalizationText>& label : labels) {
      label->OnLocalize();
      const engine::Rect room = label->Get<engine::UiRect>()->Area();
      engine::TextStyle least = label->style;
      least.size = std::clamp(kReadable, least.size * 0.6f, least.size);
      least.wrap = label->wraps ? room.width - least.size : 0;  // words are measured one by one
      const engine::Vec2 size = fonts.Measure(label->Shown(), least);
      EXPECT_TRUE(size.x <= room.width && size.y <= room.height)
          << language.code << " " << label->KeyString << ": " << label->Shown();
    }
  }
}

}  // namespace
