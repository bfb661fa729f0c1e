#include <gtest/gtest.h>

#include <csignal>
#include <cstdlib>

#include "engine/World.h"
#include "engine/device/Window.h"
#include "engine/device/WindowWishes.h"
#include "engine/draw/Renderer.h"

namespace engine {

// SDL tells of this signal as it does of the window's cross.
TEST(Window, ClosesWhenTheGameHasNothingToAsk) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  for (const bool asks : {true, false}) {
    World world;
    Renderer renderer;
    Window window("Test");
    windowWishes->asksBeforeClosing = [asks] { return asks; };
    std::raise(SIGTERM);
    window.Run(world, renderer, 2);
    EXPECT_EQ(world.Quitting(), !asks);
  }
}

}  // namespace engine
