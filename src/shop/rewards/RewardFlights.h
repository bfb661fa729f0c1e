#pragma once

#include "engine/Engine.h"

class StarAwardItemControl;

// How goods leave a popup for the place where the player keeps them. All of it is show: they are granted.

Ref<SceneObject> MapBag();  // none without a map
void RaiseMapBag(bool raised);

void FlyCellTo(StarAwardItemControl& cell, engine::Vec3 target, float bend, double seconds);  // and hides it
Steps ArriveInBag(Ref<SceneObject> bag, float soundAfter);

bool FlyCoinsToMap(engine::Vec3 from, int count);  // false: there is no map
void FlyLivesToMap(engine::Vec3 from, int item);
void ReleaseLifeBar(float seconds);  // it held its number for a life in flight

// Eight coins, one after the other, drawn on `sheet`.
Steps FlyCoinsTo(Ref<SceneObject> sheet, engine::Vec3 from, Ref<SceneObject> purse, float flyTime);

// A bag in the corner of a window, for scenes without the map's. It is hidden until something flies.
SceneObject& AddBag(SceneObject& window);
