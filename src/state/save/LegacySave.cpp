/*
 * Reads the save file of an older game into a Json record. A file in the oldest format is first
 * stripped of its binary wrapping, while a newer one is plain JSON text. Saves packed inside a
 * field go through the same last step, which repairs the text, parses it and insists on an object.
 * What goes wrong is thrown, and Read puts the file's name in front.
 */
#include "state/save/LegacySave.h"

#include <fmt/format.h>

#include <optional>
#include <stdexcept>
#include <utility>

#include "core/util/ZipHelper.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/files/DataFolder.h"
#include "state/cloud/GameDataCloudCopy.h"
#include "state/config/Configure.h"

namespace {

// The oldest saves are serialised objects. All that they ever hold is a header, one text and an end mark; a
// file with anything else is refused.
class SerialisedText {
 public:
  // Holds only a view, as does the text that Read returns: the file's string must outlive both.
  explicit SerialisedText(std::string_view file) : _rest(file) {}

  std::string_view Read() {
    constexpr char kHeader = 0, kText = 6, kEnd = 11;
    Expect(kHeader);
    Take(16);
    Expect(kText);
    Take(4);  // the text's number among all objects
    const std::string_view text = Take(Length());
    Expect(kEnd);
    return text;
  }

 private:
  std::string_view Take(std::size_t count) {
    // Checked before the cut, so a length that claims more than the file holds ends in an error.
    if (count > _rest.size()) throw std::runtime_error("the file ends too early");
    const std::string_view taken = _rest.substr(0, count);
    _rest.remove_prefix(count);
    return taken;
  }

  void Expect(char mark) {
    if (Take(1)[0] != mark) throw std::runtime_error("the file holds something else than one text");
  }

  // Seven bits a byte, the low ones first; the eighth says that more follow.
  std::size_t Length() {
    std::size_t length = 0;
    // Five bytes at most. The bytes 172 and 2 give 44 + (2 << 7) = 300; 172 has the eighth bit
    // set, 2 does not and ends the number.
    for (int shift = 0; shift <= 28; shift += 7) {
      const auto byte = static_cast<unsigned char>(Take(1)[0]);
      length |= std::size_t{byte & 127u} << shift;
      if (byte < 128) return length;
    }
    throw std::runtime_error("the text's length is no number");
  }

  std::string_view _rest;
};

engine::Json ParseRecord(std::string text) {
  engine::RepairUtf8(text);
  engine::JsonResult read = engine::Json::TryParse(text);
  if (!read) throw std::runtime_error(read.error);
  if (!read.value.IsObject()) throw std::runtime_error("it holds no record");
  return std::move(read.value);
}

}  // namespace

engine::Json LegacySave::Read() {
  for (const std::string_view name : {Configure::game_data, Configure::game_data_new}) {
    // Only a file that doesn't exist leads on to the next name; one that exists but fails throws,
    // so it is not mistaken for no save.
    if (!engine::dataFolder().Exists(name)) continue;
    try {
      const std::optional<std::string> file = engine::dataFolder().Read(name);
      if (!file) throw std::runtime_error("the file cannot be opened");
      return ParseRecord(name == Configure::game_data ? std::string(SerialisedText(*file).Read()) : *file);
    } catch (const std::exception& error) {
      throw std::runtime_error(fmt::format("{}: {}", name, error.what()));
    }
  }
  return {};
}

engine::Json LegacySave::Unpack(std::string_view gameInfo) {
  // Base64 is undone first, then gzip, then the JSON is parsed.
  return ParseRecord(ZipHelper::GZipDecompressString(GameDataCloudCopy::UnBase64(gameInfo)));
}
