#pragma once

#include <string>
#include <string_view>

#include "obstacles/BuildStaged.h"

// A part of an obstacle in a jewel's colour. A small jewel on it tells the colour by its shape, too.
class Tinted : public Component {
 public:
  Look<engine::Sprite> body, jewel;

  void SetColor(std::string_view color);
  const std::string& GetColor() const { return _color; }

 private:
  std::string _color;
};

struct Badge {
  engine::Vec2 at{};
  float size = 0.45f;  // of the part's own
};
Tinted& AddTinted(SceneObject& parent, const Part& part, const Badge& badge);
