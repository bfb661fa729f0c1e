#pragma once

#include "engine/Engine.h"
#include "engine/motion/Clip.h"

namespace engine {
class Sprite;
}

// How tiles that turn look. The arrow on their frame shows where their top is; the frame turns to gold when
// that is up.
inline constexpr const char* kTileLift = "Lift";  // the clip that lets its corners pass its neighbours
const engine::ClipTable& TileClips();
engine::Sprite& AddTileFrame(SceneObject& picture);
void TurnTile(const Look<SceneObject>& picture, float from, float by, double seconds);
void ShowTileSolved(const Look<engine::Sprite>& frame, const Look<Animator>& anim);
