#include <SDL.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/World.h"
#include "engine/device/Input.h"
#include "engine/device/Window.h"
#include "engine/device/WindowWishes.h"
#include "engine/draw/Renderer.h"

namespace engine {
namespace {

// Before any test: newer systems have SDL 2 on top of SDL 3, which reads the environment only once.
[[maybe_unused]] const int kUnseen = setenv("SDL_VIDEODRIVER", "dummy", 1);

}  // namespace

TEST(Window, AsksAtItsCrossAndNotWhenTheDesktopHasGone) {
  SDL_Event cross{}, end{};
  cross.type = SDL_WINDOWEVENT;
  cross.window.event = SDL_WINDOWEVENT_CLOSE;
  end.type = SDL_QUIT;
  const auto closesAt = [](SDL_Event event, bool asks) {
    World world;
    Renderer renderer;
    Window window("Test");
    windowWishes->asksBeforeClosing = [asks] { return asks; };
    SDL_PushEvent(&event);
    window.Run(world, renderer, 2);
    return world.Quitting();
  };
  EXPECT_FALSE(closesAt(cross, true));
  EXPECT_TRUE(closesAt(cross, false));
  EXPECT_TRUE(closesAt(end, true));
}

TEST(Window, LetsTheScreenSleepWhileNobodyPlays) {
  World world;
  Renderer renderer;
  Window window("Test");
  window.Run(world, renderer, 1);
  EXPECT_EQ(SDL_IsScreenSaverEnabled() == SDL_TRUE, SDL_GetKeyboardFocus() == nullptr);
}

// As after a gesture of the desktop: SDL knows of no finger, and none was lifted.
TEST(Window, ForgetsFingersThatTheDesktopHasTaken) {
  World world;
  Renderer renderer;
  Window window("Test");
  SDL_Event finger{};
  finger.type = SDL_FINGERDOWN;
  SDL_PushEvent(&finger);
  window.Run(world, renderer, 1);
  EXPECT_EQ(input().Touches().size(), 1);
  window.Run(world, renderer, 12);
  EXPECT_TRUE(input().Touches().empty());
}

// As Debian 12's SDL tells it: a finger that was taken is lifted only when it comes down anew, still pressed.
TEST(Window, AFingerThatTheDesktopHasTakenClicksNothing) {
  for (const auto& [pressure, phase] : {std::pair{1.f, TouchPhase::Cancelled}, {0.f, TouchPhase::Ended}}) {
    World world;
    Renderer renderer;
    Window window("Test");
    const auto tell = [](Uint32 type, float force) {
      SDL_Event finger{};
      finger.type = type;
      finger.tfinger.pressure = force;
      SDL_PushEvent(&finger);
    };
    tell(SDL_FINGERDOWN, 1);
    window.Run(world, renderer, 1);
    tell(SDL_FINGERUP, pressure);
    tell(SDL_FINGERDOWN, 1);
    window.Run(world, renderer, 2);
    EXPECT_EQ(input().Touches().front().phase, phase);
  }
}

}  // namespace engine
