#pragma once

#include <gtest/gtest.h>

#include "engine/World.h"
#include "engine/outside/LocalServices.h"
#include "engine/scene/Templates.h"
#include "services/adverts/MyAdRotator.h"
#include "services/adverts/Videos.h"
#include "state/config/Configure.h"

inline engine::LocalServices& Outside() { return *engine::services().local; }

inline void MakeRotator() {
  Configure::instance()->ads_init = true;
  engine::Instantiate(Configure::GetMyAdRotatorManager());
}

// From now on a video is at hand; each is watched to its end unless `Outside().advertising.script` says
// otherwise.
inline void StartVideos() {
  MakeRotator();
  ASSERT_TRUE(engine::world().RunUntil(Videos::IsReady, 3));
}

// And adverts that nobody asked for.
inline void StartAdverts() {
  Outside().advertising.fillsAll = true;
  StartVideos();
  engine::world().Run(0.5);
}
