#include "map/road/MapcloudControl.h"

#include "engine/World.h"
#include "engine/base/Random.h"

void MapcloudControl::Started() {
  PlayRandom2();
  Every(1, [this] {
    if (!Ani->IsPlaying()) PlayRandom();
  });
}

void MapcloudControl::PlayOneOf(const std::vector<std::string>& clips) {
  if (!Ani || clips.empty()) return;
  Ani->Play(clips[static_cast<std::size_t>(engine::random().show.Range(0, static_cast<int>(clips.size())))]);
}
