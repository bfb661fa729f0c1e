#include "board/AiManager.h"

#include "engine/World.h"
#include "engine/files/Store.h"
#include "state/Service.h"
#include "state/config/Configure.h"

namespace {

// Where a setting is stored. The kind "special pieces" may stand under an older key.
struct Stored {
  std::string AiManager::* field;
  std::string_view key;
  std::string_view olderKey{};
};

constexpr Stored kSettings[] = {
    {&AiManager::LevelStart, "level_start"},
    {&AiManager::LevelEnd, "level_end"},
    {&AiManager::LevelLoop, "level_looptimes"},
    {&AiManager::LevelFail, "level_failtimes"},
    {&AiManager::LevelTime, "level_Timetimes"},
    {&AiManager::MatchType1, "line_5_priority"},
    {&AiManager::MatchType2, "angle_5_priority"},
    {&AiManager::MatchType3, "line_4_priority"},
    {&AiManager::MatchType4, "effect_neighbor_priority"},
    {&AiManager::MatchType5, "effect_alone_priority", "effect_swap_priority"},
    {&AiManager::MatchType6, "line_3_priority"},
    {&AiManager::MatchTypeFind1, "line_5_find"},
    {&AiManager::MatchTypeFind2, "angle_5_find"},
    {&AiManager::MatchTypeFind3, "line_4_find"},
    {&AiManager::MatchTypeFind4, "effect_neighbor_find"},
    {&AiManager::MatchTypeFind5, "effect_alone_find", "effect_swap_find"},
    {&AiManager::MatchTypeFind6, "line_3_find"},
    {&AiManager::ThresholdN, "thresholdN"},
    {&AiManager::ThresholdM, "thresholdM"},
    {&AiManager::ThresholdFind, "thresholdFind"},
};

}  // namespace

Ref<AiManager> AiManager::instance() {
  static constexpr Current<AiManager> kept;
  if (kept) return kept;
  Ref<AiManager> made = MakeService<AiManager>(Configure::AiManager());
  kept = made.get();
  if (made) made->initData();
  return made;
}

void AiManager::initData() {
  for (const Stored& setting : kSettings) {
    std::string& value = this->*setting.field;
    if (!setting.olderKey.empty()) value = ReadString("", setting.olderKey, value);
    value = ReadString("", setting.key, value);
  }
}

std::string AiManager::Setting(std::string_view Ident) const {
  for (const Stored& setting : kSettings) {
    if (Ident == setting.key) return this->*setting.field;
  }
  return {};
}

std::string AiManager::ReadString(std::string_view, std::string_view Ident, std::string_view Default) const {
  return engine::store().GetText(Ident, Default);
}

void AiManager::WriteString(std::string_view, std::string_view Ident, std::string_view Value) {
  engine::store().SetText(Ident, Value);
  for (const Stored& setting : kSettings) {
    if (Ident == setting.key) this->*setting.field = Value;
  }
}
