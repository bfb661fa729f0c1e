/*
 * Keeps one shadow for each object id: AddShadow makes it and gives it a picture, UpdateTransform
 * places it by the height, DelShadow destroys it. A following shadow is a child of its object and
 * is placed in local coordinates. The others hang below a common root and take their position and
 * scale from the object's world transform.
 */
#include "spare/SceneObject2DShadowManager.h"

#include <algorithm>

#include "core/Templates.h"
#include "core/util/SceneObjectWrap.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Templates.h"

using engine::Sprite;
using engine::Vec3;

namespace GameEngine {
namespace {

// Width plus height, used only to compare sprites; a size left at zero counts as 1 by 1, hence 2.
float Extent(const Sprite& sprite) {
  const bool asDrawn = sprite.size == engine::Vec2{};  // most are a cell large
  return asDrawn ? 2 : sprite.size.x + sprite.size.y;
}

// The shadow has the outline of the largest picture.
void SetSprite(const SceneObject& res, const SceneObject& des) {
  Ref<Sprite> largest;
  for (const Ref<Sprite>& sprite : res.GetAllInChildren<Sprite>()) {
    if (!sprite->picture.empty() && (!largest || Extent(*sprite) > Extent(*largest))) largest = sprite;
  }
  const Ref<Sprite> shadow = des.Get<Sprite>();
  if (!largest || !shadow) return;
  shadow->picture = largest->picture;
  shadow->size = largest->size;
  shadow->mirrored = largest->mirrored;
  shadow->layer = engine::SortingLayer::Effect;
}

}  // namespace

void SceneObject2DShadowManager::AddShadow(SceneObject& go, bool IsFollowUp) {
  // Entries whose shadow is gone are dropped first, or they would keep the same id from getting a
  // new one.
  std::erase_if(_shadowDict, [](const auto& entry) { return !entry.second; });
  if (_shadowDict.contains(go.Id())) return;
  const Ref<SceneObject> shadow = CreateShadow(go, IsFollowUp);
  if (!shadow) return;
  // The picture is copied only here, so later changes to the object's sprites don't reach a shadow
  // that exists.
  SetSprite(go, *shadow);
  _shadowDict[go.Id()] = shadow;
}

Ref<SceneObject> SceneObject2DShadowManager::CreateShadow(SceneObject& go, bool IsFollowUp) {
  const Ref<SceneObject> shadow = SceneObjectWrap::Instantiate(SHADOW_TEMPLATE);
  if (!shadow) return nullptr;
  if (!IsFollowUp && !_shadowGoRoot) _shadowGoRoot = SceneObject::Make("Shadow");
  shadow->SetParent(IsFollowUp ? &go : _shadowGoRoot.get(), false);
  shadow->SetLocalPosition({});
  return shadow;
}

void SceneObject2DShadowManager::DelShadow(SceneObject& go) {
  const auto found = _shadowDict.find(go.Id());
  if (found == _shadowDict.end()) return;
  SceneObjectWrap::Destroy(found->second);
  _shadowDict.erase(found);
}

void SceneObject2DShadowManager::UpdateTransform(SceneObject& go, float HeightZ, bool IsFollowUp) {
  const auto found = _shadowDict.find(go.Id());
  if (found == _shadowDict.end() || !found->second) return;
  SceneObject& shadow = *found->second;
  // Even at height 0 the shadow keeps an offset of 0.015 to each side (0.05 times 0.3); from
  // height 4 on it stays at 1.2.
  const float height = std::clamp(HeightZ, 0.05f, 4.f);
  const Vec3 offset{height * X_OFFSET, height * Y_OFFSET};
  if (IsFollowUp) {
    shadow.SetLocalPosition(offset);
    shadow.SetLocalRotation(0);
    return;
  }
  const engine::Affine world = go.World();
  shadow.SetPosition(go.Position() + offset);
  // The lengths of the matrix's two axes give the scale with that of all parents and without the
  // rotation. The shadow is a tenth smaller: scale 2 becomes 1.8.
  shadow.SetLocalScale({std::hypot(world.a, world.b) * 0.9f, std::hypot(world.c, world.d) * 0.9f, 0.9f});
}

}  // namespace GameEngine

void AddShadowTemplate(engine::Templates& templates) {
  templates.Add(GameEngine::SceneObject2DShadowManager::SHADOW_TEMPLATE, [](SceneObject& shadow) {
    shadow.Add<Sprite>().color = engine::Color::Rgb(0x0d0524, 0.35f);
  });
}
