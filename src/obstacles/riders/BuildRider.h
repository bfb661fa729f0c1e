#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "pieces/Jewel.h"

// The piece's `JewelPic`: what is added below it moves with it, and is hidden when the piece breaks.
engine::Sprite& AddBody(Jewel& piece, const std::string& picture);

// A piece that matches with nothing and loses a layer to each hit. `pictures` go from its last layer up, four
// at most; `crumbs` is the effect of each hit.
Jewel& BuildShell(SceneObject& object, const std::vector<std::string>& pictures, const std::string& crumbs);

// For the clips of its own kind, beside those that every piece has.
Animator& AddBodyClips(Jewel& piece, const engine::ClipTable& clips, std::string automatic = {});
