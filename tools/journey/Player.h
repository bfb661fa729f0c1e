#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/device/Hand.h"
#include "journey/Sight.h"
#include "journey/Taste.h"

class Diary;
class GameManager;
class HintManager;
class Photographer;
class Prices;

// Somebody with one finger. On a board the pilot's judge chooses the move; everywhere else the player looks
// at what can be tapped and follows their taste. Nothing is called in the game: it is only looked at.
class Player {
 public:
  Player(Diary& diary, Photographer& photographer, Prices& prices, Mood mood)
      : _diary(diary), _photographer(photographer), _prices(prices), _mood(mood) {}

  void Act();  // lets one frame pass, or the few of a gesture

 private:
  // --- Windows and the map: Player.cpp ---
  bool Browse();
  std::optional<Target> Choose(const std::vector<Target>& targets);
  void Tap(const Target& target);
  bool PushList();
  void Linger(int least, int most);

  // --- A level: PlayerBoard.cpp ---
  bool Play(GameManager& game);
  bool Obey(const HintManager& lesson);
  bool UseBooster(GameManager& game);
  void Move(GameManager& game);
  void TapAnyCell(const GameManager& game);

  Diary& _diary;
  Photographer& _photographer;
  Prices& _prices;
  const Mood _mood;
  engine::Hand _hand;
  int _lingers = 0;  // frames
  int _restingFrames = 0;
  std::map<unsigned long, int> _taps;  // by the id of what was tapped, in this scene
  unsigned long _scene = 0;
};
