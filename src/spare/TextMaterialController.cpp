/*
 * Holds at most one material of the TextMaterialManager for its text. Apply swaps it only when the
 * letters or the normalized key differ from those it was got with, and Release gives it back under
 * these same two values.
 */
#include "spare/TextMaterialController.h"

#include "engine/ui/Text.h"

void TextMaterialController::SetOutlineAndShadowColors(engine::Color outline, engine::Color shadow) {
  outlineColor = outline;
  shadowColor = shadow;
  Apply();
}

TextMaterialKey TextMaterialController::BuildKey() const {
  return TextMaterialKey{.EnableOutline = enableOutline,
                         .OutlineWidth = outlineWidth,
                         .OutlineColor = outlineColor,
                         .EnableShadow = enableShadow,
                         .ShadowColor = shadowColor,
                         .ShadowSoftness = shadowSoftness,
                         .ShadowOffset = {shadowOffsetX, shadowOffsetY}}
      .Normalized();
}

void TextMaterialController::Apply() {
  // Nothing is taken while inactive; Activated calls Apply again, so values set in the meantime
  // still take effect.
  if (!_text || !IsActive()) return;
  const TextMaterialKey key = BuildKey();
  if (_hasMaterial && _base == _text->style.letters && _currentKey == key) return;
  // Has to come before _base and _currentKey change, because Release finds the old entry by them.
  Release();
  _base = _text->style.letters;
  _currentKey = key;
  _text->material = TextMaterialManager::Instance()->GetMaterial(_base, key);
  _hasMaterial = true;
}

void TextMaterialController::Release() {
  // The exchange makes a second call do nothing, so one GetMaterial is never released twice.
  if (!std::exchange(_hasMaterial, false)) return;
  TextMaterialManager::Instance()->ReleaseMaterial(_base, _currentKey);
  if (_text) _text->material = nullptr;
}

void TextMaterialController::Activated() {
  _text = Get<engine::Text>();
  Apply();
}

// Another language can bring other letters.
void TextMaterialController::LateUpdate() {
  if (_text && _text->style.letters != _base) Apply();
}
