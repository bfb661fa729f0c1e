#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"

struct MyTexture {
  std::string TextAssetPath;  // among the assets
  std::string TextureRef;     // the sprite whose picture it becomes
};

// Gives sprites other pictures when a scene begins: on small screens smaller ones, from the folder "360p".
class ResourceManager : public Component {
 public:
  std::vector<MyTexture> ReplacementTextures;

 protected:
  void Created() override { Start(Replace()); }

 private:
  Steps Replace();
};
