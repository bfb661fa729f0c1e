#include "engine/draw/Sprite.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Image.h"
#include "map/Traveller.h"
#include "map/road/MapDragon.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"
#include "play/GameManager.h"

namespace {

TEST(Switches, ChooseTheDragonAndTheJewels) {
  const struct {
    int value;
    const char *watcher, *mascot, *blue;
  } kLooks[] = {{0, "map/dragon_watcher", "ui/dragon_", "jewels/jewel_blue"},
                {1, "variants/ember_watcher", "variants/ember_", "variants/polished_blue"},
                {2, "map/dragon_watcher", "ui/dragon_", "variants/enamelled_blue"}};
  for (const auto& look : kLooks) {
    SCOPED_TRACE(look.value);
    Traveller me(4);
    me.settings.s5_ab_dragon = me.settings.s5_ab_jewel = look.value;
    me.Arrive();
    EXPECT_EQ(SceneObject::FindFirst<ab_s5_mapdragon>()->spriteBody->sprite, look.watcher);
    engine::scenes().Load("PlayNew");
    ASSERT_TRUE(me.world.RunUntil(
        [] { return GameManager::current && GameManager::current->GameMode == GameModes::Play; }));
    const auto dragons = SceneObject::Find("Mascot")->GetAllInChildren<engine::Sprite>();
    ASSERT_EQ(dragons.size(), 1u);
    EXPECT_TRUE(dragons[0]->picture.starts_with(look.mascot));
    EXPECT_EQ(engine::Instantiate("Pieces/blue")->Get<Jewel>()->JewelPic->picture, look.blue);
    EXPECT_EQ(JewelPicture("white"), "jewels/jewel_white");
  }
}

TEST(Switches, SpecialsShowAColorOnlyWhereASwapFiresThem) {
  Traveller me(4);
  me.settings.s5_ab_jewel = 1;
  for (const char* color : {"red", "white"}) {
    EXPECT_EQ(SpecialPicture(color, Jewel::kLine, false), "jewels/common_line_standing");
    EXPECT_EQ(SpecialPicture(color, Jewel::kBomb, false), "jewels/common_bomb");
  }
  me.settings.s5_ab_powerup_trigger = 0;
  EXPECT_EQ(SpecialPicture("red", Jewel::kLine, false), "variants/polished_line_red_standing");
  EXPECT_EQ(SpecialPicture("red", Jewel::kBomb, false), "variants/polished_bomb_red");
  me.settings.s5_ab_jewel = 0;
  EXPECT_EQ(SpecialPicture("red", Jewel::kLine, true), "jewels/line_lying_red");
}

}  // namespace
