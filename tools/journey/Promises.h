#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "journey/Diary.h"
#include "state/EnumAll.h"

// What a reward popup shows must be given, once. The counts alone would not tell of a reward that is given
// and reported twice, or neither given nor reported.
class Promises {
 public:
  explicit Promises(Diary& diary) : _diary(diary) {}

  void Given(EnumAll::OutputType source, int level, const Purse& goods, std::string_view items = {});
  void Check();  // after a frame

 private:
  struct Watched {
    Ref<SceneObject> popup;
    Purse goods{};
    bool isTaken = false;
  };
  void CheckOnce(std::string_view occasion, std::string_view items);
  void Follow(std::string_view name, Watched& watched);
  void Note(const Watched& watched);
  void Settle();

  Diary& _diary;
  Watched _box, _row;
  // Since the last settling. A change of scene may take a popup away, and some goods have their own show.
  Purse _shown{}, _taken{}, _given{}, _givenWithPopup{};
  int _quietFrames = 0;
};
