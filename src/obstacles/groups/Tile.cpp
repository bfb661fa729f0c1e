#include "obstacles/groups/Tile.h"

#include "core/sound/SoundManager.h"
#include "engine/motion/Tween.h"
#include "obstacles/BuildStaged.h"

const engine::ClipTable& TileClips() {
  using engine::Motion;
  static const engine::ClipTable table = {
      clips::Touch(),
      clips::Break(),
      {.name = kTileLift, .length = 0.5, .motion = {Motion::Pop(0.78f)}},
      {.name = "CratePuzzle_EffectSmall", .length = 0.35, .motion = {Motion::Pop(1.12f), Motion::Glow(0.6f)}},
      {.name = "CratePuzzle_EffectBig2", .length = 0.5, .motion = {Motion::Glow(0.8f)}}};
  return table;
}

engine::Sprite& AddTileFrame(SceneObject& picture) { return AddPart(picture, {"puzzles/frame"}); }

void TurnTile(const Look<SceneObject>& picture, float from, float by, double seconds) {
  engine::Tween::KillAll(picture);
  engine::Tween::Value(picture, from, from + by, seconds, [picture](float degrees) {
    picture->SetLocalRotation(degrees);
  }).Ease(engine::Ease::InOutQuad);
}

void ShowTileSolved(const Look<engine::Sprite>& frame, const Look<Animator>& anim) {
  if (!frame) return;
  frame->picture = "puzzles/frame_solved";
  anim->Play("CratePuzzle_EffectSmall");
  ShowChips({engine::Emitter::Stars}, frame->Object().Position());
  SoundManager::current()->PlayOnAudioSource("TileSolvedSound");
}
