#include "levels/LevelFactory100.h"

#include <optional>

#include "board/LevelData.h"
#include "engine/scene/WorldValue.h"
#include "levels/LevelFile.h"

namespace {

const LevelFile& File() {
  static const engine::WorldValue<std::optional<LevelFile>> file;
  if (!file.get()) file = LevelFile::Load("levels/100");
  return *file.get();
}

}  // namespace

LevelData LevelFactory100::GetLevel(int levelNumber) { return File().GetLevel(levelNumber); }
bool LevelFactory100::HasLayout(int levelNumber) { return File().HasLayout(levelNumber); }
