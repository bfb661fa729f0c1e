#include "core/text/Languages.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/device/Device.h"

namespace {

constexpr Language kLanguages[] = {
    {"en", "English", "en"},
    {"Russia", "Russian", "ru"},
    {"zh-Hans", "ChineseSimplified", "zh-Hans"},
    {"Tzh-Hans", "ChineseTraditional", "zh-Hant"},
    {"Germany", "German", "de"},
    {"France", "French", "fr"},
    {"Italy", "Italian", "it"},
    {"Spain", "Spanish", "es"},
    {"Portugal", "Portuguese", "pt"},
    {"Vietnamese", "Vietnamese", "vi"},
    {"Polish", "Polish", "pl"},
    {"Japanese", "Japanese", "ja"},
    {"Korean", "Korean", "ko"},
    {"Indonesian", "Indonesian", "id"},
    {"Turkish", "Turkish", "tr"},
    {"Thai", "Thai", "th"},
    {"Ukrainian", "Ukrainian", "uk"},
    {"hi", "Hindi", "hi"},
};

}  // namespace

std::span<const Language> Languages::All() { return kLanguages; }

bool Languages::Knows(std::string_view code) {
  return std::ranges::count(kLanguages, code, &Language::code) > 0;
}

const Language& Languages::OfDevice() {
  for (const std::string& language : engine::device().languages) {
    const auto* found = std::ranges::find(kLanguages, language, &Language::device);
    if (found != std::end(kLanguages)) return *found;
  }
  return kLanguages[0];
}
