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
  add("UI/TileLayer/passage", "board/passage", kTiles);
  add("UI/TileLayer/edge", "board/edge", kRim);
  add("UI/TileLayer/cornerout", "board/corner_outer", kRim);
  add("UI/TileLayer/cornerin", "board/corner_inner", kRim);

  kinds.templates.Add("Effects/ArrowEffect", [](SceneObject& object) {
    object.Add<BananaArrowControl>();
    AddPicture(object, "board/exit_arrow", kCoverOrder);  // obstacles may stand around it
  });
}
