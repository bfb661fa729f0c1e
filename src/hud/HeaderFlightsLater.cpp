/*
 * The flight coroutines end without moving a token or a counter, and the curve gives its end point
 * at any time.
 */
#include "hud/FruitCounter.h"
#include "hud/Header.h"

Steps Header::CollectItemAnim(ObjectiveFlight) { co_return; }
Steps Header::CollectItemAnim_Add(ObjectiveFlight) { co_return; }
Steps Header::CollectItemAnim3(ObjectiveFlight) { co_return; }
Steps Header::CollectItemImmediately(int, Ref<FruitCounter>) { co_return; }
engine::Vec3 Header::GetBezierPoint(float, engine::Vec3, engine::Vec3, engine::Vec3 end) { return end; }
