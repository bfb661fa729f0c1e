#include "hud/bar/LevelHud.h"

#include <algorithm>

#include "engine/device/Screen.h"
#include "engine/ui/Build.h"
#include "events/streak/StarUpActivityControl.h"
#include "hud/bar/Bars.h"
#include "hud/bar/Header.h"
#include "play/GameManager.h"
#include "shop/awards/EvilTipsControl.h"

namespace ui = engine::ui;

namespace {

// Holds the sign of a boss, or of a star more: a level has one of them at most. It hangs in the gap between
// the bar and the board. A wide window leaves none, but has room beside the board.
class SignPost : public Component {
 protected:
  void Started() override {
    Stand();
    if (GameManager::current) GameManager::current->onBoardFitted.Add(this, &SignPost::Stand);
  }

 private:
  void Stand() {
    constexpr float kFromEdge = 80, kFarthest = 700;
    const float edge = engine::screen().Shape() * engine::Screen::kReference.y / 2;
    engine::UiRect::Of(Object())->place.at = {std::min(edge - kFromEdge, kFarthest), -kEndOfTopBar - 38};
  }
};

}  // namespace

void AddLevelHud(GameManager& game) {
  engine::Canvas& canvas =
      ui::AddCanvas("Canvas", {.layer = engine::SortingLayer::UILayer, .order = kWindowsOfLevel});

  // The bar lies among the windows, but is drawn with the board; so a part of it can be lifted above them.
  SceneObject& bar = ui::AddRect(canvas, "Header", ui::Filling()).Object();
  engine::Canvas& sheet = bar.Add<engine::Canvas>();
  sheet.overrides = true;
  sheet.layer = kBarLayer;
  sheet.order = kBars;
  Header& header = bar.Add<Header>();
  AddTopBar(header, game);
  AddBoosterBar(header);
  AddDeveloperBar(header);
  const auto canLeave = [](SceneObject& view, float way) {
    view.Add<Animator>().Use({{.name = "Leave",
                               .length = 0.25,
                               .motion = {engine::Motion::SlideOut({0, way}), engine::Motion::FadeOut()},
                               .end = engine::AtEnd::Hide}});
  };
  canLeave(*header.TopView, kEndOfTopBar);
  canLeave(*header.DownView, -kEndOfBoosters);
  bar.SetActive(false);
  game.GameHeaderObj = bar;

  SceneObject& post = ui::AddRect(canvas, "SignPost", {.anchor = ui::kTop}).Object();
  post.Add<SignPost>();
  AddEvilTips(post, {.size = {100, 100}});
  AddStarUpToLevel(post, {.size = {90, 90}});
  AddObjectiveBanner(header, canvas);
  AddBanners(canvas, game);
  game.dragonHead = AddMascot();
}
