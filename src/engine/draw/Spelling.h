#pragma once

#include <string_view>

// The letters of a text, one after the other, and what they are to each other in any script.
namespace engine {

char32_t NextLetter(std::string_view text, std::size_t& at);

// With its marks, and with what a Hindi half letter is bound to.
void SkipLetter(std::string_view text, std::size_t& at);

bool IsMark(char32_t c);  // belongs to the letter before it
bool HasMark(std::string_view text);
bool HasKana(std::string_view text);  // is Japanese, then

inline bool IsOneOf(std::u32string_view signs, char32_t c) { return signs.find(c) != signs.npos; }

}  // namespace engine
