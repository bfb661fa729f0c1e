#include <gtest/gtest.h>

#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/files/PrivateFolder.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "state/reports/SessionManager.h"

TEST(SessionManager, CountsOverAllSessions) {
  const engine::PrivateFolder folder;
  for (int session = 1; session <= 2; ++session) {
    engine::World world({.dataFolder = folder.Path().string(), .templates = [](engine::Templates& templates) {
                           templates.AddScene("PlayNew", [] {});
                         }});
    SessionManager& counts = *SessionManager::current();
    EXPECT_EQ(counts.LifeTimeSessions, session);
    counts.OnLevelStart();
    counts.OnAdView(true);
    EXPECT_EQ(counts.LifetimeLevelPlays, session);
    EXPECT_EQ(counts.LifeTimeExtraMoveAdViews, session);
    EXPECT_EQ(counts.SessionLevelPlays, 1);

    for (const int lost : {12, 12, 13}) {
      LevelFactory::CurrentLevel = lost;
      counts.OnMissionFailed();
      EXPECT_EQ(counts.LastLevel, lost);
    }
    EXPECT_EQ(counts.LastLevelLoses, 1);

    counts.Booster2Use = 3;
    for (int scene = 0; scene < 2; ++scene) {
      engine::scenes().Load("PlayNew");
      world.Run(1);
    }
    EXPECT_EQ(counts.Booster2Use, 0);
    EXPECT_NEAR(counts.LifeTimeSessionTime, 2 * session, 0.2);
    world.Quit();
  }
}

TEST(SessionManager, OffersOneFreeTurnADay) {
  engine::World world;
  SessionManager& counts = *SessionManager::current();
  counts.SetServerTime(1'000'000'000);
  EXPECT_FALSE(counts.IsFreeSpinInit());
  EXPECT_EQ(counts.GetTimeToNextSpin(), 86399);
  counts.SetServerTime(1'700'000'000);
  EXPECT_TRUE(counts.IsFreeSpinReady());
  counts.OnSpin(true);
  EXPECT_EQ(counts.GetTimeToNextSpin(), 86399);
  counts.SetServerTime(1'700'000'000 + 86400);
  EXPECT_TRUE(counts.IsFreeSpinReady());
}
