#include "core/tools/DeveloperTool.h"

#include "engine/ui/Build.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;

Ref<SceneObject> DeveloperTool::AddToolButton(std::string text, std::function<void()> action) {
  const Ref<SceneObject> canvas = SceneObject::Find("Canvas");
  if (!canvas) return nullptr;
  int above = 0;
  for (const SceneObject* element : canvas->Children()) above += element->Name() == "ToolButton";
  engine::Button& button = ui::AddButton(
      *canvas, "ToolButton",
      {.anchor = ui::kLeft, .at = {170, 400 - 110 * static_cast<float>(above)}, .size = {300, 100}},
      {.sprite = "ui/button_violet", .text = std::move(text), .style = {.size = 36}});
  button.onClick.Add(this, std::move(action));
  return button.Object();
}

// --- Neither the game nor a tool calls these ---

void DeveloperTool::Started() {
  const Ref<Configure> configure = Configure::instance();
  SetEnabled(configure && configure->versionDebug == Configure::debug_marker);
  if (Enabled()) Begin();
}
