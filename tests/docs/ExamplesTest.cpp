// The examples of docs/*.md, each with what it takes for granted. All must compile; those that test, pass.

#include <gtest/gtest.h>

#include <utility>

#include "core/bus/EventNameConfig.h"
#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"
#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "engine/motion/Tween.h"
#include "engine/outside/Cloud.h"
#include "engine/outside/Services.h"
#include "engine/outside/Web.h"
#include "engine/ui/Build.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Crate.h"
#include "obstacles/Kinds.h"
#include "obstacles/guns/Sweep.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/Rewards.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"
#include "support/Board.h"
#include "support/Moves.h"
#include "tutorial/lessons/Lessons.h"

namespace examples {

using engine::Ease;
using engine::Tween;
using engine::WebPage;
using EnumAll::ITEM_ID;
using EnumAll::OutputType;
namespace ui = engine::ui;

#include "architecture/a_component_its_template_its_test_1.inc"

struct PauseWindow : Component {
  void Close() {}
  Ref<engine::Slider> volume;
};
#include "architecture/a_window_1.inc"

struct Oyster : Crate {
  void TakeHit(const Hit& hit) override;
};
#include "architecture/an_obstacle_1.inc"
#include "map/a_lesson_1.inc"
#include "obstacles/adding_an_obstacle_1.inc"

struct Pinata : Crate {
  void TakeHit(const Hit& hit) override;
};
#include "obstacles/by_a_class_a_clam_3.inc"

namespace clams {

#include "obstacles/by_a_class_a_clam_1.inc"

// Its family adds it, if somebody has followed the page.
struct Board : ::Board {
  template <class... Rows>
  explicit Board(Rows... rows) : ::Board(rows...) {
    if (ItemRegistry::instance().Find("Clam")) return;
    Kinds kinds{engine::templates(), ItemRegistry::instance(), ObjectiveKinds::instance()};
    AddClams(kinds);
  }
};
#include "obstacles/by_a_class_a_clam_2.inc"

}  // namespace clams

void Start(engine::Purchases& store) {
#include "services/the_world_outside_1.inc"
}

struct Anywhere : Component {
  void Count() {}

  Steps Move(Ref<SceneObject> token, engine::Vec3 counter, Ref<engine::Sprite> lamp, Ref<Animator> window) {
#include "architecture/what_moves_1.inc"
  }

  Steps Ask(std::string address, engine::Json parameters) {
#include "architecture/what_lies_outside_1.inc"
  }

  void Tell(SceneTransition* toMap_) {
#include "architecture/words_between_rooms_1.inc"
  }

  void Own() {
#include "architecture/what_the_player_owns_1.inc"
#include "economy/how_goods_change_hands_1.inc"
  }
};

TEST(Examples, ABoardInATest) {
#include "architecture/a_board_in_a_test_1.inc"
}

}  // namespace examples
