#include "core/text/LocalizationText.h"

#include <algorithm>

#include "core/text/Localization.h"
#include "core/text/LocalizationManager.h"

namespace {

using Label = LocalizationText;

struct LanguageLetters {
  std::string_view language;
  Label::Font Label::* font;
  int Label::* size;
};
constexpr LanguageLetters kLetters[] = {
    {"en", &Label::CommonFont, &Label::FontSizeEN},
    {"Russia", &Label::RussiaFont, &Label::FontSizeRussia},
    {"zh-Hans", &Label::CustomFont, &Label::FontSizeCN},
    {"Tzh-Hans", &Label::FanTiFont, &Label::FontSizeTCN},
    {"Germany", &Label::CommonFont, &Label::FontSizeGermany},
    {"France", &Label::CommonFont, &Label::FontSizeFrance},
    {"Italy", &Label::CommonFont, &Label::FontSizeItaly},
    {"Spain", &Label::CommonFont, &Label::FontSizeSpain},
    {"Portugal", &Label::CommonFont, &Label::FontSizePortugal},
    {"Vietnamese", &Label::VietnameseFont, &Label::FontSizeVietnamese},
    {"Polish", &Label::CommonFont, &Label::FontSizePolish},
    {"Japanese", &Label::JapaneseFont, &Label::FontSizeJapanese},
    {"Korean", &Label::KoreanFont, &Label::FontSizeKorean},
    {"Indonesian", &Label::IndonesianFont, &Label::FontSizeIndonesian},
    {"Turkish", &Label::TurkishFont, &Label::FontSizeTurkish},
    {"Thai", &Label::ThaiFont, &Label::FontSizeThai},
    {"Ukrainian", &Label::RussiaFont, &Label::FontSizeRussia},
    {"hi", &Label::CommonFont, &Label::FontSizeHi},
};

}  // namespace

void LocalizationText::SetKey(std::string_view key, std::vector<std::string> values) {
  KeyString = key;
  _values = std::move(values);
  IsOpenLocalize = true;
  text = Shown();
}

const std::string& LocalizationText::Shown() const {
  if (!IsOpenLocalize) return text;
  _shown = Localization::Get(KeyString);
  if (!_values.empty()) _shown = engine::Fill(_shown, {_values.begin(), _values.end()});
  return _shown;
}

void LocalizationText::OnLocalize() {
  if (IsOpenLocalize) text = Shown();
  UpdateFontSize();
}

void LocalizationText::UpdateFontSize() {
  const auto* found = std::ranges::find(kLetters, Localization::Language(), &LanguageLetters::language);
  const LanguageLetters& row = found == std::end(kLetters) ? kLetters[0] : *found;
  if (const Font font = this->*row.font ? this->*row.font : CommonFont) style.letters = *font;
  if (const int size = this->*row.size ? this->*row.size : FontSizeReal)
    style.size = static_cast<float>(size);
}

// Hidden ones catch up when they are shown.
void LocalizationText::Activated() {
  OnLocalize();
  LocalizationManager::OnLocalize->Add(this, &LocalizationText::OnLocalize);
}

void LocalizationText::Deactivated() { LocalizationManager::OnLocalize->Remove(this); }
