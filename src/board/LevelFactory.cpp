#include "board/LevelFactory.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "board/Level.h"
#include "state/config/Configure.h"

void LevelFactory::Add(Catalogue catalogue) { _catalogues->push_back(std::move(catalogue)); }

void LevelFactory::AddVariants(std::function<LevelData(int)> variants) { _variants = std::move(variants); }

const LevelFactory::Catalogue* LevelFactory::Find(int levelNumber) {
  const std::vector<Catalogue>& catalogues = _catalogues;
  const auto catalogue = std::find_if(catalogues.begin(), catalogues.end(), [&](const Catalogue& block) {
    return block.first <= levelNumber && levelNumber <= block.last;
  });
  return catalogue == catalogues.end() ? nullptr : &*catalogue;
}

bool LevelFactory::HasLayout(int levelNumber) {
  const Catalogue* catalogue = Find(levelNumber);
  return catalogue && (!catalogue->HasLayout || catalogue->HasLayout(levelNumber));
}

std::shared_ptr<Level> LevelFactory::GetLevel(int levelNumber) {
  const Catalogue* catalogue = Find(levelNumber);
  if (!catalogue) throw std::out_of_range(fmt::format("Level number({}) is out of range", levelNumber));

  const Ref<Configure> settings = Configure::instance();
  if (_variants.get() && settings && settings->s5_ab_level == 1) {
    const LevelData variant = _variants.get()(levelNumber);
    if (variant.IsAB) return std::make_shared<Level>(variant);
  }
  return std::make_shared<Level>(catalogue->GetLevel(levelNumber));
}
