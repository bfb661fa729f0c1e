#include "journey/Promises.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>

#include "core/windows/Popup.h"
#include "journey/Books.h"
#include "play/GameManager.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/save/GameData.h"

using EnumAll::OutputType;

namespace {

bool HasOwnShow(OutputType source, const Purse& goods) {
  using enum OutputType;
  constexpr std::array kSources = {goldShop,  recovery,    season,    season_1,  endless_1,
                                   endless_2, volcano,     levelad_1, levelad_2, levelad_3,
                                   levelad_4, pirateLevel, winBuff,   festival,  wheelOfFortune};
  constexpr Purse kFiveLives = {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 5};
  return std::ranges::count(kSources, source) > 0 || (source == cashShop && goods == kFiveLives);
}

void Add(Purse& sum, const Purse& goods) { std::ranges::transform(sum, goods, sum.begin(), std::plus()); }

std::string KeyOf(const Purse& goods) { return fmt::format("{}", fmt::join(goods, " ")); }

}  // namespace

// A level's gift is given with the win and may be shown days later, or never. Star chests that are opened
// beside a win are reported like it, and every tenth or so holds the same.
void Promises::Given(OutputType source, int level, const Purse& goods, std::string_view items) {
  if (goods == Purse{}) return;
  if (source == OutputType::dailySign) CheckOnce(_diary.now.Text("yyyy-MM-dd"), items);
  if (source == OutputType::level) {
    CheckOnce(fmt::format("level {} at star chest {}", level, GameData::current->startAwardId), items);
    _diary.Count("gift given", KeyOf(goods));
    return;
  }
  if (source != OutputType::recovery && source != OutputType::goldShop) Add(_given, goods);
  if (!HasOwnShow(source, goods)) Add(_givenWithPopup, goods);
}

// A claim whose mark a kill has taken would be shown and given again.
void Promises::CheckOnce(std::string_view occasion, std::string_view items) {
  if (_diary.Count("once", fmt::format("{}: {}", occasion, items)) > 1)
    _diary.Fault(fmt::format("doubled: the gift of {} was given again", occasion));
}

void Promises::Check() {
  constexpr int kQuiet = 120;
  Follow("Gift(Clone)", _box);
  Follow("NewGift(Clone)", _row);
  const bool plays = GameManager::current && GameManager::current->GameMode == GameModes::Play;
  _quietFrames = plays && !RewardPopups::IsBusy() ? _quietFrames + 1 : 0;
  if (_quietFrames == kQuiet) Settle();
}

// A popup counts with what it showed last: a video may have doubled it.
void Promises::Follow(std::string_view name, Watched& watched) {
  if (!watched.popup) {
    Note(watched);
    watched = {SceneObject::Find(name)};
  }
  if (!watched.popup) return;
  watched.isTaken = watched.popup->Get<Popup>()->IsClosing();
  watched.goods = {};
  for (const Ref<StarAwardItemControl>& cell : watched.popup->GetInChildren<RewardRow>(true)->cells) {
    if (cell && cell->itemId < std::ssize(watched.goods)) watched.goods[cell->itemId] += cell->itemNum;
  }
}

void Promises::Note(const Watched& watched) {
  if (watched.goods == Purse{}) return;
  const std::string key = KeyOf(watched.goods);
  _diary.Whisper("shown: " + key);
  Add(_shown, watched.goods);
  if (!watched.isTaken) return;
  if (_diary.CountOf("gift shown", key) < _diary.CountOf("gift given", key)) {
    _diary.Count("gift shown", key);
  } else {
    Add(_taken, watched.goods);
  }
}

// By the time that a level is played, all has been shown and taken.
void Promises::Settle() {
  for (std::size_t item = 0; item < _shown.size(); ++item) {
    const std::string_view name = Books::NameOf(item);
    if (_taken[item] > _given[item])
      _diary.Fault(fmt::format("lost: {} {} were taken, but {} given", _taken[item], name, _given[item]));
    if (_givenWithPopup[item] > _shown[item])
      _diary.Fault(
          fmt::format("doubled: {} {} were given, but {} shown", _givenWithPopup[item], name, _shown[item]));
  }
  _shown = _taken = _given = _givenWithPopup = {};
}
