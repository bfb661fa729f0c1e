#include "engine/base/Json.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <unordered_map>
#include <utility>

#include "engine/base/Text.h"

namespace engine {
namespace {

constexpr std::size_t kLongestText = 64 << 20;
constexpr std::size_t kDeepest = 64;
constexpr std::size_t kFewMembers = 16;

template <class Real>
std::string WriteReal(Real number) {
  return std::isfinite(number) ? fmt::format("{}", number) : "0";  // JSON knows no infinity
}

void WriteText(std::string& out, std::string_view text) {
  out += '"';
  for (const char letter : text) {
    switch (letter) {
      case '"':
        out += "\\\"";
        break;
      case '\\':
        out += "\\\\";
        break;
      case '\n':
        out += "\\n";
        break;
      case '\r':
        out += "\\r";
        break;
      case '\t':
        out += "\\t";
        break;
      default:
        if (static_cast<unsigned char>(letter) < 0x20)
          out += fmt::format("\\u{:04x}", static_cast<int>(letter));
        else
          out += letter;
    }
  }
  out += '"';
}

void NewLine(std::string& out, int indent, int depth) {
  if (indent > 0) out.append(1, '\n').append(static_cast<std::size_t>(indent * depth), ' ');
}

// Of members with the same key the last one counts, in the place of the first.
void MergeRepeated(std::vector<JsonMember>& members) {
  std::unordered_map<std::string, std::size_t> places;
  std::size_t kept = 0;
  for (std::size_t i = 0; i < members.size(); ++i) {
    const auto [place, isNew] = places.emplace(members[i].key, kept);
    if (!isNew)
      members[place->second].value = std::move(members[i].value);
    else if (kept++ != i)
      members[kept - 1] = std::move(members[i]);
  }
  members.resize(kept);
}

bool HasRepeated(const std::vector<JsonMember>& members) {
  if (members.size() > kFewMembers) return true;  // let the merge find out
  for (std::size_t i = 0; i < members.size(); ++i)
    for (std::size_t k = i + 1; k < members.size(); ++k)
      if (members[i].key == members[k].key) return true;
  return false;
}

}  // namespace

// Builds a value from what the library reads piece by piece.
class JsonReader : public nlohmann::json_sax<nlohmann::json> {
 public:
  Json value;
  std::string error;
  std::size_t errorAt = 0;

  bool null() override { return Put({}); }
  bool boolean(bool flag) override { return Put(flag); }
  bool number_integer(number_integer_t number) override { return Put(number); }
  bool number_unsigned(number_unsigned_t number) override { return PutNumber(std::to_string(number)); }
  bool number_float(number_float_t, const string_t& text) override { return PutNumber(text); }
  bool string(string_t& text) override { return Put(std::move(text)); }
  bool binary(binary_t&) override { return false; }
  bool key(string_t& text) override {
    _keys.back() = std::move(text);
    return true;
  }
  bool start_object(std::size_t) override { return Open(Json::Object()); }
  bool start_array(std::size_t) override { return Open(Json::Array()); }
  bool end_object() override {
    auto& members = std::get<std::vector<JsonMember>>(_open.back()._value);
    if (HasRepeated(members)) MergeRepeated(members);
    return Close();
  }
  bool end_array() override { return Close(); }

  bool parse_error(std::size_t position, const std::string& token,
                   const nlohmann::detail::exception&) override {
    errorAt = position;
    error = token.empty() ? "unexpected end" : fmt::format("unexpected {}", token.substr(0, 40));
    return false;
  }

 private:
  bool Open(Json empty) {
    if (_open.size() >= kDeepest) {
      error = fmt::format("more than {} levels deep", kDeepest);
      return false;
    }
    _open.push_back(std::move(empty));
    _keys.emplace_back();
    return true;
  }

  bool Close() {
    Json closed = std::move(_open.back());
    _open.pop_back();
    _keys.pop_back();
    return Put(std::move(closed));
  }

  bool PutNumber(std::string text) {
    Json number;
    number._value = Json::Number{std::move(text)};
    return Put(std::move(number));
  }

  bool Put(Json item) {
    if (_open.empty())
      value = std::move(item);
    else if (auto* items = std::get_if<std::vector<Json>>(&_open.back()._value))
      items->push_back(std::move(item));
    else
      std::get<std::vector<JsonMember>>(_open.back()._value)
          .push_back({std::move(_keys.back()), std::move(item)});
    return true;
  }

  std::vector<Json> _open;
  std::vector<std::string> _keys;
};

Json::Json() = default;
Json::Json(const Json& other) = default;
Json::Json(Json&& other) noexcept = default;
Json& Json::operator=(const Json& other) = default;
Json& Json::operator=(Json&& other) noexcept = default;
Json::~Json() = default;

Json::Json(bool value) : _value(value) {}
Json::Json(std::string text) : _value(std::move(text)) {}
Json::Json(std::string_view text) : _value(std::string(text)) {}
Json::Json(const char* text) : _value(std::string(text)) {}
Json::Json(std::int64_t number) : _value(Number{std::to_string(number)}) {}
Json::Json(double number) : _value(Number{WriteReal(number)}) {}
Json::Json(float number) : _value(Number{WriteReal(number)}) {}

Json Json::Object() { return Object({}); }

Json Json::Object(std::vector<JsonMember> members) {
  Json json;
  json._value = std::move(members);
  return json;
}

Json Json::Array(std::vector<Json> items) {
  Json json;
  json._value = std::move(items);
  return json;
}

int Json::Int(int otherwise) const { return ToInt(Text(), otherwise); }
std::int64_t Json::Long(std::int64_t otherwise) const { return ToLong(Text(), otherwise); }
float Json::Float(float otherwise) const { return ToFloat(Text(), otherwise); }
double Json::Double(double otherwise) const { return ToDouble(Text(), otherwise); }

bool Json::Bool(bool otherwise) const {
  if (const bool* flag = std::get_if<bool>(&_value)) return *flag;
  const std::string text = Text();
  if (text == "true" || text == "True") return true;
  if (text == "false" || text == "False") return false;
  return ToDouble(text, otherwise ? 1 : 0) != 0;
}

std::string Json::Text(std::string_view otherwise) const {
  if (const auto* text = std::get_if<std::string>(&_value)) return *text;
  if (const auto* number = std::get_if<Number>(&_value)) return number->text;
  if (const bool* flag = std::get_if<bool>(&_value)) return *flag ? "true" : "false";
  return std::string(otherwise);
}

const Json& Json::operator[](std::string_view key) const {
  static const Json none;
  for (const JsonMember& member : Members())
    if (member.key == key) return member.value;
  return none;
}

const Json& Json::operator[](std::size_t index) const {
  static const Json none;
  return index < Items().size() ? Items()[index] : none;
}

bool Json::Has(std::string_view key) const {
  return std::any_of(Members().begin(), Members().end(), [&](const JsonMember& m) { return m.key == key; });
}

std::size_t Json::Size() const { return Items().size() + Members().size(); }

const std::vector<Json>& Json::Items() const {
  static const std::vector<Json> none;
  const auto* items = std::get_if<std::vector<Json>>(&_value);
  return items ? *items : none;
}

const std::vector<JsonMember>& Json::Members() const {
  static const std::vector<JsonMember> none;
  const auto* members = std::get_if<std::vector<JsonMember>>(&_value);
  return members ? *members : none;
}

Json& Json::Set(std::string_view key, Json value) {
  Edit(key) = std::move(value);
  return *this;
}

Json& Json::Edit(std::string_view key) {
  if (!IsObject()) _value = std::vector<JsonMember>();
  auto& members = std::get<std::vector<JsonMember>>(_value);
  const auto found =
      std::find_if(members.begin(), members.end(), [&](const JsonMember& m) { return m.key == key; });
  if (found != members.end()) return found->value;
  return members.emplace_back(JsonMember{std::string(key), {}}).value;
}

Json& Json::Add(Json item) {
  if (!IsArray()) _value = std::vector<Json>();
  std::get<std::vector<Json>>(_value).push_back(std::move(item));
  return *this;
}

void Json::Remove(std::string_view key) {
  if (auto* members = std::get_if<std::vector<JsonMember>>(&_value))
    std::erase_if(*members, [&](const JsonMember& m) { return m.key == key; });
}

std::vector<Json> Json::TakeItems() {
  auto* items = std::get_if<std::vector<Json>>(&_value);
  return items ? std::exchange(*items, {}) : std::vector<Json>();
}

bool Json::operator==(const Json& other) const { return Write() == other.Write(); }

std::string Json::Write(int indent) const {
  std::string out;
  WriteTo(out, indent, 0);
  return out;
}

void Json::WriteTo(std::string& out, int indent, int depth) const {
  if (IsNull()) {
    out += "null";
  } else if (IsText()) {
    WriteText(out, std::get<std::string>(_value));
  } else if (!IsArray() && !IsObject()) {
    out += Text();
  } else {
    out += IsArray() ? '[' : '{';
    bool first = true;
    const auto next = [&] {
      if (!std::exchange(first, false)) out += ',';
      NewLine(out, indent, depth + 1);
    };
    for (const Json& item : Items()) {
      next();
      item.WriteTo(out, indent, depth + 1);
    }
    for (const JsonMember& member : Members()) {
      next();
      WriteText(out, member.key);
      out += indent > 0 ? ": " : ":";
      member.value.WriteTo(out, indent, depth + 1);
    }
    if (!first) NewLine(out, indent, depth);
    out += IsArray() ? ']' : '}';
  }
}

Json Json::Parse(std::string_view text) { return TryParse(text).value; }

JsonResult Json::TryParse(std::string_view text) {
  if (text.size() > kLongestText) return {{}, "the text is too long"};
  JsonReader reader;
  if (nlohmann::json::sax_parse(text, &reader)) return {std::move(reader.value), ""};
  const std::string_view read = text.substr(0, reader.errorAt > 0 ? reader.errorAt - 1 : 0);
  const auto line = std::count(read.begin(), read.end(), '\n') + 1;
  const std::size_t lineStart = read.rfind('\n') + 1;  // 0 on the first line
  return {{}, fmt::format("line {}, column {}: {}", line, read.size() - lineStart + 1, reader.error)};
}

}  // namespace engine
