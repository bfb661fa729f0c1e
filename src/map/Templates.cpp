#include "map/Templates.h"

#include "board/LevelFactory.h"
#include "core/sound/BackgroundMusic.h"
#include "core/tables/SystemUnlockManager.h"
#include "core/text/Label.h"
#include "core/util/InitialPrefs.h"
#include "core/widgets/HintButton.h"
#include "core/widgets/MusicButton.h"
#include "core/widgets/SoundButton.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

namespace {

constexpr int kLands = 3;

// Names the level that is to be played next, and leads there.
class NextLevelButton : public Component {
 public:
  Ref<LocalizationText> label;
  Ref<SceneTransition> door;

  void Play() {
    LevelFactory::CurrentLevel = Level();
    door->PerformTransition();
  }

 protected:
  void Started() override { label->Say("IDS_LEVEL_NUMBER", Level()); }

 private:
  // As long as nobody has drawn the next board, the last one before it is played again.
  static int Level() {
    int level = GameData::instance()->openedLevel;
    while (level > 1 && !LevelFactory::HasLayout(level)) --level;
    return level;
  }
};

void AddNextLevelButton(engine::Canvas& canvas) {
  engine::Button& button = AddLabelledButton(
      canvas, "PlayBtn", {.anchor = ui::kBottom, .at = {0, 300}, .size = {560, 180}}, {.text = "IDS_PLAY"});
  auto& next = button.Object().Add<NextLevelButton>();
  next.label = button.Object().GetInChildren<LocalizationText>(true);
  next.door = button.Object().Add<SceneTransition>();
  next.door->scene = "PlayNew";
  button.onClick.Add(&next, [&next] { next.Play(); });
}

struct RoundButton {
  engine::Button& button;
  engine::Image& picture;
};

RoundButton AddRoundButton(engine::Canvas& canvas, std::string_view name, int place, std::string picture) {
  const float x = -110 - 170 * static_cast<float>(place);
  engine::Button& button =
      ui::AddButton(canvas, name, {.anchor = ui::kTopRight, .at = {x, -110}, .size = {150, 150}},
                    {.sprite = "ui/button_round"});
  engine::Image& icon = ui::AddImage(button, "Icon", ui::Filling(32), std::move(picture));
  icon.catchesTouches = false;
  return {button, icon};
}

void AddLanguageButton(engine::Canvas& canvas) {
  engine::Button& button = AddRoundButton(canvas, "LanguageBtn", 0, "ui/globe").button;
  auto& opener = button.Object().Add<PopupOpener>();
  opener.popupPrefab = "UI/Language/Language";
  button.onClick.Add(&opener, [&opener] { opener.OpenPopup(); });
}

void AddUnlockRules() {
  SceneObject::Make("SystemUnlockManager").Add<SystemUnlockManager>().config.rules = {
      {.comment = "the free gift", .systemKey = "gift_level", .unlockValue = 20}};
}

template <class Switch>
void AddRoundSwitch(engine::Canvas& canvas, std::string_view name, int place, std::string on,
                    std::string off) {
  const RoundButton made = AddRoundButton(canvas, name, place, std::move(on));
  AddSwitch<Switch>(made.button, made.picture, std::move(off));
}

void BuildMap(int land) {
  SceneObject::Make("InitialPrefs").Add<InitialPrefs>();
  AddUnlockRules();
  SceneObject::Make("Main Camera").Add<engine::Camera>();
  BackgroundMusic::Make("MapMusic");
  engine::Canvas& canvas = ui::AddCanvas("Canvas");
  ui::AddImage(canvas, "Land", {.anchor = ui::kBottom, .size = {1080, 3840}, .pivot = {0.5f, 0}},
               "map/land_" + std::to_string(land));
  AddNextLevelButton(canvas);
  AddLanguageButton(canvas);
  AddRoundSwitch<MusicButton>(canvas, "MusicBtn", 1, "ui/music_on", "ui/music_off");
  AddRoundSwitch<SoundButton>(canvas, "SoundBtn", 2, "ui/sound_on", "ui/sound_off");
  AddRoundSwitch<HintButton>(canvas, "HintBtn", 3, "ui/bulb", "ui/bulb_off");
  AddWindowCanvases();
}

}  // namespace

void AddMapTemplates(engine::Templates& templates) {
  AddObjectivesWindows(templates);
  for (int land = 1; land <= kLands; ++land) {
    templates.AddScene("LevelMap " + std::to_string(land), [land] { BuildMap(land); });
  }
}
