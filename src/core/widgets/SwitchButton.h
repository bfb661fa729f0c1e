#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "core/widgets/SpriteSwapper.h"
#include "engine/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

// Turns one of the player's settings on and off.
class SwitchButton : public Component {
 public:
  void Toggle();

 protected:
  explicit SwitchButton(std::string_view key) : _key(key) {}

  void Started() override;
  virtual void Turned(bool on) = 0;  // the setting is stored

 private:
  std::string_view _key;  // in the store; 1 is on
  Look<SpriteSwapper> _swapper;
  bool _on = false;

 public:
  // --- Neither the game nor a tool calls these ---
  void ToggleSprite();  // shows the other look, and the setting stays
};

// A click on the button turns the setting, and the picture on it, which shows `off` while it is off.
template <class Switch>
Switch& AddSwitch(engine::Button& button, engine::Image& picture, std::string off) {
  SpriteSwapper& swapper = picture.Object().Add<SpriteSwapper>();
  swapper.enabledSprite = picture.sprite;
  swapper.disabledSprite = std::move(off);
  Switch& added = picture.Object().Add<Switch>();
  button.flips = true;
  button.onClick.Add(&added, [&added] { added.Toggle(); });
  button.onClick.Add(&swapper, &SpriteSwapper::SwapSprite);
  return added;
}
