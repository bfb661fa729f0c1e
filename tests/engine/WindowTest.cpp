#include <gtest/gtest.h>

#include <csignal>
#include <cstdlib>

#include "engine/World.h"
#include "engine/device/Window.h"
#include "engine/device/WindowWishes.h"
#include "engine/draw/Renderer.h"

namespace engine {
namespace {

// Before any test: newer systems have SDL 2 on top of SDL 3, which reads the environment only once.
[[maybe_unused]] const int kUnseen = setenv("SDL_VIDEODRIVER", "dummy", 1);

}  // namespace

// SDL tells of this signal as it does of the window's cross.
TEST(Window, ClosesWhenTheGameHasNothingToAsk) {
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
