#include "pieces/PieceTemplates.h"

#include <string>

#include "board/PoolManager.h"
#include "engine/Sprite.h"
#include "engine/Templates.h"
#include "pieces/Jewel.h"

namespace {

SceneObject& AddPicture(SceneObject& parent, const char* name, const std::string& picture, int order) {
  SceneObject& object = parent.AddChild(name);
  engine::Sprite& sprite = object.Add<engine::Sprite>();
  sprite.picture = picture;
  sprite.layer = engine::SortingLayer::GameBoard;
  sprite.order = order;
  return object;
}

// A jewel of a colour; its tag and its colour are how the pools find it again.
void BuildJewel(SceneObject& object, const std::string& color) {
  Jewel& jewel = object.Add<Jewel>();
  object.tag = jewel.color = color;
  jewel.IsRandom = color == "random";
  SceneObject& inner = object.AddChild("JewelTipsAniObj");
  jewel.JewelTipsAniObj = inner;
  if (color == "orb") {
    jewel.Windwill = AddPicture(inner, "Windwill", "jewels/orb", 1);
    return;
  }
  const std::string picture = "jewels/jewel_" + (color == "random" ? "white" : color);
  jewel.JewelPic = AddPicture(inner, "JewelPic", picture, 1).Get<engine::Sprite>();
  const auto addMark = [&](const char* name, const char* mark) {
    SceneObject& special = AddPicture(inner, name, picture, 1);
    AddPicture(special, "Mark", mark, 2);
    special.SetActive(false);
    return Look<SceneObject>(special);
  };
  jewel.Gold = addMark("Gold", "jewels/bomb_mark");
  jewel.HorizontalSilver = addMark("HorizontalSilver", "jewels/line_mark_lying");
  jewel.VerticalSilver = addMark("VerticalSilver", "jewels/line_mark_standing");
}

}  // namespace

void AddPieceTemplates(engine::Templates& templates) {
  for (const std::string_view color : PoolManager::Colors) {
    templates.Add("Pieces/" + std::string(color),
                  [color = std::string(color)](SceneObject& object) { BuildJewel(object, color); });
  }
}
