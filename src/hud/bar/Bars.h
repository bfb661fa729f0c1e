#pragma once

#include "engine/draw/Visual.h"

class GameManager;
class Header;

namespace engine {
class Canvas;
class SceneObject;
}  // namespace engine

// The bars of a level lie above its pieces and below its effects; windows above all of it.
inline constexpr engine::SortingLayer kBarLayer = engine::SortingLayer::Ghost;
constexpr int kWindowsOfLevel = -40;  // behind all others
enum BarOrder { kBehindBoard = -50, kBars = 50, kMascot = 55, kArmedSlot = 70 };

// In units of a picture 1080 wide, from its upper and its lower edge.
constexpr float kEndOfTopBar = 262, kEndOfBoosters = 308;

// The parts of a level's bars, one function and one file each.
void AddTopBar(Header& header, GameManager& game);
void AddObjectiveBanner(Header& header, engine::Canvas& canvas);
void AddBoosterBar(Header& header);
void AddDeveloperBar(Header& header);
void AddBanners(engine::Canvas& canvas, GameManager& game);
engine::SceneObject& AddMascot();
void HangBesideMascot(engine::SceneObject& gift);  // whenever it appears, where it hides nothing
