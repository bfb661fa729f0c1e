#include <gtest/gtest.h>

#include "app/Rooms.h"
#include "core/text/LocalizationText.h"
#include "core/windows/Popup.h"
#include "engine/World.h"
#include "engine/device/Device.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Text.h"
#include "shop/rewards/ErrorShowControl.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/start/LoadingImageControl1.h"
#include "state/start/ShowAds.h"

namespace {

struct OnTheMap {
  OnTheMap() : world({.templates = AddRooms}) {
    engine::scenes().Load("LevelMap 1");
    world.Run(0.1);
  }
  engine::World world;
};

int Count(std::string_view name) {
  int count = 0;
  for (const SceneObject* canvas : engine::objects().Roots()) {
    for (const SceneObject* child : canvas->Children()) count += child->Name() == name;
  }
  return count;
}

}  // namespace

TEST(ErrorWindow, IsOneForAllErrors) {
  OnTheMap here;
  const Ref<GameData> player = GameData::instance();
  player->ErrorShow("First.", false, "CanvasH");
  player->ErrorShow("Second.", false, "Canvas");
  EXPECT_EQ(Count("ErrorShow(Clone)"), 1);
  const Ref<ErrorShowControl> window = SceneObject::FindFirst<ErrorShowControl>();
  EXPECT_EQ(window->errorText->text, "First. Second.");

  window->Get<Popup>()->Close();
  player->ErrorShow("IDS_COMMON_ERRORSHOW_1", true, "Canvas");  // while the other one still goes
  here.world.Run(0.5);
  EXPECT_EQ(SceneObject::FindFirst<ErrorShowControl>()->CommonText->text, "Finish this chapter first.");
}

TEST(WaitOverlay, IsOneAndNeedsANetwork) {
  OnTheMap here;
  const Ref<GameData> player = GameData::instance();
  player->ShowLoading();
  EXPECT_TRUE(player->ShowPayLoading());
  EXPECT_EQ(Count("ShopWaitWin(Clone)"), 1);
  player->ClosePayLoading();
  here.world.Run(0.1);
  EXPECT_EQ(Count("ShopWaitWin(Clone)"), 0);

  engine::device().network = engine::Device::Network::None;
  EXPECT_FALSE(player->ShowPayLoading());
  EXPECT_EQ(Count("ShopWaitWin(Clone)"), 0);
  EXPECT_EQ(Count("ErrorShow(Clone)"), 1);
}

TEST(AdvertWindow, CountsDown) {
  OnTheMap here;
  const Ref<SceneObject> window =
      engine::Instantiate(Configure::ShowAds(), {.parent = SceneObject::Find("CanvasO").get()});
  const Ref<ShowAds> ads = window->Get<ShowAds>();
  ads->SetText();
  for (const char* expected : {"An advert begins in 3 s", "An advert begins in 2 s",
                               "An advert begins in 1 s", "An advert begins in 0 s"}) {
    EXPECT_EQ(ads->TimeText->text, expected);
    here.world.Run(1.05);
  }
}

TEST(StartPicture, FitsItsLightToTheScreen) {
  const std::pair<engine::Vec2, float> cases[] = {
      {{1080, 1920}, 1.4f}, {{1080, 2400}, 1.54f}, {{720, 1280}, 0.94f}, {{1440, 1800}, 1.3f}};
  for (const auto& [screen, scale] : cases)
    EXPECT_FLOAT_EQ(LoadingImageControl1::ScaleFor(screen), scale) << screen.x;
}
