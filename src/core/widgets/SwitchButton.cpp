#include "core/widgets/SwitchButton.h"

#include "engine/World.h"
#include "engine/files/Store.h"

void SwitchButton::Started() {
  _swapper = Get<SpriteSwapper>();
  _on = engine::store().GetInt(_key) == 1;
  if (!_on) _swapper->SwapSprite();
}

void SwitchButton::Toggle() {
  _on = !_on;
  engine::store().SetInt(_key, _on ? 1 : 0);
  engine::store().Flush();
  Turned(_on);
}

// --- Neither the game nor a tool calls these ---

void SwitchButton::ToggleSprite() {
  _on = !_on;
  _swapper->SwapSprite();
}
