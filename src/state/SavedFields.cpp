/*
 * One table ties the player's saved values to their keys, and both Save functions find their row
 * in it by the member pointer they are given. Save sets the value in memory, then passes it to the
 * cloud copy, writes it to the store and flushes. GameData::current has to exist by then.
 */
#include "state/SavedFields.h"

#include <stdexcept>

#include "engine/Store.h"
#include "engine/World.h"
#include "state/Configure.h"
#include "state/GameData.h"

namespace {

using C = Configure;
using G = GameData;

constexpr SavedField Number(std::string_view key, int G::*field, int first = 0) {
  return {.key = key, .number = field, .first = first};
}
constexpr SavedField Text(std::string_view key, std::string G::*field) { return {.key = key, .text = field}; }

// A field needs a row here before Save can take it.
constexpr SavedField kFields[] = {
    Number(C::first_pay, &G::firstPay),
    Number(C::first_loading, &G::firstLoading),
    Number(C::register_version, &G::regVersion),
    Number(C::player_coin, &G::playerCoin),
    {.key = C::golden_pig_coin, .number = &G::goldenPigCoin, .keepsLarger = true},
    Number(C::winbuff_coin, &G::winbuffCoin),
    Number(C::opened_level, &G::openedLevel, 1),
    Number(C::pirateking_level, &G::piratekingLevel),
    Number(C::pirateking_pro, &G::piratekingPro),
    Number(C::pirateking_num, &G::piratekingNum),
    Text(C::pirateking_getid, &G::piratekingGetId),
    Number(C::single_breaker, &G::singleBreaker),
    Number(C::row_breaker, &G::rowBreaker),
    Number(C::column_breaker, &G::columnBreaker),
    Number(C::rainbow_breaker, &G::rainbowBreaker),
    Number(C::oven_breaker, &G::ovenBreaker),
    Number(C::five_moves, &G::fiveMoves),
    Number(C::begin_five_moves, &G::beginEffectOne),
    Number(C::begin_rainbow, &G::beginEffectThree),
    Number(C::begin_bomb_breaker, &G::beginEffectTwo),
    Number(C::festival_collect, &G::festivalCollect),
    Number(C::start_award_id, &G::startAwardId),
    Text(C::activity_ids, &G::activityIds),
    Text(C::season_ids, &G::seasonIds),
    {.key = C::is_curopen_season, .number = &G::CurOpenSeasonId, .first = G::FirstSeason, .storeOnly = true},
    {.key = C::is_curopen_season_vip, .number = &G::CurOpenSeasonVip, .storeOnly = true},
    Number(C::puzzle_integral, &G::puzzleIntegral),
    Number(C::universal_card, &G::universalCard),
    Text(C::hardlevel_data, &G::hardLevelData),
};

// kind picks the column to compare, numbers or texts. Rows of the other sort hold null there and
// match no real member. For &G::playerCoin the first three rows differ and the fourth gives
// C::player_coin.
template <class Member>
std::string_view KeyOf(Member SavedField::*kind, Member member) {
  for (const SavedField& field : kFields) {
    if (field.*kind == member) return field.key;
  }
  // Reached when a field has no row, which is a mistake in the program and not in the player's
  // data.
  throw std::logic_error("this value has no key in the save");
}

bool MayWrite() { return GameData::current->FileVersionType != "update_version"; }

}  // namespace

std::span<const SavedField> SavedFields() { return kFields; }

void Save(int GameData::*field, int value) {
  // Looked up first, so that a field without a row throws before the player's value has changed.
  const std::string_view key = KeyOf(&SavedField::number, field);
  GameData& player = *GameData::current;
  player.*field = value;
  // The new value still counts in memory for this run, but neither the cloud copy nor the store
  // gets it.
  if (!MayWrite()) return;
  player.SaveGameDataToCloud(key, value);
  engine::store().SetInt(key, value);
  engine::store().Flush();
}

void Save(std::string GameData::*field, std::string_view value) {
  const std::string_view key = KeyOf(&SavedField::text, field);
  GameData& player = *GameData::current;
  player.*field = value;
  if (!MayWrite()) return;
  player.SaveGameDataToCloud(key, value);
  engine::store().SetText(key, value);
  engine::store().Flush();
}
