#include "board/AiManager.h"

#include "engine/World.h"
#include "engine/files/Store.h"
#include "state/Service.h"
#include "state/config/Configure.h"

namespace {

// Where a setting is stored. The kind "special pieces" has been stored under two names, so both are written.
struct Setting {
  std::string AiManager::*field;
  std::string_view key;
  std::string_view otherKey{};
};

constexpr Setting kSettings[] = {
    {&AiManager::LevelStart, "level_start"},
    {&AiManager::LevelEnd, "level_end"},
    {&AiManager::LevelLoop, "level_looptimes"},
    {&AiManager::LevelFail, "level_failtimes"},
    {&AiManager::MatchType1, "line_5_priority"},
    {&AiManager::MatchType2, "angle_5_priority"},
    {&AiManager::MatchType3, "line_4_priority"},
    {&AiManager::MatchType4, "effect_neighbor_priority"},
    {&AiManager::MatchType5, "effect_swap_priority", "effect_alone_priority"},
    {&AiManager::MatchType6, "line_3_priority"},
    {&AiManager::MatchTypeFind1, "line_5_find"},
    {&AiManager::MatchTypeFind2, "angle_5_find"},
    {&AiManager::MatchTypeFind3, "line_4_find"},
    {&AiManager::MatchTypeFind4, "effect_neighbor_find"},
    {&AiManager::MatchTypeFind5, "effect_swap_find", "effect_alone_find"},
    {&AiManager::MatchTypeFind6, "line_3_find"},
    {&AiManager::ThresholdN, "thresholdN"},
    {&AiManager::ThresholdM, "thresholdM"},
    {&AiManager::ThresholdFind, "thresholdFind"},
};
constexpr std::string_view kTimeKey =
    "level_Timetimes";  // written, but each run begins with the built-in one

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
  for (const Setting& setting : kSettings)
    this->*setting.field = ReadString("", setting.key, this->*setting.field);
}

std::string AiManager::ReadString(std::string_view, std::string_view Ident, std::string_view Default) const {
  return engine::store().GetText(Ident, Default);
}

void AiManager::WriteString(std::string_view, std::string_view Ident, std::string_view Value) {
  engine::store().SetText(Ident, Value);
  if (Ident == kTimeKey) LevelTime = Value;
  for (const Setting& setting : kSettings) {
    if (Ident != setting.key && (setting.otherKey.empty() || Ident != setting.otherKey)) continue;
    this->*setting.field = Value;
    engine::store().SetText(setting.key, Value);
    if (!setting.otherKey.empty()) engine::store().SetText(setting.otherKey, Value);
  }
}
