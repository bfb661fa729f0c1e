#pragma once

#include <string>
#include <string_view>

#include "core/Subscriber.h"
#include "engine/Engine.h"

// Out of moves: what is still missing, and ways to go on.
class LoadingBoard : public Subscriber<> {
 public:
  LoadingBoard();

  int cost = 80;
  std::string items;
  bool EnableSounds = true;

  void SetBoard(int board);
  void AddExtraMovesClick();
  void FirstHintFiveMoveButtonClick();
  void PlayVideoAdClick();
  void AdServiceVideoBack();
  void CloseWin();  // gives up
  void FadeOut();
  void CheckPassLevel();
  void EventProcess(std::string_view cmd, const Value& p) override;
};
