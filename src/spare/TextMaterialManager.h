#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>

#include "core/Singleton.h"
#include "engine/draw/Fonts.h"
#include "engine/ui/TextMaterial.h"

// An outline and a shadow as one value: texts that look alike have equal ones.
struct TextMaterialKey {
  static constexpr float FloatPrecision = 1000;

  int BaseMaterialInstanceId = 0;  // the letters that it finishes
  bool EnableOutline = false;
  float OutlineWidth = 0;
  engine::Color OutlineColor{0, 0, 0, 0};
  bool EnableShadow = false;
  engine::Color ShadowColor{0, 0, 0, 0};
  float ShadowSoftness = 0;
  engine::Vec2 ShadowOffset;

  TextMaterialKey Normalized() const;  // rounded, and without the values of what is off
  bool operator==(const TextMaterialKey&) const = default;

  struct Hash {
    std::size_t operator()(const TextMaterialKey& key) const;
  };
};

// The materials of all texts: one for each look, as long as a text has it.
class TextMaterialManager : public Singleton<TextMaterialManager> {
 public:
  using Material = std::shared_ptr<const engine::TextMaterial>;

  bool EnableLog = false;

  Material GetMaterial(engine::Letters base, TextMaterialKey key);
  void ReleaseMaterial(engine::Letters base, TextMaterialKey key);
  int Count() const { return static_cast<int>(_pool.size()); }

 private:
  struct MaterialEntry {
    Material material;
    int RefCount = 0;
  };
  void LogState(std::string_view action) const;

  std::unordered_map<TextMaterialKey, MaterialEntry, TextMaterialKey::Hash> _pool;
};
