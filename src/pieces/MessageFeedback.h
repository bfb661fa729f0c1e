#pragma once

#include "engine/Engine.h"

// Praises long cascades, and warns when five moves are left.
class MessageFeedback : public Component {
 public:
  static inline Current<MessageFeedback> current;

  void ShowMessage(int level);  // 1 to 6: praise; 7: five moves left
};
