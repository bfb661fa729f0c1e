#pragma once

#include <string>
#include <string_view>

// What the game says, in the player's language. Each language is a file in assets/LanguageConf.
struct Localization {
  // The text of a key that begins with "IDS_". Anything else, and a key without a text, comes back as it is.
  static std::string Get(std::string_view key);
  static std::string_view Language();                // its code
  static void SwitchLanguage(std::string_view lan);  // one of Languages::All()
};
