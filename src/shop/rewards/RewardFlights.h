#pragma once

#include <vector>

#include "engine/Engine.h"

class StarAwardItemControl;
struct Good;

// How goods leave a popup for the place where the player keeps them. All of it is show: they are granted.

// Where the map keeps a good: cards in the album, lives in their counter, boosters in the bag behind the
// settings. It shines above all windows until LowerHomes. None without a map, or behind the coin shop.
Ref<SceneObject> RaiseHomeOf(const Good& good);
void LowerHomes();

void FlyCellTo(StarAwardItemControl& cell, engine::Vec3 target, float bend, double seconds);  // and hides it
// Each to its home on the map, or into the window's own bag. Answers where they arrive.
std::vector<Ref<SceneObject>> FlyHome(const std::vector<Ref<StarAwardItemControl>>& cells,
                                      const Ref<SceneObject>& ownBag, float bend, double seconds);
Steps ArriveIn(std::vector<Ref<SceneObject>> homes, float soundAfter);

bool FlyCoinsToMap(engine::Vec3 from, int count);  // false: there is no map
void FlyLivesToMap(engine::Vec3 from, int item);
void ReleaseLifeBar(float seconds);  // it held its number for a life in flight

// Eight coins, one after the other, drawn on `sheet`.
Steps FlyCoinsTo(Ref<SceneObject> sheet, engine::Vec3 from, Ref<SceneObject> purse, float flyTime);

// A bag in the corner of a window, for scenes without the map's. It is hidden until something flies.
SceneObject& AddBag(SceneObject& window);
