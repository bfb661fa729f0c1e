#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "levels/LevelFile.h"

struct LevelData;

// All levels, as the files of assets/levels describe them. A file is read when it is first needed, and is
// called by its name without the ending: "200".
//
// What is wrong with a level is thrown: "levels/100, level 8: Map: row 3 has 7 cells, not 8".
class Catalogue {
 public:
  static constexpr std::string_view kVariants = "A", kMends = "mends";

  using Source = std::function<std::optional<std::string>(std::string_view file)>;
  explicit Catalogue(Source source);
  static Catalogue& instance();  // of the running world; forgets its files now and then, so keep no `File`

  static std::string FileOf(int levelNumber);
  const LevelFile& File(std::string_view name);  // without such a file: one without levels

  // A level without a drawn board gets an open one; a number that the file lacks, the file's fallback record.
  LevelData Record(std::string_view file, int levelNumber);
  LevelData Record(int levelNumber);
  LevelData Mended(int levelNumber);  // as it is played

  bool HasLayout(int levelNumber);  // it has a board to be played on; never throws

 private:
  // Entries with all that they take from other levels written out. Null: there is no such level.
  engine::Json Entry(std::string_view file, int levelNumber, int depth = 0);
  engine::Json Borrowed(const engine::Json& levelNumber, int depth);
  engine::Json MendedEntry(int levelNumber);
  const engine::Json* FindMend(int levelNumber);

  LevelData Build(std::string_view file, int levelNumber, const engine::Json& entry);

  Source _source;
  std::map<std::string, LevelFile, std::less<>> _files;
};
