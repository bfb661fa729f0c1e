#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Text.h"
#include "engine/ui/Text.h"

// A label in the player's language. It shows the text of its key, and another language changes it at once,
// with letters and a size that suit it. Build one with AddLabel, which knows the letters of all languages.
class LocalizationText : public engine::Text {
 public:
  std::string KeyString;
  bool IsOpenLocalize = true;  // off: it shows the `text` that somebody writes, which it ignores otherwise

  // The key's text, with values in its places: `label->Say("IDS_LEVEL", 12)`.
  template <class... Values>
  void Say(std::string_view key, const Values&... values) {
    SetKey(key, {engine::TextArg(values).Write("")...});
  }

  using Font = std::optional<engine::Letters>;
  Font CommonFont, CustomFont, FanTiFont, RussiaFont, VietnameseFont;
  Font IndonesianFont, TurkishFont, ThaiFont, JapaneseFont, KoreanFont;

  // 0: the language has none of its own, and takes the first.
  int FontSizeReal = 0, FontSizeCN = 0, FontSizeTCN = 0, FontSizeEN = 0, FontSizeRussia = 0;
  int FontSizeGermany = 0, FontSizeFrance = 0, FontSizeItaly = 0, FontSizeSpain = 0, FontSizePortugal = 0;
  int FontSizeVietnamese = 0, FontSizePolish = 0, FontSizeJapanese = 0, FontSizeKorean = 0;
  int FontSizeIndonesian = 0, FontSizeTurkish = 0, FontSizeThai = 0, FontSizeHi = 0;

  const std::string& Shown() const override;
  void OnLocalize();
  void UpdateFontSize();

 protected:
  void Activated() override;
  void Deactivated() override;

 private:
  void SetKey(std::string_view key, std::vector<std::string> values);

  std::vector<std::string> _values;
  mutable std::string _shown;
};
