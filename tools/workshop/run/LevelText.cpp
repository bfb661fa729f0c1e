#include "workshop/run/LevelText.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <fstream>
#include <regex>

#include "engine/files/Files.h"
#include "levels/LevelFields.h"

namespace workshop {
namespace {

std::string RowsOf(const Grid<int>& grid) {
  std::vector<std::string> rows(grid.Rows());
  for (int column = 0; column < grid.Columns(); ++column) {
    std::size_t width = 0;
    for (int row = 0; row < grid.Rows(); ++row)
      width = std::max(width, std::to_string(grid.Get(column, row)).size());
    for (int row = 0; row < grid.Rows(); ++row)
      rows[grid.Rows() - 1 - row] += fmt::format("{:>{}}", grid.Get(column, row), width + (column > 0));
  }
  return fmt::format("[\n    \"{}\"]", fmt::join(rows, "\",\n    \""));
}

// The fields that a mend kept for its board become its own.
std::string WithoutDraw(const std::string& entry) {
  return std::regex_replace(std::regex_replace(entry, std::regex(R"(,\s*"Draw": \{\})"), ""),
                            std::regex(R"("Draw": \{([^}]*)\})"), "$1");
}

// The tool's members are the last of their entry, on whichever line they begin.
std::string WithoutBoard(const std::string& entry) {
  const std::size_t board = entry.find("\"Board\": \"tool\"");
  return board == entry.npos ? entry : entry.substr(0, entry.rfind(',', board));
}

}  // namespace

std::string TextOf(const LevelData& board, const Brief& brief) {
  std::string text = brief.isNarrowed ? fmt::format(", \"FixColumns\": {}", brief.level.FixColumns) : "";
  text += ",\n   \"Board\": \"tool\"";
  for (const Sheet sheet : kSheets) {
    const Grid<int>& grid = SheetOf(board, sheet);
    if (!brief.IsGiven(sheet) && grid != Grid<int>(grid.Columns(), grid.Rows()))
      text += fmt::format(",\n   \"{}\": {}", kLayers[sheet].name, RowsOf(grid));
  }
  return text;
}

void WriteBoard(const std::filesystem::path& file, int levelNumber, const std::string& members) {
  std::string text = engine::ReadFile(file).value();
  const std::size_t begin = text.find(fmt::format("{{\"LevelNumber\": {},", levelNumber));
  if (begin == text.npos)
    throw std::runtime_error(fmt::format("{} has no level {}", file.string(), levelNumber));
  const std::size_t next = text.find("{\"LevelNumber\":", begin + 1);
  const std::size_t end = text.rfind('}', next != text.npos ? next : text.rfind(']'));
  const std::string entry = text.substr(begin, end - begin);
  text.replace(begin, end - begin, WithoutDraw(WithoutBoard(entry)) + members);

  const std::filesystem::path fresh = file.string() + ".new";  // other processes read the file meanwhile
  if (!(std::ofstream(fresh) << text << std::flush))
    throw std::runtime_error("can't write " + fresh.string());
  std::filesystem::rename(fresh, file);
}

}  // namespace workshop
