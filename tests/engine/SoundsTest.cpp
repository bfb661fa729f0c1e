#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/device/Sounds.h"
#include "engine/device/Speakers.h"
#include "engine/scene/Clock.h"
#include "support/Log.h"

namespace {

using testing::ElementsAre;

// Writes down what would be heard.
struct Ear : engine::Speakers {
  explicit Ear(std::string& to) : heard(to) {}
  int Play(const Sound& sound) override {
    heard += fmt::format("{}{}at {} ", sound.music ? "music " : "", sound.loop ? "loop " : "", sound.volume);
    return ++voice;
  }
  void SetVolume(int which, float volume) override { heard += fmt::format("{}:{} ", which, volume); }
  void Stop(int which) override { heard += fmt::format("{}:end ", which); }
  void SetPaused(bool paused) override { heard += paused ? "pause " : "resume "; }

  std::string& heard;
  int voice = 0;
};

class Sounds : public testing::Test {
 protected:
  engine::SoundSource& MakeSource(const char* clip) {
    auto& source = SceneObject::Make("source").Add<engine::SoundSource>();
    source.clip = clip;
    return source;
  }
  std::vector<std::string> Begun() {
    std::vector<std::string> names;
    for (const auto& begun : engine::sounds().TakeBegun()) names.push_back(begun.clip);
    return names;
  }

  std::string _heard;
  engine::World _world;
};

TEST_F(Sounds, ASourcePlaysForTheLengthOfItsClip) {
  engine::SoundSource& source = MakeSource("coinAdd");
  const double length = engine::sounds().Length("coinAdd");
  EXPECT_GT(length, 0.3);
  EXPECT_LT(length, 1.5);

  source.Play();
  EXPECT_TRUE(source.IsPlaying());
  _world.Run(length / 2);
  source.PlayUnlessPlaying();  // it is
  _world.Run(length / 2 - 0.05);
  EXPECT_TRUE(source.IsPlaying());
  _world.Run(0.1);
  EXPECT_FALSE(source.IsPlaying());

  source.PlayUnlessPlaying();
  _world.Run(length / 2);
  source.Play();  // from the beginning
  _world.Run(length * 0.75);
  EXPECT_TRUE(source.IsPlaying());
  source.Stop();
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_THAT(Begun(), ElementsAre("coinAdd", "coinAdd", "coinAdd"));
}

TEST_F(Sounds, ALoopPlaysUntilItsObjectIsHidden) {
  engine::SoundSource& source = MakeSource("WheelRotateSound");
  source.loop = true;
  source.playsWhenActivated = true;
  source.Play();
  _world.Run(20);
  EXPECT_TRUE(source.IsPlaying());
  source.Object().SetActive(false);
  EXPECT_FALSE(source.IsPlaying());
  source.Play();  // nobody hears a hidden one
  EXPECT_FALSE(source.IsPlaying());
  source.Object().SetActive(true);
  EXPECT_TRUE(source.IsPlaying());
}

TEST_F(Sounds, ASoundRingsOutUnderTheNextOne) {
  engine::sounds().UseSpeakers(std::make_unique<Ear>(_heard));
  engine::SoundSource& source = MakeSource("coinAdd");
  const auto play = [&](int times, double apart) {
    for (int i = 0; i < times; ++i) {
      source.Play();
      engine::sounds().PlayOnce("coinPay");
      _world.Run(apart);
    }
    return Begun();
  };
  EXPECT_THAT(play(3, 0.03), ElementsAre("coinAdd", "coinPay")) << "too fast to tell apart: one blow";
  EXPECT_THAT(play(2, 0.1), ElementsAre("coinAdd", "coinPay", "coinAdd", "coinPay"));
  source.clip = "WhipSound";
  source.Play();
  EXPECT_EQ(_heard.find("end"), std::string::npos) << "nothing is cut off";
  source.Stop();
  EXPECT_TRUE(_heard.ends_with("1:end 3:end 5:end 7:end ")) << _heard;
}

TEST_F(Sounds, AMissingClipIsSilenceAndOneLine) {
  engine::SoundSource& source = MakeSource("../secret");
  for (int i = 0; i < 3; ++i) source.Play();
  engine::sounds().PlayOnce("");  // a clip that was never set is no mistake
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_THAT(Begun(), ElementsAre());
  EXPECT_EQ(support::TakeErrors().size(), 1u);
}

TEST_F(Sounds, TheSpeakersFollow) {
  engine::sounds().UseSpeakers(std::make_unique<Ear>(_heard));
  engine::SoundSource& music = MakeSource("MapMusic");
  music.music = music.loop = true;
  engine::SoundSource& effect = MakeSource("coinAdd");
  effect.volume = 0.5f;

  music.Play();
  effect.Play();
  engine::sounds().PlayOnce("coinAdd");
  engine::sounds().PlayOnce("coinAdd");  // no louder than one
  EXPECT_EQ(std::exchange(_heard, {}), "music loop at 1 at 0.5 at 1 ");
  engine::sounds().SetVolume(0);  // the effects only
  _world.Step();
  EXPECT_EQ(std::exchange(_heard, {}), "2:0.4 3:0.9 ") << "softly, or it would click";
  _world.Run(0.2);
  EXPECT_TRUE(std::exchange(_heard, {}).ends_with("3:0 "));
  _world.Pause();
  _world.Resume();
  EXPECT_EQ(std::exchange(_heard, {}), "pause resume ");
  engine::sounds().SetPaused(true);  // by an advert, which is still there when the player comes back
  _world.Pause();
  _world.Resume();
  EXPECT_EQ(std::exchange(_heard, {}), "pause pause pause ");
  engine::sounds().SetPaused(false);
  music.Object().DestroyNow();
  EXPECT_EQ(std::exchange(_heard, {}), "resume 1:end ");
}

}  // namespace
