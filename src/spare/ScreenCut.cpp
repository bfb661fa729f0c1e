/*
 * Loads the levels from minLevelId to maxLevelId one after the other, waits five seconds for each
 * and saves what is drawn as a PNG. The button calls StartCut, which checks the settings and then
 * runs Cut. Each level loads a scene, so the object must be kept across scenes for the steps to go
 * on.
 */
#include "spare/ScreenCut.h"

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "play/GameManager.h"

void ScreenCut::Begin() {
  Object().KeepAcrossScenes();
  _button = AddToolButton("StartCut", [this] { StartCut(); });
}

void ScreenCut::StartCut() {
  if (cuting) return;
  if (outPutDir.empty() || minLevelId <= 0 || maxLevelId < minLevelId) {
    engine::Log::Error("参数错误");
    return;
  }
  // Set only after the checks, so a refused start can be tried again with other values.
  cuting = true;
  if (_button) _button->Destroy();
  Start(Cut());
}

Steps ScreenCut::Cut() {
  for (int level = minLevelId; level <= maxLevelId; ++level) {
    LevelFactory::CurrentLevel = level;
    engine::scenes().Load("PlayNew");
    co_await Seconds(5);
    const Ref<GameManager> game = GameManager::current;
    const std::string name =
        NameFor(level, game && game->level ? game->level->ObstacleName : std::vector<std::string>{});
    engine::Log::Info("Save name is:{}", name);
    engine::SavePng(engine::Renderer().Draw(), outPutDir + "/" + name + ".png");
  }
}

std::string ScreenCut::NameFor(int level, const std::vector<std::string>& objectives) {
  std::string name = std::to_string(level);
  // Names stand at even places, each followed by its amount. A last name without an amount is left
  // out, and an empty name ends the list.
  for (std::size_t i = 0; i + 1 < objectives.size() && !objectives[i].empty(); i += 2) {
    name += "#" + objectives[i];
  }
  return name;
}
