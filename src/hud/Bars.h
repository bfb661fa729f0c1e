#pragma once

#include <string_view>

class GameManager;
class Header;

namespace engine {
class Canvas;
class Image;
class Text;
struct TextStyle;
namespace ui {
struct Parent;
struct Place;
}  // namespace ui
}  // namespace engine

// In which order the bars of a level are drawn. Pieces lie below 50, windows on a layer above all of it.
enum BarOrder { kBars = 50, kMascot = 55, kDimmed = 60, kArmedSlot = 70 };

// The parts of a level's bars, one function and one file each.
void AddTopBar(Header& header, GameManager& game);
void AddObjectiveBanner(Header& header);
void AddBoosterBar(Header& header);
void AddBanners(engine::Canvas& canvas, GameManager& game);
void AddMascot();
