#include "journey/Player.h"

#include <algorithm>
#include <numeric>

#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "journey/Diary.h"
#include "journey/Photographer.h"
#include "journey/Prices.h"
#include "map/road/Pass.h"
#include "play/GameManager.h"
#include "state/save/GameData.h"

void Player::Act() {
  if (_lingers > 0) {
    --_lingers;
  } else if (const Ref<GameManager> game = GameManager::current; game && game->level && !Sight::IsCovered()) {
    if (Play(*game)) return;
  } else if (Browse()) {
    return;
  }
  engine::world().Step();
}

void Player::Linger(int least, int most) { _lingers = _diary.dice.Range(least, most + 1); }

bool Player::Browse() {
  engine::Random& dice = _diary.dice;
  const bool hurries = _mood.impatient && Pass::IsUnderWay();
  Linger(hurries ? 5 : 15, hurries ? 30 : 70);
  if (SceneObject::Find("ServiceAdvert") && !dice.Chance(0.02f)) return false;
  if (dice.Chance(0.04f) && PushList()) return true;

  const std::vector<Target> targets = Sight::Targets();
  std::vector<Target> inWindows = targets;
  std::erase_if(inWindows, [](const Target& each) { return !each.window; });
  const std::optional<Target> target = Choose(Sight::IsCovered() ? inWindows : targets);
  if (target && _photographer.Lingers(*target, targets)) return false;
  if (dice.Chance(target ? 0.02f : 0.05f) && Sight::IsCovered()) {
    _diary.Whisper("back");
    _prices.Excuse();  // it closes the window whether or not that has taken the last tap
    _hand.Back();
    return true;
  }
  if (target) Tap(*target);
  return target.has_value();
}

// By lot, until one is drawn that nothing covers. What has been tapped before loses its appeal.
std::optional<Target> Player::Choose(const std::vector<Target>& targets) {
  std::vector<float> appeals;
  for (const Target& target : targets) {
    const auto tapped = _taps.find(target.object->Id());
    const auto taps = static_cast<float>(tapped == _taps.end() ? 0 : tapped->second);
    appeals.push_back(Appeal(target, _mood, _diary) / (1 + taps));
  }
  for (float sum; (sum = std::accumulate(appeals.begin(), appeals.end(), 0.f)) > 0;) {
    float lot = _diary.dice.Range(0.f, sum);
    std::size_t drawn = 0;
    while (drawn + 1 < appeals.size() && (lot -= appeals[drawn]) >= 0) ++drawn;
    if (appeals[drawn] > 0 && targets[drawn].CanBeReached()) return targets[drawn];
    appeals[drawn] = 0;
  }
  return std::nullopt;
}

void Player::Tap(const Target& target) {
  const unsigned long scene = engine::Camera::main ? engine::Camera::main->Object().Id() : 0;
  if (std::exchange(_scene, scene) != scene) _taps.clear();
  ++_taps[target.object->Id()];
  _diary.Count("tap", target.Name());
  _diary.Whisper("tap " + target.Name());
  _prices.Tap(target);
  _hand.TapPixel(target.pixel);
}

bool Player::PushList() {
  constexpr int kFrames = 10;
  const std::vector<Target> lists = Sight::Lists();
  const auto list = std::ranges::find_if(lists, &Target::CanBeReached);
  if (list == lists.end()) return false;
  _diary.Whisper("push " + list->Name());
  const float reach = engine::screen().width / 2 / kFrames;
  const engine::Vec2 step{_diary.dice.Range(-reach, reach), _diary.dice.Range(-reach, reach)};
  engine::input().Press(list->pixel);
  for (int frame = 1; frame <= kFrames; ++frame) {
    engine::world().Step();
    engine::input().Move(list->pixel + step * static_cast<float>(frame));
  }
  engine::input().Release();
  engine::world().Step();
  return true;
}
