#pragma once

#include <string>

#include "engine/base/Listeners.h"
#include "engine/ui/Text.h"
#include "engine/ui/TouchHandlers.h"

namespace engine {

// A line that the player writes. A click on it brings the keys here.
class TextInput : public Component, public ClickHandler {
 public:
  std::string text;
  int limit = 0;  // letters; 0: as many as one likes
  bool interactable = true;
  Look<Text> label;        // shows the text
  Look<SceneObject> hint;  // shown while there is none
  Listeners<std::string> onChanged;
  Listeners<std::string> onSubmitted;  // with the enter key

  bool IsFocused() const;
  void Focus();
  void Type(const std::string& keys);  // letters, "\b" takes one away, "\n" submits

  void OnClick() override { Focus(); }

 protected:
  void LateUpdate() override;
};

}  // namespace engine
