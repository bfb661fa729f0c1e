#include "hud/bar/LevelHud.h"

#include "engine/ui/Build.h"
#include "events/streak/StarUpActivityControl.h"
#include "hud/bar/Bars.h"
#include "hud/bar/Header.h"
#include "play/GameManager.h"
#include "shop/awards/EvilTipsControl.h"

namespace ui = engine::ui;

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
  bar.SetActive(false);
  game.GameHeaderObj = bar;

  // Side by side in the gap between the bar and the tallest boards.
  constexpr float kGap = kEndOfTopBar + 38;
  AddEvilTips(canvas, {.anchor = ui::kTopRight, .at = {-80, -kGap}, .size = {100, 100}});
  AddStarUpToLevel(canvas, {.anchor = ui::kTopRight, .at = {-190, -kGap}, .size = {90, 90}});
  AddObjectiveBanner(header, canvas);
  AddBanners(canvas, game);
  game.dragonHead = AddMascot();
}
