#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>
#include <vector>

#include "support/Assets.h"

namespace {

const std::filesystem::path kSource = std::filesystem::path(AssetsFolder()).parent_path() / "src";

struct Include {
  std::string file, room, line;
};

// Of the rooms below `folder`: each file's includes of other files of the project.
std::vector<Include> IncludesOf(const std::filesystem::path& folder) {
  std::vector<Include> found;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    constexpr std::string_view kStart = "#include \"";
    std::ifstream file(entry.path());
    for (std::string line; std::getline(file, line);) {
      if (!line.starts_with(kStart)) continue;
      found.push_back({.file = entry.path().filename(),
                       .room = line.substr(kStart.size(), line.find('/') - kStart.size()),
                       .line = line});
    }
  }
  return found;
}

// Who opens a lower room never has to know a higher one.
TEST(House, LowerRoomsIncludeNoHigherOnes) {
  struct Case {
    std::string room;
    std::vector<std::string_view> may;
  };
  for (const Case& house : {Case{"engine", {"engine"}}, Case{"core", {"core", "engine", "state"}}}) {
    const std::vector<Include> includes = IncludesOf(kSource / house.room);
    ASSERT_GT(includes.size(), 50u) << house.room;
    for (const Include& include : includes)
      EXPECT_TRUE(std::ranges::count(house.may, include.room) == 1) << include.file << ": " << include.line;
  }
}

// `spare` keeps what nothing calls. What is called again moves back into a room.
TEST(House, NothingLeansOnTheSpareRoom) {
  for (const Include& include : IncludesOf(kSource)) {
    const bool isSpare = std::filesystem::exists(kSource / "spare" / include.file);
    EXPECT_TRUE(include.room != "spare" || isSpare) << include.file << ": " << include.line;
  }
}

}  // namespace
