// Lily pads fall like jewels, and a match beside one takes a layer off. A hard one also stops the sweep of a
// line; a strong one yields to blasts alone.
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/riders/BuildRider.h"
#include "obstacles/throwers/ThrownPiece.h"

using engine::Motion;

namespace {

void BuildSoft(SceneObject& object) {
  BuildShell(object, {"jewels/lily_pad", "jewels/lily_pad_frog"}, "Effects/LilipadBreak");
}

void BuildHard(SceneObject& object) {
  BuildShell(object, PicturesByLives("lily_pad_hard", 4), "Effects/LilipadHardBreak").IsLilipadHard = true;
}

void BuildStrong(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "LilipadStrongHit", .length = 0.3, .motion = {Motion::Shake()}},
      {.name = "LilipadStrongClick", .length = 0.3, .motion = {Motion::Rock(4), Motion::Glow(0.3f)}}};
  Jewel& pad = BuildShell(object, PicturesByLives("lily_pad_strong", 3), "Effects/LilipadStrongBreak");
  pad.IsPowerHit = true;
  pad.LilipadStrongAni = AddBodyClips(pad, clips);
}

}  // namespace

void AddLilipads(Kinds& kinds) {
  kinds.templates.Add("Pieces/Lilipad", BuildSoft);
  kinds.templates.Add("Pieces/LilipadHard", BuildHard);
  kinds.templates.Add("Pieces/LilipadStrong", BuildStrong);
  AddCrumbs(kinds.templates, "Effects/LilipadBreak", kGreenery);
  AddCrumbs(kinds.templates, "Effects/LilipadHardBreak",
            {engine::Emitter::Leaves, engine::Color::Rgb(0x4fe0c8)});
  AddCrumbs(kinds.templates, "Effects/LilipadStrongBreak", {engine::Emitter::Stones});
  kinds.objectives.Add({.name = "lilipad", .icon = "jewels/lily_pad"});
  kinds.objectives.Add({.name = "lilipad2", .icon = "obstacles/lily_pad_hard_1"});
  kinds.objectives.Add({.name = "lilipad3", .icon = "obstacles/lily_pad_strong_1"});
}
