#include "core/widgets/SpriteSwapper.h"

#include "engine/ui/Image.h"

void SpriteSwapper::Created() { _image = Get<engine::Image>(); }

void SpriteSwapper::SwapSprite() {
  _on = !_on;
  if (const std::string& sprite = _on ? enabledSprite : disabledSprite; !sprite.empty())
    _image->sprite = sprite;
  if (enabledObj) enabledObj->SetActive(_on);
  if (disabledObj) disabledObj->SetActive(!_on);
}
