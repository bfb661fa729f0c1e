#include "board/Level.h"
#include "board/PathDataManager.h"

const MatchList& Level::FindAllMatches() {
  static const std::remove_cvref_t<const MatchList&> none;
  return none;
}
Match Level::FindBestMatch(int, int) { return {}; }
void Level::ClearStaleMergerFlags() {}
bool Level::JewelParticipatesInColorMatch(const Ref<Jewel>&) const { return false; }
void Level::AddCrossMatch(Match&, const Match&) {}
int Level::GetCrossMatchId(const Match&, const Match&) { return 0; }
