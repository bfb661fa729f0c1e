#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "state/EnumAll.h"
#include "state/save/Incoming.h"

// So many of one item. Beyond ITEM_ID there are pictures for the player's profile (1001 to 1299: a count of 1
// is the portrait, any other its frame) and single cards of the album (2001 to 2999).
struct Good {
  EnumAll::ITEM_ID item = EnumAll::ITEM_ID::Item1;
  int count = 0;
  bool isNew = false;   // a card that the album lacked
  Incoming incoming{};  // granted, and still to be shown

  static Good Of(int id, int count) { return {static_cast<EnumAll::ITEM_ID>(id), count}; }
  static Good Card(int set, int position, int count = 1) { return Of(2000 + 10 * set + position, count); }

  int Id() const { return static_cast<int>(item); }
  bool IsCoins() const { return item == EnumAll::ITEM_ID::Gold; }
  bool IsLives() const { return Id() >= 10 && Id() <= 13; }  // counted, or unlimited for a time
  bool IsHours() const { return Id() == 11 || Id() == 12; }
  bool IsMinutes() const { return Id() >= 13 && Id() <= 16; }
  bool IsPicture() const { return Id() > 1000 && Id() < 1300; }
  bool IsCard() const { return Id() > 2000 && Id() < 3000; }
  int CardSet() const { return (Id() - 2000) / 10; }
  int CardPosition() const { return Id() % 10; }
};
using Goods = std::vector<Good>;

Incoming IncomingOf(const Goods& goods, EnumAll::ITEM_ID item);  // all of that item, as one

// The one way by which goods reach the player. It shows nothing: windows show what it answers, and for as
// long as they keep that, the counters on the screen wait for it.
class Rewards {
 public:
  static Goods Read(std::string_view reward);  // "9#100:0#1"; gives nothing and draws nothing
  static std::string Write(const Goods& goods);

  // Draws the random cards, changes and saves the player's state, and sends one output record, of that
  // level; 0 is the opened one.
  static Goods Grant(std::string_view reward, EnumAll::OutputType source, int level = 0);
  static Goods Grant(Goods goods, EnumAll::OutputType source, int level = 0);

  static Goods Draw(Goods goods);           // random cards become certain ones; they are not given yet
  static bool CanDouble(const Good& good);  // cards and pictures stay as they are
  static Goods Doubled(Goods goods);
  static Goods Extra(Goods goods);  // what doubling adds
  static void Report(const Goods& goods, EnumAll::OutputType source, int level = 0);
  static EnumAll::OutputType ChangeOutputType(EnumAll::OutputType source);  // of a doubled reward
};
