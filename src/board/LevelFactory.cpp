#include "board/LevelFactory.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "board/Level.h"
#include "state/config/Configure.h"

namespace {

template <class... Lists>
void KeepOnBoard(const Grid<int>& map, Lists&... lists) {
  const auto isOutside = [&](const auto& entry) { return !map.Has(entry.column, entry.row); };
  (std::erase_if(lists, isOutside), ...);
}

}  // namespace

void LevelFactory::Add(Catalogue catalogue) { _catalogues->push_back(std::move(catalogue)); }

void LevelFactory::AddVariants(std::function<LevelData(int)> variants) { _variants = std::move(variants); }

const LevelFactory::Catalogue* LevelFactory::Find(int levelNumber) {
  const std::vector<Catalogue>& catalogues = _catalogues;
  const auto catalogue = std::find_if(catalogues.rbegin(), catalogues.rend(), [&](const Catalogue& block) {
    return block.first <= levelNumber && levelNumber <= block.last;
  });
  return catalogue == catalogues.rend() ? nullptr : &*catalogue;
}

bool LevelFactory::HasLayout(int levelNumber) {
  const Catalogue* catalogue = Find(levelNumber);
  return catalogue && (!catalogue->HasLayout || catalogue->HasLayout(levelNumber));
}

LevelData LevelFactory::Record(int levelNumber, bool mended) {
  const Catalogue* catalogue = Find(levelNumber);
  if (!catalogue) throw std::out_of_range(fmt::format("Level number({}) is out of range", levelNumber));

  const Ref<Configure> settings = Configure::instance();
  if (_variants.get() && settings && settings->s5_ab_level == 1) {
    LevelData variant = _variants.get()(levelNumber);
    if (variant.IsAB) return variant;
  }
  return mended && catalogue->GetMended ? catalogue->GetMended(levelNumber)
                                        : catalogue->GetLevel(levelNumber);
}

std::shared_ptr<Level> LevelFactory::GetLevel(int levelNumber) {
  return std::make_shared<Level>(Record(levelNumber, false));
}

std::shared_ptr<Level> LevelFactory::GetLevelToPlay(int levelNumber) {
  LevelData level = Record(levelNumber, true);
  if (level.Map == Grid<int>(level.Map.Columns(), level.Map.Rows()))
    throw std::runtime_error(fmt::format("Level {} has no cells", levelNumber));
  KeepOnBoard(level.Map, level.DropLocations, level.DropperLocations, level.FruitDrop, level.HorizontalRopes,
              level.VerticalRopes, level.Chrocodiles, level.LeavesSpreadDrop, level.AllDrop, level.SuperCell);
  return std::make_shared<Level>(level);
}
