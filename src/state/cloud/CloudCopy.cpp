/*
 * Turns the text of a cloud copy into a checked save, or into a state that tells why there is
 * none. Read settles the version, unpacks the save and checks its values before handing any out.
 * The helpers throw on bad data, and Read turns that into Damaged in one place.
 */
#include "state/cloud/CloudCopy.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/LegacySave.h"
#include "state/save/SavedFields.h"

using engine::Json;

namespace {

int VersionOf(const Json& record) {
  // A record without a version counts as version 1.
  if (!record.Has(Configure::file_version)) return 1;
  const int version = record[Configure::file_version].Int();
  if (version < 1) throw std::runtime_error("its version is none");
  return version;
}

// Values are written one by one as they change, so those at the top are newer than the packed ones.
Json Unpacked(const Json& record) {
  if (!record.Has(Configure::game_info)) return record;
  Json save = LegacySave::Unpack(record[Configure::game_info].Text());
  for (const auto& [key, value] : record.Members()) {
    // Loose values replace packed ones: 50 coins packed and 80 loose give 80. Level results are
    // the exception and stay as packed when both have them.
    if (key != Configure::level_statistics || !save.Has(key)) save.Set(key, value);
  }
  return save;
}

void CheckValues(const Json& save) {
  for (const SavedField& field : SavedFields()) {
    // A missing field is no fault.
    if (!save.Has(field.key)) continue;
    const Json& value = save[field.key];
    // The fallback lies one above the largest allowed number, so a value that is no number fails
    // the range check. The sum is made in 64 bits because most + 1 could overflow an int.
    const std::int64_t number = value.Long(std::int64_t{field.most} + 1);
    const bool sound =
        field.text ? value.IsText() || value.IsNumber() : number >= field.least && number <= field.most;
    if (!sound) throw std::runtime_error("\"" + std::string(field.key) + "\" holds what no game writes");
  }
}

// What is left of single writes has no version either, but it is no save to start over from.
bool HasWhatEveryGameSaved(const Json& record) {
  using C = Configure;
  return std::ranges::all_of(std::array{C::first_loading, C::opened_level, C::player_coin, C::single_breaker,
                                        C::row_breaker, C::column_breaker, C::rainbow_breaker},
                             [&](std::string_view key) { return record.Has(key); });
}

}  // namespace

CloudCopy CloudCopy::Read(std::string_view text) {
  if (engine::Trim(text).empty()) return {};
  try {
    const Json record = Json::Parse(text);
    if (!record.IsObject()) throw std::runtime_error("it is no record");
    const int version = VersionOf(record);
    // Decided before unpacking and checking, so that a later game's format is reported as Newer
    // and not as Damaged.
    if (version > GameData::FileVersion) return {.state = State::Newer};
    const Json save = Unpacked(record);
    CheckValues(save);
    return {.state = State::Sound,
            .save = save,
            .openedLevel = save[Configure::opened_level].Int(1),
            .isOld = version <= 2 && !save.Has(Configure::level_statistics) && HasWhatEveryGameSaved(record)};
  } catch (const std::exception& error) {
    engine::Log::Warning("The copy in the cloud is not used: {}", error.what());
    return {.state = State::Damaged};
  }
}
