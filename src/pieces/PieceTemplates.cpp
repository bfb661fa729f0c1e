#include "pieces/PieceTemplates.h"

#include <string>

#include "board/PoolManager.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Templates.h"
#include "pieces/EffectBuild.h"
#include "pieces/EffectShapes.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"
#include "pieces/PieceClips.h"

namespace {

constexpr float kLineScale = 0.7f;    // at which lines are shown: their pictures are that much larger
constexpr float kSpecialSize = 1.1f;  // cells: it is the largest thing among the jewels

template <class Kind = engine::Sprite>
SceneObject& AddPicture(SceneObject& parent, const char* name, const std::string& picture, int order) {
  SceneObject& object = parent.AddChild(name);
  engine::Sprite& sprite = object.Add<Kind>();
  sprite.picture = picture;
  sprite.layer = engine::SortingLayer::GameBoard;
  sprite.order = order;
  return object;
}

// An orb that strikes rises before a wheel of light.
Look<SceneObject> AddCharge(SceneObject& inner, const char* name, engine::Color color) {
  SceneObject& charge = inner.AddChild(name);
  charge.Add<engine::Animator>().Use(ChargeClips(), "Rise");
  effects::AddPicture(charge, "Rays",
                      {.sprite = "effects/rays", .size = {2.8f, 2.8f}, .color = color, .order = 3})
      .Object()
      .Add<engine::Animator>()
      .Use(ChargeClips(), "Turn");
  effects::AddPicture(charge, "Orb",
                      {.sprite = "jewels/orb", .size = {1.5f, 1.5f}, .additive = false, .order = 4});
  charge.SetActive(false);
  return charge;
}

// It floats in a light of its own, and glints.
SceneObject& AddOrb(SceneObject& inner) {
  constexpr auto kBoard = engine::SortingLayer::GameBoard;
  SceneObject& orb = AddPicture<effects::Elastic>(inner, "Windwill", "jewels/orb", 2);
  orb.Get<engine::Sprite>()->size = {kSpecialSize, kSpecialSize};
  orb.Add<engine::Animator>().Use(ChargeClips(), "Hover");
  effects::AddPicture(orb, "Rays",
                      {.sprite = "effects/rays", .size = {1.45f, 1.45f}, .order = 1, .layer = kBoard})
      .Object()
      .Add<engine::Animator>()
      .Use(ChargeClips(), "TurnSlowly");
  engine::Particles& glints = effects::AddSpray(
      orb, {.emitter = engine::Emitter::Sparks, .count = 3, .life = 0.7f, .spread = 0.35f, .loops = true});
  glints.layer = kBoard;
  glints.order = 3;
  return orb;
}

// A jewel of a colour, by which the pools find it again.
void BuildJewel(SceneObject& object, const std::string& color) {
  Jewel& jewel = AddPiece(object, color);
  jewel.IsRandom = color == "random";
  SceneObject& inner = *jewel.JewelTipsAniObj;
  if (color == "orb") {
    jewel.JewelPic = nullptr;
    jewel.Windwill = AddOrb(inner);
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
  const auto addSpecial = [&](const char* name, Jewel::Power power, bool horizontal, const char* clip) {
    SceneObject& special = AddPicture<effects::Elastic>(
        inner, name, SpecialPicture(jewel.IsRandom ? "white" : color, power, horizontal), 2);
    special.Get<engine::Sprite>()->size = {kSpecialSize, kSpecialSize};
    special.Add<engine::Animator>().Use(ChargeClips(), clip);
    special.SetActive(false);
    return Look<SceneObject>(special);
  };
  jewel.Gold = addSpecial("Gold", Jewel::kBomb, false, "Throb");
  jewel.HorizontalSilver = addSpecial("HorizontalSilver", Jewel::kLine, true, "StrainLying");
  jewel.VerticalSilver = addSpecial("VerticalSilver", Jewel::kLine, false, "StrainStanding");
  for (const Look<SceneObject>& line : {jewel.HorizontalSilver, jewel.VerticalSilver}) {
    line->SetLocalScale({kLineScale, kLineScale, 1});
    line->Get<engine::Sprite>()->size = {kSpecialSize / kLineScale, kSpecialSize / kLineScale};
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

Jewel& AddPiece(SceneObject& object, const std::string& color) {
  Jewel& jewel = object.Add<Jewel>();
  object.tag = jewel.color = color;
  SceneObject& inner = object.AddChild("JewelTipsAniObj");
  jewel.JewelTipsAniObj = inner;
  jewel.JewelTipsAni = inner.Add<engine::Animator>().Use(PieceClips());
  // Only jewels have the first three, only orbs the next; the last two are lent.
  for (Look<SceneObject>* none :
       {&jewel.Gold, &jewel.HorizontalSilver, &jewel.VerticalSilver, &jewel.Windwill, &jewel.OrbBarEffect,
        &jewel.OrbBarEffect2, &jewel.Flash, &jewel.JewelShineObj})
    *none = nullptr;
  return jewel;
}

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
