#pragma once

#include <array>
#include <string_view>

#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"

namespace engine {
class TextInput;
}

// The bot's window: which levels it plays, and how it picks its moves. Entries are saved as they are typed.
class AI_UIControl : public Component, public engine::BackHandler {
 public:
  using Entry = Look<engine::TextInput>;
  static constexpr std::string_view kPath = "Logic/Ai/AI_UI";

  static bool CanMail();  // there is an address for results

  Entry LevelStartText, LevelEndText, LevelLoopText, LevelFailText, LevelTimeText;
  std::array<Entry, 6> MatchTypeTextList, MatchTypeFindText;  // by kind of move: its rank, and its chance
  std::array<Entry, 3> Threshold;
  Look<SceneObject> HelpWin;

  void Save_LevelBase();
  void Save_MatchType();
  void Save_MatchTypeFind();
  void Save_Threshold();
  void StartTest();
  void GetTestData();
  void Close_Win() { Object().Destroy(); }
  void Help_Win_Show() { HelpWin->SetActive(true); }
  void Help_Win_Hide() { HelpWin->SetActive(false); }
  bool OnBack() override;

 protected:
  void Started() override;

 private:
  std::array<Entry, 5> RunEntries() const;
};

void BuildBotWindow(SceneObject& window);
