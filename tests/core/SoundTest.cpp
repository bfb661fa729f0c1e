#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/Rooms.h"
#include "core/sound/BackgroundMusic.h"
#include "core/sound/SoundManager.h"
#include "core/widgets/SpriteSwapper.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/device/Hand.h"
#include "engine/device/Sounds.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"
#include "events/collect/Festival.h"
#include "state/config/Configure.h"

namespace {

using testing::ElementsAre;

std::vector<std::string> Begun() {
  std::vector<std::string> names;
  for (const auto& begun : engine::sounds().TakeBegun()) names.push_back(begun.clip);
  return names;
}

float MusicVolume() { return BackgroundMusic::Instance->Get<engine::SoundSource>()->volume; }

std::string PictureOn(const char* button) {
  return SceneObject::Find(button)->GetInChildren<SpriteSwapper>()->Get<engine::Image>()->sprite;
}

// Starts the game anew with what the last player left.
struct Session {
  explicit Session(const engine::PrivateFolder& folder)
      : world({.dataFolder = folder.Path().string(), .templates = AddRooms}) {
    engine::scenes().Load("LevelMap 1");
    world.Run(0.1);
    hand.Tap("SettingBtn");
    world.Run(0.35);
    Begun();
  }
  engine::World world;
  engine::Hand hand;
};

TEST(SoundManager, ManySoundsAtOnceShareSevenSources) {
  engine::World world;
  engine::store().SetInt("sound_on", 1);
  const Ref<SoundManager> sounds = SoundManager::current();
  const auto play = [&](int from) {
    const std::vector<void (SoundManager::*)()> all = {
        &SoundManager::PlayBombExplosionSound, &SoundManager::PlayCreateGoldSound,
        &SoundManager::PlayCreateSilverSound,  &SoundManager::PlayGoldExplosionSound,
        &SoundManager::PlayHitFireSound,       &SoundManager::PlayLeafDestroySound,
        &SoundManager::PlayGhostAppearSound,   &SoundManager::PlayStarHitSound};
    for (std::size_t i = static_cast<std::size_t>(from); i < all.size(); ++i) (*sounds.*all[i])();
  };
  play(0);
  EXPECT_EQ(Begun().size(), 7u) << "the eighth finds no source";
  world.Run(5);
  sounds->PlayBombExplosionSound();
  world.Run(0.1);
  sounds->PlayBombExplosionSound();
  play(2);
  EXPECT_EQ(Begun().size(), 8u) << "the same one again has taken no second source";
}

TEST(SoundManager, PopsRiseWithTheCascade) {
  engine::World world;
  engine::store().SetInt("sound_on", 1);
  for (const int cascade : {0, 6, 9}) SoundManager::current()->PlayJewelPopSound(cascade);
  EXPECT_THAT(Begun(), ElementsAre("TockSoundList_0", "TockSoundList_6", "TockSoundList_2"));
}

TEST(Switches, HoldAcrossARestart) {
  const engine::PrivateFolder folder;
  {
    Session game(folder);
    SoundManager::current()->CoinAddAudio();
    EXPECT_THAT(Begun(), ElementsAre("coinAdd")) << "a new player hears sounds";
    EXPECT_EQ(PictureOn("SoundBtn"), "ui/sound_on");
    game.hand.Tap("SoundBtn");
    game.hand.Tap("HintBtn");
    SoundManager::current()->CoinAddAudio();
    SoundManager::current()->PlayBombExplosionSound();
    SoundManager::current()->PlayJewelLandSound();
    EXPECT_THAT(Begun(), ElementsAre());
  }
  {
    Session game(folder);
    EXPECT_EQ(PictureOn("SoundBtn"), "ui/sound_off");
    EXPECT_EQ(PictureOn("HintBtn"), "ui/bulb_off");
    EXPECT_EQ(PictureOn("MusicBtn"), "ui/music_on");
    game.world.Run(2);
    EXPECT_EQ(MusicVolume(), 1) << "music has a switch of its own";
    SoundManager::current()->CoinAddAudio();
    EXPECT_THAT(Begun(), ElementsAre());
    game.hand.Tap("SoundBtn");
    SoundManager::current()->CoinAddAudio();
    EXPECT_THAT(Begun(), ElementsAre("buttonClick", "coinAdd"));
  }
  Session game(folder);
  SoundManager::current()->CoinAddAudio();
  EXPECT_THAT(Begun(), ElementsAre("coinAdd"));
}

TEST(Buttons, AreHeardOnceWhereTheyAnswer) {
  const engine::PrivateFolder folder;
  Session game(folder);
  game.hand.Tap("HintBtn");
  EXPECT_THAT(Begun(), ElementsAre("buttonClick")) << "its listener makes no sound";
  game.hand.Tap("Version");
  EXPECT_THAT(Begun(), ElementsAre()) << "nothing happens";
  game.world.Run(0.5);  // or it would be a double click
  game.hand.Tap("ProfileBtn");
  EXPECT_THAT(Begun(), ElementsAre("buttonClick")) << "its listener makes that sound";
  game.world.Run(0.5);
  game.hand.Tap("Face1");
  EXPECT_THAT(Begun(), ElementsAre("buttonClick")) << "one of several to choose from";
  game.hand.Back();
  game.hand.Back();  // it is closing already
  EXPECT_THAT(Begun(), ElementsAre("MenuCloseClick")) << "the back key is heard, too";
  for (const std::string_view window : {Configure::PrivocyPolicy(), Festival::kEndWindow}) {
    game.world.Run(0.5);
    OpenWindow(window);
    game.hand.Back();
    EXPECT_THAT(Begun(), ElementsAre("MenuCloseClick")) << window << " does more than close";
  }
}

TEST(BackgroundMusic, IsSwitchedOffAndOnInMidFade) {
  const engine::PrivateFolder folder;
  {
    Session game(folder);
    EXPECT_NEAR(MusicVolume(), 0.25, 0.02);
    BackgroundMusic::Instance->FadeOut();
    BackgroundMusic::Instance->FadeIn();  // one fade at a time, and from where it is
    game.world.Run(0.5);
    EXPECT_NEAR(MusicVolume(), 0.5, 0.02);
    game.hand.Tap("MusicBtn");
    EXPECT_EQ(MusicVolume(), 0);
    game.world.Run(0.5);
    EXPECT_EQ(MusicVolume(), 0);
    game.hand.Tap("MusicBtn");
    EXPECT_NEAR(MusicVolume(), 0.8, 0.05);
    game.world.Run(0.4);  // or it would be a double click
    game.hand.Tap("MusicBtn");
  }
  Session game(folder);
  game.world.Run(3);
  EXPECT_EQ(MusicVolume(), 0);
  game.hand.Tap("MusicBtn");
  EXPECT_EQ(MusicVolume(), 1);
}

// Who has switched the effects off and kept the music hears neither the tune of a win nor, for its length,
// anything.
TEST(BackgroundMusic, StaysWhereTheTuneOfAWinIsSwitchedOff) {
  const engine::PrivateFolder folder;
  Session game(folder);
  game.hand.Tap("SoundBtn");
  game.world.Run(2);
  ASSERT_EQ(MusicVolume(), 1);
  SoundManager::current()->PlayMusic(SoundManager::LevelWonMusic);
  EXPECT_THAT(Begun(), ElementsAre());
  game.world.Run(0.5);
  EXPECT_EQ(MusicVolume(), 1);
}

}  // namespace
