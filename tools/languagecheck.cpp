// Tells what is wrong with the texts in assets/LanguageConf: lines that the game can't read, keys that a
// language lacks or has alone, and places for values that differ. English is the measure. Run it after every
// change to a text.

#include <fmt/format.h>

#include <set>
#include <string>

#include "core/text/ByteReader.h"
#include "core/text/Languages.h"
#include "engine/base/Text.h"
#include "engine/files/Assets.h"

namespace {

using Dictionary = ByteReader::Dictionary;

int faults = 0;

template <class... Values>
void Fault(std::string_view language, fmt::format_string<Values...> text, Values&&... values) {
  ++faults;
  fmt::print("{}: {}\n", language, fmt::format(text, std::forward<Values>(values)...));
}

// The game skips what it can't read without a word.
Dictionary Read(const engine::Assets& assets, std::string_view language) {
  const std::string file = assets.Text("LanguageConf/" + std::string(language)).value_or("");
  if (file.empty()) Fault(language, "there is no such file");
  Dictionary texts;
  ByteReader lines(file);
  while (const std::optional<std::string> line = lines.ReadLine()) {
    if (line->starts_with("//") || engine::Trim(*line).empty()) continue;
    const Dictionary one = ByteReader(*line).ReadDictionary();
    if (one.empty()) Fault(language, "unreadable: \"{}\"", *line);
    for (const auto& [key, text] : one) {
      if (!key.starts_with("IDS_")) Fault(language, "{} does not begin with IDS_", key);
      if (text.empty()) Fault(language, "{} is empty", key);
      if (!texts.emplace(key, text).second) Fault(language, "{} is there twice", key);
    }
  }
  return texts;
}

// "{0}" and "{1:00}", whatever their order.
std::multiset<std::string> PlacesIn(std::string_view text) {
  std::multiset<std::string> places;
  for (std::size_t open; (open = text.find('{')) != text.npos;) {
    text.remove_prefix(open);
    const std::size_t length = std::min(text.find('}'), text.size() - 1) + 1;
    places.emplace(text.substr(0, length));
    text.remove_prefix(length);
  }
  return places;
}

void Compare(std::string_view language, const Dictionary& texts, const Dictionary& english) {
  for (const auto& [key, text] : english) {
    const auto found = texts.find(key);
    if (found == texts.end()) {
      Fault(language, "{} is missing: \"{}\"", key, text);
    } else if (PlacesIn(found->second) != PlacesIn(text)) {
      Fault(language, "{} has other places than \"{}\": \"{}\"", key, text, found->second);
    }
  }
  for (const auto& [key, text] : texts) {
    if (!english.contains(key)) Fault(language, "{} is unknown in English", key);
  }
}

}  // namespace

int main() {
  const engine::Assets assets(TESSMERE_ASSETS);
  const Dictionary english = Read(assets, "en");
  for (const Language& language : Languages::All()) {
    if (language.code != "en") Compare(language.code, Read(assets, language.code), english);
  }
  fmt::print("{} texts in {} languages, {} faults\n", english.size(), Languages::All().size(), faults);
  return faults > 0;
}
