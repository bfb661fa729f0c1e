#include "play/Templates.h"

#include <string>
#include <string_view>

#include "core/ControlKit.h"
#include "core/sound/BackgroundMusic.h"
#include "core/util/InitialPrefs.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "hud/bar/LevelHud.h"
#include "play/GameManager.h"
#include "play/LevelScene.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;

namespace {

constexpr int kSky = -100;  // drawn below everything

Ref<PopupOpener> AddOpener(GameManager& game, std::string_view window) {
  PopupOpener& opener = game.Object().Add<PopupOpener>();
  opener.popupPrefab = window;
  return opener;
}

void BuildLevel() {
  engine::Camera& camera = SceneObject::Make("Main Camera").Add<engine::Camera>();
  SceneObject::Make("InitialPrefs").Add<InitialPrefs>();
  SceneObject::Make("ControlKit").Add<ControlKit>();
  GameManager& game = AddLevel(camera);

  BackgroundMusic::Make("LevelMusic");
  ui::AddCanvas("Background", {.order = kSky});
  AddLevelHud(game);
  AddWindowCanvases();
  game.LevelEndWindowPopup = AddOpener(game, "UI/Play/LevelEndWindow/LevelEndWindow");
  game.GoldCoinEndTipPopup = AddOpener(game, "UI/Play/LevelEndWindow/GoldCoinEndTip");
  game.toMap = game.Object().Add<SceneTransition>();
}

}  // namespace

void AddPlayTemplates(engine::Templates& templates) {
  templates.AddScene("PlayNew", BuildLevel);
  for (const char* sky : {"Chapter1/game_1", "Chapter1/game_8"}) {
    templates.Add(Configure::Background() + sky, [](SceneObject& object) {
      ui::AddImage(object, "Sky", {.size = {1080, 2400}}, "board/sky");
    });
  }
}
