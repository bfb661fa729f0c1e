#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

// A value that fills a place such as "{0}" in a text: a number or another text.
class TextArg {
 public:
  template <class T, std::enable_if_t<std::is_integral_v<T>, int> = 0>
  TextArg(T number) : _kind(Kind::Whole), _whole(static_cast<std::int64_t>(number)) {}
  TextArg(double number) : _kind(Kind::Real), _real(number) {}
  TextArg(float number) : _kind(Kind::ShortReal), _real(number) {}
  TextArg(std::string_view text) : _text(text) {}
  TextArg(const std::string& text) : _text(text) {}
  TextArg(const char* text) : _text(text) {}

  // The form is what follows the colon of a place: "00" and "D2" pad a whole number with zeros.
  std::string Write(std::string_view form) const;

 private:
  enum class Kind { Text, Whole, ShortReal, Real };
  Kind _kind = Kind::Text;
  std::int64_t _whole = 0;
  double _real = 0;
  std::string_view _text;
};

// Fills the places "{0}" and "{1:00}" of a text that is only known while the game runs, such as a
// translation. A place without a value stays as it is written, so that a translator sees the slip.
std::string Fill(std::string_view pattern, const std::vector<TextArg>& values);

template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
  return Fill(pattern, {TextArg(values)...});
}

// Writes 3240 as "3 240", so that a large number is read at a glance.
std::string Grouped(int number);

// Numbers as people and old files write them: " 12 ", "+3", "1e3". Anything else gives the other value.
int ToInt(std::string_view text, int otherwise = 0);
std::int64_t ToLong(std::string_view text, std::int64_t otherwise = 0);
float ToFloat(std::string_view text, float otherwise = 0);
double ToDouble(std::string_view text, double otherwise = 0);

std::string_view Trim(std::string_view text);

// "3#5:7#1" at ':' gives "3#5" and "7#1". Empty parts are kept; an empty text has one.
std::vector<std::string> Split(std::string_view text, char separator);

// Puts U+FFFD in place of bytes that are not UTF-8, and answers whether there were any.
bool RepairUtf8(std::string& text);

}  // namespace engine
