#pragma once

#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"

// Who closes the game in a level is asked once whether to lose what "Quit level" would cost. Meanwhile all
// else stands still, whatever it was doing. Closing it again is an answer, too.
class CloseQuestion : public Component, public engine::BackHandler {
 public:
  static constexpr std::string_view kWindow = "UI/Pause/close";
  static bool Asks();  // at a press on the window's cross. True: the game stays open for now

  void Stay();
  bool OnBack() override;

 protected:
  void Created() override;

 private:
  static inline Current<CloseQuestion> current;

  double _answersAt = 0;  // the second click of a pair has read no question
};
