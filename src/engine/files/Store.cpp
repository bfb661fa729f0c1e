#include "engine/files/Store.h"

#include <fmt/format.h>
#include <zlib.h>

#include <charconv>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/files/OnceSaved.h"

// The file is made to be read: a line for each value, with its kind, key and value, and a checksum at the
// end.
//
//   int     player_coin  250
//   text    Language     en
//   checksum 7f3a90c2

namespace engine {
namespace {

constexpr std::string_view kChecksum = "checksum ";

void AppendEscaped(std::string& out, std::string_view text) {
  if (text.find_first_of("\\\n\t") == text.npos) {
    out += text;
    return;
  }
  for (const char letter : text) {
    if (letter == '\\')
      out += "\\\\";
    else if (letter == '\n')
      out += "\\n";
    else if (letter == '\t')
      out += "\\t";
    else
      out += letter;
  }
}

std::string Unescaped(std::string_view text) {
  std::string out;
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '\\' || i + 1 == text.size()) {
      out += text[i];
      continue;
    }
    const char letter = text[++i];
    out += letter == 'n' ? '\n' : letter == 't' ? '\t' : letter;
  }
  return out;
}

std::string ChecksumOf(std::string_view text) {
  const uLong sum = crc32_z(0, reinterpret_cast<const Bytef*>(text.data()), text.size());
  return fmt::format("{:08x}", sum);
}

template <class T>
bool ReadNumber(std::string_view text, T& number) {
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size();
}

std::filesystem::path Beside(const std::filesystem::path& file, std::string_view ending) {
  std::filesystem::path other = file;
  return other += ending;
}

// Keeps a damaged file for whoever wants to look into it, under a name that is still free.
void SetAside(const std::filesystem::path& file) {
  std::error_code error;
  std::filesystem::path aside;
  for (int number = 1; aside.empty() || std::filesystem::exists(aside, error); ++number)
    aside = Beside(file, fmt::format(".damaged{}", number));
  std::filesystem::rename(file, aside, error);
  Log::Warning("{} is damaged and was set aside as {}", file.filename().string(), aside.filename().string());
}

}  // namespace

Store::Store(std::filesystem::path file, Power power)
    : _file(std::move(file)), _lastGood(Beside(_file, ".last")), _power(power) {
  if (!Load(_file)) Load(_lastGood);
}

int Store::GetInt(std::string_view key, int otherwise) const {
  const auto found = _values.find(key);
  const auto* value = found == _values.end() ? nullptr : std::get_if<std::int32_t>(&found->second);
  return value ? *value : otherwise;
}

float Store::GetFloat(std::string_view key, float otherwise) const {
  const auto found = _values.find(key);
  const auto* value = found == _values.end() ? nullptr : std::get_if<float>(&found->second);
  return value ? *value : otherwise;
}

std::string Store::GetText(std::string_view key, std::string_view otherwise) const {
  const auto found = _values.find(key);
  const auto* value = found == _values.end() ? nullptr : std::get_if<std::string>(&found->second);
  return value ? *value : std::string(otherwise);
}

bool Store::Has(std::string_view key) const { return _values.find(key) != _values.end(); }

void Store::SetInt(std::string_view key, int value) { Set(key, value); }
void Store::SetFloat(std::string_view key, float value) { Set(key, value); }
void Store::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

void Store::Set(std::string_view key, Value value) {
  const auto found = _values.find(key);
  if (found == _values.end())
    _values.emplace(key, std::move(value));
  else if (found->second == value)
    return;
  else
    found->second = std::move(value);
  _changed = true;
}

void Store::Copy(std::string_view from, std::string_view to) {
  const auto found = _values.find(from);
  found == _values.end() ? Delete(to) : Set(to, Value(found->second));
}

void Store::Delete(std::string_view key) {
  const auto found = _values.find(key);
  if (found == _values.end()) return;
  _values.erase(found);
  _changed = true;
}

void Store::WriteIfAsked() {
  if (_flushAsked) Write();
}

// Killed between the two renames, a run leaves only the last good file, and that one is read next time.
bool Store::Write() {
  _flushAsked = false;
  if (_changed) {
    std::error_code none;  // there is no file yet on the first write
    std::filesystem::rename(_file, _lastGood, none);
    _changed = _hasFailed = !WriteFile(_file, AsText(), _power);
  }
  detail::TellSaved();
  return !_changed;
}

// One that is there and can't be read is somebody's game all the same, and no other begins in its place.
bool Store::Load(const std::filesystem::path& file) {
  std::error_code error;
  const bool exists = std::filesystem::exists(file, error);
  if (!exists && !error) return false;
  const auto text = ReadFile(file);
  if (!text) throw std::runtime_error(fmt::format("the save {} can't be read", file.string()));
  Values values;
  if (!FromText(*text, values)) {
    SetAside(file);
    return false;
  }
  _values = std::move(values);
  return true;
}

std::string Store::AsText() const {
  constexpr const char* kKinds[] = {"int\t", "float\t", "text\t"};  // in the order of Value
  std::string text;
  for (const auto& [key, value] : _values) {
    text += kKinds[value.index()];
    AppendEscaped(text, key);
    text += '\t';
    if (const auto* whole = std::get_if<std::int32_t>(&value))
      text += fmt::format_int(*whole).str();
    else if (const auto* decimal = std::get_if<float>(&value))
      text += fmt::format("{}", *decimal);
    else
      AppendEscaped(text, std::get<std::string>(value));
    text += '\n';
  }
  const std::string sum = ChecksumOf(text);
  return text.append(kChecksum).append(sum).append("\n");
}

bool Store::FromText(std::string_view text, Values& values) {
  const std::size_t end = text.rfind(kChecksum);
  if (end == text.npos || Trim(text.substr(end + kChecksum.size())) != ChecksumOf(text.substr(0, end)))
    return false;
  text = text.substr(0, end);
  while (!text.empty()) {
    const std::string_view line = text.substr(0, text.find('\n'));
    text.remove_prefix(std::min(line.size() + 1, text.size()));
    const std::vector<std::string> parts = Split(line, '\t');
    if (parts.size() != 3) return false;
    Value value;
    if (parts[0] == "int") {
      if (!ReadNumber(parts[2], value.emplace<std::int32_t>())) return false;
    } else if (parts[0] == "float") {
      if (!ReadNumber(parts[2], value.emplace<float>())) return false;
    } else if (parts[0] == "text") {
      value = Unescaped(parts[2]);
    } else {
      return false;
    }
    values[Unescaped(parts[1])] = std::move(value);
  }
  return true;
}

}  // namespace engine
