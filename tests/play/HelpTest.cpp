#include "app/Rooms.h"
#include "board/LevelFactory.h"
#include "engine/base/Json.h"
#include "engine/files/Assets.h"
#include "engine/outside/Cloud.h"
#include "engine/scene/Scenes.h"
#include "state/config/Configure.h"
#include "support/Board.h"

namespace {

// By the numbers that ship.
TEST(Help, SparesThreeTriesAndIsInFullStrengthByTheTenth) {
  constexpr int kLevel = 30, kFull = 20;
  for (int tries = 1; tries <= 10; ++tries) {
    engine::World world({.templates = AddRooms});
    engine::services().cloud->SetDefaults(engine::Json::Parse(engine::assets().Text("remote").value()));
    Configure& settings = *Configure::instance();
    settings.GetCloudRemoteConfig();
    settings.OneLevelFailId = LevelFactory::CurrentLevel = kLevel;
    settings.OneLevelFailCur = tries - 1;
    engine::scenes().Load("PlayNew");
    world.Run(0.1);
    const int strength = GameManager::current->GetDropDecay();
    EXPECT_EQ(strength > 0, tries > 3) << tries;
    EXPECT_EQ(strength >= kFull, tries == 10) << tries;
  }
}

}  // namespace
