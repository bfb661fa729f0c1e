#include "play/Templates.h"

#include <string>
#include <string_view>
#include <vector>

#include "core/BackgroundMusic.h"
#include "core/ControlKit.h"
#include "core/SceneTransition.h"
#include "core/WindowFrame.h"
#include "engine/Camera.h"
#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/Sprite.h"
#include "engine/Templates.h"
#include "engine/World.h"
#include "engine/ui/Build.h"
#include "play/GameManager.h"
#include "play/LevelScene.h"
#include "state/Configure.h"

namespace ui = engine::ui;
using engine::Vec2;
using engine::Vec3;

namespace {

// In which order things are drawn. Windows lie above all of them.
enum Order { kSky = -100, kCells = -20, kRim = -10, kPieces = 0, kBars = 50 };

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

// --- around the board ---

void AddTopBar(engine::Canvas& canvas) {
  constexpr engine::Color kGold = engine::Color::Rgb(0xffe08a);
  const engine::TextStyle small{.size = 38, .outlineWidth = 4};
  engine::Image& bar = ui::AddImage(
      canvas, "TopBar", {.anchor = ui::kTop, .at = {0, -192}, .size = {1004, 304}}, "ui/window_panel");
  ui::AddText(bar, "Moves", {.anchor = ui::kLeft, .at = {136, 98}, .size = {200, 50}}, "Moves", small);
  ui::AddText(bar, "MovesLeft", {.anchor = ui::kLeft, .at = {136, 0}, .size = {200, 130}}, "22",
              {.size = 112, .outlineWidth = 8});
  ui::AddText(bar, "Level", {.anchor = ui::kLeft, .at = {136, -98}, .size = {200, 50}}, "Level 12", small)
      .color = kGold;

  engine::Image& goals = ui::AddImage(bar, "Goals", {.at = {16, 0}, .size = {470, 196}}, "ui/well");
  constexpr struct {
    const char *picture, *count;
  } kGoals[] = {{"obstacles/crate", "14"}, {"jewels/jewel_red", "20"}, {"jewels/jewel_green", "8"}};
  float x = -150;
  for (const auto& goal : kGoals) {
    ui::AddImage(goals, "Goal", {.at = {x, 32}, .size = {100, 100}}, goal.picture);
    ui::AddText(goals, "Count", {.at = {x, -62}, .size = {130, 60}}, goal.count,
                {.size = 52, .outlineWidth = 6});
    x += 150;
  }

  ui::AddText(bar, "Score", {.anchor = ui::kRight, .at = {-130, 74}, .size = {200, 60}}, "3 240",
              {.size = 50, .outlineWidth = 6});
  for (int star = 0; star < 3; ++star) {
    ui::AddImage(bar, "Star",
                 {.anchor = ui::kRight, .at = {-186 + 60 * static_cast<float>(star), 4}, .size = {64, 64}},
                 star < 2 ? "ui/star_full" : "ui/star_empty");
  }
  ui::AddSlider(bar, "Progress", {.anchor = ui::kRight, .at = {-130, -48}, .size = {180, 36}})
      .SetValue(0.65f);
  ui::AddText(bar, "ScoreLabel", {.anchor = ui::kRight, .at = {-130, -98}, .size = {200, 44}}, "Score",
              small);
}

void AddBoosters(engine::Canvas& canvas) {
  constexpr struct {
    const char *name, *picture, *count;
  } kBoosters[] = {{"Hammer", "ui/hammer", "3"},
                   {"Rocket", "ui/rocket", "1"},
                   {"Bomb", "ui/bomb", "2"},
                   {"Shuffle", "ui/shuffle", "5"},
                   {"MoreMoves", "ui/five_moves", "+"}};
  float x = -392;
  for (const auto& booster : kBoosters) {
    engine::Button& slot =
        ui::AddButton(canvas, booster.name, {.anchor = ui::kBottom, .at = {x, 264}, .size = {160, 160}},
                      {.sprite = "ui/booster_slot"});
    ui::AddImage(slot, "Icon", {.at = {0, 6}, .size = {104, 104}}, booster.picture);
    engine::Image& badge = ui::AddImage(slot, "Badge", {.at = {58, -58}, .size = {68, 68}}, "ui/badge");
    ui::AddText(badge, "Count", ui::Filling(8), booster.count, {.size = 40});
    x += 196;
  }
}

void AddWayBack(engine::Canvas& canvas) {
  engine::Button& button =
      ui::AddButton(canvas, "BackBtn", {.anchor = ui::kBottomLeft, .at = {100, 90}, .size = {120, 120}},
                    {.sprite = "ui/button_round"});
  ui::AddImage(button, "Icon", ui::Filling(26), "ui/home").catchesTouches = false;
  SceneTransition& door = button.Object().Add<SceneTransition>();
  door.scene = "LevelMap 1";
  button.onClick.Add(&door, [&door] { door.PerformTransition(); });
}

void BuildLevel() {
  engine::Camera& camera = SceneObject::Make("Main Camera").Add<engine::Camera>();
  SceneObject::Make("ControlKit").Add<ControlKit>();
  GameManager& game = AddLevel(camera);

  BackgroundMusic::Make("LevelMusic");
  ui::AddCanvas("Background", {.order = kSky});
  AddGround();
  engine::Canvas& canvas = ui::AddCanvas("Canvas", {.order = kBars});
  AddTopBar(canvas);
  AddBoosters(canvas);
  AddWayBack(canvas);
  AddWindowCanvases();
  game.GameHeaderObj = SceneObject::Make("Header");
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
