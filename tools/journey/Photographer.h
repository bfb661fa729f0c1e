#pragma once

#include <memory>
#include <string>
#include <vector>

#include "journey/Sight.h"

class Diary;
class HintManager;
namespace engine {
class Renderer;
}

// Draws every window that is new to the player, and some boards, since only what is drawn asks for its
// pictures. With a folder it keeps what it has drawn. Labels that say nothing are faults.
class Photographer {
 public:
  Photographer(Diary& diary, std::string folder);
  ~Photographer();

  // True while the player should hold still: something new has not come to rest yet.
  bool Lingers(const Target& front, const std::vector<Target>& all);
  bool Lingers(const HintManager& lesson);
  void SeeBoard(int level);
  void PutAway();  // a renderer that draws so seldom forgets none of its pictures

 private:
  bool Lingers(const std::string& name, const std::string& looks, const Ref<SceneObject>& window = {});
  void Take(const std::string& name);
  void LookForWords(const SceneObject& window);

  Diary& _diary;
  const std::string _folder;
  std::unique_ptr<engine::Renderer> _renderer;
  std::string _awaited;
  Ref<SceneObject> _window;
  long _due = 0;  // a frame
};
