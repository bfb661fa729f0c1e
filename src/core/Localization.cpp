#include "core/Localization.h"

#include "core/ByteReader.h"
#include "core/Languages.h"
#include "core/LocalizationManager.h"
#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/Store.h"
#include "engine/World.h"

namespace {

struct Texts {
  std::string language;  // empty before the first look-up
  ByteReader::Dictionary all;
};

const engine::WorldValue<Texts> current;

// A language without a file keeps the texts of the last one.
void Load(std::string_view code) {
  current.get().language = code;
  engine::store().SetText("Language", code);
  const std::optional<std::string> file = engine::assets().Text("LanguageConf/" + std::string(code));
  if (file) current.get().all = ByteReader(*file).ReadDictionary();
}

void LoadChosenLanguage() {
  const std::string chosen = engine::store().GetText("Language");
  Load(Languages::Knows(chosen) ? chosen : Languages::OfDevice().code);
}

}  // namespace

std::string Localization::Get(std::string_view key) {
  std::string name(key);
  if (!key.starts_with("IDS_")) return name;
  if (current.get().language.empty()) LoadChosenLanguage();
  const ByteReader::Dictionary& texts = current.get().all;
  auto found = texts.find(name + " Mobile");
  if (found == texts.end()) found = texts.find(key);
  return found == texts.end() ? name : found->second;
}

void Localization::SwitchLanguage(std::string_view lan) {
  if (!Languages::Knows(lan)) return engine::Log::Error("There is no language {}", lan);
  Load(lan);
  LocalizationManager::OnLocalize.get().Call("Localization", "OnLocalize");
}
