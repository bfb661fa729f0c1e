#include "pieces/PieceTemplates.h"

#include <string>

#include "board/PoolManager.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Templates.h"
#include "pieces/Jewel.h"
#include "pieces/PieceClips.h"

namespace {

constexpr float kLineScale = 0.7f;  // at which lines are shown: their pictures are that much larger

SceneObject& AddPicture(SceneObject& parent, const char* name, const std::string& picture, int order) {
  SceneObject& object = parent.AddChild(name);
  engine::Sprite& sprite = object.Add<engine::Sprite>();
  sprite.picture = picture;
  sprite.layer = engine::SortingLayer::GameBoard;
  sprite.order = order;
  return object;
}

// What every piece has: a colour or the name of its kind, which stands on the object too, and an inner object
// that hops and shakes while the piece keeps its place.
Jewel& AddPiece(SceneObject& object, const std::string& color) {
  Jewel& jewel = object.Add<Jewel>();
  object.tag = jewel.color = color;
  SceneObject& inner = object.AddChild("JewelTipsAniObj");
  jewel.JewelTipsAniObj = inner;
  jewel.JewelTipsAni = inner.Add<engine::Animator>().Use(PieceClips());
  return jewel;
}

// A wheel of light behind an orb that strikes.
Look<SceneObject> AddCharge(SceneObject& inner, const char* name, engine::Color color) {
  SceneObject& charge = AddPicture(inner, name, "effects/rays", 0);
  engine::Sprite& rays = *charge.Get<engine::Sprite>();
  rays.size = {2.8f, 2.8f};
  rays.color = color;
  rays.additive = true;
  charge.Add<engine::Animator>().Use(
      {{.name = "Turn", .length = 2, .loop = true, .motion = {engine::Motion::Spin()}}}, "Turn");
  charge.SetActive(false);
  return charge;
}

// A jewel of a colour, by which the pools find it again.
void BuildJewel(SceneObject& object, const std::string& color) {
  Jewel& jewel = AddPiece(object, color);
  jewel.IsRandom = color == "random";
  SceneObject& inner = *jewel.JewelTipsAniObj;
  if (color == "orb") {
    jewel.Windwill = AddPicture(inner, "Windwill", "jewels/orb", 1);
    jewel.OrbBarEffect = AddCharge(inner, "OrbBarEffect", engine::Color::Rgb(0xe0b0ff));
    jewel.OrbBarEffect2 = AddCharge(inner, "OrbBarEffect2", engine::Color::Rgb(0xffe08a));  // in a win streak
    return;
  }
  // One that changes its colour is a pale jewel with a coloured heart.
  const std::string kind = jewel.IsRandom ? "jewels/shape_" : "jewels/jewel_";
  const std::string picture = kind + (jewel.IsRandom ? "white" : color);
  jewel.JewelPic = AddPicture(inner, "JewelPic", picture, 1).Get<engine::Sprite>();
  if (jewel.IsRandom) {
    for (const char* each : {"blue", "red", "green", "pink", "yellow", "white"})
      jewel.RandomColor.push_back(kind + each);
  }
  const auto addMark = [&](const char* name, const char* mark) {
    SceneObject& special = AddPicture(inner, name, picture, 1);
    AddPicture(special, "Mark", mark, 2);
    special.SetActive(false);
    return Look<SceneObject>(special);
  };
  jewel.Gold = addMark("Gold", "jewels/bomb_mark");
  jewel.HorizontalSilver = addMark("HorizontalSilver", "jewels/line_mark_lying");
  jewel.VerticalSilver = addMark("VerticalSilver", "jewels/line_mark_standing");
  for (const Look<SceneObject>& line : {jewel.HorizontalSilver, jewel.VerticalSilver}) {
    line->SetLocalScale({kLineScale, kLineScale, 1});
    for (const Ref<engine::Sprite>& sprite : line->GetAllInChildren<engine::Sprite>(true))
      sprite->size = {1 / kLineScale, 1 / kLineScale};
  }
}

void BuildFruit(SceneObject& object) {
  Jewel& fruit = AddPiece(object, "banana");
  fruit.IsFruit = true;
  fruit.JewelPic = AddPicture(*fruit.JewelTipsAniObj, "JewelPic", "jewels/fruit", 1).Get<engine::Sprite>();
}

// A shell's pictures lie over each other, and each hit takes one away: the last one is what is left at the
// end, the flower or paper stands for two hits, the ribbon for three.
struct ShellPictures {
  const char *last, *flower, *ribbon;
  const char* splinters;  // an effect
};

Jewel& BuildShell(SceneObject& object, const ShellPictures& pictures) {
  Jewel& shell = AddPiece(object, "lilipad");
  shell.IsLilipad = true;
  SceneObject& inner = *shell.JewelTipsAniObj;
  const auto addLayer = [&](const char* name, const char* picture, int order) {
    SceneObject& layer = AddPicture(inner, name, picture, order);
    layer.SetActive(false);
    return Look<SceneObject>(layer);
  };
  shell.JewelPic = AddPicture(inner, "JewelPic", pictures.last, 1).Get<engine::Sprite>();
  shell.LilipadFlower = addLayer("LilipadFlower", pictures.flower, 2);
  shell.GiftboxRibbon = addLayer("GiftboxRibbon", pictures.ribbon, 3);
  shell.LilipadHitAni = shell.JewelTipsAni;
  shell.LilipadDestroyEffect = shell.LilipadFlowerDestroyEffect = pictures.splinters;
  return shell;
}

void BuildLilipad(SceneObject& object) {
  Jewel& lilipad = BuildShell(
      object, {"jewels/lily_pad", "jewels/lily_pad_hard", "jewels/lily_pad_strong", "Effects/LilipadBreak"});
  lilipad.LilipadFlower->SetActive(true);  // a new one takes two hits
  lilipad.LilipadFlashAni = lilipad.JewelTipsAni;
}

// It stops the sweep of a line. Its dark leaf tells it from a soft one, and lies there whatever it can take.
void BuildLilipadHard(SceneObject& object) {
  Jewel& lilipad = BuildShell(
      object, {"jewels/lily_pad", "jewels/lily_pad_hard", "jewels/lily_pad_strong", "Effects/LilipadBreak"});
  lilipad.IsLilipadHard = true;
  AddPicture(*lilipad.JewelTipsAniObj, "Leaf", "jewels/lily_pad", 0);
  for (const Ref<engine::Sprite>& picture : object.GetAllInChildren<engine::Sprite>(true))
    picture->color = engine::Color::Rgb(0x8fa8d8);
}

void BuildGiftBox(SceneObject& object, int type) {
  Jewel& box = BuildShell(object, {"jewels/gift_1", "jewels/gift_2", "jewels/gift_3", "Effects/GiftBreak"});
  box.GiftboxType = type;
  box.GiftboxBreakList = {-1};  // nothing yet
  box.GiftboxBreakRandomList = {100};
  box.GiftboxBreak = box.JewelTipsAni;
}

}  // namespace

void AddPieceTemplates(engine::Templates& templates) {
  for (const std::string_view color : PoolManager::Colors) {
    templates.Add("Pieces/" + std::string(color),
                  [color = std::string(color)](SceneObject& object) { BuildJewel(object, color); });
  }
  templates.Add("Pieces/Fruit", BuildFruit);
  templates.Add("Pieces/Lilipad", BuildLilipad);
  templates.Add("Pieces/LilipadHard", BuildLilipadHard);
  templates.Add("Pieces/GiftBox_0", [](SceneObject& object) { BuildGiftBox(object, 0); });
}
