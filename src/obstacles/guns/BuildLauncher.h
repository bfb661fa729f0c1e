#pragma once

#include <string>
#include <vector>

#include "obstacles/BuildStaged.h"

class Launcher;

// What towers and forts have in common. Answers the body, as `BuildStaged` does.
SceneObject& BuildLauncher(Launcher& launcher, std::vector<std::string> pictures, std::string empty);

// Light gathers during that share of the effect.
void AddWindup(SceneObject& effect, float until);

// A number on an obstacle.
namespace engine {
class WorldText;
}
engine::WorldText& AddNumber(SceneObject& parent, engine::Vec2 at);
