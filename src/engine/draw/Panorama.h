#pragma once

#include <string>

#include "engine/draw/Bitmap.h"
#include "engine/scene/Component.h"

namespace engine {

// The backdrop of a scene as it goes on beyond the upright picture, at the same scale and around the same
// middle.
class Panorama : public Component {
 public:
  static inline Current<Panorama> current;

  std::string picture;

 protected:
  void Activated() override { current = this; }
};

// What a window of another shape shows around the picture: the scene's panorama, as dim as the picture's own
// backdrop is behind a popup. A scene without one stands before the last one, in the shade.
class Margins {
 public:
  explicit Margins(std::string first) : _wanted(std::move(first)) {}

  // For a window of that many pixels, in which the frame is shown so high. True: `Image` has changed.
  bool Update(const Bitmap& frame, int width, int height, int frameHeight);
  const Bitmap& Image() const { return _image; }  // as large as the window

 private:
  void Draw(int width, int height, int frameHeight);
  float LightOf(const Bitmap& frame, int frameHeight) const;

  std::string _wanted, _drawn;
  Bitmap _bright, _image;
  float _light = 0;
};

}  // namespace engine
