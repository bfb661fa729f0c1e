#include "engine/base/Text.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <optional>

namespace engine {
namespace {

constexpr int kWidestNumber = 64;

// The digits that "00", "D2" or "d2" ask for.
int DigitsOf(std::string_view form) {
  if (!form.empty() && (form[0] == 'D' || form[0] == 'd'))
    return std::clamp(ToInt(form.substr(1)), 0, kWidestNumber);
  if (form.find_first_not_of('0') == std::string_view::npos)
    return static_cast<int>(std::min<std::size_t>(form.size(), kWidestNumber));
  return 0;
}

template <class T>
std::optional<T> Read(std::string_view text) {
  text = Trim(text);
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  T value{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  return value;
}

std::optional<double> ReadReal(std::string_view text) {
  const auto value = Read<double>(text);
  return value && std::isfinite(*value) ? value : std::nullopt;
}

// "1e3" and "12.0" are whole numbers too.
template <class T>
T ReadWhole(std::string_view text, T otherwise) {
  if (const auto whole = Read<T>(text)) return *whole;
  const auto real = ReadReal(text);
  const double limit = std::ldexp(1.0, std::numeric_limits<T>::digits);
  if (!real || *real != std::trunc(*real) || *real < -limit || *real >= limit) return otherwise;
  return static_cast<T>(*real);
}

// How many bytes the well-formed character at the start takes; 0 if there is none.
std::size_t CharacterLength(std::string_view text) {
  const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
  const unsigned char first = byte(0);
  if (first < 0x80) return 1;
  const std::size_t length = first >= 0xC2 && first < 0xE0 ? 2 : first >= 0xE0 && first < 0xF0 ? 3 : 4;
  if (first < 0xC2 || first > 0xF4 || text.size() < length) return 0;
  for (std::size_t i = 1; i < length; ++i)
    if ((byte(i) & 0xC0) != 0x80) return 0;
  const bool tooLong = (first == 0xE0 && byte(1) < 0xA0) || (first == 0xF0 && byte(1) < 0x90);
  const bool outside = (first == 0xED && byte(1) > 0x9F) || (first == 0xF4 && byte(1) > 0x8F);
  return tooLong || outside ? 0 : length;
}

}  // namespace

std::string TextArg::Write(std::string_view form) const {
  const int digits = DigitsOf(form);
  const int width = digits + (_whole < 0 || _real < 0 ? 1 : 0);
  switch (_kind) {
    case Kind::Text:
      return std::string(_text);
    case Kind::Whole:
      return fmt::format("{:0{}}", _whole, width);
    case Kind::ShortReal:
      if (digits == 0) return fmt::format("{}", static_cast<float>(_real));
      [[fallthrough]];
    case Kind::Real:
      return digits == 0 ? fmt::format("{}", _real) : fmt::format("{:0{}.0f}", _real, width);
  }
  return {};
}

std::string Fill(std::string_view pattern, const std::vector<TextArg>& values) {
  std::string filled;
  filled.reserve(pattern.size() + 16);
  while (!pattern.empty()) {
    const std::size_t open = std::min(pattern.find('{'), pattern.size());
    filled += pattern.substr(0, open);
    pattern.remove_prefix(open);
    const std::size_t close = pattern.find('}');
    if (close == std::string_view::npos) break;
    const std::string_view place = pattern.substr(1, close - 1);
    const std::size_t colon = std::min(place.find(':'), place.size());
    const int index = ToInt(place.substr(0, colon), -1);
    if (index < 0 || static_cast<std::size_t>(index) >= values.size()) {
      filled += '{';
      pattern.remove_prefix(1);
      continue;
    }
    filled +=
        values[static_cast<std::size_t>(index)].Write(colon < place.size() ? place.substr(colon + 1) : "");
    pattern.remove_prefix(close + 1);
  }
  return filled += pattern;
}

std::string Grouped(int number) {
  std::string text = std::to_string(number);
  const int first = number < 0 ? 1 : 0;
  for (int i = static_cast<int>(text.size()) - 3; i > first; i -= 3) text.insert(i, " ");
  return text;
}

int ToInt(std::string_view text, int otherwise) { return ReadWhole(text, otherwise); }
std::int64_t ToLong(std::string_view text, std::int64_t otherwise) { return ReadWhole(text, otherwise); }
double ToDouble(std::string_view text, double otherwise) { return ReadReal(text).value_or(otherwise); }

float ToFloat(std::string_view text, float otherwise) {
  const auto value = Read<float>(text);
  return value && std::isfinite(*value) ? *value : otherwise;
}

std::string_view Trim(std::string_view text) {
  constexpr std::string_view kBlanks = " \t\r\n";
  const std::size_t first = text.find_first_not_of(kBlanks);
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  for (;;) {
    const std::size_t end = text.find(separator);
    parts.emplace_back(text.substr(0, end));
    if (end == std::string_view::npos) return parts;
    text.remove_prefix(end + 1);
  }
}

bool RepairUtf8(std::string& text) {
  std::string repaired;
  std::size_t copied = 0;
  for (std::size_t at = 0; at < text.size();) {
    const std::size_t length = CharacterLength(std::string_view(text).substr(at));
    if (length > 0) {
      at += length;
      continue;
    }
    repaired.append(text, copied, at - copied).append("\xEF\xBF\xBD");
    copied = ++at;
  }
  if (copied == 0) return false;
  text = repaired.append(text, copied);
  return true;
}

}  // namespace engine
