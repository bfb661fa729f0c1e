#include "play/Templates.h"

#include <string>
#include <string_view>
#include <vector>

#include "core/BackgroundMusic.h"
#include "core/ControlKit.h"
#include "core/SceneTransition.h"
#include "core/WindowFrame.h"
#include "engine/Animator.h"
#include "engine/Camera.h"
#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/Sounds.h"
#include "engine/Sprite.h"
#include "engine/Templates.h"
#include "engine/Tween.h"
#include "engine/World.h"
#include "engine/ui/Build.h"

namespace ui = engine::ui;
using engine::Vec2;
using engine::Vec3;

namespace {

// In which order things are drawn. Windows lie above all of them.
enum Order { kSky = -100, kCells = -20, kRim = -10, kPieces = 0, kBars = 50 };

// The board as it opens, the highest row first.
constexpr int kSize = 9;
constexpr std::string_view kBoard[kSize] = {"yppgyypbr", "pbygpgbgy", "rypbrrbgr", "brypOgprr", "brbgbbgbg",
                                            "pyBbpgbpr", "pyrrgypby", "rcccccccg", "rcccccccr"};

std::string PictureOf(char piece) {
  switch (piece) {
    case 'b':
    case 'B':
      return "jewels/jewel_blue";
    case 'r':
      return "jewels/jewel_red";
    case 'g':
      return "jewels/jewel_green";
    case 'y':
      return "jewels/jewel_yellow";
    case 'p':
      return "jewels/jewel_pink";
    case 'O':
      return "jewels/orb";
    default:
      return "obstacles/crate";
  }
}

// Lets the pieces fall into the board, column by column.
class PieceRain : public Component {
 public:
  std::vector<Ref<SceneObject>> pieces;

  void Begin() {
    if (_falling > 0) return;
    for (const Ref<SceneObject>& piece : pieces) Start(Fall(piece));
  }

 protected:
  void Started() override { Begin(); }

 private:
  Steps Fall(Ref<SceneObject> piece) {
    ++_falling;
    const Vec3 cell = piece->LocalPosition();
    piece->SetLocalPosition(cell + Vec3{0, kSize + 2});
    co_await Seconds(0.04 * cell.x + 0.05 * cell.y);
    co_await engine::Tween::MoveLocal(piece, cell, 0.35).Ease(engine::Ease::InQuad);
    piece->Get<engine::Animator>()->Play("Land");
    if (cell.y == 0) engine::sounds().PlayOnce("TockSound", 0.4f);
    --_falling;
  }

  int _falling = 0;
};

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

PieceRain& AddBoard() {
  static const engine::ClipTable clips = {
      {.name = "Land", .length = 0.3, .motion = {engine::Motion::Squash()}}};
  SceneObject& board = SceneObject::Make("Board");
  PieceRain& rain = board.Add<PieceRain>();
  AddRim(board);
  for (int row = 0; row < kSize; ++row) {
    for (int column = 0; column < kSize; ++column) {
      const char piece = kBoard[kSize - 1 - row][static_cast<std::size_t>(column)];
      const Vec2 cell{static_cast<float>(column), static_cast<float>(row)};
      AddSprite(board, "Cell", cell, (row + column) % 2 ? "board/cell_light" : "board/cell_dark", kCells)
          .size = {1.04f, 1.04f};  // no seams, whatever the size of the window
      SceneObject& object = AddSprite(board, "Piece", cell, PictureOf(piece), kPieces).Object();
      object.SetLocalScale(0.87f);
      object.Add<engine::Animator>().Use(clips);
      if (piece == 'B') AddSprite(object, "Mark", {}, "jewels/line_mark_lying", kPieces + 1);
      rain.pieces.emplace_back(object);
    }
  }
  return rain;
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

void AddBoosters(engine::Canvas& canvas, PieceRain& rain) {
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
    slot.onClick.Add(&rain, &PieceRain::Begin);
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

// Writes down what the finger did, until the level itself listens.
void AddGestures(engine::Canvas& canvas) {
  const Ref<engine::Text> label =
      ui::AddText(canvas, "Gestures", {.anchor = ui::kBottom, .at = {80, 90}, .size = {800, 60}}, "",
                  {.size = 36, .outlineWidth = 4});
  SceneObject::Make("ControlKit").Add<ControlKit>().OnSwipe = [label](Actions action) {
    constexpr const char* kNames[] = {"Left", "Right", "Up", "Down", "Tap", "Double tap", "Escape", "Touch"};
    if (action == Actions::Touch) label->text.clear();
    label->text += std::string(label->text.empty() ? "" : ", ") + kNames[static_cast<int>(action)];
  };
}

void BuildLevel() {
  engine::Camera& camera = SceneObject::Make("Main Camera").Add<engine::Camera>();
  constexpr float kCellsWide = 10;
  camera.Object().SetPosition({4, 4.06f, -9});
  camera.size = kCellsWide / 2 / camera.Aspect();

  BackgroundMusic::Make("LevelMusic");
  ui::AddImage(ui::AddCanvas("Background", {.order = kSky}), "Sky", {.size = {1080, 2400}}, "board/sky");
  PieceRain& rain = AddBoard();
  engine::Canvas& canvas = ui::AddCanvas("Canvas", {.order = kBars});
  AddTopBar(canvas);
  AddBoosters(canvas, rain);
  AddWayBack(canvas);
  AddGestures(canvas);
  AddWindowCanvases();
}

}  // namespace

void AddPlayTemplates(engine::Templates& templates) { templates.AddScene("PlayNew", BuildLevel); }
