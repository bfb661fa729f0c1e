#include "map/hard/HardLevelBtnGhostControl.h"

#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"
#include "core/widgets/Ornaments.h"
#include "map/Templates.h"
#include "map/hard/HardLevel.h"
#include "map/hard/Haunt.h"
#include "map/road/MapScene.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Motion;

void HardLevelBtnGhostControl::Init(std::shared_ptr<HardLevel> chapter) {
  if (!chapter || (hardLevel && hardLevel->id != chapter->id)) return;
  hardLevel = std::move(chapter);
  if (GameData::instance()->IsOpenHardLevel || !IsAvailable(*hardLevel)) return Show(NotYet);
  Show(hardLevel->isGet != 0 ? Claimed : hardLevel->IsChestDue() ? Ready : Closed);
}

void HardLevelBtnGhostControl::Show(Face face) {
  for (const Face each : {Closed, Ready, Claimed, NotYet}) {
    BoxTypePic[each]->SetActive(each == face);
    BoxTypePic[each]->Get<engine::Image>()->sprite = ChestOf(*hardLevel, each == Claimed);
  }
  for (std::size_t i = 0; i < GhostPic.size(); ++i)
    GhostPic[i]->SetActive((face == Closed || face == Ready) && hardLevel->star[i] == 0);
  StarObj->SetActive(face == Claimed && hardLevel->Stars() < HardLevel::kMostStars);
}

void HardLevelBtnGhostControl::OpenWin() {
  GameData::instance()->ChooseHardLevel = nullptr;
  if (!hardLevel) return;
  SoundManager::current()->MenuCloseClickAudio();
  if (IsAvailable(*hardLevel))
    return EventSystem::PushDelayEvent(EventNameConfig::EVENT_OPEN_HARDLEVEL, hardLevel);
  BoxShowEffect->Play("Locked");
}

void HardLevelBtnGhostControl::BoxShow() {
  if (!hardLevel) return;
  Show(Closed);
  BoxShowEffect->Play("HardlevelBtn_chuxian");
  SoundManager::current()->PlayGhostAppearSound();
}

void AddHardLevelButton(MapScene& map, engine::Vec2 at) {
  using Control = HardLevelBtnGhostControl;
  static const engine::ClipTable clips = {
      {.name = "HardlevelBtn_chuxian",
       .length = 0.8,
       .motion = {Motion::Squash()},
       .tracks = {engine::Track::Scale("Ghosts", {{0, 0}, {0.6, 1, engine::Ease::OutBack}})}},
      {.name = "Locked", .length = 0.4, .motion = {Motion::Rock(6)}}};
  constexpr engine::Vec2 kGhosts[] = {{-104, 56}, {104, 56}, {0, 118}};

  SceneObject& object =
      ui::AddRect(*map.scrollContent, "HardLevelBtn", {.anchor = ui::kBottom, .at = at, .size = {260, 260}})
          .Object();
  auto& control = object.Add<Control>();
  object.Add<engine::Button>().onClick.Add(&control, &Control::OpenWin);
  control.BoxShowEffect = object.Add<Animator>().Use(clips);
  AddPicture(object, "Rock", {.at = {0, -56}, .size = {280, 140}}, "hard/rock");
  engine::UiRect& ghosts = ui::AddRect(object, "Ghosts", {});
  for (std::size_t i = 0; i < std::size(kGhosts); ++i)
    control.GhostPic[i] = AddGhost(ghosts, i, kGhosts[i], 112).Object();
  for (Look<SceneObject>& face : control.BoxTypePic)
    face = Hidden(AddPicture(object, "Chest", {.at = {0, 4}, .size = {150, 150}}, {}));
  AddSparkles(*control.BoxTypePic[Control::Ready], "Sparkles", {}, {.count = 8, .life = 1});
  control.BoxTypePic[Control::NotYet]->Get<engine::Image>()->color = engine::Color::Rgb(0x9088c0);
  AddPicture(*control.BoxTypePic[Control::NotYet], "Lock", {.at = {0, -24}, .size = {76, 76}}, "ui/lock");
  control.StarObj = AddStarsLeft(object, {70, 60});
  object.SetActive(false);
  map.HardLevelBtn = object;
}
