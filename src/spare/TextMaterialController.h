#pragma once

#include "engine/Engine.h"
#include "spare/TextMaterialManager.h"

namespace engine {
class Text;
}

// Gives the text beside it an outline and a shadow.
class TextMaterialController : public Component {
 public:
  bool enableOutline = false;
  float outlineWidth = 0.2f;
  engine::Color outlineColor{0, 0, 0};
  bool enableShadow = false;
  float shadowOffsetX = 1;
  float shadowOffsetY = -1;
  float shadowSoftness = 0;
  engine::Color shadowColor{0, 0, 0};

  void SetOutlineAndShadowColors(engine::Color outline, engine::Color shadow);
  void SetOutlineAndShadowColors(engine::Color both) { SetOutlineAndShadowColors(both, both); }
  void Apply();  // after a change of the values above

 protected:
  void Activated() override;
  void LateUpdate() override;
  void Deactivated() override { Release(); }

 private:
  TextMaterialKey BuildKey() const;
  void Release();

  Ref<engine::Text> _text;
  engine::Letters _base = engine::Letters::Round;  // those for which it holds a material
  TextMaterialKey _currentKey;
  bool _hasMaterial = false;
};
