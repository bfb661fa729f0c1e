#include "journey/Monkey.h"

#include <fmt/format.h>

#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "journey/Diary.h"
#include "journey/Sight.h"

using engine::input;
using engine::Vec2;

bool Monkey::Act(bool mayBegin) {
  engine::Random& dice = _diary.dice;
  if (_framesLeft == 0) {
    if (!mayBegin || --_calm > 0) return false;
    _calm = dice.Range(0, dice.Chance(0.1f) ? 8000 : 200);  // now and then long enough to win a level
    _framesLeft = dice.Range(30, 1800);
    _haste = dice.Range(0.05f, 0.8f);
  }
  if (--_framesLeft == 0) {
    input().CancelTouches();
    _isDown[0] = _isDown[1] = false;
  } else if (dice.Chance(_haste)) {
    Fidget();
  }
  ++_diary.randomFrames;
  engine::world().Step();
  return true;
}

void Monkey::Fidget() {
  engine::Random& dice = _diary.dice;
  const int lot = dice.Range(0, 1000);
  if (lot < 15) {
    _diary.Whisper("random: back");
    input().PressBack();
  } else if (lot < 25) {
    input().TurnWheel(dice.Range(-8.f, 8.f));
  } else if (lot < 35) {
    constexpr const char* kKeys[] = {"a", "Жук", "\b", "\n", "\t{0}%s\\", "龍"};
    input().Type(kKeys[dice.Range(0, static_cast<int>(std::size(kKeys)))]);
  } else if (lot < 37) {
    _diary.Whisper("random: minimised");
    engine::world().Pause();
    engine::world().Resume();
  } else {
    UseFinger(lot < 70 || _isDown[1] ? 1 : 0);
  }
}

void Monkey::UseFinger(int finger) {
  engine::Random& dice = _diary.dice;
  Vec2& at = _at[finger];
  if (!_isDown[finger]) {
    _isDown[finger] = true;
    input().Press(at = Somewhere(), finger);
  } else if (dice.Chance(0.35f)) {
    const float reach = engine::screen().width / 8;
    input().Move(at = at + Vec2{dice.Range(-reach, reach), dice.Range(-reach, reach)}, finger);
  } else {
    _isDown[finger] = false;
    input().Release(finger);
  }
}

// Often where a button is, also one that is covered.
Vec2 Monkey::Somewhere() {
  engine::Random& dice = _diary.dice;
  if (dice.Chance(0.4f)) {
    if (const std::vector<Target> targets = Sight::Targets(); !targets.empty()) {
      const Target& target = targets[dice.Range(0, static_cast<int>(targets.size()))];
      _diary.Whisper("random: at " + target.Name());
      return target.pixel;
    }
  }
  const Vec2 pixel{dice.Range(0.f, engine::screen().width), dice.Range(0.f, engine::screen().height)};
  if (_diary.verbose) _diary.Tell(fmt::format("random: at {:.0f}, {:.0f}", pixel.x, pixel.y));
  return pixel;
}
