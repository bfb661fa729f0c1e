#include "core/tables/ResourceManagerNew.h"

#include <array>

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/scene/Missing.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "state/config/Configure.h"

namespace {

constexpr std::array kPuzzles = {
    "Ship",   "Skull",     "Chest",         "Dagger",      "Sword",        "Crate", "Fire", "Inferno",
    "Switch", "GemPuzzle", "MysteryPuzzle", "SwitchSmall", "SkullReplace", "Ghost", "Bat",  "MysteryPuzzle2"};

}  // namespace

ResourceManagerNew::ResourceManagerNew() {
  engine::scenes().onLoaded.push_back([this](const std::string&) { UnloadAssets(); });
}

std::string ResourceManagerNew::LoadSceneObject(std::string_view path) {
  if (engine::templates().Has(path)) return std::string(path);
  engine::Missing::Note(engine::Missing::Kind::Template, path);
  if (_missing.emplace(path).second) engine::Log::Info("there is no template {}", path);
  return {};
}

std::string ResourceManagerNew::LoadPuzzle(int index) {
  const auto place = static_cast<std::size_t>(index);
  return LoadSceneObject(Configure::Puzzles() + (place < kPuzzles.size() ? kPuzzles[place] : ""));
}

void ResourceManagerNew::UnloadAssets() { _missing.clear(); }
