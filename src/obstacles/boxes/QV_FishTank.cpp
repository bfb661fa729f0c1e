#include "obstacles/boxes/QV_FishTank.h"

#include <algorithm>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "obstacles/FlySelfCollect.h"
#include "obstacles/Kinds.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

// On a board with too few colours the last that is to be avoided comes all the same, then the one before it.
std::string DrawColor(std::vector<std::string> avoided) {
  for (;; avoided.pop_back()) {
    std::string color =
        PoolManager::current->GetRandomColor(avoided, GameManager::current->level->JewelTypes, true);
    if (!color.empty() || avoided.empty()) return color;
  }
}

}  // namespace

// --- A fish ---

void QV_Fish::BeCollect(SceneObject* root) {
  End("Fish_Collect");
  Object().SetParent(root);
  engine::SetSorting(Object(), engine::SortingLayer::Effect);
  Get<FlySelfCollect>()->FlyToHeader("FishTank");
}

void QV_Fish::PlayIfAlive(std::string_view clip) {
  if (alive) ani->Play(clip);
}

void QV_Fish::End(std::string_view clip) {
  PlayIfAlive(clip);
  alive = false;
}

// --- Colours ---

void QV_FishTank::SetLevel(int lives, int) {
  for (; static_cast<int>(fishList.size()) > lives; fishList.pop_back())
    fishList.back()->Object().DestroyNow();
  HitLives = lives;
  DrawColors();
  UpdateFishColor();
}

void QV_FishTank::DrawColors() { curColor = DrawColor({curColor}); }

void QV_FishTank_Bicolor::DrawColors() {
  QV_FishTank::DrawColors();
  curColor2 = HitLives > 1 ? DrawColor({curColor, curColor2}) : curColor;
}

void QV_FishTank::UpdateFishColor() {
  for (std::size_t place = 0; place < fishList.size(); ++place) fishList[place]->SetColor(ColorAt(place));
}

void QV_FishTank::OnMove(MoveStep& step) {
  WhenSettled(step, [this] { ChangeFishColorToRandom(); });
}

void QV_FishTank::ChangeFishColorToRandom() {
  if (HitLives < 1) return;
  DrawColors();
  After(0.2, [this] { UpdateFishColor(); });
  fishgroup_ani->Play(fishgroup_ani_turn ? "Fish_ChangeColor" : "Fish_ChangeColor2");
  fishgroup_ani_turn = !fishgroup_ani_turn;
}

// --- Hits ---

bool QV_FishTank::Takes(const Hit& hit) {
  const bool isBlast = hit.powerup != Hit::kMatch && !(hit.jewel && hit.jewel->Object().tag == "orb");
  return isBlast || hit.color2 == ColorAt(0) || hit.color2 == ColorAt(1);
}

void QV_FishTank::Refuse(const Hit&) {
  for (const Ref<QV_Fish>& fish : fishList) fish->PlayHit();
}

std::size_t QV_FishTank_Bicolor::Leaver(const Hit& hit) const {
  const auto fish =
      std::ranges::find(fishList, hit.color2, [](const Ref<QV_Fish>& one) { return one->GetColor(); });
  return fish == fishList.end() ? fishList.size() - 1 : static_cast<std::size_t>(fish - fishList.begin());
}

void QV_FishTank::Strike(const Hit& hit) {
  if (IsForced(hit)) Guard(0);
  const auto place = fishList.begin() + static_cast<std::ptrdiff_t>(Leaver(hit));
  const Ref<QV_Fish> fish = *place;
  fishList.erase(place);
  --HitLives;
  ShowChips({engine::Emitter::Stars, JewelTint(fish->GetColor())}, fish->Object().Position());
  fish->BeCollect(Object().Parent());
  if (HitLives > 0) return Jolt("FishTank_Hit", HitSound);
  Break();
}

void QV_FishTank::OnTouchAni() {
  Staged::OnTouchAni();
  PlayOnTouchAni();
}

void QV_FishTank::PlayOnTouchAni() {
  for (const Ref<QV_Fish>& fish : fishList) fish->PlayTouch();
}

namespace {

// They turn away, and come back in their new colour.
Motion TurnAround(float sway) {
  return {[](engine::Pose& pose, float t, engine::Vec2 by) {
            const float gone = 1 - std::abs(1 - 2 * t);
            pose.tint.a *= 1 - gone;
            pose.offset.x += by.x * gone;
          },
          {sway, 0}};
}

void AddFish(QV_FishTank& tank, SceneObject& group, bool isStarfish) {
  static const engine::ClipTable fishClips = {
      {.name = "Fish_Idle", .length = 2.4, .loop = true, .motion = {Motion::Float(0.05f)}},
      {.name = "Fish_Hit1", .length = 0.4, .motion = {Motion::Rock(16)}, .next = "Fish_Idle"},
      {.name = "Fish_Collect",
       .length = 0.4,
       .motion = {Motion::Pop(1.5f), Motion::Glow(0.5f)},
       .next = "Fish_Fly"},
      clips::Break("Fish_Die"),
      {.name = "Fish_Fly", .length = 0.5, .loop = true, .motion = {Motion::Rock(18)}}};
  constexpr engine::Vec2 kPlaces[] = {Drawn(138, 200, 3), Drawn(246, 200, 3), Drawn(192, 120, 3),
                                      Drawn(192, 284, 3), Drawn(86, 124, 3),  Drawn(298, 280, 3),
                                      Drawn(298, 124, 3), Drawn(86, 280, 3)};
  for (const engine::Vec2 at : kPlaces) {
    Tinted& body = isStarfish ? AddTinted(group, {"jewels/starfish", at, 0.82f}, {Drawn(64, 102), 0.4f})
                              : AddTinted(group, {"obstacles/fish", at, 0.82f}, {Drawn(70, 66), 0.42f});
    QV_Fish& fish = body.Object().Add<QV_Fish>();
    body.Object().Add<FlySelfCollect>();
    fish.body = body;
    fish.ani = body.Object().Add<Animator>().Use(fishClips, "Fish_Idle");
    fish.ani->SetSpeed(0.8f +
                       0.06f * static_cast<float>(tank.fishList.size()));  // so that they don't bob in step
    tank.fishList.emplace_back(fish);
  }
}

void BuildTank(QV_FishTank& tank, bool isStarfish) {
  static const engine::ClipTable tankClips = {clips::Hit("FishTank_Hit"), clips::Touch(),
                                              clips::Break("FishTank_Die")};
  static const engine::ClipTable groupClips = {
      {.name = "Fish_ChangeColor", .length = 0.4, .motion = {TurnAround(-0.2f)}},
      {.name = "Fish_ChangeColor2", .length = 0.4, .motion = {TurnAround(0.2f)}}};
  tank.HitTime = 0.2f;
  SceneObject& group = BuildStaged(tank, {.pictures = {"obstacles/fish_tank"},
                                          .clips = tankClips,
                                          .end = "FishTank_Die",
                                          .debris = {engine::Emitter::Drops, engine::Color::Rgb(0xa8ecff)},
                                          .hitSound = "SplashSound",
                                          .breakSound = "GlassBreakSound"})
                           .AddChild("Fish");
  tank.fishgroup_ani = group.Add<Animator>().Use(groupClips);
  AddFish(tank, group, isStarfish);
}

void AddTank(ItemRegistry& items, std::string name, std::string_view source, int fish) {
  items.Add({.name = std::move(name),
             .source = source,
             .size = {3, 3},
             .code = 54,
             .objective = {.name = "FishTank", .all = fish, .countedByKind = true},
             .setUp = [fish](QV_FishTank& tank) { tank.SetLevel(fish, 0); }});
}

}  // namespace

void AddFishTanks(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::FishTank()),
                      [](SceneObject& object) { BuildTank(object.Add<QV_FishTank>(), false); });
  kinds.templates.Add(std::string(ConfigurePaths::FishTank_Bicolor()),
                      [](SceneObject& object) { BuildTank(object.Add<QV_FishTank_Bicolor>(), true); });
  kinds.objectives.Add(
      {.name = "FishTank", .icon = "ui/objective_fish", .aim = Aim::Block, .way = Way::Carried});
  for (int fish = 4; fish <= 8; ++fish) {
    const bool isFull = fish == 8;
    AddTank(kinds.items, "FishTank" + (isFull ? "" : std::to_string(fish)), ConfigurePaths::FishTank(), fish);
    AddTank(kinds.items, "StarfishBicolor" + std::to_string(isFull ? 1 : fish - 2),
            ConfigurePaths::FishTank_Bicolor(), fish);
  }
}

// --- Neither the game nor a tool calls these ---

void QV_FishTank::SetFishColor(std::string_view color) {
  curColor = color;
  UpdateFishColor();
}
