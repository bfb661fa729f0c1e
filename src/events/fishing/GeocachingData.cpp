#include "events/fishing/GeocachingData.h"

#include <algorithm>
#include <numeric>

#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "core/util/Period.h"
#include "core/util/TimeStamp.h"
#include "core/util/TimeUtil.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "events/schedule/ActivityControl.h"
#include "services/adverts/Videos.h"
#include "shop/rewards/OwedRewards.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::store;

namespace {

constexpr std::string_view kRound = "Get_Geocaching_Now", kStagesDone = "GeocachingLevelNum";
constexpr std::string_view kResting = "GeocachingWatch", kRestBegan = "GeocachingWatchStartTime";
constexpr int kUsualRest = 120;

}  // namespace

const std::vector<Row>& GeocachingData::RowsOfRound(int round) {
  const JsonLoader& tables = *JsonLoader::instance();
  const std::array rounds = {&tables.GeocachingList, &tables.GeocachingList_Second,
                             &tables.GeocachingList_Third, &tables.GeocachingList_Fourth,
                             &tables.GeocachingList_Fifth};
  return *rounds[round >= 0 && round < kRounds ? round : 0];
}

void GeocachingData::Init() {
  geocaching_Now_Num = std::max(0, store().GetInt(kRound));
  TimeStamp(kRestBegan).SecondsAgo();  // a damaged one is told of and mended now, not amid the contest
}

void GeocachingData::Load() {
  AwardList = RowsOfRound(geocaching_Now_Num);
  AwardCount.assign(AwardList.size(), 0);
  for (int stage = 1; stage < GetCount(); ++stage) {
    for (const Good& good : Rewards::Read(AwardOf(stage)))
      AwardCount[stage] += good.IsCoins() ? good.count : 0;
  }
  AllGlod = GetAllNextGold(0);
  const Value offer = AwardList.empty() ? Value() : Value(AwardList.front());
  oldcost = offer[kOldPrice].Text();
  nowcost = offer[kPrice].Text();
  buyid = offer[kProduct].Text();
}

void GeocachingData::Reset() {
  SetLevelNum(0);
  store().SetInt(kResting, 0);
  Load();
}

void GeocachingData::CheckWeek() {
  const Period week(std::string(Configure::exit_date_timeActivityWeek) + "2001", Period::Length::Week,
                    {std::string(kRound), std::string(kStagesDone), std::string(kResting)});
  const Period::Turned turned = week.Turn(TimeUtil::GetGameTime());
  if (turned == Period::Turned::No) return;
  if (turned == Period::Turned::New) {
    Set_Geocaching_Now(0);
    return Reset();
  }
  Init();
  Load();
}

void GeocachingData::Set_Geocaching_Now(int num) { store().SetInt(kRound, geocaching_Now_Num = num); }
int GeocachingData::LevelNum() const {
  return std::clamp(store().GetInt(kStagesDone), 0, std::max(0, GetCount() - 1));
}
void GeocachingData::SetLevelNum(int num) { store().SetInt(kStagesDone, num); }

const Row* GeocachingData::GetInfo(int index) const {
  return index >= 0 && index < GetCount() ? &AwardList[index] : nullptr;
}

std::string GeocachingData::AwardOf(int index) const {
  const Row* row = GetInfo(index);
  return row ? Value(*row)[kAward].Text() : "";
}

int GeocachingData::GetAllNextGold(int index) const {
  return std::accumulate(AwardCount.begin() + std::clamp(index, 0, GetCount()), AwardCount.end(), 0);
}

// --- A catch, and the rest after it ---

std::optional<int> GeocachingData::ClaimStage() {
  if (!GetInfo(LevelNum() + 1)) return std::nullopt;
  SetLevelNum(LevelNum() + 1);
  store().SetInt(kResting, !IsFinished());
  if (!IsFinished()) TimeStamp(kRestBegan).SetNow();
  return OwedRewards::Add(AwardOf(LevelNum()), EnumAll::OutputType::fishing_1);
}

int GeocachingData::GetTimeInterval() {
  const Row* row = GameData::instance()->GetActivityInfo(ActivityRow::Fishing);
  return row ? Value(ActivityRow(*row).other2).Int(kUsualRest) : kUsualRest;
}

float GeocachingData::GeocachingTime() const {
  if (store().GetInt(kResting) != 1) return 0;
  return static_cast<float>(TimeStamp(kRestBegan).Left(GetTimeInterval()));
}

std::string GeocachingData::OnTimerLoadActivity() const {
  constexpr double kMinutesAgo = 11 * 60;
  return TimeStamp(kRestBegan).Left(kMinutesAgo) > 0 ? "1" : "0";
}

bool ActivityControl::FishingVideoWaits() {
  return Configure::instance()->geocachingData->OnTimerLoadActivity() == "0" && Videos::IsReady();
}

// --- Neither the game nor a tool calls these ---

int GeocachingData::GetNextGold(int index) const { return GetInfo(index) ? AwardCount[index] : 0; }
