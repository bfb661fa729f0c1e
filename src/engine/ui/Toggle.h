#pragma once

#include "engine/base/Listeners.h"
#include "engine/ui/TouchHandlers.h"

namespace engine {

// A switch that the player turns on and off. Below a `ToggleGroup` only one is on at a time.
class Toggle : public Component, public ClickHandler {
 public:
  bool interactable = true;
  Look<SceneObject> mark;     // shown while it is on
  Listeners<bool> onChanged;  // only when it has really changed

  bool IsOn() const { return _on; }
  void Set(bool on);

  void OnClick() override;

 protected:
  void Activated() override { ShowMark(); }

 private:
  void ShowMark();

  bool _on = false;
};

// Makes the toggles below it one choice: whoever is turned on turns the others off, and the chosen one stays.
class ToggleGroup : public Component {
 public:
  Ref<Toggle> Chosen() const;
};

}  // namespace engine
