#include "board/LevelFactory.h"
#include "engine/base/Codec.h"
#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "services/Adverts.h"
#include "services/social/SocialManager.h"
#include "shop/Customer.h"
#include "state/reports/SessionManager.h"
#include "support/Log.h"

namespace {

using engine::Json;
using testing::ElementsAre;

SocialManager& Services() { return *SocialManager::current(); }

std::vector<std::string> TakeEvents() {
  std::vector<std::string> texts;
  for (const auto& event : std::exchange(Outside().cloud.events, {}))
    texts.push_back(event.name + event.parameters.Write());
  return texts;
}

TEST(CloudStart, EndsOnceAndIsReadyOnlyIfItWentWell) {
  const struct {
    std::string name;
    void (*trouble)();
    bool isReady;
    std::size_t errors;
    std::string value;
  } rows[] = {
      {"well", [] {}, true, 0, "from the game's own list"},
      {"offline", [] { engine::device().network = engine::Device::Network::None; }, true, 0,
       "default local string"},
      {"unavailable", [] { Outside().orders.failNext.cloud = 1; }, false, 1, ""},
      {"fetch fails", [] { engine::answers().Add([] { Outside().orders.failNext.cloud = 1; }); }, false, 1,
       "default local string"},
      {"no cloud", [] { engine::services().cloud = nullptr; }, false, 0, ""},
  };
  for (const auto& row : rows) {
    SCOPED_TRACE(row.name);
    Customer me;
    row.trouble();
    int ends = 0;
    Services().WhenRemoteConfigReady([&] { ++ends; });
    Services().InitializeCloudAndStart();
    me.world.Run(1);
    Outside().orders.failNext.cloud = 1;
    Services().FetchDataAsync();
    me.world.Run(1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Services().cloudInitialized, row.isReady);
    EXPECT_EQ(Services().GetCloudRemoteConfigString("config_test_string"), row.value);
    EXPECT_EQ(support::TakeErrors().size(), row.errors);
  }
}

TEST(Analytics, EventsGoOutOnceTheCloudHasStarted) {
  Customer me;
  me.player.SaveOpendedLevel(30);
  me.player.LevelEvent(1);
  me.player.LogEvent({.eventName = "early", .floatParams = {{"n", 1}}, .stringParams = {{"t", "a"}}});
  EXPECT_TRUE(TakeEvents().empty());
  Services().InitializeCloudAndStart();
  me.world.Run(1);
  TakeEvents();

  me.player.SendCacheEvent();
  me.player.LevelEvent(8);
  me.player.SaveOpendedLevel(31);
  me.player.LevelEvent(9);
  me.player.SendLevelComplete(31);
  me.player.LogEventError("Load", "why");
  EXPECT_THAT(TakeEvents(),
              ElementsAre(R"(early{"n":1,"t":"a"})", R"(s5_action_mark{"lv":"100030","id":"8"})",
                          R"(LevelComplete{"Level":"100031","Gold":"0","Version":"1.0.0"})",
                          R"(ErrorLog{"Load":"why"})"));
  me.player.LogEventPay("GPA.1", "tessmere.coins1000", "");
  EXPECT_THAT(TakeEvents().at(0), testing::StartsWith(R"(s5_pay_info{"value":1.99,"currency":"USD")"));
  EXPECT_DOUBLE_EQ(me.settings.AdRevenueTotal, 1.99);
  EXPECT_EQ(GameData::PayIdChangeToUSD("tessmere.nothing"), "0");
}

TEST(Friends, OnlyWhatIsSoundAndSignedIsTaken) {
  const engine::PrivateFolder folder;
  engine::WriteFile(folder / "settings.json",
                    R"({"social_secret":"salt","local":{"account":{"friends":{"data":[
      {"id":"7","first_name":"Ada"},5,{"id":"8","first_name":"Bo"}]}}}})");
  Customer me(folder.Path());
  Services().Invite();
  me.world.Run(1);
  EXPECT_EQ(Outside().social.invitations.size(), 1u);
  ASSERT_EQ(Services().friends.size(), 2u);

  const auto entry = [](const std::string& kind, const std::string& text, const std::string& salt) {
    return kind + "-" + engine::Base64(text) + "-" + engine::Md5(salt + text) + "!";
  };
  Services().ParseUserData("!-!time!progressdata-" + engine::Base64("1,3,900") + "!" +
                           entry("progressdata", "1,3,900", "guess") + entry("time", "1900000000", "guess"));
  EXPECT_EQ(me.player.GetLevelScore(1) + SessionManager::current()->ServerTime, 0);
  Services().ParseUserData(entry("progressdata", "1,3,900", "salt") + entry("time", "1900000000", "salt") +
                           "friendscore-8-12-30-9000-2");
  EXPECT_EQ(me.player.GetLevelScore(1), 900);
  EXPECT_NE(SessionManager::current()->ServerTime, 0);

  LevelFactory::UnlockLevelEffect = 12;
  Services().PublishLevelCompleteAction(11);  // not allowed yet
  Outside().social.LogIn({"publish_actions"});
  me.world.Run(1);
  Services().PublishLevelCompleteAction(11);
  me.world.Run(1);
  ASSERT_EQ(Outside().social.posts.size(), 2u);
  EXPECT_EQ(Outside().social.posts[0].path, "/me/tessmere:beat");
}

}  // namespace
