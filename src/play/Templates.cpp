#include "play/Templates.h"

#include <algorithm>
#include <string>
#include <string_view>

#include "board/LevelFactory.h"
#include "core/ControlKit.h"
#include "core/bus/EventSystemMan.h"
#include "core/sound/BackgroundMusic.h"
#include "core/util/InitialPrefs.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/Transition.h"
#include "core/windows/WindowFrame.h"
#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "engine/ui/WideImage.h"
#include "hud/LevelSwitches.h"
#include "hud/bar/LevelHud.h"
#include "play/GameManager.h"
#include "play/LevelScene.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

namespace {

constexpr int kSky = -100;  // drawn below everything
constexpr engine::Vec2 kBackdrop{1080, 2400};

// The land of the map through which the level's chapter leads.
void BuildBackdrop(SceneObject& object) {
  constexpr int kChapter = 20, kLands = 3, kWings = 2;
  const int chapter = std::max(LevelFactory::CurrentLevel - 1, 0) / kChapter;
  const std::string land = "backdrops/land_" + std::to_string(chapter % kLands + 1);
  auto& variants = object.Add<ab_s5_level_bg>();
  variants.BaseVersion = ui::AddWideImage(object, "Sky", {.size = kBackdrop}, land, kWings).Object();
  variants.A_Version =
      ui::AddWideImage(object, "Dusk", {.size = kBackdrop}, land, kWings, engine::Color::Rgb(0x9088c8))
          .Object();
  variants.A_Version->SetActive(false);
}

// What will lie behind the board of the chosen level: the land, or a race's lake.
void BuildNextBackdrop(SceneObject& object) {
  engine::UiRect::Ensure(object).place = ui::Filling();
  const std::string name = GameData::instance()->GetBackgroundInfo(LevelFactory::CurrentLevel);
  engine::Instantiate(Configure::Background() + name, {.parent = &object});
}

Ref<PopupOpener> AddOpener(GameManager& game, std::string_view window) {
  PopupOpener& opener = game.Object().Add<PopupOpener>();
  opener.popupPrefab = window;
  return opener;
}

void BuildLevel() {
  EventSystemMan::Instance();  // its turn comes before the pieces fall, in a program's first level, too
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
  templates.Add(Configure::Background() + "Chapter1/game_1", BuildBackdrop);
  templates.Add(std::string(Transition::kBackdrop) + "PlayNew", BuildNextBackdrop);
}
