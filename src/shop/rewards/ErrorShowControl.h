#pragma once

#include <string_view>

#include "engine/Engine.h"

namespace engine {
class Text;
}
class LocalizationText;

// The one window that tells the player what went wrong: in the player's language, or as it was reported.
class ErrorShowControl : public Component {
 public:
  Ref<SceneObject> CommonObj;
  Ref<LocalizationText> CommonText;  // a message by its key
  Ref<SceneObject> LogErrorObj;
  Ref<engine::Text> errorText;      // messages as they stand, one after the other
  Ref<LocalizationText> ErrorText;  // above them

  void SetErrorStr(std::string_view error);
  void SetCommonStr(std::string_view key);

  // --- Neither the game nor a tool calls these ---
  void SetTips(std::string_view key);
};
