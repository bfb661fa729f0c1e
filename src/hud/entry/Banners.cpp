#include <string>

#include "core/text/Label.h"
#include "engine/ui/Build.h"
#include "hud/Templates.h"
#include "hud/bar/Bars.h"
#include "hud/bar/Header.h"
#include "hud/result/LevelClearedMessage.h"
#include "pieces/feedback/GoesAtTouch.h"
#include "play/GameManager.h"

namespace ui = engine::ui;
using engine::Track;

namespace {

struct Banner {
  std::string_view text;
  double seconds;
  float height = 0;  // above the middle
  engine::ClipAction atEnd{};
  engine::AtEnd end = engine::AtEnd::Hide;
};

// A ribbon across the board that says one thing and goes.
void BuildBanner(SceneObject& object, const Banner& banner) {
  engine::UiRect::Ensure(object).place = {.at = {0, banner.height}, .size = {1080, 260}};
  engine::Image& plate = ui::AddImage(object, "Plate", {.size = {1000, 240}}, "ui/title_plate");
  AddLabel(plate, "Text", {.at = {0, 22}, .size = {700, 130}}, banner.text, {.size = 76, .outlineWidth = 9});
  const double end = banner.seconds;
  object.Add<Animator>().Use(
      {{.name = "Show",
        .length = end,
        .tracks = {Track::Scale("Plate",
                                {{0, 0.4f}, {0.18, 1.08f}, {0.25, 1.f}, {end - 0.15, 1.f}, {end, 0.f}})},
        .call = banner.atEnd,
        .end = banner.end}},
      "Show");
}

SceneObject& AddBanner(engine::Canvas& canvas, std::string_view name, const Banner& banner) {
  SceneObject& object = canvas.Object().AddChild(name);
  BuildBanner(object, banner);
  object.SetActive(false);
  return object;
}

// Takes the place of the boosters, which a level that is won has no use for.
class SkipButton : public engine::Button {
 protected:
  void Activated() override {
    if (Header::current) Header::current->BoostersMoveOut();
  }
};

void AddSkipButton(engine::Canvas& canvas, GameManager& game) {
  engine::Button& skip = AddLabelledButton<SkipButton>(
      canvas, "QuickEnd", {.anchor = ui::kBottom, .at = {0, 210}, .size = {420, 130}},
      {.sprite = "ui/button_violet", .text = "IDS_LEVEL_SKIP"});
  skip.onClick.Add(&game, &GameManager::QuickEndFun);
  skip.Object().Add<Animator>().Use(
      {{.name = "Show", .motion = {engine::Motion::ScaleIn()}},
       {.name = "Leave", .length = 0.2, .motion = {engine::Motion::ScaleOut()}, .end = engine::AtEnd::Hide}},
      "Show");
  skip.Object().SetActive(false);
  game.quickEnd = skip.Object();
}

// It lies over the gear, which does nothing while the level waits for an answer.
void BuildRoundButton(SceneObject& object, std::string picture) {
  engine::UiRect::Ensure(object).place = {.anchor = ui::kBottomRight, .at = {-84, 430}, .size = {150, 150}};
  object.Add<engine::Image>().sprite = "ui/button_round";
  object.Add<engine::Button>();
  object.Add<Animator>().Use({{.name = "Show", .length = 0.25, .motion = {engine::Motion::ScaleIn()}},
                              {.name = "Leave", .length = 0.2, .motion = {engine::Motion::ScaleOut()}}},
                             "Show");
  ui::AddImage(object, "Icon", ui::Filling(32), std::move(picture)).catchesTouches = false;
}

}  // namespace

void BuildLookButton(SceneObject& object) { BuildRoundButton(object, "ui/eye"); }
void BuildReturnButton(SceneObject& object) { BuildRoundButton(object, "ui/back"); }

void AddBanners(engine::Canvas& canvas, GameManager& game) {
  constexpr float kBelowBar = 330;
  game.noPossibleMoves = AddBanner(canvas, "NoPossibleMoves", {.text = "IDS_LEVEL_NO_MOVES", .seconds = 1});
  game.moveNotEnough =
      AddBanner(canvas, "MoveNotEnough", {.text = "IDS_LEVEL_FIVE_LEFT", .seconds = 1, .height = kBelowBar});
  game.moveNotEnough->Add<GoesAtTouch>();
  const auto tellGame = [](SceneObject&) { GameManager::current->LevelClearedMessageObjClose(); };
  SceneObject& cleared =
      AddBanner(canvas, "LevelCleared", {.text = "IDS_LEVEL_CLEARED", .seconds = 1.2, .atEnd = tellGame});
  cleared.Add<LevelClearedMessage>();
  cleared.Add<GoesAtTouch>().stays = 0.5;  // a tap that was still meant for the board takes nobody's win away
  game.LevelClearedMessageObj = cleared;
  AddSkipButton(canvas, game);
}

void BuildTimeover(SceneObject& object) {
  BuildBanner(object, {.text = "IDS_LEVEL_TIME_UP", .seconds = 1.2, .end = engine::AtEnd::Destroy});
}
