#pragma once

#include <string>
#include <string_view>

#include "engine/ui/Image.h"
#include "engine/ui/Place.h"

namespace engine {

// A backdrop whose world goes on around the screen's picture, as far as a window shows it. Beside
// "map/land_1" follow its wings "map/land_1_west_1", "map/land_1_west_2" and so on, and "..._east_1". Beyond
// the last one, the way leads back, mirrored.
class WideImage : public Image {
 public:
  int wings = 0;  // on each side; without any, the picture itself is mirrored

  void Draw(Brush& brush) const override;

 private:
  // From one column of pixels up to another.
  void DrawWings(Brush& brush, const char* side, float edge, float end) const;
  void DrawReflections(Brush& brush, float left, float right) const;
  void DrawPiece(Brush& brush, const std::string& name, float left, float right, bool isMirrored) const;
};

namespace ui {

struct Parent;
WideImage& AddWideImage(const Parent& parent, std::string_view name, const Place& place, std::string sprite,
                        int wings = 0, Color color = {});

}  // namespace ui

}  // namespace engine
