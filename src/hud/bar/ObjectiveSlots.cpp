#include "hud/bar/ObjectiveSlots.h"

#include <algorithm>

#include "engine/ui/Build.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/Header.h"

namespace ui = engine::ui;
using engine::Motion;

namespace {

const engine::ClipTable& SlotClips() {
  static const engine::ClipTable clips = {
      {.name = "TargetBigEffect", .length = 0.25, .motion = {Motion::Pop(1.2f)}},
      {.name = "TargetBigEffectWait", .length = 0.4, .motion = {Motion::Pop(1.2f)}},
      {.name = "TargetBigEffectLoop", .length = 0.9, .loop = true, .motion = {Motion::Breathe(0.08f)}},
  };
  return clips;
}

// In the banner a slot is too small to be seen until its turn comes.
const engine::ClipTable& BannerClips() {
  static const engine::ClipTable clips = {
      {.name = "TargetBlock",
       .length = 0.3,
       .tracks = {engine::Track::Scale("", {{0, 0.f}, {0.2, 1.15f}, {0.3, 1.f}})}},
  };
  return clips;
}

const engine::ClipTable& LandingClips() {
  static const engine::ClipTable clips = {{.name = "Land",
                                           .length = 0.4,
                                           .motion = {Motion::ScaleIn(), Motion::FadeOut()},
                                           .end = engine::AtEnd::Hide}};
  return clips;
}

Look<SceneObject> AddLanding(FruitCounter& counter, std::string picture) {
  SceneObject& effect =
      ui::AddImage(counter, "Landing", {.anchor = {{0, 0.3f}, {1, 1}}, .size = {40, 40}}, std::move(picture))
          .Object();
  effect.Get<engine::Image>()->keepsShape = effect.Get<engine::Image>()->additive = true;
  effect.Get<engine::Image>()->catchesTouches = false;
  effect.Add<Animator>().Use(LandingClips(), "Land");
  effect.SetActive(false);
  return effect;
}

// The slots of obstacles get theirs from the level.
const char* FirstPictureOf(std::string_view type) {
  if (type == "Banana") return "jewels/fruit";
  return type == "Puzzle" ? "puzzles/icon" : "ui/objective_unknown";
}

FruitCounter& AddCounter(engine::UiRect& row, std::string_view name, std::string_view type, float letters) {
  engine::UiRect& slot = ui::AddRect(row, name, {.size = {150, 180}});
  FruitCounter& counter = slot.Object().Add<FruitCounter>();
  counter.TargetType = type;
  engine::Image& picture = ui::AddImage(slot, "Picture", {.anchor = {{0, 0.34f}, {1, 1}}, .size = {-12, -4}},
                                        FirstPictureOf(type));
  picture.keepsShape = true;
  counter.TargetImage = picture;
  const ui::Place below{.anchor = {{0, 0}, {1, 0.36f}}};
  counter.TargetNumber =
      ui::AddText(slot, "Count", below, "", {.size = letters, .outlineWidth = letters / 8});
  engine::Image& mark = ui::AddImage(slot, "Ok", below, "ui/check");
  mark.keepsShape = true;
  mark.Object().SetActive(false);
  counter.TargetOk = mark.Object();
  counter.TargetOkNumber = nullptr;  // the mark has no number
  counter.DropEffect = AddLanding(counter, "effects/star_burst");
  counter.DropEffect2 = AddLanding(counter, "effects/flake");
  slot.Object().SetActive(false);
  return counter;
}

FruitCounter& AddBarSlot(engine::UiRect& row, std::string_view name, std::string_view type = "Blocks") {
  FruitCounter& counter = AddCounter(row, name, type, 52);
  counter.PlayAddEffect = counter.Object().Add<Animator>().Use(SlotClips());
  return counter;
}

FruitCounter& AddBannerSlot(engine::UiRect& row, std::string_view name, std::string_view type = "Blocks") {
  FruitCounter& counter = AddCounter(row, name, type, 72);
  counter.Object().Add<Animator>().Use(BannerClips());
  counter.Object().SetLocalScale(0);
  return counter;
}

}  // namespace

engine::Vec2 ObjectiveRow::SizeOf(const std::vector<const engine::UiRect*>& children) const {
  const engine::UiRect& area = *engine::UiRect::Of(Object());
  return {std::min(area.Width(), widest * static_cast<float>(children.size())), area.Height()};
}

engine::Rect ObjectiveRow::Cell(const std::vector<const engine::UiRect*>& children, std::size_t index) const {
  const engine::Vec2 all = SizeOf(children);
  const float width = all.x / static_cast<float>(children.size());
  return {.x = width * static_cast<float>(index), .width = width, .height = all.y};
}

FruitCounter& AddWindowSlot(engine::UiRect& row, std::string_view name) {
  return AddCounter(row, name, {}, 110);
}

void AddObjectiveSlots(Header& header, engine::UiRect& row) {
  header.blocksCounter = AddBarSlot(row, "Blocks");
  header.blocks2Counter = AddBarSlot(row, "Blocks2");
  header.blocks3Counter = AddBarSlot(row, "Blocks3");
  header.blocks4Counter = AddBarSlot(row, "Blocks4");
  header.bananaCounter = AddBarSlot(row, "Banana", "Banana");
  header.puzzleCounter = AddBarSlot(row, "Puzzle", "Puzzle");
  header.BlocksObj = header.blocksCounter->Object();
  header.Blocks2Obj = header.blocks2Counter->Object();
  header.Blocks3Obj = header.blocks3Counter->Object();
  header.Blocks4Obj = header.blocks4Counter->Object();
  header.BananaObj = header.bananaCounter->Object();
  header.PuzzleObj = header.puzzleCounter->Object();
  header.PuzzleObj->Add<engine::Canvas>();  // lessons lift it above their dark sheet
}

void AddBannerSlots(Header& header, engine::UiRect& row) {
  header.blocksCounter2 = AddBannerSlot(row, "Blocks");
  header.blocks2Counter2 = AddBannerSlot(row, "Blocks2");
  header.blocks3Counter2 = AddBannerSlot(row, "Blocks3");
  header.blocks4Counter2 = AddBannerSlot(row, "Blocks4");
  header.bananaCounter2 = AddBannerSlot(row, "Banana", "Banana");
  header.puzzleCounter2 = AddBannerSlot(row, "Puzzle", "Puzzle");
  header.BlocksObj2 = header.blocksCounter2->Object();
  header.Blocks2Obj2 = header.blocks2Counter2->Object();
  header.Blocks3Obj2 = header.blocks3Counter2->Object();
  header.Blocks4Obj2 = header.blocks4Counter2->Object();
  header.BananaObj2 = header.bananaCounter2->Object();
  header.PuzzleObj2 = header.puzzleCounter2->Object();
}
