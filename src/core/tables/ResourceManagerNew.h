#pragma once

#include <set>
#include <string>

#include "core/Singleton.h"

// Finds the templates of what lies on a board:
//   SceneObjectWrap::Instantiate(ResourceManagerNew::current()->LoadSceneObject(Configure::Grass()), place,
//   0)
class ResourceManagerNew : private Singleton<ResourceManagerNew> {
 public:
  ResourceManagerNew();
  static ResourceManagerNew* current() { return Instance(); }

  // The path itself if a template is there, else an empty one, which makes nothing.
  std::string LoadSceneObject(std::string_view path);
  std::string LoadPuzzle(int index);  // of a hidden picture, by the number that levels use
  void UnloadAssets();                // begins anew, as with each scene

 private:
  std::set<std::string, std::less<>> _missing;  // named in the log once a scene
};
