/*
 * Ties the player's saved values to their keys, and moves them between GameData, the store and a
 * save record. One table says for each value which member holds it, its default and its range.
 * Loading and migration walk that table, while Save looks up a single row by its member pointer.
 * Values are brought into range when they are read, not when they are saved. The functions work on
 * GameData::current, which must be set before they are called.
 */
#include "state/save/SavedFields.h"

#include <algorithm>
#include <optional>
#include <stdexcept>

#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Store.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/ScoreManager.h"

namespace {

using C = Configure;
using G = GameData;

constexpr SavedField Number(std::string_view key, int G::* field, int first = 0) {
  return {.key = key, .number = field, .first = first};
}
constexpr SavedField Text(std::string_view key, std::string G::* field) {
  return {.key = key, .text = field};
}

// A row sets either `number` or `text`, and the functions below go by which one is there. A new
// row is loaded and migrated with no further code, since both walk the whole table.
constexpr SavedField kFields[] = {
    Number(C::first_pay, &G::firstPay),
    Number(C::first_loading, &G::firstLoading),
    Number(C::register_version, &G::regVersion),
    Number(C::player_coin, &G::playerCoin),
    {.key = C::golden_pig_coin, .number = &G::goldenPigCoin, .keepsLarger = true},
    Number(C::winbuff_coin, &G::winbuffCoin),
    {.key = C::opened_level,
     .number = &G::openedLevel,
     .first = 1,
     .least = 1,
     .most = ScoreManager::LastLevel},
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
    {.key = C::is_curopen_season,
     .number = &G::CurOpenSeasonId,
     .first = G::FirstSeason,
     .storeOnly = true,
     .asNumber = true},
    {.key = C::is_curopen_season_vip, .number = &G::CurOpenSeasonVip, .storeOnly = true, .asNumber = true},
    {.key = C::puzzle_integral, .number = &G::puzzleIntegral, .asNumber = true},
    {.key = C::universal_card, .number = &G::universalCard, .asNumber = true},
    Text(C::hardlevel_data, &G::hardLevelData),
};

template <class Member>
const SavedField& FieldOf(Member SavedField::* kind, Member member) {
  // Compares member pointers, so a value is found by which member it is and not by what it holds.
  for (const SavedField& field : kFields) {
    if (field.*kind == member) return field;
  }
  // Reached when Save is called for a member that has no row in the table.
  throw std::logic_error("this value has no key in the save");
}

// A number outside its range does as the nearest sound one.
int Sound(const SavedField& field, int value) {
  const int sound = std::clamp(value, field.least, field.most);
  if (sound != value) engine::Log::Warning("The save has {} for \"{}\"; {} it is", value, field.key, sound);
  return sound;
}

// None for a value that is no whole number, whether it stands there as a number or as its text.
std::optional<int> WholeNumber(const engine::Json& value) {
  const int number = value.Int(0);
  // The argument of Int is what comes back for a value that can't be read. A real 0 gives 0 both
  // times; an unreadable one gives 0 and then 1, which tells them apart.
  return number != 0 || value.Int(1) == 0 ? std::optional(number) : std::nullopt;
}

}  // namespace

std::span<const SavedField> SavedFields() { return kFields; }

void ReadFromStore(const SavedField& field) {
  GameData& player = *GameData::current;
  if (field.text) {
    player.*field.text = engine::store().GetText(field.key);
    return;
  }
  const int stored = engine::store().GetInt(field.key, field.first);
  player.*field.number = Sound(field, stored);
  // A corrected number goes back into the store at once: an opened level of 0 becomes 1 there too,
  // and the next start has nothing to warn about.
  if (player.*field.number != stored) WriteToStore(field);
}

void ReadFrom(const engine::Json& save, const SavedField& field) {
  const engine::Json& value = save[field.key];
  // A key that the save lacks leaves the player's value as it is, so an empty record changes
  // nothing here.
  if (value.IsNull() || field.storeOnly) return;
  GameData& player = *GameData::current;
  if (field.text) {
    player.*field.text = value.Text();
    return;
  }
  const std::optional<int> number = WholeNumber(value);
  if (!number) return engine::Log::Warning("The save has no number for \"{}\"", field.key);
  const int held = player.*field.number;
  // With keepsLarger the save can only raise the value: 500 held and 300 in the save stay 500.
  player.*field.number = Sound(field, field.keepsLarger ? std::max(held, *number) : *number);
}

void WriteToStore(const SavedField& field) {
  const GameData& player = *GameData::current;
  // Sets the value without flushing; whoever writes a batch of fields flushes once at the end.
  if (field.number) engine::store().SetInt(field.key, player.*field.number);
  if (field.text) engine::store().SetText(field.key, player.*field.text);
}

// Both "" and "update_ok" allow writing. Only the mark of a save from a newer game forbids it.
bool MayWriteSave() { return GameData::current->FileVersionType != "update_version"; }

void Save(int GameData::* field, int value) {
  const SavedField& saved = FieldOf(&SavedField::number, field);
  GameData& player = *GameData::current;
  // Set before the check below, so with a newer game's save the value still counts for this run
  // but is not stored.
  player.*field = value;
  if (!MayWriteSave()) return;
  // Must be asked before SetInt, after which the store would already hold the new value. The row's
  // default stands in for a missing key, so saving 1 as the first opened level is no change.
  const bool isNew = engine::store().GetInt(saved.key, saved.first) != value;
  // Only a real change goes to the cloud, and never a value that belongs to the store alone.
  if (isNew && !saved.storeOnly) player.SaveGameDataToCloud(saved.key, value);
  engine::store().SetInt(saved.key, value);
  // Flushed with each save, so the value doesn't wait for a later one.
  engine::store().Flush();
}

void Save(std::string GameData::* field, std::string_view value) {
  const std::string_view key = FieldOf(&SavedField::text, field).key;
  GameData& player = *GameData::current;
  player.*field = value;
  if (!MayWriteSave()) return;
  // As for numbers, the old text is compared before it is replaced; storeOnly is not looked at
  // here, and no text row sets it.
  if (engine::store().GetText(key) != value) player.SaveGameDataToCloud(key, value);
  engine::store().SetText(key, value);
  engine::store().Flush();
}
