#include "hud/bar/LevelHud.h"

#include <algorithm>
#include <cmath>

#include "board/Level.h"
#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Build.h"
#include "events/streak/StarUpActivityControl.h"
#include "hud/bar/Bars.h"
#include "hud/bar/BoardEdges.h"
#include "hud/bar/Header.h"
#include "play/BoardFit.h"
#include "play/GameManager.h"
#include "shop/awards/EvilTipsControl.h"

namespace ui = engine::ui;

namespace {

constexpr float kSign = 100;

// Holds the sign of a boss, or of a star more: a level has one of them at most. It hangs in the gap between
// the bar and the board, or beside the board of a wide window. Where the board leaves room for neither, it
// looks over the lower edge of the screen, as the dragon does on the other side.
class SignPost : public Component {
 public:
  Look<EvilTipsControl> boss;

 protected:
  void Started() override {
    Survey();
    if (GameManager::current) GameManager::current->onBoardFitted.Add(this, &SignPost::Survey);
  }

  // A warning stands above the window that asks, whatever lies behind that.
  void LateUpdate() override {
    const bool isAbove = _hasRoom || (boss && boss->IsWarning());
    engine::UiRect::Of(Object())->place.at = {_x, isAbove ? kAbove : kBelow};
    Get<StepsBack>()->isBelow = !isAbove;
  }

 private:
  static constexpr float kAbove = -kEndOfTopBar - 38, kBelow = 68 - engine::Screen::kReference.y;

  void Survey() {
    constexpr float kFromEdge = 80, kFarthest = 700;
    const float edge = engine::screen().Shape() * engine::Screen::kReference.y / 2;
    _x = std::min(edge - kFromEdge, kFarthest);
    _hasRoom = !LiesOnBoard();
    LateUpdate();
  }

  // Above the board's topmost cells, if not above their golden rim.
  bool LiesOnBoard() const {
    constexpr float kRim = 0.24f, kHalfCell = 0.4f;
    const Ref<GameManager> game = GameManager::current;
    if (!game || !game->level || !game->GameCamera) return false;
    const float unit = game->boardFit.CellsPerUnit();
    const float x = game->GameCamera->Object().Position().x + _x * unit;
    const float foot = game->boardFit.middle + game->boardFit.size + (kAbove - kSign / 2) * unit;
    for (int column = 0; column < game->level->Columns; ++column) {
      if (std::abs(x - static_cast<float>(column)) < kSign / 2 * unit + kHalfCell &&
          foot < UpperEdge(*game->level, column) - kRim)
        return true;
    }
    return false;
  }

  float _x = 0;
  bool _hasRoom = true;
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
  post.Add<StepsBack>();
  post.Add<SignPost>().boss = AddEvilTips(post, {.size = {kSign, kSign}});
  AddStarUpToLevel(post, {.size = {90, 90}});
  canLeave(post, 0);  // from wherever it stands
  header.SignPost = post;
  AddObjectiveBanner(header, canvas);
  AddBanners(canvas, game);
  game.dragonHead = AddMascot();
}
