#include "map/Templates.h"

#include "board/LevelFactory.h"
#include "core/SceneTransition.h"
#include "core/SystemUnlockManager.h"
#include "core/WindowFrame.h"
#include "engine/Camera.h"
#include "engine/Sounds.h"
#include "engine/Templates.h"
#include "engine/ui/Build.h"
#include "state/GameData.h"

namespace ui = engine::ui;

namespace {

constexpr int kLands = 3;

// Names the level that is to be played next, and leads there.
class NextLevelButton : public Component {
 public:
  Ref<engine::Text> label;
  Ref<SceneTransition> door;

  void Play() {
    LevelFactory::CurrentLevel = GameData::instance()->openedLevel;
    door->PerformTransition();
  }

 protected:
  void Started() override { label->text = "Level " + std::to_string(GameData::instance()->openedLevel); }
};

void AddNextLevelButton(engine::Canvas& canvas) {
  engine::Button& button = ui::AddButton(
      canvas, "PlayBtn", {.anchor = ui::kBottom, .at = {0, 300}, .size = {560, 180}}, {.text = "Play"});
  auto& next = button.Object().Add<NextLevelButton>();
  next.label = button.Object().GetInChildren<engine::Text>(true);
  next.door = button.Object().Add<SceneTransition>();
  next.door->scene = "PlayNew";
  button.onClick.Add(&next, [&next] { next.Play(); });
}

engine::Button& AddRoundButton(engine::Canvas& canvas, std::string_view name, int place,
                               std::string picture) {
  const float x = -110 - 170 * static_cast<float>(place);
  engine::Button& button =
      ui::AddButton(canvas, name, {.anchor = ui::kTopRight, .at = {x, -110}, .size = {150, 150}},
                    {.sprite = "ui/button_round"});
  ui::AddImage(button, "Icon", ui::Filling(32), std::move(picture)).catchesTouches = false;
  return button;
}

void AddUnlockRules() {
  SceneObject::Make("SystemUnlockManager").Add<SystemUnlockManager>().config.rules = {
      {.comment = "the free gift", .systemKey = "gift_level", .unlockValue = 20}};
}

void BuildMap(int land) {
  AddUnlockRules();
  SceneObject::Make("Main Camera").Add<engine::Camera>();
  auto& music = SceneObject::Make("BackgroundMusic").Add<engine::SoundSource>();
  music.clip = "MapMusic";
  music.music = music.loop = music.playsWhenActivated = true;
  engine::Canvas& canvas = ui::AddCanvas("Canvas");
  ui::AddImage(canvas, "Land", {.anchor = ui::kBottom, .size = {1080, 3840}, .pivot = {0.5f, 0}},
               "map/land_" + std::to_string(land));
  AddNextLevelButton(canvas);
  AddRoundButton(canvas, "LanguageBtn", 0, "ui/globe");
  AddRoundButton(canvas, "MusicBtn", 1, "ui/music_on");
  AddRoundButton(canvas, "SoundBtn", 2, "ui/sound_on");
  AddRoundButton(canvas, "HintBtn", 3, "ui/bulb");
  AddWindowCanvases();
}

}  // namespace

void AddMapTemplates(engine::Templates& templates) {
  for (int land = 1; land <= kLands; ++land) {
    templates.AddScene("LevelMap " + std::to_string(land), [land] { BuildMap(land); });
  }
}
