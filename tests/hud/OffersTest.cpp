#include <gtest/gtest.h>

#include "app/Rooms.h"
#include "core/tables/JsonLoader.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/device/Input.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "engine/ui/Build.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UserInterface.h"
#include "hud/offer/PayShowControl.h"
#include "hud/offer/PayShowFailGiftItem.h"
#include "hud/offer/PayShowGiftItem.h"
#include "state/config/Configure.h"
#include "support/WindowSize.h"

namespace {

// The strip on a canvas of its own.
class Offers : public testing::Test {
 protected:
  Offers() {
    Configure::instance()->storeDataAsset.failShopConfigs = {{.OpenLevel = 1, .PayID = "first"},
                                                             {.OpenLevel = 1, .PayID = "second"}};
  }
  PayShowControl& Open() {
    SceneObject& canvas = engine::ui::AddCanvas("Canvas").Object();
    canvas.SetActive(false);
    PayShowControl& offers = AddPayShow(canvas);
    canvas.SetActive(true);
    world.Run(0.1);
    return offers;
  }

  engine::World world{{.seed = 3, .templates = AddRooms}};
};

TEST_F(Offers, WithoutAnyTheStripIsGone) {
  Configure::instance()->storeDataAsset.failShopConfigs.clear();
  JsonLoader::instance()->PayGiftList.clear();
  EXPECT_FALSE(Open().Object().ActiveSelf());
}

TEST_F(Offers, PagesSnapAndEnd) {
  PayShowControl& offers = Open();
  const struct {
    float way;
    double seconds;
    float page;
  } kDrags[] = {{-700, 2, 1}, {-200, 2, 1}, {-300, 0.1, 2}, {-700, 2, 2}, {300, 0.1, 1}, {2000, 0.5, 0}};
  for (const auto& drag : kDrags) {
    EXPECT_TRUE(engine::Hand().Drag("Offers", {drag.way, 0}, drag.seconds));
    world.Run(1);
    EXPECT_NEAR(offers.scrollRect->Position().x, -1035 * drag.page, 1) << drag.way;
  }
}

// They lie there unseen.
TEST_F(Offers, PagesBesideThePictureSellNothing) {
  ResizeWindow(1920, 1080);
  Open();
  const Ref<SceneObject> button = SceneObject::Find("ShopGiftBtn");
  const engine::Vec2 pixel = engine::SceneToPixels().Apply(button->Position()).xy();
  ASSERT_GT(pixel.x, engine::screen().width);
  EXPECT_FALSE(engine::userInterface().ElementAt(pixel));
}

TEST_F(Offers, TheWheelTurnsWholePages) {
  PayShowControl& offers = Open();
  engine::input().Move({270, 95});
  const std::pair<float, float> kTurns[] = {{-1, 1}, {-3, 2}, {-1, 2}, {0.5f, 1}, {1, 0}, {1, 0}};
  for (const auto& [notches, page] : kTurns) {
    engine::input().TurnWheel(notches);
    world.Run(1);
    EXPECT_NEAR(offers.scrollRect->Position().x, -1035 * page, 1) << notches;
  }
}

TEST_F(Offers, WhatWasBoughtIsOfferedNoMore) {
  PayShowControl& offers = Open();
  EXPECT_EQ(offers.FailGift->payId, "first");
  offers.scrollRect->SetPosition({-1035, 0});  // where it was bought
  const int bought = offers.ShopGift[0]->GiftId, next = offers.ShopGift[1]->GiftId;
  const std::int64_t now = engine::wallClock().Utc().UnixMilliseconds() / 1000;
  engine::store().SetText("FailPack1BuyDay", std::to_string(now));
  offers.EventProcess(EventNameConfig::EVENT_SHOP_SEASON_SHOW_BUYOK,
                      "app." + PayShowGiftItem::ProductOf(bought));
  EXPECT_EQ(offers.FailGift->payId, "second");
  EXPECT_EQ(offers.ShopGift[0]->GiftId, next);
  EXPECT_NE(offers.ShopGift[1]->GiftId, bought);
  world.Run(1);
  EXPECT_EQ(offers.scrollRect->Position().x, 0) << "the dots tell of the first card";
}

}  // namespace
