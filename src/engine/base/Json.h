#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

namespace engine {

struct JsonMember;
struct JsonResult;

// A JSON value. Objects keep the order of their members and numbers the text they were written with.
//
// Reading never fails: what is missing or of another kind reads as the value given for that case, and a
// number and its text are one and the same, so json["levels"][3]["moves"].Int(20) is all it takes.
class Json {
 public:
  Json();  // null
  Json(bool value);
  template <class T, std::enable_if_t<std::is_integral_v<T>, int> = 0>
  Json(T number) : Json(static_cast<std::int64_t>(number)) {}
  Json(std::int64_t number);
  Json(double number);
  Json(float number);
  Json(std::string text);
  Json(std::string_view text);
  Json(const char* text);

  Json(const Json& other);
  Json(Json&& other) noexcept;
  Json& operator=(const Json& other);
  Json& operator=(Json&& other) noexcept;
  ~Json();

  static Json Object();
  static Json Object(std::vector<JsonMember> members);
  static Json Array(std::vector<Json> items = {});

  bool IsNull() const { return std::holds_alternative<std::monostate>(_value); }
  bool IsBool() const { return std::holds_alternative<bool>(_value); }
  bool IsNumber() const { return std::holds_alternative<Number>(_value); }
  bool IsText() const { return std::holds_alternative<std::string>(_value); }
  bool IsArray() const { return std::holds_alternative<std::vector<Json>>(_value); }
  bool IsObject() const { return std::holds_alternative<std::vector<JsonMember>>(_value); }

  int Int(int otherwise = 0) const;
  std::int64_t Long(std::int64_t otherwise = 0) const;
  float Float(float otherwise = 0) const;
  double Double(double otherwise = 0) const;
  bool Bool(bool otherwise = false) const;
  std::string Text(std::string_view otherwise = "") const;

  // A member or an item; null if it is missing. Keys are searched one after the other, so walk through the
  // Members() of a large object instead.
  const Json& operator[](std::string_view key) const;
  const Json& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
  const Json& operator[](std::size_t index) const;
  const Json& operator[](int index) const { return (*this)[static_cast<std::size_t>(index)]; }
  bool Has(std::string_view key) const;
  std::size_t Size() const;  // items or members

  const std::vector<Json>& Items() const;          // none unless an array
  const std::vector<JsonMember>& Members() const;  // none unless an object

  // Set and Add turn a value of another kind into an object or an array, and answer it for the next call.
  Json& Set(std::string_view key, Json value);
  Json& Add(Json item);
  Json& Edit(std::string_view key);  // the member itself, for changes below it; made if missing
  void Remove(std::string_view key);
  std::vector<Json> TakeItems();  // which leaves an empty array

  bool operator==(const Json& other) const;

  std::string Write(int indent = 0) const;  // on one line without blanks, unless there is an indent

  // Null for a text that is no JSON; TryParse says why.
  static Json Parse(std::string_view text);
  static JsonResult TryParse(std::string_view text);

 private:
  struct Number {
    std::string text;
  };
  friend class JsonReader;
  void WriteTo(std::string& out, int indent, int depth) const;

  std::variant<std::monostate, bool, Number, std::string, std::vector<Json>, std::vector<JsonMember>> _value;
};

struct JsonMember {
  std::string key;
  Json value;
};

struct JsonResult {
  Json value;
  std::string error;  // "line 3, column 14: ..."; empty when all went well

  explicit operator bool() const { return error.empty(); }
};

}  // namespace engine
