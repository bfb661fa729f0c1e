#include "hud/windows/CloseQuestion.h"

#include "core/widgets/AnimatedButton.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/Transition.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Build.h"
#include "engine/ui/Canvas.h"
#include "hud/Templates.h"
#include "hud/windows/AtStake.h"
#include "play/GameManager.h"
#include "play/LevelLoss.h"

namespace ui = engine::ui;

namespace {

constexpr std::string_view kCanvas = "CloseCanvas";
constexpr int kInFrontOfAll = 500;  // also of the curtain, and of an advert
constexpr double kToRead = 0.6;     // seconds

// From the moment that it is paid for until it is won, lost or left.
bool IsInLevel() {
  if (Transition::LeadsTo("PlayNew")) return true;
  const Ref<GameManager> game = GameManager::current;
  if (!game) return false;
  const GameModes mode = game->GameMode;
  return mode == GameModes::Init || mode == GameModes::Spawn || LevelLoss::IsStillPossible();
}

}  // namespace

bool CloseQuestion::Asks() {
  if (current) return engine::clock().Unscaled() < current->_answersAt;
  if (!IsInLevel() || !AtStake::IsAnything(true)) return false;
  if (const Ref<SceneObject> last = SceneObject::Find(kCanvas)) last->DestroyNow();  // it is still closing
  SceneObject& front =
      ui::AddCanvas(kCanvas, {.layer = engine::SortingLayer::UILayer, .order = kInFrontOfAll}).Object();
  if (!OpenWindow(kWindow, kCanvas)) return false;
  engine::objects().standstill.Begin(front);
  return true;
}

void CloseQuestion::Created() {
  current = this;
  _answersAt = engine::clock().Unscaled() + kToRead;
}

void CloseQuestion::Stay() {
  const Ref<Popup> popup = Get<Popup>();
  if (popup->IsClosing()) return;
  current = nullptr;  // who closes the game from now on is asked anew
  popup->Close();
  Object().Root().Destroy(popup->CloseTime);
}

bool CloseQuestion::OnBack() {
  Get<Popup>()->MenuCloseClickAudio();
  Stay();
  return true;
}

void BuildCloseQuestion(SceneObject& window) {
  CloseQuestion& question = window.Add<CloseQuestion>();
  engine::Image& panel = BuildWindow(
      window, {.title = "IDS_QUIT_TITLE", .size = {880, 870}, .hasCross = false, .backCloses = false});
  AddAtStake(panel, {.at = {0, 143}, .size = {740, 290}}).byClosing = true;
  AddGoldButton(panel, "StayBtn", {.anchor = ui::kBottom, .at = {0, 300}, .size = {620, 170}},
                "IDS_QUIT_STAY")
      .onClick.Add(&question, &CloseQuestion::Stay);
  AddVioletButton(panel, "QuitBtn", {.anchor = ui::kBottom, .at = {0, 130}, .size = {520, 130}},
                  "IDS_QUIT_LEAVE")
      .onClick.Add(&question, [] { engine::world().Quit(); });
}
