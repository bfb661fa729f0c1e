#include "levels/LevelValues.h"

#include <charconv>

using engine::Json;

namespace level_values {

int WholeOfText(std::string_view text) {
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) Refuse("{} is no whole number", text);
  return number;
}

int Whole(const Json& value) { return WholeOfText(value.Write()); }

float Number(const Json& value) {
  if (!value.IsNumber()) Refuse("{} is no number", value.Write());
  return value.Float();
}

bool Flag(const Json& value) {
  if (!value.IsBool()) Refuse("{} is neither true nor false", value.Write());
  return value.Bool();
}

std::string Text(const Json& value) {
  if (!value.IsText()) Refuse("{} is no text", value.Write());
  return value.Text();
}

std::vector<std::string_view> Words(std::string_view text) {
  std::vector<std::string_view> words;
  for (std::size_t start = text.find_first_not_of(' '); start != text.npos;) {
    const std::size_t end = text.find(' ', start);
    words.push_back(text.substr(start, end - start));
    start = text.find_first_not_of(' ', end);
  }
  return words;
}

}  // namespace level_values
