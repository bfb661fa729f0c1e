#include "core/text/Localization.h"

#include "core/text/ByteReader.h"
#include "core/text/Languages.h"
#include "core/text/LocalizationManager.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/files/Assets.h"
#include "engine/files/Store.h"
#include "engine/scene/Missing.h"

namespace {

struct Texts {
  std::string language;  // empty before the first look-up
  ByteReader::Dictionary all;
};

const engine::WorldValue<Texts> current;

// A language without a file keeps the texts of the last one.
void Load(std::string_view code) {
  current->language = code;
  engine::store().SetText("Language", code);
  const std::optional<std::string> file = engine::assets().Text("LanguageConf/" + std::string(code));
  if (file) current->all = ByteReader(*file).ReadDictionary();
}

}  // namespace

std::string Localization::Get(std::string_view key) {
  std::string name(key);
  if (!key.starts_with("IDS_")) return name;
  Language();  // the first text of all chooses one
  const ByteReader::Dictionary& texts = current->all;
  auto found = texts.find(name + " Mobile");
  if (found == texts.end()) found = texts.find(key);
  if (found != texts.end()) return found->second;
  engine::Missing::Note(engine::Missing::Kind::Text, key);
  return name;
}

std::string_view Localization::Language() {
  if (current->language.empty()) {
    const std::string chosen = engine::store().GetText("Language");
    Load(Languages::Knows(chosen) ? chosen : Languages::OfDevice().code);
  }
  return current->language;
}

void Localization::SwitchLanguage(std::string_view lan) {
  if (!Languages::Knows(lan)) return engine::Log::Error("There is no language {}", lan);
  Load(lan);
  engine::store().Flush();
  LocalizationManager::OnLocalize.get().Call("Localization", "OnLocalize");
}
