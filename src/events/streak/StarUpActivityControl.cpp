#include "events/streak/StarUpActivityControl.h"

#include "core/widgets/Ornaments.h"
#include "core/windows/PopupOpener.h"
#include "events/streak/StarBuffControl.h"
#include "map/bars/MapBars.h"
#include "map/road/MapScene.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

namespace {

constexpr const char* kBadge = "streak/star_up";

bool HasStarsToGive() {
  const int stars = StarsWonBefore();
  return stars > 0 && stars < 3;
}

bool AnyLevelLacksStars() {
  GameData& player = *GameData::instance();
  player.UpdateStarAllNumber();
  return player.StarAllNumber - player.StarHardlevelNumber < 3 * player.LevelsWon();
}

StarUpActivityControl& AddBadge(const ui::Parent& parent, const ui::Place& place) {
  engine::UiRect& holder = ui::AddRect(parent, "StarUp", place);
  auto& control = holder.Object().Add<StarUpActivityControl>();
  engine::Image& picture = AddPicture(holder, "StarPic", ui::Filling(), kBadge);
  LetFloat(picture, 5);
  control.StarPic = Hidden(picture);
  control.TimeText = nullptr;  // only the map tells the time
  return control;
}

}  // namespace

void StarUpActivityControl::Started() {
  bool& armed = Configure::instance()->IsStarAddBuff;
  if (IsLevelEnd) return StarPic->SetActive(wasArmed && !armed);
  armed = (!IsLevel || HasStarsToGive()) && ShowRun();
  if (armed && !IsLevel) Every(1, [this] { ShowRun(); });  // a level keeps the star that it began with
}

// It only counts in a timed run.
bool StarUpActivityControl::ShowRun() {
  const bool open = GameData::instance()->IsActivityOpen("starup");
  const int timeLeft = Configure::instance()->GetFAct("starup").runTime;
  StarPic->SetActive(open && timeLeft > 0 && (IsLevel || AnyLevelLacksStars()));
  TimeText->text = GameData::ChangeTimeToString(timeLeft);
  return open && timeLeft > 0;
}

void AddStarUpButton(MapScene& map) {
  const SideButton button = AddSideButton(*map.OfferColumn, "StarUpBtn", kBadge, [&map] {
    if (map.IsChangingScene() || SceneObject::Find("StarBuff(Clone)")) return;
    map.MenuOpenClickAudio();
    map.CurOpenWin = OpenWindow(StarBuffControl::kTemplate);
  });
  button.plate.Object().Parent()->SetActive(true);
  auto& control = map.OfferColumn->Add<StarUpActivityControl>();
  control.StarPic = button.object;
  control.TimeText = button.plate;
}

void AddStarUpToLevel(const ui::Parent& canvas, const ui::Place& place) {
  AddBadge(canvas, place).IsLevel = true;
}

void AddStarUpToResult(const ui::Parent& panel, const ui::Place& place) {
  StarUpActivityControl& control = AddBadge(panel, place);
  control.IsLevelEnd = true;
  control.wasArmed = Configure::instance()->IsStarAddBuff;
}
