#pragma once

#include <fmt/format.h>

#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Json.h"

// The values of a level file, taken as they are written and in no other way. What doesn't fit is thrown.
namespace level_values {

template <class... Values>
[[noreturn]] void Refuse(fmt::format_string<Values...> text, Values&&... values) {
  throw std::runtime_error(fmt::format(text, std::forward<Values>(values)...));
}

int WholeOfText(std::string_view text);
int Whole(const engine::Json& value);
float Number(const engine::Json& value);
bool Flag(const engine::Json& value);
std::string Text(const engine::Json& value);
std::vector<std::string_view> Words(std::string_view text);

template <class Read>
auto ListOf(const engine::Json& value, Read read) {
  if (!value.IsArray()) Refuse("{} is no list", value.Write());
  std::vector<std::invoke_result_t<Read, const engine::Json&>> list;
  for (const engine::Json& item : value.Items()) list.push_back(read(item));
  return list;
}

// Puts the name of the place in front of what goes wrong there.
template <class Read>
auto At(std::string_view place, Read read) {
  try {
    return read();
  } catch (const std::runtime_error& error) {
    Refuse("{}: {}", place, error.what());
  }
}

}  // namespace level_values
