#include <cmath>
#include <string>
#include <utility>

#include "engine/draw/Sprite.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/ground/BananaArrowControl.h"

namespace {

// In which order the ground is drawn. Everything else on the board lies above it.
enum Order { kTiles = -20, kRim = -10 };

engine::Sprite& AddSprite(SceneObject& object, std::string picture, Order order) {
  engine::Sprite& sprite = object.Add<engine::Sprite>();
  sprite.picture = std::move(picture);
  sprite.order = order;
  return sprite;
}

// One can see through it. So it fills whole pixels: a row of them that two tiles share would be darker.
class Passage : public engine::Sprite {
 public:
  void Draw(engine::Brush& brush) const override {
    const auto whole = [&brush](float y) {
      return brush.place.Undo({0, std::round(brush.place.Apply({0, y}).y)}).y;
    };
    const float bottom = whole(-0.5f), top = whole(0.5f);
    brush.Picture(picture, {-0.5f, bottom, 1, top - bottom}, {.unit = kUnit});
  }
};

}  // namespace

void AddGround(Kinds& kinds) {
  const auto add = [&kinds](const std::string& path, const std::string& picture, Order order,
                            float size = 1) {
    kinds.templates.Add(path, [picture, order, size](SceneObject& object) {
      AddSprite(object, picture, order).size = {size, size};
    });
  };
  constexpr float kNoSeams = 1.04f;  // whatever the size of the window
  add("UI/TileLayer/cell_even", "board/cell_dark", kTiles, kNoSeams);
  add("UI/TileLayer/cell_odd", "board/cell_light", kTiles, kNoSeams);
  kinds.templates.Add("UI/TileLayer/passage", [](SceneObject& object) {
    Passage& passage = object.Add<Passage>();
    passage.picture = "board/passage";
    passage.order = kTiles;
  });
  add("UI/TileLayer/edge", "board/edge", kRim);
  add("UI/TileLayer/cornerout", "board/corner_outer", kRim);
  add("UI/TileLayer/cornerin", "board/corner_inner", kRim);

  kinds.templates.Add("Effects/ArrowEffect", [](SceneObject& object) {
    object.Add<BananaArrowControl>();
    AddPicture(object, "board/exit_arrow", kCoverOrder);  // obstacles may stand around it
  });
}
