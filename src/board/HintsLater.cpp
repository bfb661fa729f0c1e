#include "board/Level.h"
#include "board/PathDataManager.h"

Match Level::GetHintList() { return {}; }
void Level::getdPossibeMovesList(const Ref<Jewel>&, std::vector<Match>&) const {}
void Level::AppendManualPowerUpTapHints(std::vector<Match>&) const {}
bool Level::checkPossibleMove(Match&) const { return false; }
bool Level::checkPossibleMoveByTwoJewel(const Ref<Jewel>&, const Ref<Jewel>&) const { return false; }
bool Level::WouldSwapCreateValidColorMatch(const Ref<Jewel>&, const Ref<Jewel>&) const { return false; }
int Level::CountColorLineAfterSwap(const Ref<Jewel>&, const Ref<Jewel>&, int, int, std::string_view,
                                   bool) const {
  return 0;
}
Ref<Jewel> Level::GetJewelAfterSwap(int, int, const Ref<Jewel>&, const Ref<Jewel>&) const { return {}; }
bool Level::IsHintColorCell(const Ref<Jewel>&, std::string_view) const { return false; }
bool Level::IsSameTagForHint(const Ref<Jewel>&, const Ref<Jewel>&) const { return false; }
Match Level::getNeighbors(int, int, bool) const { return {}; }
