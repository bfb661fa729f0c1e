#include "engine/ui/Toggle.h"

#include "engine/World.h"
#include "engine/ui/UserInterface.h"

namespace engine {

void Toggle::Set(bool on) {
  if (_on == on) return;
  _on = on;
  ShowMark();
  const Ref<ToggleGroup> group = on ? Object().GetInParents<ToggleGroup>() : nullptr;
  if (group) {
    for (const Ref<Toggle>& other : group->Object().GetAllInChildren<Toggle>(true)) {
      if (other && other != this) other->Set(false);
    }
  }
  onChanged.Call(Object().Name(), "onChanged", on);
}

void Toggle::OnClick() {
  if (!interactable) return;
  const bool stays = _on && Object().GetInParents<ToggleGroup>();
  if (stays) return;
  Set(!_on);
  if (userInterface().clickSound) userInterface().clickSound();
}

void Toggle::ShowMark() {
  if (mark) mark->SetActive(_on);
}

Ref<Toggle> ToggleGroup::Chosen() const {
  for (Ref<Toggle>& toggle : Object().GetAllInChildren<Toggle>(true)) {
    if (toggle->IsOn()) return toggle;
  }
  return nullptr;
}

}  // namespace engine
