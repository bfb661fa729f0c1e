// What developers start from the map.
#include "board/AiManager.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "map/developer/AutoRun.h"
#include "map/developer/DeveloperControls.h"
#include "map/road/MapScene.h"
#include "services/social/SocialManager.h"
#include "state/config/Configure.h"

void MapScene::OpenGM() { DeveloperControls::OpenPanel(); }

void MapScene::OnClick_AILevel() {
  constexpr float kFastest = 100;
  const AiManager& bot = *AiManager::instance();
  const auto plan = AutoRun::Read(bot.LevelStart, bot.LevelEnd, bot.LevelLoop, bot.LevelFail);
  const float speed = engine::ToFloat(bot.LevelTime);
  if (!plan || !(speed > 0 && speed <= kFastest))
    return engine::Log::Warning("The bot's settings make no run");
  AutoRun::Begin(*plan);
  AutoRun::Hurry(speed);
}

void MapScene::OnClick_AILevel_TestPass(int startLevel) {
  if (IsChangingScene()) return;
  if (!AutoRun::BeginPassTest(startLevel)) return engine::Log::Warning("No level from {} on", startLevel);
  AutoRun::Hurry(5);
  GoToPlayNew();
}

void MapScene::A_FetchDataAsync() { SocialManager::current()->FetchDataAsync(); }
void MapScene::A_AdsLTV_Top() { Configure::instance()->GetCloudRemoteConfig(); }
