#pragma once

#include "engine/Engine.h"

namespace engine {
class WorldText;
}

// Praises long cascades, and warns when five moves are left.
class MessageFeedback : public Component {
 public:
  static inline Current<MessageFeedback> current;

  Look<SceneObject> messageObject;
  Look<engine::WorldText> message;

  void ShowMessage(int level);  // 1 to 6: praise; 7: five moves left

 protected:
  void Created() override;

 private:
  Steps ShowMessageWait(int level);
  void Show(int level);
  void adjustCamera(float size);

  int MessageLevel = 0;  // of several, the last one is shown
};

void AddMessageFeedback();  // to a level's scene
