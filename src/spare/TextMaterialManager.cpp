/*
 * Shares text materials among texts that look alike and counts their users. GetMaterial and
 * ReleaseMaterial both pass letters and key through KeyFor, so they meet at the same entry. The
 * first user creates it, later ones raise its count, and the last release erases it. Each
 * GetMaterial therefore needs one ReleaseMaterial with the same letters and look.
 */
#include "spare/TextMaterialManager.h"

#include <cmath>
#include <functional>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

using engine::Color;

namespace {

// Rounds to thousandths: 0.2004 and 0.2 both become 0.2, so tiny differences don't lead to
// materials of their own.
float Rounded(float value) {
  return std::nearbyint(value * TextMaterialKey::FloatPrecision) / TextMaterialKey::FloatPrecision;
}
Color Rounded(Color c) { return {Rounded(c.r), Rounded(c.g), Rounded(c.b), Rounded(c.a)}; }

TextMaterialKey KeyFor(engine::Letters base, const TextMaterialKey& key) {
  TextMaterialKey full = key.Normalized();
  // Overwrites whatever id the caller left here, so the same look on other letters is a different
  // key.
  full.BaseMaterialInstanceId = static_cast<int>(base);
  return full;
}

}  // namespace

// Starts from default values and copies only what is switched on. With the outline off, widths of
// 0.2 and 0.5 both end as 0, and the keys are equal.
TextMaterialKey TextMaterialKey::Normalized() const {
  TextMaterialKey key{.BaseMaterialInstanceId = BaseMaterialInstanceId,
                      .EnableOutline = EnableOutline,
                      .EnableShadow = EnableShadow};
  if (EnableOutline) {
    key.OutlineWidth = Rounded(OutlineWidth);
    key.OutlineColor = Rounded(OutlineColor);
  }
  if (EnableShadow) {
    key.ShadowColor = Rounded(ShadowColor);
    key.ShadowSoftness = Rounded(ShadowSoftness);
    key.ShadowOffset = {Rounded(ShadowOffset.x), Rounded(ShadowOffset.y)};
  }
  return key;
}

// Mixes in all the fields that operator== compares. A field that is added to the key belongs here
// as well, or keys that differ only in it will share a hash.
std::size_t TextMaterialKey::Hash::operator()(const TextMaterialKey& key) const {
  std::size_t hash = 17;
  const auto add = [&hash](auto... values) {
    ((hash = hash * 31 + std::hash<decltype(values)>()(values)), ...);
  };
  const Color &outline = key.OutlineColor, &shadow = key.ShadowColor;
  add(key.BaseMaterialInstanceId, key.EnableOutline, key.OutlineWidth, outline.r, outline.g, outline.b,
      outline.a, key.EnableShadow, shadow.r, shadow.g, shadow.b, shadow.a, key.ShadowSoftness,
      key.ShadowOffset.x, key.ShadowOffset.y);
  return hash;
}

TextMaterialManager::Material TextMaterialManager::GetMaterial(engine::Letters base, TextMaterialKey key) {
  key = KeyFor(base, key);
  // For an unknown key this inserts an entry without a material, which is how a new one is told
  // from a shared one.
  MaterialEntry& entry = _pool[key];
  const bool isNew = !entry.material;
  if (isNew) {
    entry.material =
        std::make_shared<engine::TextMaterial>(engine::TextMaterial{.outline = key.EnableOutline,
                                                                    .outlineWidth = key.OutlineWidth,
                                                                    .outlineColor = key.OutlineColor,
                                                                    .shadow = key.EnableShadow,
                                                                    .shadowColor = key.ShadowColor,
                                                                    .shadowOffset = key.ShadowOffset,
                                                                    .shadowSoftness = key.ShadowSoftness});
  }
  ++entry.RefCount;
  LogState(isNew ? "获取材质(新建)" : "获取材质(复用)");
  // The pointer is shared, so whoever still holds it keeps the material after the pool has erased
  // the entry.
  return entry.material;
}

void TextMaterialManager::ReleaseMaterial(engine::Letters base, TextMaterialKey key) {
  const auto found = _pool.find(KeyFor(base, key));
  if (found == _pool.end()) return;
  // Kept in a variable because found can't be used after the erase, and the log line needs the
  // answer.
  const bool isLast = --found->second.RefCount <= 0;
  if (isLast) _pool.erase(found);
  LogState(isLast ? "释放材质(已销毁)" : "释放材质(引用减少)");
}

void TextMaterialManager::LogState(std::string_view action) const {
  if (!EnableLog) return;
  int users = 0;
  for (const auto& [key, entry] : _pool) users += entry.RefCount;
  engine::Log::Info("{}", engine::Format("[Text材质管理器] 操作:{0} | 使用中引用数:{1} | 池中材质数:{2}",
                                         action, users, Count()));
}
