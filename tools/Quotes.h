#pragma once

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

// A text between double quotes in a source or a table.
struct Quote {
  std::string text;
  std::string before;  // on its line

  bool Follows(std::initializer_list<std::string_view> words) const {
    return std::ranges::any_of(words, [this](std::string_view word) { return before.ends_with(word); });
  }
};

inline void AddQuotesOfLine(const std::string& line, std::vector<Quote>& quotes) {
  if (line.starts_with("#include")) return;
  for (std::size_t at = 0; at < line.size() && line.compare(at, 2, "//") != 0; ++at) {
    if (line[at] != '"' && line[at] != '\'') continue;
    std::size_t end = at + 1;
    while (end < line.size() && line[end] != line[at]) end += line[end] == '\\' ? 2 : 1;
    if (end >= line.size()) continue;  // as in 1'000
    if (line[at] == '"') quotes.push_back({line.substr(at + 1, end - at - 1), line.substr(0, at)});
    at = end;
  }
}

// Of all files in and below a folder; comments and includes have none. The spare room is left out: nothing
// that it names is ever shown.
inline void AddQuotes(const std::filesystem::path& folder, std::vector<Quote>& quotes) {
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file() || entry.path().parent_path().filename() == "spare") continue;
    std::ifstream file(entry.path());
    for (std::string line; std::getline(file, line);) AddQuotesOfLine(line, quotes);
  }
}
