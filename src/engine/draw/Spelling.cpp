#include "engine/draw/Spelling.h"

namespace engine {

char32_t NextLetter(std::string_view text, std::size_t& at) {
  const auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
  const unsigned first = byte(at++);
  const int more = first >= 0xf0 ? 3 : first >= 0xe0 ? 2 : first >= 0xc0 ? 1 : 0;
  char32_t letter = more == 3 ? first & 7 : more == 2 ? first & 15 : more == 1 ? first & 31 : first;
  for (int i = 0; i < more && (byte(at) & 0xc0) == 0x80; ++i) letter = letter << 6 | (byte(at++) & 63);
  return letter;
}

bool IsMark(char32_t c) {  // belongs to the letter before it
  return (c >= 0x300 && c < 0x370) || (c >= 0x591 && c <= 0x5c7 && c != 0x5be && c != 0x5c0 && c != 0x5c3) ||
         (c >= 0x64b && c <= 0x65f) || c == 0x670 || (c >= 0x900 && c <= 0x903) ||
         (c >= 0x93a && c <= 0x94f && c != 0x93d) || (c >= 0x962 && c <= 0x963) || c == 0xe31 ||
         (c >= 0xe33 && c <= 0xe3a) || (c >= 0xe47 && c <= 0xe4e) || c == 0x200d ||
         (c >= 0xfe00 && c <= 0xfe0f);
}

bool HasMark(std::string_view text) {
  for (std::size_t at = 0; at < text.size();) {
    if (IsMark(NextLetter(text, at))) return true;
  }
  return false;
}

void SkipLetter(std::string_view text, std::size_t& at) {
  constexpr char32_t kHalf = 0x94d;
  char32_t last = NextLetter(text, at);
  for (std::size_t next = at; next < text.size(); at = next) {
    const char32_t c = NextLetter(text, next);
    if (!IsMark(c) && last != kHalf) return;
    last = c;
  }
}

bool HasKana(std::string_view text) {
  for (std::size_t at = 0; at < text.size();) {
    if (const char32_t c = NextLetter(text, at); c >= 0x3040 && c < 0x3100) return true;
  }
  return false;
}

}  // namespace engine
