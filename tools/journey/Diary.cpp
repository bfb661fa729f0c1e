#include "journey/Diary.h"

#include <fmt/format.h>

#include <cstdio>
#include <cstring>
#include <type_traits>

#include "engine/base/Text.h"

static_assert(std::is_trivially_copyable_v<DiaryFigures>);

namespace {

std::string KeyOf(std::string_view heading, std::string_view name) {
  return fmt::format("{}/{}", heading, name.substr(0, name.find('\n')));
}

}  // namespace

int Diary::Count(std::string_view heading, std::string_view name) { return ++_counts[KeyOf(heading, name)]; }

int Diary::CountOf(std::string_view heading, std::string_view name) const {
  const auto found = _counts.find(KeyOf(heading, name));
  return found == _counts.end() ? 0 : found->second;
}

std::map<std::string, int> Diary::Under(std::string_view heading) const {
  const std::string stem = KeyOf(heading, "");
  std::map<std::string, int> found;
  for (auto each = _counts.lower_bound(stem); each != _counts.end() && each->first.starts_with(stem); ++each)
    found[each->first.substr(stem.size())] = each->second;
  return found;
}

void Diary::Tell(std::string_view what) const {
  fmt::print("{}  frame {:9}  level {:4}  {}\n", now.Text(), frames, won + 1, what);
  std::fflush(stdout);
}

void Diary::Whisper(std::string_view what) const {
  if (verbose) Tell(what);
}

void Diary::Fault(std::string_view what) {
  constexpr int kMostAlike = 3;
  ++faults;
  if (Count("fault", what) <= kMostAlike || verbose) Tell(fmt::format("FAULT: {}", what));
}

std::string Diary::Write() const {
  std::string text(reinterpret_cast<const char*>(static_cast<const DiaryFigures*>(this)),
                   sizeof(DiaryFigures));
  for (const auto& [key, count] : _counts) text += fmt::format("{} {}\n", count, key);
  return text;
}

void Diary::Read(std::string_view text) {
  DiaryFigures figures;
  std::memcpy(&figures, text.data(), sizeof figures);
  static_cast<DiaryFigures&>(*this) = figures;
  for (const std::string& line : engine::Split(text.substr(sizeof figures), '\n')) {
    const std::size_t gap = line.find(' ');
    if (gap != line.npos) _counts[line.substr(gap + 1)] = engine::ToInt(line.substr(0, gap));
  }
}
