/*
 * Moves the player's values between GameData and the cloud's record. Single changes are counted
 * and handed to the open session, while PrepareGameData builds the whole record, with the save
 * both packed and as loose values. SaveGameData goes the other way and puts a checked copy in
 * place of the player's values, starting over through RestAll first if the copy is old.
 * GameData::current has to exist for work on the whole save.
 */
#include "state/cloud/GameDataCloudCopy.h"

#include <fmt/format.h>

#include <filesystem>

#include "core/util/KXUtil.h"
#include "core/util/ZipHelper.h"
#include "engine/World.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "state/cloud/CloudCopy.h"
#include "state/cloud/CloudMarks.h"
#include "state/cloud/CloudSession.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"
#include "state/save/ScoreManager.h"

using engine::Json;

// --- Single values ---

void GameDataCloudCopy::SaveGameDataToCloud(std::string_view key, int value) {
  SaveGameDataToCloudJson(key, value);
}

void GameDataCloudCopy::SaveGameDataToCloud(std::string_view key, std::string_view value) {
  SaveGameDataToCloudJson(key, value);
}

void GameDataCloudCopy::SaveGameDataToCloudJson(std::string_view key, const Json& value) {
  // Counted before the session is asked, so that changes made while logged out are known at the
  // next log-in. Follow also compares this count to see whether there is anything to send.
  CloudMarks::CountChange();
  if (CloudSession::IsOpen()) CloudSession::Instance()->Note(key, value);
}

// --- The whole copy ---

void GameDataCloudCopy::SetBasicParameters(Json& save, bool forCloud) const {
  const GameData& player = *GameData::current;
  for (const SavedField& field : SavedFields()) {
    if (field.text) {
      save.Set(field.key, player.*field.text);
    } else {
      const int number = player.*field.number;
      // Numbers travel as text unless the field says otherwise: 120 coins become "120".
      save.Set(field.key, field.asNumber ? Json(number) : Json(std::to_string(number)));
    }
  }
  // Level results go into the packed save alone; the loose values do without them.
  if (forCloud) return;

  std::vector<engine::JsonMember> results;
  for (const auto& [level, result] : player.levelStatistics) {
    results.push_back({std::to_string(level), Json::Object({{"level_number", result.level_number},
                                                            {"level_score", result.level_score},
                                                            {"level_star", result.level_star}})});
  }
  save.Set(Configure::level_statistics, Json::Object(std::move(results)));
}

std::string GameDataCloudCopy::GameInfoDataString() const {
  Json save;
  SetBasicParameters(save, false);
  // The order is JSON, then gzip, then Base64, which makes the compressed bytes fit into a JSON
  // text. Whoever unpacks it has to go the reverse way.
  return Base64(ZipHelper::GZipCompressString(save.Write()));
}

Json GameDataCloudCopy::PrepareGameData() const {
  Json record;
  record.Set(Configure::file_version, GameData::FileVersion).Set(Configure::game_info, GameInfoDataString());
  // The same values again, loose this time, so that later writes can replace them one by one
  // without packing the save anew.
  SetBasicParameters(record, true);
  return record;
}

// All in one frame, so that the disk has either the old save or the new one.
void GameDataCloudCopy::SaveGameData(const CloudCopy& copy) {
  GameData& player = *GameData::current;
  // Read before anything is overwritten, because RestAll and the copy can both lower it. With 1
  // here and 0 in the copy, the payment is saved again below.
  const int hasPaid = player.firstPay;
  // An old copy brings no level results, so those on this device are cleared rather than left
  // beside a save they do not belong to.
  if (copy.isOld) RestAll();
  player.SaveToPrefs_Base1To4(copy.save);
  if (hasPaid > player.firstPay) player.SaveFirstPay();
  player.TakeResults(copy.save);
  player.SaveToPrefs_Levels3To4();
  player.RestData(player.GetPrefsToDict());
  player.StarAllNumber = 0;
  engine::store().Flush();
}

// --- Starting over ---

void GameDataCloudCopy::RestAll() {
  ResetLocalLevel();
  RestLocalBase();
}

void GameDataCloudCopy::ResetLocalLevel() { ScoreManager::instance()->ResetAll(); }

// The win streak stays with the device. From the next start on there is one of each booster.
void GameDataCloudCopy::RestLocalBase() {
  using C = Configure;
  GameData& player = *GameData::current;
  for (const SavedField& field : SavedFields()) {
    if (field.number == &GameData::winbuffCoin) continue;
    // Numbers go back to what a new player has, which need not be 0: the opened level starts at 1.
    if (field.number) player.*field.number = field.first;
    if (field.text) (player.*field.text).clear();
    WriteToStore(field);
  }
  for (const std::string_view booster :
       {C::single_breaker, C::row_breaker, C::column_breaker, C::rainbow_breaker, C::oven_breaker,
        C::five_moves, C::begin_five_moves, C::begin_rainbow, C::begin_bomb_breaker}) {
    // Has to follow the loop above, which writes the same keys. Only the store gets the 1; the
    // values in memory stay as the loop left them.
    engine::store().SetInt(booster, 1);
  }
  player.dragonkingLevel = player.dragonkingPro = player.StarAllNumber = 0;
  player.levelStatistics.clear();
  player.UpdateHardLevelData(player.hardLevelData, true);
  engine::store().Flush();
}

// --- Texts ---

std::string GameDataCloudCopy::Base64(std::string_view text) { return engine::Base64(text); }
std::string GameDataCloudCopy::UnBase64(std::string_view text) { return KXUtil::Base64Decode(text); }

// --- Neither the game nor a tool calls these ---

void GameDataCloudCopy::UpdateGameDataToCloud(std::string_view key, const Json& value) {
  SaveGameDataToCloudJson(key, value);
}

// Writes each UTF-16 unit as two hex bytes, the low one first and without leading zeros: "A" gives
// %41%0, and the unit 4e2d gives %2d%4e. A character outside the basic plane takes two units and
// so four bytes. This is not the usual percent-encoding of UTF-8.
std::string GameDataCloudCopy::UrlEncode(std::string_view text) {
  // Broken sequences are repaired first, so that the conversion to UTF-16 does not meet them.
  const std::string sound = UTF8String(std::string(text));
  const std::filesystem::path recoded(
      std::u8string(sound.begin(), sound.end()));  // a path knows both encodings
  std::string encoded;
  for (const char16_t unit : recoded.u16string()) encoded += fmt::format("%{:x}%{:x}", unit & 255, unit >> 8);
  return encoded;
}

std::string GameDataCloudCopy::UTF8String(std::string text) {
  // The repair works in place, on the copy that came in by value; the caller's text stays as it
  // was.
  engine::RepairUtf8(text);
  return text;
}
