#include "state/cloud/CloudMarks.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/World.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "engine/scene/WorldValue.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

using engine::Json;
using engine::store;

namespace {

// In the store.
constexpr std::string_view kChanges = "cloud_changes";  // of the player on this device, ever
constexpr std::string_view kWriter = "cloud_writer";    // the device's name since the last log-in
constexpr std::string_view kAccount = "cloud_account";  // to which all that follows belongs
constexpr std::string_view kAgreed = "cloud_agreed";    // the copy's mark when both last held the same
constexpr std::string_view kAgreedChanges = "cloud_changes_agreed";  // and the count of changes then

const engine::WorldValue<int> byThemselves;

struct Mark {
  std::string writer;  // empty: an older game wrote the copy
  int changes = 0;
  std::string digest;

  static Mark Read(std::string_view text) {
    constexpr std::size_t kMost = 100;
    const std::vector<std::string> parts = engine::Split(text, ':');
    if (parts.size() != 3 || text.size() > kMost) return {};
    return {parts[0], engine::ToInt(parts[1]), parts[2]};
  }
  std::string Text() const { return fmt::format("{}:{}:{}", writer, changes, digest); }
  bool IsOfSameWriting(const Mark& agreed) const {
    return writer.empty() || (writer == agreed.writer && changes == agreed.changes);
  }
};

// A number is the same whether it travels as one or as a text.
std::string TextOf(const Json& value) { return value.Text(value.Write()); }

std::string DigestOf(const Json& record) {
  std::string values;
  for (const SavedField& field : SavedFields()) {
    if (!field.storeOnly) values += fmt::format("{}={}\n", field.key, TextOf(record[field.key]));
  }
  return engine::Md5(values);
}

// Of this device since this log-in: a data folder that was copied makes another device.
std::string NewName() {
  return engine::Md5(fmt::format("{} {}", engine::device().id, engine::wallClock().Utc().UnixMilliseconds()));
}

// --- Marks of former versions ---
// They kept a digest of each value, but only once its writing was confirmed. What is no more than this device
// has can be a late write of its own, and would be no loss.

std::string FormerKey(std::string_view key) { return "cloud_mark:" + std::string(key); }

bool IsAsFormerlyMarked(const Json& copy) {
  const GameData& player = *GameData::current;
  return store().Has(FormerKey(Configure::player_coin)) &&
         std::ranges::all_of(SavedFields(), [&](const SavedField& field) {
           const Json& value = copy[field.key];
           if (field.storeOnly || value.IsNull()) return true;
           if (store().GetText(FormerKey(field.key)) == engine::Md5(TextOf(value))) return true;
           return field.text ? value.Text() == player.*field.text : value.Int() <= player.*field.number;
         });
}

void DropFormerMarks() {
  for (const SavedField& field : SavedFields()) store().Delete(FormerKey(field.key));
  for (const std::string_view key :
       {Configure::file_version, Configure::game_info, Configure::puzzle_collect})
    store().Delete(FormerKey(key));
}

}  // namespace

CloudMarks::ByItself::ByItself() { ++byThemselves.get(); }
CloudMarks::ByItself::~ByItself() { --byThemselves.get(); }

int CloudMarks::Changes() { return store().GetInt(kChanges); }

void CloudMarks::CountChange() {
  if (byThemselves > 0) return;
  store().SetInt(kChanges, Changes() + 1);
  store().Flush();
}

bool CloudMarks::Knows(std::string_view account) { return store().GetText(kAccount) == account; }

CloudMarks::Changed CloudMarks::SinceAgreement(const Json& copy) {
  Json save;
  GameData::current->SetBasicParameters(save, true);
  const std::string digest = DigestOf(copy);
  const bool differs = digest != DigestOf(save);
  if (!Knows(GameData::current->UserId)) return {.here = differs, .there = !IsAsFormerlyMarked(copy)};

  const Mark mark = Mark::Read(copy[kKey].Text());
  const Mark agreed = Mark::Read(store().GetText(kAgreed));
  const bool isOwn =
      !mark.writer.empty() && mark.writer == store().GetText(kWriter) && mark.changes <= Changes();
  const bool isAsWritten = isOwn && digest == mark.digest;
  return {.here = differs && Changes() != (isOwn ? mark.changes : store().GetInt(kAgreedChanges)),
          .there = !isAsWritten && !(mark.IsOfSameWriting(agreed) && digest == agreed.digest)};
}

bool CloudMarks::IsLast(std::string_view text) {
  const Mark mark = Mark::Read(text);
  return mark.writer == store().GetText(kWriter) ||
         mark.IsOfSameWriting(Mark::Read(store().GetText(kAgreed)));
}

void CloudMarks::Agree(const Json& copy) {
  Mark mark = Mark::Read(copy[kKey].Text());
  mark.digest = DigestOf(copy);
  HasArrived(mark.Text());
  store().SetInt(kAgreedChanges, Changes());
  store().SetText(kWriter, NewName());
  store().SetText(kAccount, GameData::current->UserId);
  DropFormerMarks();
}

std::string CloudMarks::MarkFor(const Json& save) {
  return Mark{store().GetText(kWriter), Changes(), DigestOf(save)}.Text();
}

void CloudMarks::HasArrived(std::string_view mark) {
  store().SetText(kAgreed, mark);
  store().SetInt(kAgreedChanges, Mark::Read(mark).changes);
  store().Flush();
}
