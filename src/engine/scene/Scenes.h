#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The scene that is shown, and the change to the next one.
class Scenes {
 public:
  void Load(std::string_view name);  // in the next frame: the asking code goes on in the old scene
  const std::string& Name() const { return _name; }
  // While this is true, whatever is opened disappears with the old scene.
  bool IsChanging() const { return !_next.empty(); }
  // True while the old scene is taken down, so Deactivated and Destroyed can ask why they are called.
  bool Unloading() const { return _unloading; }
  std::vector<std::function<void(const std::string& name)>> onLoaded;

  void LoadPending();  // once a frame: changes to the scene that Load has asked for

 private:
  std::string _name;
  std::string _next;
  long _askedInFrame = 0;
  bool _unloading = false;
};

}  // namespace engine
