#include "obstacles/ground/ExplorerHead.h"

#include <algorithm>
#include <iterator>

#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/device/Sounds.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Clock.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"

namespace {

constexpr double kTalkTimes[] = {1.1, 1.2, 2.5, 1.6, 2.0};
constexpr double kPictureTime = 0.08;

}  // namespace

void AddExplorer(Kinds& kinds) {
  kinds.templates.Add("UI/Play/ExplorerHead", [](SceneObject& object) {
    ExplorerHead& head = object.Add<ExplorerHead>();
    for (std::size_t line = 0; line < std::size(kTalkTimes); ++line)
      head.Mumbles.push_back("Mumble_" + std::to_string(line));
    head.TalkSprites = {"obstacles/explorer", "obstacles/explorer_talking"};
    head.spriteRenderer = AddPicture(object, head.TalkSprites.front(), kBlockOrder);
    head.audioSource = object.Add<engine::SoundSource>();
  });
}

// --- Neither the game nor a tool calls these ---

void ExplorerHead::Idle() {
  Stop("_Mumble");
  if (!TalkSprites.empty()) spriteRenderer->picture = TalkSprites.front();
}

void ExplorerHead::Mumble(int index) {
  if (index < 0) return;
  if (index < std::ssize(Mumbles)) {
    audioSource->clip = Mumbles[index];
    audioSource->volume = static_cast<float>(SoundManager::current()->SoundVolume) / 100;
    audioSource->Play();
  }
  if (index < std::ssize(kTalkTimes)) Start(_Mumble(kTalkTimes[index]), "_Mumble");
}

// To the last picture, which it holds twice as long, and back to the first.
Steps ExplorerHead::_Mumble(double delay) {
  const double end = engine::clock().Now() + delay;
  const int swing = 2 * static_cast<int>(TalkSprites.size()) - 1;
  for (int step = 1; engine::clock().Now() < end; ++step) {
    if (swing > 0) spriteRenderer->picture = TalkSprites[std::min(step % swing, swing - step % swing)];
    co_await Seconds(kPictureTime);
  }
  Idle();
}
