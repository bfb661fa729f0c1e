#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"

namespace engine {
class SoundSource;
class Sprite;
}  // namespace engine

// The explorer mumbles a line, and his mouth moves for as long as it takes.
class ExplorerHead : public Component {
 public:
  std::vector<std::string> Mumbles;      // sounds, by line
  std::vector<std::string> TalkSprites;  // the first is at rest
  Look<engine::SoundSource> audioSource;
  Look<engine::Sprite> spriteRenderer;

 private:
 public:
  // --- Neither the game nor a tool calls these ---
  void Idle();
  void Mumble(int index);
  Steps _Mumble(double delay);
};
