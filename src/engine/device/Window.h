#pragma once

#include <memory>
#include <string>

#include "engine/base/Math.h"

namespace engine {

class Renderer;
class World;

// The game's window on the desktop. It shows the frames and hands the player's touches and keys to the world.
// The picture is always upright; a window of another shape shows more of the world around it.
class Window {
 public:
  explicit Window(const std::string& title);  // throws when there is no screen
  ~Window();
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;

  void SetIcon(const std::string& sprite);  // for the desktop

  // Until the player or the game quits, or for so many frames (0: no limit). The world steps as often as real
  // time asks for; a machine that can't follow gets a slower game, not a jumping one.
  void Run(World& world, Renderer& renderer, long frames = 0);

 private:
  struct Handles;

  void TakeEvents(World& world);
  void FitPicture();
  bool Show(World& world, Renderer& renderer);
  bool AwaitPictures(World& world, Renderer& renderer);
  Vec2 Place(float x, float y) const;  // in the picture, from shares of the window, y downward

  std::unique_ptr<Handles> _handles;
};

}  // namespace engine
