#pragma once

#include <string_view>
#include <vector>

#include "engine/Engine.h"
#include "journey/Diary.h"
#include "journey/Prices.h"
#include "journey/Promises.h"
#include "state/EnumAll.h"

class GameManager;
namespace engine {
class Json;
}

// Coins, lives and boosters must equal what was given or grew back, less what was spent. The books never
// see the game change a count: they go by the records that it posts to its log server, and by their own
// rules for what it does not report.
class Books {
 public:
  explicit Books(Diary& diary) : prices(diary), _diary(diary), _promises(diary) {}

  void Open();                            // the save has been read: it holds what the last sitting left
  void Hear(const engine::Json& record);  // as the log server
  void Check();                           // after a frame
  void Close();

  Prices prices;  // the player tells them of every tap

  bool HaveMoved() const { return _haveMoved; }  // in the frames before the last check

  static Purse Held();
  static Purse Owed();
  static std::string_view NameOf(std::size_t item);

 private:
  struct Gain {
    EnumAll::OutputType source;
    int level;
    Purse goods;
    std::string items;  // also those that no purse holds
  };
  void EnterGains();
  void ReckonWin();
  void ReckonUnreported(const Purse& held);
  void ReckonStake(const Purse& held);
  void CheckGrowth(long lives);
  void Compare(const Purse& held, std::string_view when);

  Diary& _diary;
  Promises _promises;
  Purse _change{};     // since the last check
  Purse _fromVideo{};  // the start booster that a video has brought is used at once, in a lesson, too
  std::vector<Gain> _gains;
  int _grown = 0;
  bool _haveMoved = false;
  bool _hasWon = false, _isDoubled = false, _isLoggedIn = false;
  enum class Stake { None, Paid, Played, Won } _stake = Stake::None;  // the life that a level takes
  Ref<GameManager> _stakedIn;
  int _starCoins = 0;
  int _lanterns = 0;
  long _overdueSince = 0;
};
