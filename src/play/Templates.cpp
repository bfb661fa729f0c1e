#include "play/Templates.h"

#include <string>
#include <string_view>
#include <vector>

#include "core/BackgroundMusic.h"
#include "core/ControlKit.h"
#include "core/PopupOpener.h"
#include "core/SceneTransition.h"
#include "core/WindowFrame.h"
#include "engine/Camera.h"
#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/Sprite.h"
#include "engine/Templates.h"
#include "engine/World.h"
#include "engine/ui/Build.h"
#include "hud/LevelHud.h"
#include "play/GameManager.h"
#include "play/LevelScene.h"
#include "state/Configure.h"

namespace ui = engine::ui;
using engine::Vec2;
using engine::Vec3;

namespace {

// In which order things are drawn. The bars and windows lie above all of them.
enum Order { kSky = -100, kCells = -20, kRim = -10, kPieces = 0 };

constexpr int kSize = 8;  // cells a side

engine::Sprite& AddSprite(SceneObject& parent, std::string_view name, Vec2 place, std::string picture,
                          int order, float turn = 0) {
  SceneObject& object = parent.AddChild(name);
  object.SetLocalPosition(place);
  object.SetLocalRotation(turn);
  engine::Sprite& sprite = object.Add<engine::Sprite>();
  sprite.picture = std::move(picture);
  sprite.order = order;
  return sprite;
}

void AddRim(SceneObject& board) {
  constexpr float kFirst = -0.5f, kLast = kSize - 0.5f;
  for (int i = 1; i < 2 * kSize; ++i) {  // the middles of the cells' sides and the points between them
    const float at = kFirst + static_cast<float>(i) / 2;
    AddSprite(board, "Rim", {kLast, at}, "board/edge", kRim);
    AddSprite(board, "Rim", {at, kLast}, "board/edge", kRim, 90);
    AddSprite(board, "Rim", {kFirst, at}, "board/edge", kRim, 180);
    AddSprite(board, "Rim", {at, kFirst}, "board/edge", kRim, 270);
  }
  AddSprite(board, "Rim", {kLast, kLast}, "board/corner_outer", kRim);
  AddSprite(board, "Rim", {kFirst, kLast}, "board/corner_outer", kRim, 90);
  AddSprite(board, "Rim", {kFirst, kFirst}, "board/corner_outer", kRim, 180);
  AddSprite(board, "Rim", {kLast, kFirst}, "board/corner_outer", kRim, 270);
}

// The ground that the pieces stand on.
void AddGround() {
  SceneObject& ground = SceneObject::Make("Ground");
  AddRim(ground);
  for (int row = 0; row < kSize; ++row) {
    for (int column = 0; column < kSize; ++column) {
      const Vec2 cell{static_cast<float>(column), static_cast<float>(row)};
      AddSprite(ground, "Cell", cell, (row + column) % 2 ? "board/cell_light" : "board/cell_dark", kCells)
          .size = {1.04f, 1.04f};  // no seams, whatever the size of the window
    }
  }
}

Ref<PopupOpener> AddOpener(GameManager& game, std::string_view window) {
  PopupOpener& opener = game.Object().Add<PopupOpener>();
  opener.popupPrefab = window;
  return opener;
}

void BuildLevel() {
  engine::Camera& camera = SceneObject::Make("Main Camera").Add<engine::Camera>();
  SceneObject::Make("ControlKit").Add<ControlKit>();
  GameManager& game = AddLevel(camera);

  BackgroundMusic::Make("LevelMusic");
  ui::AddCanvas("Background", {.order = kSky});
  AddGround();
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
