/*
 * Draws new colours straight from ColorsDrop, without ignored colours or decay; the other members
 * do nothing or answer empty.
 */
#include "board/PoolManager.h"
#include "engine/Random.h"
#include "engine/World.h"
#include "pieces/Jewel.h"
#include "pieces/JewelScore.h"

void PoolManager::UpdateColor(std::span<const std::string>, std::span<const std::string>) {}
// ColorsDrop must already hold at least jewelTypes names.
std::string PoolManager::GetRandomColor(std::span<const std::string>, int jewelTypes, bool) const {
  return ColorsDrop[engine::random().board.Range(0, jewelTypes)];
}
std::string PoolManager::GetRandomColorByCloud(std::span<const std::string>, int) const { return {}; }
std::string_view PoolManager::GetCrashClipName(std::string_view) { return {}; }
