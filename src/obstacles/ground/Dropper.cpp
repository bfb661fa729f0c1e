#include "obstacles/ground/Dropper.h"

#include "core/util/GameTools.h"
#include "engine/draw/Sprite.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"

namespace {

constexpr float kSmall = 0.34f;  // an icon, in cells
constexpr int kIconOrder = 15;

}  // namespace

// `dropMax` has a code and a number for each kind.
void Dropper::SetIcons(const std::vector<int>& dropMax, const std::vector<std::string>& pictures) {
  const std::size_t count = dropMax.size() / 2;
  for (std::size_t i = 0; i < count; ++i) {
    const std::size_t kind = GameTools::IconIdChange(dropMax[2 * i]);
    SceneObject& icon = IconsObj->AddChild("Icon");
    icon.SetLocalPosition({(static_cast<float>(i) - static_cast<float>(count - 1) / 2) * kSmall, 0});
    engine::Sprite& sprite = AddPicture(icon, kind < pictures.size() ? pictures[kind] : "", kIconOrder);
    sprite.layer = engine::SortingLayer::Cage;
    sprite.size = {kSmall, kSmall};
    IconList.emplace_back(icon);
  }
}

void Dropper::PlayDropAni() {
  if (const Ref<Animator> clips = Get<Animator>()) clips->Play("Dropper");
}

void Dropper::IconHide(int index) {
  if (index >= 0 && index < static_cast<int>(IconList.size()) && IconList[index])
    IconList[index]->SetActive(false);
}

void AddDroppers(Kinds& kinds) {
  static const engine::ClipTable clips = {
      {.name = "Dropper", .length = 0.3, .motion = {engine::Motion::Squash()}}};
  kinds.templates.Add("UI/Play/Blocks/Dropper", [](SceneObject& object) {
    AddPicture(object, "obstacles/dropper", kBlockOrder).layer = engine::SortingLayer::Cage;
    object.Add<Animator>().Use(clips);
    object.Add<Dropper>().IconsObj = object.AddChild("Icons");
  });
}
