#include "events/snail/SnailRacingData.h"

#include <algorithm>

#include "core/tables/JsonLoader.h"
#include "core/util/Period.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "shop/rewards/OwedRewards.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::store;

namespace {

const std::map<int, SnailRacingFloorInfo>& Floors() { return JsonLoader::instance()->DragonLevelDict; }

std::string AwardKey(int floor) {
  return std::string(Configure::string_snailracing_awardlist) + std::to_string(floor);
}

}  // namespace

void SnailRacingData::GM_UpdateData() {
  maxCount = static_cast<int>(Floors().size());
  curFloorProgress = std::max(0, store().GetInt(Configure::string_snailracing_floorprogress));
  curFloorIndex = InitFloorIndex();
  BalloonCount =
      std::clamp(store().GetInt(Configure::string_snailracing_ballooncount, kBalloons), 1, kBalloons);
  AwardList.clear();
  for (int floor = 1; floor <= maxCount; ++floor) AwardList.push_back(store().GetInt(AwardKey(floor)));
  TakeSnapshot();
}

void SnailRacingData::BeginRace(int id) {
  constexpr std::string_view kRace = Configure::is_curopen_dragon;
  const int last = store().GetInt(kRace);
  if (last == id) return;
  PayChests();  // without a map between the two races nothing has
  std::vector<std::string> progress{std::string(Configure::string_snailracing_floorprogress)};
  for (int floor = 1; floor <= maxCount; ++floor) progress.push_back(AwardKey(floor));
  const Bygone lastRace({std::string(kRace), std::string(Configure::string_snailracing_ballooncount)},
                        std::move(progress));
  if (store().GetInt(Bygone::Of(kRace)) == id) {  // the clock was wrong, or it is
    lastRace.Return();
    GM_UpdateData();
  } else if (last != 0) {
    lastRace.Keep();
    ClearData();
  }
  store().SetInt(kRace, id);
}

// The tower comes first, if it still has a step to show.
void SnailRacingData::PayLastRace() {
  if (PassLevel != Outcome::None) return;
  if (!GameData::instance()->ActivityIsOpen(store().GetInt(Configure::is_curopen_dragon))) PayChests();
}

void SnailRacingData::PayChests() {
  for (const auto& [id, floor] : Floors()) {
    if (curFloorProgress < floor.maxCount || IsGet(id)) continue;
    Set_AwardList(id);
    OwedRewards::Add(floor.Award, EnumAll::OutputType::pirateGift);
  }
}

void SnailRacingData::ClearData() {
  store().SetInt(Configure::string_snailracing_floorindex, 1);
  Set_curFloorProgress(0);
  Set_BalloonCount(kBalloons);
  for (int floor = 1; floor <= maxCount; ++floor) store().SetInt(AwardKey(floor), 0);
  GM_UpdateData();
  Configure::instance()->lifeAct = Configure::maxLifeAct;
  store().SetInt(Configure::stringLifeAct, Configure::maxLifeAct);
}

int SnailRacingData::InitFloorIndex() const {
  for (const auto& [id, floor] : Floors()) {
    if (curFloorProgress >= floor.minCount && curFloorProgress < floor.maxCount) return id;
  }
  return maxCount + 1;
}

const SnailRacingFloorInfo* SnailRacingData::Get_FloorInfo(int id) const {
  const auto found = Floors().find(std::max(1, id > maxCount ? maxCount - 1 : id));
  return found == Floors().end() ? nullptr : &found->second;
}

float SnailRacingData::ShareOfFloor(int floor, int progress) const {
  const SnailRacingFloorInfo* info = Get_FloorInfo(floor);
  if (!info || progress >= info->maxCount) return 1;
  if (progress <= info->minCount) return 0;
  return static_cast<float>(progress - info->minCount) / static_cast<float>(info->maxCount - info->minCount);
}

void SnailRacingData::Add_curFloorProgress(int num) {
  Set_curFloorProgress(curFloorProgress + num);
  const SnailRacingFloorInfo* floor = Get_FloorInfo(curFloorIndex);
  if (floor && curFloorProgress >= floor->maxCount) {
    Add_curFloorIndex(1);
    Set_BalloonCount(kBalloons);
  }
  if (num > 0) PassLevel = Outcome::Won;
}

void SnailRacingData::Add_BalloonCount(int num) {
  if (num < 0) PassLevel = Outcome::Lost;
  if (BalloonCount + num > 0) return Set_BalloonCount(BalloonCount + num);
  Set_BalloonCount(kBalloons);
  const SnailRacingFloorInfo* floor = Get_FloorInfo(curFloorIndex);
  if (floor && !IsTop()) Set_curFloorProgress(floor->minCount);
}

void SnailRacingData::Add_curFloorIndex(int num) {
  curFloorIndex = std::min(curFloorIndex + num, maxCount + 1);
}

void SnailRacingData::Set_curFloorProgress(int num) {
  store().SetInt(Configure::string_snailracing_floorprogress, curFloorProgress = num);
  store().Flush();
}

void SnailRacingData::Set_BalloonCount(int num) {
  store().SetInt(Configure::string_snailracing_ballooncount, BalloonCount = num);
  store().Flush();
}

bool SnailRacingData::IsGet(int floor) const {
  return floor >= 1 && floor <= maxCount && AwardList[static_cast<std::size_t>(floor - 1)] == 1;
}

void SnailRacingData::Set_AwardList(int floor) {
  if (floor < 1 || floor > maxCount) return;
  store().SetInt(AwardKey(floor), AwardList[static_cast<std::size_t>(floor - 1)] = 1);
  store().Flush();
}
