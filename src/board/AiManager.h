#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"

// Steers which possible move is shown or played: for each of six kinds of move its place in the order and the
// chance in percent that it is taken. Also what the automatic play test is set to. Developers edit all of it.
class AiManager : public Component {
 public:
  static Ref<AiManager> instance();

  std::string LevelStart = "1", LevelEnd = "10", LevelLoop = "1", LevelFail = "3", LevelTime = "3";
  std::string MatchType1 = "2";  // a line of five
  std::string MatchType2 = "3";  // two lines that cross
  std::string MatchType3 = "4";  // a line of four
  std::string MatchType4 = "5";
  std::string MatchType5 = "1";  // special pieces
  std::string MatchType6 = "6";  // a line of three
  std::string MatchTypeFind1 = "80", MatchTypeFind2 = "88", MatchTypeFind3 = "80", MatchTypeFind4 = "10",
              MatchTypeFind5 = "100", MatchTypeFind6 = "70";
  std::string ThresholdN = "10", ThresholdM = "10", ThresholdFind = "90";

  void initData();                                    // from the store
  std::string Setting(std::string_view Ident) const;  // by its key
  std::string ReadString(std::string_view Section, std::string_view Ident, std::string_view Default) const;
  void WriteString(std::string_view Section, std::string_view Ident, std::string_view Value);

  // --- Neither the game nor a tool calls these ---
  void InIt() { initData(); }
};
