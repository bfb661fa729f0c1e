#include <gtest/gtest.h>

#include "app/Rooms.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/files/Store.h"
#include "engine/ui/Build.h"
#include "state/config/Configure.h"

TEST(VersionUpdate, EachWindowIsAnsweredOnce) {
  for (const auto& [path, gifts] :
       {std::pair{Configure::VersionUpdateTips(), 0}, {Configure::VersionUpdateGift(), 1}}) {
    engine::World world({.templates = AddRooms});
    engine::ui::AddCanvas("Canvas");
    AddWindowCanvases();
    OpenWindow(path);
    world.Run(0.5);
    EXPECT_TRUE(engine::Hand().Tap("GoBtn"));
    engine::Hand().Tap("GoBtn");
    world.Run(0.5);
    EXPECT_EQ(engine::store().GetInt(Configure::old_version_code), Configure::cur_version_code);
    int opened = 0;
    while (const Ref<SceneObject> gift = SceneObject::Find("Gift(Clone)")) {
      gift->SetActive(false);
      ++opened;
    }
    EXPECT_EQ(opened, gifts);
  }
}
