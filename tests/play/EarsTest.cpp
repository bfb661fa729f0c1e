#include <gtest/gtest.h>

#include <map>

#include "app/Rooms.h"
#include "core/sound/BackgroundMusic.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/device/Sounds.h"
#include "engine/device/Speakers.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "hud/bar/HeaderMoves.h"
#include "play/GameManager.h"
#include "play/Pilot.h"
#include "support/Mode.h"

namespace {

constexpr double kShortest = 0.08;  // seconds that a sound needs to be one

// Counts the sounds that nobody can make out.
struct Ear : engine::Speakers {
  struct Count {
    int begun = 0, cut = 0, rattling = 0;
  };
  explicit Ear(Count& to) : count(to) {}

  int Play(const Sound& sound) override {
    const double now = engine::clock().Unscaled();
    const auto last = lastOf.find(sound.file);
    if (last != lastOf.end() && now - last->second < kShortest) ++count.rattling;
    lastOf[sound.file] = now;
    begins.push_back(now);
    ++count.begun;
    return static_cast<int>(begins.size());
  }
  void SetVolume(int, float) override {}
  void Stop(int voice) override {
    if (engine::clock().Unscaled() - begins.at(static_cast<std::size_t>(voice) - 1) < kShortest) ++count.cut;
  }
  void SetPaused(bool) override {}

  Count& count;
  std::map<std::string, double> lastOf;
  std::vector<double> begins;
};

TEST(Ears, NoSoundOfALevelIsCutAsItBegins) {
  Ear::Count count;
  for (const int level : {4, 12, 17, 41}) {
    engine::World world({.seed = 1, .templates = AddRooms});
    engine::sounds().UseSpeakers(std::make_unique<Ear>(count));
    Pilot(world).Play(level);
  }
  EXPECT_GT(count.begun, 200);
  EXPECT_EQ(count.cut, 0);
  EXPECT_EQ(count.rattling, 0);
}

TEST(Ears, OneTuneAtATimeWhenALevelEnds) {
  struct Case {
    const char* what;
    void (*end)();
  };
  const Case cases[] = {
      {"won", [] { GameManager::current->GM_PassLevel(); }},
      {"lost", [] { GameManager::current->OnMissionFailed(true); }},
  };
  for (const Case& each : cases) {
    engine::World world({.seed = 3, .templates = AddRooms});
    engine::scenes().Load("PlayNew");
    world.RunUntil([] { return GameManager::current && GameManager::current->NotNeedWait(); });
    world.Run(2);
    const auto volume = [] { return BackgroundMusic::Instance->Get<engine::SoundSource>()->volume; };
    EXPECT_EQ(volume(), 1) << each.what;
    each.end();
    bool hasBegun = false;
    world.RunUntil(
        [&] {
          for (const auto& sound : engine::sounds().TakeBegun())
            hasBegun |=
                sound.clip == SoundManager::LevelWonMusic || sound.clip == SoundManager::LevelLoseMusic;
          return hasBegun;
        },
        60);
    EXPECT_TRUE(hasBegun) << each.what;
    world.Run(0.3);
    EXPECT_EQ(volume(), 0) << each.what;
    world.Run(8);
    EXPECT_EQ(volume(), 1) << each.what << ": nobody has to choose in silence";
  }
}

}  // namespace
