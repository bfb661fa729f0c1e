#pragma once

#include <string>

namespace engine {
class Json;
}

// Who has changed the save since this device and its copy in the cloud last held the same. The player's
// changes are counted here, logged in or not, and each write tells the copy whose it is, how many changes it
// holds, and what it leaves there. So a write whose answer never came is known again, and so is a copy that
// an older game has touched.
class CloudMarks {
 public:
  // In the copy: the writer's mark.
  static constexpr std::string_view kKey = "revision";

  static void CountChange();
  static int Changes();

  // The calendar does its work on every device by itself. While one of these lives, nothing is counted.
  class ByItself {
   public:
    ByItself();
    ~ByItself();
    ByItself(const ByItself&) = delete;
  };

  struct Changed {
    bool here = true;
    bool there = true;  // by another device
  };
  static bool Knows(std::string_view account);  // the save has been there, or was on its way
  static Changed SinceAgreement(const engine::Json& copy);
  static bool IsLast(std::string_view mark);  // no other device has written since

  static void Agree(const engine::Json& copy);  // from now on this device writes under a new name
  static std::string MarkFor(const engine::Json& save);
  static void HasArrived(std::string_view mark);
};
