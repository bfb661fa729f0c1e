#include "engine/scene/Templates.h"
#include "state/Templates.h"
#include "state/config/Configure.h"

namespace {

std::vector<std::string> Jewels(std::string_view kind) {
  std::vector<std::string> sprites;
  for (const char* color : {"blue", "red", "green", "pink", "yellow"}) {
    sprites.push_back("jewels/" + std::string(kind) + "_" + color);
  }
  return sprites;
}

// By ITEM_ID. One that nobody has drawn yet shows as a tile with its name.
const std::vector<std::string> kItems = {
    "ui/hammer",        "ui/rocket",
    "ui/bomb",          "ui/shuffle",
    "ui/five_moves",    "ui/oven",
    "ui/start_line",    "ui/start_bomb",
    "jewels/orb",       "ui/coin",
    "ui/heart",         "ui/heart",
    "ui/heart",         "ui/heart",
    "ui/start_line",    "ui/start_bomb",
    "jewels/orb",       "ui/card",
    "ui/card_any",      "ui/card_points",
    "ui/five_moves",    "ui/three_moves",
    "ui/ten_moves",     "ui/fifteen_moves",
    "ui/thirty_moves",  "jewels/line_mark_standing",
    "jewels/bomb_mark", "jewels/orb",
    "ui/festival",      "ui/heart",
};

// By the names of objectives in levels; the first one stands for all others.
const std::vector<TargetResources::TargetMapping> kTargets = {
    {"", "ui/objective_unknown"},
    {"blue", "jewels/jewel_blue"},
    {"red", "jewels/jewel_red"},
    {"green", "jewels/jewel_green"},
    {"pink", "jewels/jewel_pink"},
    {"yellow", "jewels/jewel_yellow"},
    {"white", "jewels/jewel_white"},
    {"lilipad", "jewels/lily_pad"},
    {"lilipad2", "jewels/lily_pad_hard"},
    {"lilipad3", "jewels/lily_pad_strong"},
    {"Fruit", "jewels/fruit"},
    {"Butterfly", "jewels/butterfly"},
    {"Darts", "jewels/dart"},
    {"Feather", "jewels/feather"},
    {"Crate", "obstacles/crate"},
    {"ColorCrate", "obstacles/colour_crate"},
    {"Leaves", "ui/objective_leaves"},
    {"LeavesSpread", "ui/objective_leaves"},
    {"BrownLeaves", "obstacles/leaves_brown"},
    {"PileLeaves", "obstacles/leaves_pile"},
    {"Snow", "regions/snow_full"},
    {"Snowman", "obstacles/snowman"},
    {"Lawn", "obstacles/lawn_5"},
    {"Carpet", "regions/clay_full"},
    {"BlueBerryJam", "regions/jam_full"},
    {"BlueBerryJamJar", "obstacles/jam_jar_2"},
    {"Succulent", "obstacles/succulent"},
    {"SucculentLand", "regions/succulent_full"},
    {"RubberDuck", "obstacles/duck"},
    {"Penguin", "obstacles/penguin"},
    {"Gem", "obstacles/gem"},
    {"GemBox", "obstacles/gem_box"},
    {"Birds", "obstacles/bird_blue"},
    {"BirdCage", "obstacles/bird_cage_1"},
    {"Reinforce", "obstacles/reinforcement_1"},
    {"Sunflower", "obstacles/sunflower"},
    {"Thicket", "obstacles/bush"},
    {"HardRock", "obstacles/hard_rock_3"},
    {"SoftRock", "obstacles/soft_rock_3"},
    {"Tortoise", "obstacles/tortoise"},
    {"lockbox", "obstacles/lock_box_1"},
    {"ButtonBlack", "obstacles/black_button_1"},
    {"RG", "obstacles/rocket_gun_red"},
    {"RG_R", "obstacles/rocket_gun_red"},
    {"RG_B", "obstacles/rocket_gun_blue"},
    {"RG_G", "obstacles/rocket_gun_green"},
    {"RG_P", "obstacles/rocket_gun_pink"},
    {"RG_Y", "obstacles/rocket_gun_yellow"},
    {"Curtain", "obstacles/curtain"},
    {"CurFe", "obstacles/curtain"},
    {"HairBall", "obstacles/hair_ball_1"},
    {"HairBall2", "obstacles/hair_ball_2"},
    {"ColorJar", "obstacles/colour_jar"},
    {"Clouds", "obstacles/cloud_1"},
    {"Drinks", "obstacles/drink"},
    {"ColdCola", "obstacles/cola_cold"},
    {"SilverDoll", "obstacles/doll_silver"},
    {"GoldenDoll", "obstacles/doll_gold"},
    {"GiftBox", "obstacles/gift_box"},
    {"Battery", "obstacles/battery"},
    {"Pumpkin", "obstacles/pumpkin"},
    {"Snake", "obstacles/snake_01"},
    {"Skull", "obstacles/skull_1"},
    {"Golf", "obstacles/golf_ball"},
    {"Flower", "obstacles/flower"},
    {"Weeder", "obstacles/weeder"},
    {"SilverCoin", "obstacles/silver_coin"},
    {"GoldBrick", "obstacles/gold_bar"},
    {"Tile", "obstacles/tile"},
    {"Spider", "obstacles/spider_1"},
    {"Helmet", "obstacles/helmet"},
    {"Glowworm", "obstacles/glowworm"},
    {"Beryl", "obstacles/beryl"},
    {"BombBox", "obstacles/bomb_machine"},
    {"Fossil", "obstacles/fossil"},
    {"FishTank", "obstacles/fish"},
    {"Fire", "obstacles/fire"},
    {"Parrot", "obstacles/parrot"},
    {"WaterLily", "obstacles/water_lily_3"},
    {"Macaron", "obstacles/macaron"},
    {"FeatherPillow", "obstacles/pillow_3"},
    {"BlackGhost", "obstacles/ghost_black"},
    {"PurpleGhost", "obstacles/ghost_purple"},
    {"Mine", "obstacles/mine_1"},
    {"Eye", "obstacles/eye_1"},
    {"Puzzle", "obstacles/mystery"},
};

}  // namespace

// What designers decided beside the built-in values.
void BuildConfigure(SceneObject& object) {
  Configure& configure = object.Add<Configure>();
  configure.maxLevel = 4100;
  configure.LoadingmaxWaitSeconds = 1.5f;
  configure.lifeRecoveryMinute = 30;
  configure.recoveryCostPerLife = 20;
  configure.itemRes = kItems;
  configure.targetRes = configure.targetResAB = configure.targetResAB2 = Jewels("jewel");
  configure.targetResources.targetMappings = kTargets;
}
