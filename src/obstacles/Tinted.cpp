#include "obstacles/Tinted.h"

#include "pieces/JewelColors.h"

void Tinted::SetColor(std::string_view color) {
  _color = color;
  body->color = JewelTint(color);
  jewel->picture = JewelPicture(color);
}

Tinted& AddTinted(SceneObject& parent, const Part& part, const Badge& badge) {
  engine::Sprite& body = AddPart(parent, part);
  SceneObject& medallion = AddPart(body.Object(), {"obstacles/badge", badge.at, badge.size}).Object();
  Tinted& tinted = body.Object().Add<Tinted>();
  tinted.body = body;
  tinted.jewel = AddPart(medallion, {.picture = "jewels/jewel_white", .scale = 0.82f});
  return tinted;
}
