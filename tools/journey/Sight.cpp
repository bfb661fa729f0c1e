#include "journey/Sight.h"

#include "core/windows/Popup.h"
#include "core/windows/PopupManager.h"
#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/motion/Collider.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/UserInterface.h"

using engine::Vec2;

namespace {

constexpr std::string_view kClone = "(Clone)";

// What was opened on a canvas, as against the parts of a window, which come from templates too.
bool IsWindow(const SceneObject& object) {
  if (object.Get<Popup>()) return true;
  const SceneObject* canvas = object.Parent();
  if (!canvas || !canvas->Get<engine::Canvas>() || !canvas->Get<engine::Canvas>()->IsTop()) return false;
  return object.Name().ends_with(kClone) || canvas->Name() == "ServiceCanvas";
}

bool TakesTaps(const SceneObject& object) {
  if (const Ref<engine::Button> button = object.Get<engine::Button>())
    return button->interactable && button->IsActive();
  return object.Get<engine::ClickHandler>() || object.Get<engine::Collider>();
}

bool IsList(const SceneObject& object) { return object.Get<engine::ScrollView>() != nullptr; }

void Gather(SceneObject& object, SceneObject* window, bool (*wanted)(const SceneObject&),
            std::vector<Target>& found) {
  if (!object.ActiveInScene() || object.IsLeaving()) return;
  if (const engine::UiRect* rect = engine::UiRect::Of(object)) {
    const Ref<engine::CanvasGroup> group = object.Get<engine::CanvasGroup>();
    if (group && !group->interactable) return;
    if (IsWindow(object)) window = &object;
    if (wanted(object)) {
      const Vec2 pixel = engine::SceneToPixels().Apply(object.World().Apply(rect->Area().Center())).xy();
      const Vec2 size = engine::screen().Size();
      if (pixel.x > 0 && pixel.y > 0 && pixel.x < size.x && pixel.y < size.y)
        found.push_back({object, window, pixel});
    }
  }
  for (SceneObject* child : object.Children()) Gather(*child, window, wanted, found);
}

std::vector<Target> Gather(bool (*wanted)(const SceneObject&)) {
  std::vector<Target> found;
  for (SceneObject* root : engine::objects().Roots()) Gather(*root, nullptr, wanted, found);
  return found;
}

}  // namespace

std::string Target::WindowName() const {
  if (window) return Sight::NameOf(*window);
  return engine::scenes().Name() == "PlayNew" ? "Level" : "Map";
}

std::string Target::Name() const { return WindowName() + "/" + Sight::NameOf(*object); }

bool Target::CanBeReached() const {
  const SceneObject* front = engine::userInterface().ElementAt(pixel).get();
  if (!object->Get<engine::ClickHandler>() && !IsList(*object)) {  // a collider, which elements don't cover
    while (front && front != window.get()) front = front->Parent();
    return window ? front != nullptr : !Sight::IsCovered();
  }
  while (front && front != object.get() && (IsList(*object) || !front->Get<engine::ClickHandler>()))
    front = front->Parent();
  return front == object.get();
}

std::vector<Target> Sight::Targets() { return Gather(TakesTaps); }
std::vector<Target> Sight::Lists() { return Gather(IsList); }

bool Sight::IsCovered() {
  return !PopupManager::Instance()->NothingIsShowing() || SceneObject::Find("ServiceAdvert") ||
         SceneObject::Find("ServiceQuestion");
}

std::string Sight::NameOf(const SceneObject& window) {
  return window.Name().substr(0, window.Name().find(kClone));
}
