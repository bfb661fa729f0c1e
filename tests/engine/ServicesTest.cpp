#include <gmock/gmock.h>

#include "engine/World.h"
#include "engine/base/Codec.h"
#include "engine/device/Device.h"
#include "engine/device/Hand.h"
#include "engine/device/WallClock.h"
#include "engine/draw/Camera.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "engine/local/LocalPanels.h"
#include "engine/outside/Links.h"
#include "engine/outside/LocalServices.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "support/Log.h"

namespace engine {
namespace {

using testing::ElementsAre;

class ServicesTest : public testing::Test {
 protected:
  template <class T>
  T WaitFor(const Answer<T>& answer) {
    EXPECT_FALSE(answer.Came());
    EXPECT_TRUE(game->RunUntil([&] { return answer.Came(); }, 5));
    return *answer;
  }
  CloudUser SignIn() {
    EXPECT_TRUE(WaitFor(services().social->LogIn({"public_profile"})));
    return WaitFor(services().cloud->SignIn(services().social->Token()));
  }
  void StartAgain() {
    game.reset();
    game = std::make_unique<World>(WorldOptions{.dataFolder = folder.Path()});
  }

  PrivateFolder folder;
  std::unique_ptr<World> game = std::make_unique<World>(WorldOptions{.dataFolder = folder.Path()});
};

// What the listener of an advert heard, a letter an event.
std::string Heard(const std::vector<AdEvent>& events) {
  std::string letters;
  for (const AdEvent& event : events) letters += "LFOSCPRE"[static_cast<int>(event.what)];
  return letters;
}

}  // namespace

TEST_F(ServicesTest, AnAdvertEndsAsItsScriptSays) {
  struct Row {
    AdFormat format;
    AdOutcome outcome;
    const char* heard;
  };
  for (const Row& row : {Row{AdFormat::Rewarded, AdOutcome::Watched, "LOSPRE"},
                         {AdFormat::Rewarded, AdOutcome::ClosedEarly, "LOSPE"},
                         {AdFormat::Rewarded, AdOutcome::Failed, "LF"},
                         {AdFormat::FullScreen, AdOutcome::Watched, "LOSPE"},
                         {AdFormat::Banner, AdOutcome::Watched, "LSP"}}) {
    std::vector<AdEvent> events;
    services().local->advertising.fillsAll = true;
    services().local->advertising.script = {row.outcome};
    const auto advert =
        services().advertising->Load({.format = row.format}, [&](const AdEvent& e) { events.push_back(e); });
    EXPECT_FALSE(advert->CanShow());
    game->Run(0.2);
    ASSERT_TRUE(advert->CanShow());
    advert->Show();
    EXPECT_EQ(Heard(events), "L");
    game->Step();
    EXPECT_EQ(Heard(events), row.heard);
  }
}

TEST_F(ServicesTest, AnAdvertMayGoWhileItSpeaks) {
  std::unique_ptr<Advert> advert;
  int heard = 0;
  services().local->orders.failNext.adverts = 1;
  advert = services().advertising->Load({}, [&](const AdEvent& event) {
    ++heard;
    EXPECT_EQ(event.what, AdEvent::What::Failed);
    advert = services().advertising->Load({}, [&](const AdEvent&) { ++heard; });
  });
  game->Run(0.15);
  advert.reset();
  game->Run(1);
  EXPECT_EQ(heard, 1);
}

TEST_F(ServicesTest, ConsentIsAskedForOnceWhereItIsRequired) {
  services().local->consent.required = true;
  EXPECT_TRUE(WaitFor(services().consent->Update()));
  EXPECT_FALSE(services().consent->MayAskForAdverts());
  EXPECT_TRUE(WaitFor(services().consent->ShowFormIfRequired()));
  EXPECT_EQ(services().consent->Status(), ConsentStatus::Obtained);
  StartAgain();
  EXPECT_EQ(services().consent->Status(), ConsentStatus::Obtained);
}

TEST_F(ServicesTest, ALogInOpensTheCloudAndLasts) {
  Social& social = *services().social;
  services().local->social.declines = true;
  EXPECT_EQ(WaitFor(social.LogIn({"public_profile"})).error, "cancelled");
  EXPECT_FALSE(WaitFor(social.Query("/me")));
  services().local->social.declines = false;
  EXPECT_EQ(SignIn().name, "Player");
  EXPECT_TRUE(WaitFor(social.Query("/me")));
  EXPECT_FALSE(WaitFor(social.Post("/me/scores", {})));  // nobody asked for that

  StartAgain();
  EXPECT_TRUE(WaitFor(services().social->Initialise()));
  EXPECT_EQ(WaitFor(services().cloud->SignIn(services().social->Token())).id, "player");
  services().social->LogOut();
  EXPECT_EQ(services().social->Token(), "");
}

TEST_F(ServicesTest, TheCloudTakesOnlyTokensThatAreOursAndFresh) {
  Cloud& cloud = *services().cloud;
  wallClock().Fix({2030, 3, 10});
  SignIn();
  const std::string token = services().social->Token();
  const std::string forged =
      Base64(R"({"id":"other","until":9999999999999})") + token.substr(token.find('.'));
  for (const std::string& bad : {std::string(), std::string("player"), forged})
    EXPECT_FALSE(WaitFor(cloud.SignIn(bad)));
  EXPECT_TRUE(WaitFor(cloud.SignIn(token)));
  wallClock().Pass(TimeSpan::Seconds(25 * 3600));
  EXPECT_FALSE(WaitFor(cloud.SignIn(token)));
  services().local->social.account.Set("id", "../player");
  EXPECT_FALSE(SignIn());
}

TEST_F(ServicesTest, TheDatabaseKeepsEachUserToHisOwn) {
  Cloud& cloud = *services().cloud;
  EXPECT_FALSE(WaitFor(cloud.Read("messages/player")));
  SignIn();
  EXPECT_EQ(WaitFor(cloud.Read("messages/player")).text, "");
  EXPECT_TRUE(WaitFor(cloud.Write("messages/player", Json::Parse(R"({"coins":1,"life":5})"))));
  EXPECT_TRUE(WaitFor(cloud.Update("messages/player", Json::Parse(R"({"coins":2,"life":null})"))));
  for (const char* path :
       {"", "messages", "messages/other", "messages/../users/player", "../player", "keys/player"}) {
    EXPECT_FALSE(WaitFor(cloud.Read(path))) << path;
    EXPECT_FALSE(WaitFor(cloud.Write(path, 1))) << path;
  }
  device().network = Device::Network::None;
  EXPECT_FALSE(WaitFor(cloud.Write("messages/player/coins", 3)));
  device().network = Device::Network::Local;
  cloud.SignOut();
  EXPECT_FALSE(WaitFor(cloud.Write("messages/player/coins", 4)));

  StartAgain();
  SignIn();
  EXPECT_EQ(WaitFor(services().cloud->Read("messages/player")).text, R"({"coins":2})");
}

TEST_F(ServicesTest, RemoteValuesCountOnceActivatedAndLast) {
  WriteFile(folder / "services/remote.json", R"({"a":"5","map":{"1":[2]}})");
  Cloud& cloud = *services().cloud;
  cloud.SetDefaults(Json::Parse(R"({"a":1,"b":0.08})"));
  EXPECT_TRUE(WaitFor(cloud.Fetch()));
  EXPECT_EQ(cloud.Value("a"), "1");
  cloud.Activate();
  EXPECT_EQ(cloud.Value("a"), "5");
  EXPECT_EQ(cloud.Value("map"), R"({"1":[2]})");
  EXPECT_THAT(cloud.Keys(), ElementsAre("a", "map", "b"));
  StartAgain();
  EXPECT_EQ(services().cloud->Value("a"), "5");
  EXPECT_EQ(services().cloud->Value("b"), "");
}

TEST_F(ServicesTest, ATypoInTheRemoteValuesThatShipIsTold) {
  WriteFile(folder / "remote.json", R"({"a": 1; "b": 2})");
  game.reset();
  game = std::make_unique<World>(WorldOptions{.assets = folder.Path()});
  EXPECT_TRUE(WaitFor(services().cloud->Fetch()));
  EXPECT_THAT(support::TakeErrors(), ElementsAre(testing::HasSubstr("remote.json is not used: line 1")));
}

TEST_F(ServicesTest, APurchaseStaysUntilItIsConsumed) {
  std::vector<std::string> heard;
  const auto listen = [&] {
    const auto note = [&](const std::string& text) { heard.push_back(text); };
    services().purchases->Listen({.connection = note, .detailsReady = note, .bought = note, .failed = note});
    services().purchases->Connect({{"game.coins"}, {"game.life"}});
    game->Run(0.2);
  };
  listen();
  EXPECT_THAT(heard, ElementsAre("CONNECTED|0|false", "SUCCESS"));
  EXPECT_EQ(Json::Parse(services().purchases->Details()[1])[0]["Price"].Text(), "$0.99");

  heard.clear();
  services().local->purchases.script = {"1"};
  services().purchases->Launch("game.coins");  // the player changes his mind
  services().purchases->Launch("game.other");
  game->Run(0.2);
  EXPECT_THAT(heard, ElementsAre("PRODUCT_DETAILS_NOT_FOUND", "1"));

  heard.clear();
  services().purchases->Launch("game.coins");
  StartAgain();  // before the game heard of it
  listen();
  const auto owned = services().purchases->Owned(true);
  ASSERT_EQ(owned.size(), 2u);
  const Json purchase = Json::Parse(owned[1]);
  EXPECT_EQ(purchase["ProductIDs"][0].Text(), "game.coins");
  services().purchases->Consume(purchase["PurchaseToken"].Text());
  EXPECT_THAT(services().purchases->Owned(true), ElementsAre("SUCCESS"));
}

TEST_F(ServicesTest, InTheWindowThePlayerDecides) {
  SceneObject::Make("Camera").Add<Camera>();
  services().local->orders.panels = std::make_unique<LocalPanels>();
  std::string heard;
  services().purchases->Listen({.bought = [&](const std::string&) { heard += "bought "; },
                                .failed = [&](const std::string& why) { heard += why + " "; }});
  services().purchases->Connect({{"game.coins"}});
  Hand hand;
  services().purchases->Launch("game.coins");
  EXPECT_TRUE(hand.Tap("ServiceNo"));
  game->Run(0.2);
  services().purchases->Launch("game.coins");
  EXPECT_TRUE(hand.Tap("ServiceYes"));
  game->Run(0.2);
  EXPECT_EQ(heard, "1 bought ");

  std::vector<AdEvent> events;
  const auto advert = services().advertising->Load({.format = AdFormat::Rewarded},
                                                   [&](const AdEvent& event) { events.push_back(event); });
  game->Run(0.2);
  advert->Show();
  EXPECT_TRUE(hand.Tap("ServiceAdvert"));
  game->Run(4.8);
  EXPECT_EQ(Heard(events), "LOSPC");
  EXPECT_EQ(clock().Scale(), 0);
  hand.Back();
  game->Run(0.1);
  EXPECT_EQ(Heard(events), "LOSPCRE");
  EXPECT_EQ(clock().Scale(), 1);
  EXPECT_FALSE(SceneObject::Find("ServiceAdvert"));
}

TEST_F(ServicesTest, TheDeviceKeepsItsId) {
  const std::string id = device().id;
  EXPECT_EQ(id.size(), 32u);
  EXPECT_GT(device().memoryMegabytes, 0);
  EXPECT_GT(Device::FreeMemory(), 0);
  EXPECT_GT(Device::UsedMemory(), 0);
  StartAgain();
  EXPECT_EQ(device().id, id);
}

TEST_F(ServicesTest, TheDeviceSpeaksAsItsDesktopDoes) {
  struct Row {
    const char *locale, *chosen;
    std::vector<std::string> languages;
    const char* region;
  };
  for (const Row& row : {Row{"de_AT.UTF-8", "", {"de"}, "AT"},
                         {"es_ES.UTF-8", "ca:en_GB", {"ca", "en", "es"}, "ES"},
                         {"en_US.UTF-8", "zh_TW", {"zh-Hant", "en"}, "US"},
                         {"en_US.UTF-8", "zh_Hant:en", {"zh-Hant", "en", "en"}, "US"},
                         {"C.UTF-8", "de", {}, "US"}}) {
    setenv("LC_ALL", row.locale, 1);
    setenv("LANGUAGE", row.chosen, 1);
    StartAgain();
    EXPECT_EQ(device().languages, row.languages) << row.locale << ' ' << row.chosen;
    EXPECT_EQ(device().region, row.region) << row.locale << ' ' << row.chosen;
  }
  unsetenv("LC_ALL");
  unsetenv("LANGUAGE");
}

// Nobody is asked here.
struct Elsewhere : Consent {
  Answer<Reply> Update() override { return {}; }
  ConsentStatus Status() const override { return ConsentStatus::NotRequired; }
  bool MayAskForAdverts() const override { return true; }
  Answer<Reply> ShowFormIfRequired() override { return {}; }
  void Reset() override {}
};

TEST(Services, WhereOneIsReplacedTheOthersStay) {
  Elsewhere consent;
  const World world({.services = Services{.consent = &consent}});
  EXPECT_EQ(services().consent, &consent);
  EXPECT_TRUE(services().advertising && services().social && services().cloud && services().purchases);
}

TEST(Links, OpenPagesMailsAndShopsOnly) {
  Links links(false);
  EXPECT_TRUE(links.Open("https://example.org/a b?c=\"d\"&e=%20"));
  EXPECT_TRUE(links.Open("mailto:help@example.org?body=" + Links::Encode("id: 7&8", true)));
  EXPECT_FALSE(links.Open(""));
  EXPECT_FALSE(links.Open("file:///etc/passwd"));
  EXPECT_FALSE(links.Open("--help"));
  EXPECT_THAT(links.Opened(), ElementsAre("https://example.org/a%20b?c=%22d%22&e=%20",
                                          "mailto:help@example.org?body=id%3A%207%268"));
  EXPECT_EQ(support::TakeErrors().size(), 2u);
}

}  // namespace engine
