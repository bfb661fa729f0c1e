/*
 * Fills a shelf with dolls and throws one out for each hit. SetLevel has to run before the first
 * Strike, since it makes the dolls and sets HitLives to their number; Strike then takes them from
 * the end of DollList. The last hit also starts Check, which breaks the shelf when the flight time
 * is over. Silver and golden dolls are registered as pieces with an objective each.
 */
#include "obstacles/throwers/GiftBlindBox.h"

#include "obstacles/BoardHold.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/throwers/DuckItems.h"
#include "obstacles/throwers/Ejection.h"
#include "obstacles/throwers/ThrownPiece.h"
#include "state/config/ConfigurePaths.h"

void GiftBlindBox::SetLevel(int lives, int _dieDoll) {
  constexpr int kSilver = 963, kGolden = 964;
  // The middle comes first and is thrown last, so the golden doll takes index 0. With nine places,
  // lives may be 9 at most.
  constexpr engine::Vec2 kPlaces[] = {{0, 0}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1},
                                      {1, 0}, {1, 1},  {0, 1},   {-1, 1}};
  HitLives = lives;
  for (int i = 0; i < lives; ++i) {
    const Ref<DuckItems> doll =
        DuckItems::Make(i == 0 && _dieDoll != 0 ? kGolden : kSilver, spriteRenderer->Object());
    doll->Object().SetLocalPosition(kPlaces[i] * 0.835f);
    doll->Object().SetLocalScale({0.76f, 0.76f, 1});
    DollList.push_back(doll);
  }
}

void GiftBlindBox::Strike(const Hit&) {
  Jolt("GiftBlindBox_Click", HitSound);
  // With 9 lives the first hit throws doll 8 and the ninth throws doll 0.
  Eject({DollList[--HitLives]}, Targets::Unchained);
  if (HitLives == 0) Start(Check(), "Check");
}

// Whether the doll has found a place or not: the shelf's own cells may be the only ones.
Steps GiftBlindBox::Check() {
  const BoardHold hold;
  CloseToHits();
  co_await Seconds(kEjectTime);
  Break();
}

namespace {

void BuildShelf(SceneObject& object) {
  static const engine::ClipTable shelfClips = {clips::Hit("GiftBlindBox_Click"), clips::Touch(),
                                               clips::Break()};
  GiftBlindBox& shelf = object.Add<GiftBlindBox>();
  shelf.StartTime = 0.5f;
  BuildStaged(
      shelf,
      {.pictures = {"obstacles/blind_box"}, .clips = shelfClips, .debris = {engine::Emitter::Splinters}});
}

void AddDoll(Kinds& kinds, const std::string& name, const std::string& picture) {
  // Name and picture are captured by value, because the template is built after AddDoll has
  // returned.
  kinds.templates.Add("Pieces/" + name, [name, picture](SceneObject& object) {
    AddLayer(BuildThrownPiece(object, name, "Effects/DollBreak"), picture);
  });
  kinds.objectives.Add({.name = name, .icon = picture, .aim = Aim::Block});
  kinds.items.Add({.name = name});
}

}  // namespace

void AddDollShelves(Kinds& kinds) {
  for (const int golden : {0, 1}) {
    // The plain name gives nine silver dolls; the one ending in 1 gives eight silver and one
    // golden.
    const std::string suffix = golden == 0 ? "" : "1";
    kinds.templates.Add(ConfigurePaths::GiftBlindBox(suffix), BuildShelf);
    kinds.items.Add({.name = "GiftBlindBox" + suffix,
                     .source = ConfigurePaths::GiftBlindBox(suffix),
                     .size = {3, 3},
                     .code = 54,
                     .setUp = [golden](GiftBlindBox& shelf) { shelf.SetLevel(9, golden); }});
  }
  AddDoll(kinds, "SilverDoll", "obstacles/doll_silver");
  AddDoll(kinds, "GoldenDoll", "obstacles/doll_gold");
  AddCrumbs(kinds.templates, "Effects/DollBreak", {engine::Emitter::Stars});
}
