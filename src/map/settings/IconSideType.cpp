#include "map/settings/IconSideType.h"

#include "core/widgets/Ornaments.h"
#include "engine/World.h"
#include "engine/scene/Templates.h"
#include "state/config/Configure.h"

void IconSideType::Replace(Ref<SceneObject>& shown, const std::string& path, SceneObject& holder,
                           float scale) {
  if (shown) shown->Destroy();
  shown = engine::templates().Has(path) ? engine::Instantiate(path, {.parent = &holder}) : nullptr;
  if (!shown) return;
  shown->SetLocalScale(scale);
  shown->Get<IconSideType>()->HideArrow(false);
}

void IconSideType::HideArrow(bool shown) {
  if (Arrow) Arrow->SetActive(shown);
}

void AddFaceTemplates(engine::Templates& templates) {
  constexpr float kRim = 24.f / 128;  // by which a frame reaches beyond its face
  const auto picture = [](int id, std::string kind, float rim) {
    return [=](SceneObject& object) {
      object.Add<IconSideType>().Id = id;
      AddPicture(object, "Picture", {.anchor = {{-rim, -rim}, {1 + rim, 1 + rim}}},
                 "profile/" + kind + std::to_string(id));
    };
  };
  templates.Add(Configure::PersonSide(IconSideType::kPiggyFrame),
                picture(IconSideType::kPiggyFrame, "frame_", kRim));
  for (const int id : IconSideType::kIds) {
    templates.Add(Configure::PersonIcon(id), picture(id, "face_", 0));
    templates.Add(Configure::PersonSide(id), picture(id, "frame_", kRim));
  }
}

// --- Neither the game nor a tool calls these ---

void IconSideType::ChangeCanvasLayer(engine::SortingLayer layerName, int layerAdd) {
  engine::SetSorting(Object(), layerName);
  engine::RaiseSorting(Object(), layerAdd);
}
