/*
 * Supplies bodies that keep nothing: arguments are dropped, containers stay untouched, and each
 * question is answered with false, an empty list or an empty Ref. No call depends on an earlier
 * one, so the order of calls does not matter here.
 */
#include "board/PathDataManager.h"

// The Ref is empty, so a caller has to test it before reaching through it to a member.
Ref<PathDataManager> PathDataManager::Instance() { return {}; }
void PathDataManager::Init() {}
void PathDataManager::OnStartGame() {}
bool PathDataManager::IsHeadWeederPath(int) const { return false; }
void PathDataManager::AddWeederPathData(int, std::vector<MapPathData>, PathObjects) {}
void PathDataManager::AddWeederPathData(int, MapPathData) {}
std::vector<MapPathData> PathDataManager::GetHeadPathData(int) const { return {}; }
std::vector<MapPathData> PathDataManager::GetTailPathData(int) const { return {}; }
PathDataManager::PathObjects PathDataManager::GetWeederPathObj(int) const { return {}; }
bool PathDataManager::IsGrassPathNotUsed(int, Cell) { return false; }
bool PathDataManager::IsDelected(std::string_view) { return false; }
void PathDataManager::AddWeederHeard(int, const Ref<WeederStart>&) {}
void PathDataManager::AddWeederEnd(int, const Ref<WeederEnd>&) {}
Ref<WeederStart> PathDataManager::GetWeederHeard(int) const { return {}; }
Ref<WeederEnd> PathDataManager::GetWeederEnd(int) const { return {}; }
std::vector<Ref<WeederStart>> PathDataManager::weederHeards() const { return {}; }
std::vector<Ref<WeederEnd>> PathDataManager::weederEnds() const { return {}; }
void PathDataManager::AddGrass(int, const Ref<Grass>&) {}
std::vector<Ref<Grass>> PathDataManager::GetGrassList(const std::vector<int>&) const { return {}; }
void PathDataManager::InitWeederStart2() {}
void PathDataManager::AddSucculentLand(int, const Ref<SucculentLand>&) {}
void PathDataManager::SetSucclentLandState(int, bool) {}
void PathDataManager::RandomLandCteate() {}
// The lone co_return makes this a coroutine that ends without a step of its own. Without it the
// body would be an ordinary function that has to return a Steps object.
Steps PathDataManager::SucculentMoveSpread() { co_return; }
bool PathDataManager::IsFeatherCanMove(Cell) { return false; }
bool PathDataManager::IsFeatherHave(int, int) const { return false; }
bool PathDataManager::IsAllHave(const std::vector<Ref<Jewel>>&) const { return false; }
void PathDataManager::InitFeather() {}
