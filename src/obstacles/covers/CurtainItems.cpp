#include <algorithm>

#include "board/Level.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/WorldText.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/covers/CurtainFe.h"
#include "obstacles/effects/Burst.h"
#include "pieces/EffectBuild.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

using engine::AtEnd;
using engine::Motion;
using engine::Vec3;

namespace {

constexpr int kClothOrder = kCoverOrder + 4, kPlateOrder = kClothOrder + 2;

// From its object, which stands on the lower left cell.
Vec3 MiddleOf(const Curtain& curtain) {
  return {static_cast<float>(curtain.CurtainWidth - 1) / 2,
          static_cast<float>(curtain.CurtainHeight - 1) / 2};
}

// Tells what the curtain waits for, and how much of it. On a narrow one the number stands below the picture.
void AddPlate(Curtain& curtain) {
  static const engine::ClipTable clips = {{.name = "SuoXiao0", .length = 0.4, .motion = {Motion::Rock()}},
                                          {.name = "SuoXiao", .length = 0.2, .motion = {Motion::Pop(1.15f)}},
                                          {.name = "SuoXiao2",
                                           .length = 0.4,
                                           .motion = {Motion::Pop(1.3f), Motion::ScaleOut()},
                                           .end = AtEnd::Hide}};
  const bool narrow = curtain.CurtainWidth < 2;
  SceneObject& plate = curtain.Object().AddChild("Plate");
  plate.SetLocalPosition(MiddleOf(curtain));
  plate.SetLocalScale(narrow && curtain.CurtainHeight < 2 ? 0.55f : 0.88f);
  curtain.plate = plate.Add<Animator>().Use(clips);
  SceneObject& board = plate.AddChild("Board");
  AddPicture(board, "obstacles/curtain_plate", kPlateOrder);
  board.SetRotation(narrow ? 90 : 0);

  SceneObject& icon = plate.AddChild("Icon");
  icon.SetLocalPosition(narrow ? Vec3(0, 0.38f) : Vec3(-0.45f, 0.04f));
  curtain.CurtainPic = AddPicture(icon, "", kPlateOrder + 1);
  curtain.CurtainPic->size = {0.72f, 0.72f};
  SceneObject& number = plate.AddChild("Number");
  number.SetLocalPosition(narrow ? Vec3(0, -0.35f) : Vec3(0.36f, 0.04f));
  engine::WorldText& text = number.Add<engine::WorldText>();
  text.style.size = 0.56f;
  text.layer = engine::SortingLayer::GameBoard;
  text.order = kPlateOrder + 1;
  curtain.TargetText = text;
}

// --- Velvet ---

Motion Gather() {
  return {[](engine::Pose& pose, float t, engine::Vec2) {
            pose.scale.x *= 1 - 0.94f * engine::Eased(engine::Ease::InOutQuad, std::min(t / 0.75f, 1.f));
          },
          {}};
}

Motion GoLast() {
  return {[](engine::Pose& pose, float t, engine::Vec2) { pose.tint.a *= std::min((1 - t) / 0.25f, 1.f); },
          {}};
}

// Each half hangs from its outer edge, and is drawn towards it.
void AddHalf(Curtain& curtain, float side) {
  static const engine::ClipTable clips = {
      {.name = "Full", .length = Curtain::AniTime, .motion = {Gather(), GoLast()}, .end = AtEnd::Hide}};
  SceneObject& half = curtain.Object().AddChild("Half");
  half.SetLocalPosition(MiddleOf(curtain) + Vec3(side * static_cast<float>(curtain.CurtainWidth) / 2, 0));
  for (int i = 0; i < curtain.CurtainWidth; ++i) {
    SceneObject& fold = half.AddChild("Fold");
    fold.SetLocalPosition({-side * (0.25f + 0.5f * static_cast<float>(i)), 0});
    AddPicture(fold, "obstacles/curtain_fold", kClothOrder).size = {
        0.52f, static_cast<float>(curtain.CurtainHeight)};
  }
  curtain.Ani.emplace_back(half.Add<Animator>().Use(clips));
}

void BuildCurtain(SceneObject& object, Size size) {
  static const engine::ClipTable clips = {
      {.name = "Full", .length = Curtain::AniTime, .motion = {GoLast()}, .end = AtEnd::Hide}};
  Curtain& curtain = object.Add<Curtain>();
  curtain.CurtainWidth = size.width;
  curtain.CurtainHeight = size.height;
  curtain.HitSound = "CurtainOpenSound";
  for (const float side : {-1.f, 1.f}) AddHalf(curtain, side);
  SceneObject& valance = object.AddChild("Valance");
  for (int x = 0; x < size.width; ++x) {
    SceneObject& swag = valance.AddChild("Swag");
    swag.SetLocalPosition({static_cast<float>(x), static_cast<float>(size.height) - 0.75f});
    AddPicture(swag, "obstacles/curtain_valance", kClothOrder + 1).size = {1.02f, 0.6f};
  }
  curtain.Ani.emplace_back(valance.Add<Animator>().Use(clips));
  AddPlate(curtain);
}

// --- Iron ---

// A grille on each cell, and a bar of the frame along each of its outer sides.
void BuildFrame(CurtainFe& curtain, Size size) {
  static const engine::ClipTable clips = {{.name = "Strain",
                                           .length = 0.35,
                                           .loop = true,
                                           .motion = {Motion::Shake(0.035f), Motion::Glow(0.35f)}},
                                          {.name = "Full",
                                           .length = 0.8,
                                           .motion = {effects::Toss({0.1f, 0.6f}), effects::Shrink()},
                                           .end = AtEnd::Hide}};
  curtain.CurtainWidth = size.width;
  curtain.CurtainHeight = size.height;
  for (int x = 0; x < size.width; ++x) {
    for (int y = 0; y < size.height; ++y) {
      SceneObject& piece = curtain.Object().AddChild("Piece");
      piece.SetLocalPosition({static_cast<float>(x), static_cast<float>(y)});
      AddPicture(piece, "obstacles/curtain_grille", kClothOrder).size = {1.01f, 1.01f};
      const bool isOuter[] = {y == 0, x == size.width - 1, y == size.height - 1, x == 0};
      for (int side = 0; side < 4; ++side) {
        if (!isOuter[side]) continue;
        SceneObject& bar = piece.AddChild("Bar");
        bar.SetRotation(90 * static_cast<float>(side));
        AddPicture(bar, "obstacles/curtain_bar", kClothOrder + 1).size = {1.01f, 1.01f};
      }
      curtain.Ani.emplace_back(piece.Add<Animator>().Use(clips));
    }
  }
  AddPlate(curtain);
}

void Hang(Curtain& curtain, const ObstacleConfig& wish) {
  const ObstacleConfig::ObstacleTarget target = wish.target.value_or(ObstacleConfig::ObstacleTarget());
  curtain.SetInfo(target.targetName, target.targetNum);
}

}  // namespace

void AddCurtains(Kinds& kinds) {
  for (const std::string& name : ConfigurePaths().CurtainList) {
    const Size size{name[name.size() - 2] - '0', name.back() - '0'};  // "Curtain74"
    const std::string path = ConfigurePaths::Blocks() + name;
    kinds.templates.Add(path, [size](SceneObject& object) { BuildCurtain(object, size); });
    kinds.items.Add({.name = name,
                     .source = path,
                     .plane = Plane::None,
                     .objective = {.name = "Curtain", .countedByKind = true},
                     .unbreakable = true,
                     .placed = [](Curtain& curtain, const ObstacleConfig& wish) {
                       Hang(curtain, wish);
                       GameManager::current->level->AddCurtain(curtain);
                     }});
  }
  kinds.objectives.Add({.name = "Curtain", .icon = "obstacles/curtain", .way = Way::AtOnce});

  kinds.templates.Add(std::string(ConfigurePaths::CurtainFe()),
                      [](SceneObject& object) { object.Add<CurtainFe>().HitSound = "IronBurstSound"; });
  AddBurst(kinds.templates, "CurFeBreak",
           {.bits = "effects/gold_bar", .color = 0xffd86a, .count = 8, .reach = 2});
  kinds.items.Add({.name = "CurFe",
                   .source = ConfigurePaths::CurtainFe(),
                   .plane = Plane::None,
                   .objective = {.name = "CurFe", .countedByKind = true},
                   .unbreakable = true,
                   .placed = [](CurtainFe& curtain, const ObstacleConfig& wish) {
                     BuildFrame(curtain, {std::min(wish.curFePos.Column, Level::kMostColumns),
                                          std::min(wish.curFePos.Row, Level::kMostColumns)});
                     Hang(curtain, wish);
                     GameManager::current->level->AddCurtainFe(curtain);
                   }});
  kinds.objectives.Add({.name = "CurFe", .icon = "ui/objective_curtain", .token = {.clip = "FlyCurFe"}});
}
