// What only developers see of the top bar: free boosters of any colour, and switches that hide the board.
#include "board/Level.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "engine/motion/Collider.h"
#include "engine/ui/Build.h"
#include "engine/ui/Layout.h"
#include "hud/bar/Bars.h"
#include "hud/bar/Header.h"
#include "map/developer/DeveloperControls.h"
#include "obstacles/Crate.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

namespace {

// A tap has no handler of its own: the collider makes it hittable, and TappedByDeveloper tells
// taps apart by `name`. Renaming one here means changing the comparison there as well.
Look<SceneObject> AddTap(const ui::Parent& parent, const char* name, const char* picture, float x,
                         float y = 0) {
  SceneObject& tap = ui::AddImage(parent, name, {.at = {x, y}, .size = {90, 90}}, picture).Object();
  tap.Add<engine::BoxCollider>();
  return tap;
}

// Calls `visit` with the column first and the row second, row by row. It needs a current game with
// a level.
template <class Visit>
void VisitCells(const Visit& visit) {
  const Level& level = *GameManager::current->level;
  for (int row = 0; row < level.Rows; ++row) {
    for (int column = 0; column < level.Columns; ++column) visit(column, row);
  }
}

// They are buttons, since the bar takes no taps while the pieces are hidden.
void AddLevelTool(Header& header, engine::UiRect& bar) {
  engine::UiRect& tools = ui::AddRect(bar, "LevelTool", {.at = {0, -358}, .size = {980, 70}});
  tools.Object().Add<engine::RowLayout>().spacing = {12, 0};
  // `click` is either a member function of Header or a lambda, hence the generic parameter.
  const auto add = [&](const char* name, auto click) {
    engine::Button& button = ui::AddButton(tools, name, {.size = {230, 70}}, {.sprite = "ui/button_violet"});
    ui::AddText(button, "Text", ui::Filling(12), name, {.size = 32, .outlineWidth = 4});
    button.onClick.Add(&header, click);
  };
  add("Pieces", &Header::ShowJewel);
  add("Crates", &Header::ShowCrate);
  add("Laser", &Header::SetRandomJewelLaser);
  // Only raises the flag. The boosters are emptied when EmptyBoosters next runs and finds it set.
  add("No boosters", [&header] { header.CleanAllItemNum = true; });
  header.LevelTool = tools.Object();
  header.GMText =
      ui::AddText(bar, "GMText", {.at = {0, -296}, .size = {980, 50}}, "", {.size = 34, .outlineWidth = 4});
}

std::string Describe(const Level& level) {
  return engine::Format("Level {0}: {1} x {2}, {3} colours, {4} moves", level.LevelNumber, level.Columns,
                        level.Rows, level.JewelTypes, level.MaxMoves);
}

}  // namespace

void AddDeveloperBar(Header& header) {
  engine::UiRect& bar =
      ui::AddRect(header, "Developer", {.anchor = ui::kBottom, .at = {0, 400}, .size = {980, 90}});
  header.GMBtn = AddTap(bar, "GMBtn", "ui/gear", -445);
  AddTap(*header.GMBtn, "MoreGM", "ui/plus", 100);
  // The strip is a child of the gear, so it disappears together with it. Its offset of 445 undoes
  // the gear's -445, which puts it back over the middle of the bar.
  engine::UiRect& boosters =
      ui::AddRect(*header.GMBtn, "ButterflyGMBar", {.at = {445, 0}, .size = {980, 90}});
  header.ButterflyGM = boosters.Object();
  constexpr struct {
    const char *name, *picture;
  } kBoosters[] = {{"BlueJewel", "jewels/jewel_blue"},     {"GreenJewel", "jewels/jewel_green"},
                   {"RedJewel", "jewels/jewel_red"},       {"PinkJewel", "jewels/jewel_pink"},
                   {"YellowJewel", "jewels/jewel_yellow"}, {"ButterflyGM_blue", "jewels/butterfly"}};
  // Six pictures, each 90 wide, stand 100 apart: at -230, -130, -30, 70, 170 and 270.
  float x = -230;
  for (const auto& booster : kBoosters) {
    AddTap(boosters, booster.name, booster.picture, x);
    x += 100;
  }
  boosters.Object().SetActive(false);
  AddLevelTool(header, bar);
  // Both start hidden. ShowDeveloperTools decides later which of them appear, so it relies on this
  // function having filled the header's fields first.
  header.GMBtn->SetActive(false);
  header.LevelTool->SetActive(false);
}

// The gear and the level tools hang on separate conditions: the first on the player being a
// developer, the second on a stored setting being 1. The level is read only if the tools are
// wanted.
void Header::ShowDeveloperTools() {
  GMBtn->SetActive(DeveloperControls::IsDeveloper());
  const bool wanted = engine::store().GetInt(Configure::string_leveltool) == 1;
  LevelTool->SetActive(wanted);
  GMText->Object().SetActive(wanted);
  if (wanted) GMText->text = Describe(*GameManager::current->level);
}

// Compares from the narrowest name to the widest. Names ending in "Jewel", such as "BlueJewel",
// and those containing "ButterflyGM" go on to ActivateBooster unchanged, so the names in kBoosters
// must be ones it understands.
void Header::TappedByDeveloper(const std::string& name) {
  if (!DeveloperControls::IsDeveloper()) return;
  if (name == "GMBtn") {
    OpenGM();
  } else if (name.find("MoreGM") != name.npos) {
    ButterflyGM->SetActive(!ButterflyGM->ActiveSelf());
  } else if (name.ends_with("Jewel") || name.find("ButterflyGM") != name.npos) {
    ActivateBooster(name);
  }
}

void Header::SetRandomJewelLaser() {
  // Without a suitable piece on the board the reference is empty and the tap does nothing.
  if (const Ref<Jewel> piece = GameManager::current->level->GetRandomNonePowerUpJewelWithoutChain())
    piece->SetPowerUp({.powerup = Jewel::kLaser});
}

void Header::OpenGM() { DeveloperControls::OpenPanel(); }

void Header::EmptyBoosters() {
  // Reads and clears the flag in one step, so one press of the switch empties the boosters once
  // and later calls return here.
  if (!std::exchange(CleanAllItemNum, false)) return;
  const Ref<GameData> player = GameData::instance();
  player->SaveSingleBreaker(0);
  player->SaveRowBreaker(0);
  player->SaveColumnBreaker(0);
  player->SaveRainbowBreaker(0);
  player->SaveFiveMoves(0);
  BoosterJustUpdate();
}

// Remembers exactly the objects it hides and brings those back, instead of asking the board a
// second time, which may have changed by then.
void Header::ShowJewel() {
  ShowJewelBoo = !ShowJewelBoo;
  if (!ShowJewelBoo) {
    // Taking the list out leaves it empty for the next hiding; otherwise old entries would be
    // hidden again. A piece may be gone by now, hence the check.
    for (const Ref<SceneObject>& piece : std::exchange(_hiddenPieces, {})) {
      if (piece) piece->SetActive(true);
    }
    return _hidesPieces.reset();
  }
  // Held for as long as the pieces are hidden and released only by the branch above, so both
  // branches must stay in step.
  _hidesPieces.emplace();
  VisitCells([this](int column, int row) {
    if (const Ref<Jewel> piece = GameManager::current->level->GetJewel(column, row))
      _hiddenPieces.emplace_back(piece->Object());
  });
  // A second pass, so the board is asked for all its pieces before the first one is switched off.
  for (const Ref<SceneObject>& piece : _hiddenPieces) piece->SetActive(false);
}

// Keeps no list, unlike ShowJewel: each press walks the whole board and sets every block with a
// crate according to the switch.
void Header::ShowCrate() {
  ShowCratelBoo = !ShowCratelBoo;
  VisitCells([this](int column, int row) {
    const Ref<Block> block = GameManager::current->level->GetBlockAtLocation(column, row);
    if (block && block->Get<Crate>()) block->Object().SetActive(!ShowCratelBoo);
  });
}
