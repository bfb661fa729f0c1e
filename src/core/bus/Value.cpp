#include "core/bus/Value.h"

#include "engine/base/Text.h"

int Value::Int(int otherwise) const {
  if (const int* number = std::get_if<int>(&_value)) return *number;
  if (const bool* flag = std::get_if<bool>(&_value)) return *flag;
  if (const float* number = std::get_if<float>(&_value)) return static_cast<int>(*number);
  if (const std::string* text = std::get_if<std::string>(&_value)) return engine::ToInt(*text, otherwise);
  return otherwise;
}

float Value::Float(float otherwise) const {
  if (const float* number = std::get_if<float>(&_value)) return *number;
  if (const std::string* text = std::get_if<std::string>(&_value)) return engine::ToFloat(*text, otherwise);
  return std::holds_alternative<int>(_value) ? static_cast<float>(Int()) : otherwise;
}

bool Value::Bool() const { return Int() != 0; }

std::string Value::Text() const {
  if (const std::string* text = std::get_if<std::string>(&_value)) return *text;
  if (const int* number = std::get_if<int>(&_value)) return std::to_string(*number);
  if (const float* number = std::get_if<float>(&_value)) return engine::TextArg(*number).Write("");
  if (const bool* flag = std::get_if<bool>(&_value)) return *flag ? "true" : "false";
  return {};
}

engine::Vec3 Value::Position() const {
  const engine::Vec3* position = std::get_if<engine::Vec3>(&_value);
  return position ? *position : engine::Vec3{};
}

const Value::List& Value::Items() const {
  static const List none;
  const List* items = std::get_if<List>(&_value);
  return items ? *items : none;
}

const Value& Value::operator[](std::size_t i) const {
  static const Value none;
  if (const List* items = std::get_if<List>(&_value)) return i < items->size() ? (*items)[i] : none;
  return i == 0 ? *this : none;
}

bool Value::operator==(const Value& other) const { return _value == other._value; }
