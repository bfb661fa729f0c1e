#include <gtest/gtest.h>

#include "engine/World.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "engine/outside/Answer.h"
#include "engine/scene/SceneObject.h"

namespace engine {

TEST(World, WritesTheStoreAtTheFramesEndOnPauseAndOnQuit) {
  const PrivateFolder folder;
  const auto coins = [&] { return Store(folder / "store").GetInt("coins"); };
  {
    World game({.dataFolder = folder.Path()});
    store().SetInt("coins", 1);
    store().Flush();
    EXPECT_EQ(coins(), 0);
    game.Step();
    EXPECT_EQ(coins(), 1);
    store().SetInt("coins", 2);
    game.Step();
    EXPECT_EQ(coins(), 1);
    game.Pause();
    EXPECT_EQ(coins(), 2);
    store().SetInt("coins", 3);
  }
  EXPECT_EQ(coins(), 3);
}

TEST(World, OneThatCannotBeginLeavesNothingBehind) {
  const auto refuse = [](Templates&) {
    SceneObject::Make("Leftover");
    throw std::runtime_error("no templates");
  };
  EXPECT_THROW(World({.templates = refuse}), std::runtime_error);
  EXPECT_FALSE(HasWorld());
  World next;
  next.Step();
  EXPECT_FALSE(SceneObject::Find("Leftover"));
}

TEST(World, AnswersComeBetweenFramesInTheOrderOfTheirMoments) {
  World game;
  std::string order;
  answers().Add([&] { order += "c"; }, 0.2f);
  answers().Add([&] {
    order += "a";
    answers().Add([&] { order += "b"; });
  });
  EXPECT_EQ(order, "");
  game.Step();
  EXPECT_EQ(order, "a");
  game.Step();
  EXPECT_EQ(order, "ab");
  for (int frame = 3; frame < 12; ++frame) game.Step();
  EXPECT_EQ(order, "ab");
  game.Step();
  EXPECT_EQ(order, "abc");
}

namespace {

struct Reader : Component {
  std::string read;
  Steps Read() {
    const Reply reply = co_await answers().Later(Reply{.text = "one"}, 0.2f);
    read += reply.text;
    read += (co_await answers().Later(Reply{.text = " two"})).text;
  }
};

}  // namespace

TEST(World, StepsWaitForAnswers) {
  World game;
  Reader& reader = SceneObject::Make("Reader").Add<Reader>();
  reader.Start(reader.Read());
  game.Run(0.18);
  EXPECT_EQ(reader.read, "");
  game.Run(0.05);
  EXPECT_EQ(reader.read, "one two");
}

}  // namespace engine
