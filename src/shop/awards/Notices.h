#pragma once

#include <string>

#include "engine/Engine.h"

class AnimatedButton;

// A window with a picture, a sentence and one thing to do. Its texts are keys.
struct Notice {
  std::string title, picture, text, button = "IDS_COMMON_CONFIRM";
  bool canClose = true;  // by its cross and the back key
};
AnimatedButton& BuildNotice(SceneObject& window, const Notice& notice);
void BuildPlainNotice(SceneObject& window, const Notice& notice);  // its button closes it
