#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Ref.h"

// A value whose kind is known only while the game runs: what an event carries, and a cell of a designer
// table. Reading never fails: a number and its text are one and the same, and what cannot be read is the
// other value.
class Value {
 public:
  using List = std::vector<Value>;

  Value() = default;
  Value(bool value) : _value(value) {}
  template <class T>
    requires((std::is_integral_v<T> && !std::is_same_v<T, bool>) || std::is_enum_v<T>)
  Value(T value) : _value(static_cast<int>(value)) {}
  Value(float value) : _value(value) {}
  Value(double value) : _value(static_cast<float>(value)) {}
  Value(std::string value) : _value(std::move(value)) {}
  Value(std::string_view value) : _value(std::string(value)) {}
  Value(const char* value) : _value(std::string(value)) {}
  Value(engine::Vec3 value) : _value(value) {}
  Value(List value) : _value(std::move(value)) {}
  // A scene object or a component; it reads as none once that has gone.
  template <class T>
  Value(const engine::Ref<T>& target) : _value(engine::Ref<engine::Referable>(target)) {}
  // A record that several listeners share.
  template <class T>
  Value(std::shared_ptr<T> record) : _value(Shared{std::move(record), &typeid(T)}) {}

  bool IsNone() const { return std::holds_alternative<std::monostate>(_value); }
  bool IsText() const { return std::holds_alternative<std::string>(_value); }
  bool IsList() const { return std::holds_alternative<List>(_value); }

  int Int(int otherwise = 0) const;
  float Float(float otherwise = 0) const;
  bool Bool() const;
  std::string Text() const;
  engine::Vec3 Position() const;

  const List& Items() const;  // none unless a list
  const Value& operator[](
      std::size_t i) const;  // none past the end; a value that is no list is its own first item

  template <class T>
  engine::Ref<T> Object() const {
    const auto* target = std::get_if<engine::Ref<engine::Referable>>(&_value);
    return target && *target ? engine::Ref<T>(dynamic_cast<T*>(target->get()), target->token()) : nullptr;
  }
  template <class T>
  std::shared_ptr<T> Record() const {
    const auto* shared = std::get_if<Shared>(&_value);
    return shared && *shared->type == typeid(T) ? std::static_pointer_cast<T>(shared->record) : nullptr;
  }

  bool operator==(const Value& other) const;

 private:
  struct Shared {
    std::shared_ptr<void> record;
    const std::type_info* type;
    bool operator==(const Shared& other) const { return record == other.record; }
  };

  std::variant<std::monostate, bool, int, float, std::string, engine::Vec3, List,
               engine::Ref<engine::Referable>, Shared>
      _value;
};

// A row of a designer table: readers know its cells by their position.
using Row = Value::List;
// Rows by their name, in the order of the file.
using NamedRows = std::vector<std::pair<std::string, Row>>;
