#pragma once

#include <vector>

#include "engine/Engine.h"
#include "shop/rewards/Rewards.h"

class StarAwardItemControl;

// How goods leave a popup for the place where the player keeps them. All of it is show: they are granted.

// Where the map keeps a good: cards in the album, lives in their counter, boosters in the bag behind the
// settings. It shines above all windows until LowerHomes. None without a map, or behind the coin shop.
Ref<SceneObject> RaiseHomeOf(const Good& good);
void LowerHomes();

void GiveWay(StarAwardItemControl& cell);  // to the number and the coins that come from its place
void FlyCellTo(StarAwardItemControl& cell, engine::Vec3 target, float bend, double seconds);  // and hides it
// Each to its home on the map, or into the window's own bag; coins into a purse. Answers where they arrive.
std::vector<Ref<SceneObject>> FlyHome(const std::vector<Ref<StarAwardItemControl>>& cells, Incoming coins,
                                      const Ref<SceneObject>& ownBag, float bend, double seconds);
Steps ArriveIn(std::vector<Ref<SceneObject>> homes, float soundAfter);

// Into the purse that is in front, which counts them as they land. `told` floats up as a number, if it isn't
// 0. False: there is no purse.
bool FlyCoinsHome(engine::Vec3 from, int told, Incoming coins);
void FlyLivesToMap(engine::Vec3 from, int item, Incoming lives);
void ReleaseLifeBar(float seconds);  // it held its number for a life in flight

// A bag in the corner of a window, for scenes without the map's. It is hidden until something flies.
SceneObject& AddBag(SceneObject& window);
