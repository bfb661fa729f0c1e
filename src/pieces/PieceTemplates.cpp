#include "pieces/PieceTemplates.h"

#include <string>

#include "board/Colors.h"
#include "board/PoolManager.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Templates.h"
#include "pieces/EffectBuild.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"
#include "pieces/effects/EffectShapes.h"
#include "pieces/looks/PieceClips.h"

namespace {

constexpr float kLineScale = 0.7f;    // at which lines are shown: their pictures are that much larger
constexpr float kSpecialSize = 1.1f;  // cells: it is the largest thing among the jewels
constexpr float kLineSize = 1.02f;    // two in a row don't touch

template <class Kind = engine::Sprite>
SceneObject& AddLayer(SceneObject& parent, const char* name, const std::string& picture, int order) {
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
SceneObject& AddOrb(SceneObject& inner, const char* name, engine::Color light, float reach) {
  constexpr auto kBoard = engine::SortingLayer::GameBoard;
  SceneObject& orb = AddLayer<effects::Elastic>(inner, name, "jewels/orb", 2);
  orb.Get<engine::Sprite>()->size = {kSpecialSize, kSpecialSize};
  orb.Add<engine::Animator>().Use(ChargeClips(), "Hover");
  effects::AddPicture(
      orb, "Rays",
      {.sprite = "effects/rays", .size = {reach, reach}, .color = light, .order = 1, .layer = kBoard})
      .Object()
      .Add<engine::Animator>()
      .Use(ChargeClips(), "TurnSlowly");
  engine::Particles& glints = effects::AddSpray(
      orb, {.emitter = engine::Emitter::Sparks, .count = 3, .life = 0.7f, .spread = 0.35f, .loops = true});
  glints.layer = kBoard;
  glints.order = 3;
  return orb;
}

// Each time that a piece changes its colour.
SceneObject& AddShimmer(SceneObject& inner) {
  SceneObject& shimmer = inner.AddChild("RandomColorEffect");
  effects::LastFor(shimmer, 0.45);
  effects::AddWave(shimmer, 1.3f, {});
  shimmer.SetActive(false);
  return shimmer;
}

// A jewel of a colour, by which the pools find it again.
void BuildJewel(SceneObject& object, const std::string& color) {
  Jewel& jewel = AddPiece(object, color);
  jewel.IsRandom = color == "random";
  SceneObject& inner = *jewel.JewelTipsAniObj;
  if (color == "orb") {
    jewel.JewelPic = nullptr;
    jewel.Windwill = AddOrb(inner, "Windwill", {}, 1.45f);
    jewel.Windwill2 = AddOrb(inner, "Windwill2", effects::kGold, 1.8f);  // in a win streak
    jewel.Windwill2->SetActive(false);
    jewel.OrbBarEffect = AddCharge(inner, "OrbBarEffect", engine::Color::Rgb(0xe0b0ff));
    jewel.OrbBarEffect2 = AddCharge(inner, "OrbBarEffect2", engine::Color::Rgb(0xffe08a));  // in a win streak
    return;
  }
  // One that changes its colour lies in a ring of all colours.
  const std::string kind = "jewels/shifting_";
  const std::string picture = jewel.IsRandom ? kind + "white" : JewelPicture(color);
  jewel.JewelPic = AddLayer(inner, "JewelPic", picture, 1).Get<engine::Sprite>();
  if (jewel.IsRandom) {
    for (const std::string_view each : colors::kByPicture)
      jewel.RandomColor.push_back(kind + std::string(each));
    jewel.RandomColorEffect = AddShimmer(inner);
  }
  const auto addSpecial = [&](const char* name, Jewel::Power power, bool horizontal, const char* clip) {
    SceneObject& special = AddLayer<effects::Elastic>(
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
    line->Get<engine::Sprite>()->size = {kLineSize / kLineScale, kLineSize / kLineScale};
  }
}

}  // namespace

void SetUpPiece(Jewel& jewel, const std::string& color) {
  jewel.Object().tag = jewel.color = color;
  SceneObject& inner = jewel.Object().AddChild("JewelTipsAniObj");
  jewel.JewelTipsAniObj = inner;
  jewel.JewelTipsAni = inner.Add<engine::Animator>().Use(PieceClips());

  // Only some kinds have these, and only at some times.
  for (Look<SceneObject>* part :
       {&jewel.Gold, &jewel.HorizontalSilver, &jewel.VerticalSilver, &jewel.Windwill, &jewel.Windwill2,
        &jewel.OrbBarEffect, &jewel.OrbBarEffect2, &jewel.LaserBar, &jewel.LilipadFlower,
        &jewel.GiftboxRibbon, &jewel.GiftboxRibbon2, &jewel.Flash, &jewel.JewelShineObj})
    *part = nullptr;
  jewel.LilipadStrongAni = nullptr;
}

Jewel& AddPiece(SceneObject& object, const std::string& color) {
  Jewel& jewel = object.Add<Jewel>();
  SetUpPiece(jewel, color);
  return jewel;
}

void AddPieceTemplates(engine::Templates& templates) {
  for (const std::string_view color : PoolManager::Colors) {
    templates.Add("Pieces/" + std::string(color),
                  [color = std::string(color)](SceneObject& object) { BuildJewel(object, color); });
  }
}
