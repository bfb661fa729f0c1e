#pragma once

#include <string_view>

#include "engine/Engine.h"

class Jewel;

// The shows of lines, bombs and orbs. Forts and birds, which strike like them, borrow these.
void ShowLineBeam(engine::Vec3 place, bool isHorizontal, std::string_view color);
void ShowBombBlast(engine::Vec3 place, std::string_view color, bool isBig = false);

// It shines until it is hidden. None: all beams are in use.
Look<SceneObject> ShowOrbBeam(engine::Vec3 from, const Jewel& piece, bool isSecondColor);
