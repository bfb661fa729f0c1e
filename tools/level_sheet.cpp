// Shows boards side by side, as the game draws them at the start of their levels.

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "InParallel.h"
#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "play/GameManager.h"

namespace {

using namespace engine;

constexpr const char* kHelp = "level_sheet FILE.png LEVEL | FROM-TO ...\n";
constexpr int kSheetWidth = 2000, kCaption = 18;

Bitmap Photograph(int number, int side) {
  Log::ShowFrom(LogLevel::Warning);
  World world({.templates = AddRooms});
  Bitmap picture(side, side + kCaption, 0xff1b1145);
  if (!LevelFactory::HasLayout(number)) return picture;
  screen().Resize(side, side * 16 / 9);
  LevelFactory::CurrentLevel = number;
  scenes().Load("PlayNew");
  world.RunUntil([] { return GameManager::current && GameManager::current->TakesGestures(); });
  const Level& level = *GameManager::current->level;
  const auto cells = static_cast<float>(level.Columns);
  Camera::main->size = (cells + 0.6f) * 16 / 9 / 2;

  Renderer renderer;
  const Bitmap& frame = renderer.Draw();
  const Vec2 middle = Camera::main->WorldToScreen({0, (cells - 1) / 2});
  const int top = std::clamp(frame.height - static_cast<int>(middle.y) - side / 2, 0, frame.height - side);
  for (int y = 0; y < side; ++y) std::copy_n(frame.Row(top + y), side, picture.Row(kCaption + y));

  const Bitmap caption = Fonts().Write(std::to_string(number), {.size = 17}, 1).image;
  Painter(picture).Draw(caption,
                        {4, static_cast<float>(side - 7), static_cast<float>(caption.width),
                         static_cast<float>(caption.height)},
                        {});
  return picture;
}

}  // namespace

int main(int count, char** arguments) {
  std::vector<int> levels;
  for (int i = 2; i < count; ++i) {
    const std::vector<std::string> ends = Split(arguments[i], '-');
    if (ends.empty()) continue;
    for (int level = ToInt(ends.front(), 1); level <= ToInt(ends.back()); ++level) levels.push_back(level);
  }
  if (levels.empty() || !std::string_view(arguments[1]).ends_with(".png")) {
    std::fputs(kHelp, stderr);
    return 2;
  }
  const int total = static_cast<int>(levels.size());
  const int across = std::max(4, static_cast<int>(std::ceil(std::sqrt(total))));
  const int side = kSheetWidth / across, height = side + kCaption;
  Bitmap sheet(across * side, (total + across - 1) / across * height);
  InParallel::Run(
      total, static_cast<int>(std::thread::hardware_concurrency()),
      [&](int index) {
        const Bitmap picture = Photograph(levels[index], side);
        return std::string(reinterpret_cast<const char*>(picture.pixels.data()), 4 * picture.pixels.size());
      },
      [&](int index, std::optional<std::string> pixels) {
        for (int y = 0; pixels && y < height; ++y) {
          std::memcpy(sheet.Row(index / across * height + y) + index % across * side,
                      pixels->data() + 4 * y * side, 4 * side);
        }
      });
  return SavePng(sheet, arguments[1]) ? 0 : 1;
}
