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
  bool IsChanging() const { return !_next.empty(); }  // what opens now goes with the old scene
  bool Unloading() const { return _unloading; }       // can be asked in Deactivated and Destroyed
  std::vector<std::function<void(const std::string& name)>> onLoaded;

  void LoadPending();  // called by the frame

 private:
  std::string _name;
  std::string _next;
  long _askedInFrame = 0;
  bool _unloading = false;
};

}  // namespace engine
