#include <gmock/gmock.h>

#include "core/tables/SystemUnlockManager.h"
#include "core/util/GameTools.h"
#include "core/util/KXUtil.h"
#include "core/util/ZipHelper.h"
#include "engine/World.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/Particles.h"
#include "spare/ParticleCountApi.h"
#include "spare/PssInfo.h"
#include "spare/TestScale.h"
#include "state/Templates.h"
#include "state/config/Configure.h"
#include "support/Log.h"

TEST(SystemUnlockManager, FollowsItsRules) {
  using Mode = SystemUnlockConfig::CompareMode;
  engine::World world;
  auto& unlocks = SceneObject::Make("Unlocks").Add<SystemUnlockManager>();
  unlocks.config.rules = {{.systemKey = "gift_level", .unlockValue = 20},
                          {.systemKey = "gift_level", .unlockValue = 5},
                          {.systemKey = "only", .compareMode = Mode::Equal, .unlockValue = 20},
                          {.systemKey = "until", .compareMode = Mode::LessOrEqual, .unlockValue = 20}};
  unlocks.Initialize();
  EXPECT_EQ(support::TakeErrors().size(), 1u);
  const struct {
    const char* key;
    float value;
    bool unlocked;
  } cases[] = {{"gift_level", 19, false}, {"gift_level", 20, true}, {"only", 20, true},
               {"only", 20.0001f, false}, {"until", 20, true},      {"until", 21, false}};
  for (const auto& it : cases) {
    EXPECT_EQ(unlocks.IsSystemUnlocked(it.key, it.value), it.unlocked) << it.key << it.value;
  }
  EXPECT_FALSE(unlocks.IsSystemUnlockedByLevel("nothing", 99));
  EXPECT_EQ(support::TakeErrors().size(), 1u);

  const Ref<SceneObject> second = SceneObject::Make("Second");
  second->Add<SystemUnlockManager>();
  world.Step();
  EXPECT_FALSE(second);
  EXPECT_EQ(SystemUnlockManager::Instance, &unlocks);
}

TEST(GameTools, KnowsThePictureOfADrop) {
  for (const auto& [drop, icon] : {std::pair{10019, 0}, {675, 14}, {-13, 2}, {7, 6}, {10058, 4}, {999, 0}})
    EXPECT_EQ(GameTools::IconIdChange(drop), icon) << drop;
}

TEST(ZipHelper, GivesBackWhatItPacked) {
  for (const std::string text : {"", "a", "{\"niño\": \"プレイヤー\"}"})
    EXPECT_EQ(ZipHelper::GZipDecompressString(ZipHelper::GZipCompressString(text)), text);
  EXPECT_ANY_THROW(ZipHelper::GZipDecompressString("bm8gemlw"));
}

TEST(KXUtil, MergesRewardsAndCutsPictures) {
  EXPECT_EQ(KXUtil::MergeString("3#5:7#1:3#2"), "3#7:7#1");
  const engine::Bitmap round = KXUtil::CalculateTexture(1, 1, 1, engine::Bitmap(4, 3, 0xffffffff));
  EXPECT_THAT(round.pixels, testing::ElementsAre(0, ~0u, 0, 0, ~0u, ~0u, ~0u, 0, 0, ~0u, 0, 0));
}

TEST(DeveloperTool, WorksForDevelopersOnly) {
  for (const int version : {0, 999}) {
    engine::World world({.templates = AddStateTemplates});
    Configure::instance()->versionDebug = version;
    SceneObject& fire = SceneObject::Make("fire");
    fire.AddChild("sparks").Add<engine::Particles>().loops = true;
    auto& count = fire.Add<ParticleCountApi>();
    fire.SetPosition({1, 2, 3});
    auto& size = fire.Add<TestScale>();
    size.change = true;
    size.scale = 2;
    world.Run(0.5);
    EXPECT_EQ(count.ParticleCount() > 0, version == 999);
    EXPECT_EQ(fire.Position(), version == 999 ? (engine::Vec3{2, 4, 0}) : (engine::Vec3{1, 2, 3}));
  }
}

TEST(PssInfo, IsForDevelopersOnly) {
  for (const int version : {0, 999}) {
    engine::World world({.templates = AddStateTemplates});
    Configure::instance()->versionDebug = version;
    const Ref<SceneObject> panel = SceneObject::Make("Pss");
    auto& info = panel->Add<PssInfo>();
    info.pss = panel->AddChild("Text").Add<engine::Text>();
    world.Run(0.3);
    EXPECT_EQ(panel->ActiveSelf(), version == 999);
    info.ShowPss();
    EXPECT_THAT(info.pss->text, testing::StartsWith("Memory."));
    info.ShowPss();
    EXPECT_FALSE(panel->ActiveSelf());
  }
}
