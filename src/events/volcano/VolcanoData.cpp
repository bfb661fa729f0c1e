#include "events/volcano/VolcanoData.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "core/bus/EventNameConfig.h"
#include "core/bus/EventSystem.h"
#include "core/util/TimeStamp.h"
#include "core/util/TimeUtil.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/files/Store.h"
#include "engine/scene/Scenes.h"
#include "events/schedule/ActivityControl.h"
#include "map/MapWindows.h"
#include "map/road/MapScene.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::store;

namespace {

constexpr std::string_view IsOpenKey = "ISOPE_VOLCANO", PassLevelKey = "PASSLEVEL_VOLCANO",
                           IsLoseKey = "ISLOSE_VOLCANO", IsFulfillKey = "ISFULFILL_VOLCANO",
                           IsCDKey = "ISCD_VOLCANO", IsLoseCDKey = "ISLOSECD_VOLCANO",
                           EndPeopleKey = "ENDPEOPLE_VOLCANO", ClossPeopleKey = "CLOSSPEOPLE_VOLCANO",
                           NextTimeKey = "NEXTTIME_VOLCANO", ResidueTimeKey = "RESIDUETIME_VOLCANO",
                           ActivityStateKey = "ACTIVITYSTATE_VOLCANO", CostgoldKye = "COSTGOLD_VOLCANO",
                           TimeOutKey = "TIMEOUT_VOLCANO", PlayEndKey = "ISPLAYEND_VOLCANO";

template <class T>
void Keep(std::string_view key, T& field, T value) {
  field = value;
  store().SetInt(key, static_cast<int>(value));
  store().Flush();
}

// The store has when they end.
constexpr double kRaceTime = 24 * 3600, kCoolDownTime = 30 * 60;
TimeStamp Race() { return TimeStamp(ResidueTimeKey, kRaceTime); }
TimeStamp CoolDown() { return TimeStamp(IsCDKey, kCoolDownTime); }

}  // namespace

void VolcanoData::Init() {
  IsOpen = store().GetInt(IsOpenKey) == 1;
  IsLose = store().GetInt(IsLoseKey) == 1;
  IsFulfill = store().GetInt(IsFulfillKey) == 1;
  IsCD = store().GetInt(IsLoseCDKey) == 1;
  nowPlassLevel = _passLevel = std::clamp(store().GetInt(PassLevelKey), 0, kStages);
  EndPeople = store().GetInt(EndPeopleKey);
  PeopleNum = ClossPeople = store().GetInt(ClossPeopleKey, kPlayers);
  ActivityState = static_cast<State>(std::clamp<int>(store().GetInt(ActivityStateKey), Waiting, TimedOut));
  TimeOut = store().GetInt(TimeOutKey);
  CostgoldNum = store().GetInt(CostgoldKye);

  if (ActivityState == Running && IsFulfill) SetActivityState(Finished);  // the game ended before its panel
  if (ISPlayEnd()) return;
  SetISPlayEnd(true);
  SetLose();
}

bool VolcanoData::ISPlayEnd() const { return store().GetInt(PlayEndKey, 1) == 1; }

void VolcanoData::SetISPlayEnd(bool ended) {
  store().SetInt(PlayEndKey, ended);
  store().Flush();
}

void VolcanoData::SetActivityState(State state) { Keep(ActivityStateKey, ActivityState, state); }
void VolcanoData::SetTimeOut(Notice notice) { Keep<int>(TimeOutKey, TimeOut, notice); }

void VolcanoData::SetCostGold(int gold, bool isStart) {
  Keep(CostgoldKye, CostgoldNum, isStart ? gold : CostgoldNum + gold);
}

// --- The start ---

void VolcanoData::Join() {
  Clear();
  LevelLost = false;
  SetResidueTime();
  SetOpen(true);
  IsPlayAppear = true;
}

void VolcanoData::SetResidueTime() {
  Race().SetNow();
  SetActivityState(Running);
  SetCostGold(0, true);
  SetLastTime();
}

void VolcanoData::SetOpen(bool open) {
  Keep(IsOpenKey, IsOpen, open);
  if (open) SetEndPeople();
}

void VolcanoData::SetEndPeople() {
  Keep(EndPeopleKey, EndPeople, GenerateRandomNumber());
  Keep(ClossPeopleKey, ClossPeople, kPlayers);
  Keep(IsLoseKey, IsLose, false);
}

int VolcanoData::GenerateRandomNumber() {
  constexpr int kWithoutTable = 10;
  const std::vector<VolcanoConfigData>& rows = Configure::instance()->volcanoDataAsset.volcanoes;
  float rest = engine::random().rewards.Real();
  for (const VolcanoConfigData& row : rows) {
    rest -= row.Probability;
    if (rest <= 0) return row.WinNum;
  }
  return rows.empty() ? kWithoutTable : rows.back().WinNum;
}

// --- The stages ---

void VolcanoData::SetPassLevel() {
  if (IsFulfill) return;
  ClossPeopleCount(_passLevel);
  IsPass = true;
  Keep(PassLevelKey, _passLevel, std::min(_passLevel + 1, kStages));
  SetFulfill(_passLevel == kStages);
}

void VolcanoData::ClossPeopleCount(int level) {
  const int fewest[] = {70, 60, 50, 30, 20, std::max(9, EndPeople + 1)};
  int left = EndPeople;
  if (level < kStages - 1)
    left = engine::random().rewards.Range(fewest[level], level == 0 ? 80 : ClossPeople);
  Keep(ClossPeopleKey, ClossPeople, std::min(left, ClossPeople));
}

int VolcanoData::Share() const { return kPot / std::max(1, EndPeople); }

void VolcanoData::SetFulfill(bool arrived) {
  Keep(IsFulfillKey, IsFulfill, arrived);
  if (!arrived) return;
  GameData::instance()->ItemsUpdate(EnumAll::ITEM_ID::Gold, EnumAll::OutputType::volcano, Share(), 0, 0,
                                    true);
  share = Incoming(EnumAll::ITEM_ID::Gold, Share());
}

// --- The end ---

void VolcanoData::LoseLevel() {
  LevelLost = true;
  ClossPeopleCount(_passLevel);  // the player isn't the only one who falls
  SetISPlayEnd(true);
  SetLose();
  SetOpen(false);
}

void VolcanoData::SetLose() {
  Keep(IsLoseKey, IsLose, true);
  Keep(PassLevelKey, _passLevel, std::min(_passLevel + 1, kStages));
  SetIsCd(true);
}

void VolcanoData::SetIsCd(bool coolsDown) {
  Keep(IsLoseCDKey, IsCD, coolsDown);
  if (coolsDown) return SetCdTime();
  CoolDown().Clear();
}

void VolcanoData::SetCdTime() {
  CoolDown().SetNow();
  SetActivityState(CoolingDown);
  SetLastTime();
}

void VolcanoData::Clear() {
  IsOpen = IsLose = IsFulfill = IsPass = ISTextEnd = false;
  _passLevel = nowPlassLevel = EndPeople = 0;
  ActivityState = Waiting;
  TimeOut = None;
  ClossPeople = PeopleNum = kPlayers;
  for (const std::string_view key : {IsOpenKey, PassLevelKey, IsLoseKey, IsFulfillKey, EndPeopleKey,
                                     ClossPeopleKey, ActivityStateKey, TimeOutKey})
    store().Delete(key);
}

// --- The clock ---

void VolcanoData::SetNextTime() {
  store().SetText(NextTimeKey, TimeUtil::GetGameTime().Date().AddDays(1).Text());
  SetActivityState(Waiting);
}

// Seconds to that midnight. One that can't be read has passed, or its state would last for ever; one beyond
// the coming midnight was set while the clock was ahead.
double VolcanoData::ToNextStart() {
  const std::string text = store().GetText(NextTimeKey);
  const std::optional<engine::DateTime> midnight = engine::DateTime::Parse(text);
  if (!midnight && !text.empty()) engine::Log::Warning("The volcano race can't read {}", NextTimeKey);
  const engine::DateTime coming = TimeUtil::GetGameTime().Date().AddDays(1);
  if (midnight > coming) store().SetText(NextTimeKey, coming.Text());
  return midnight ? TimeUtil::SecondsUntil(std::min(*midnight, coming)) : 0;
}

bool VolcanoData::HasPassed(double left) {
  lastTime = left > 0 ? std::trunc(left) : -1;
  return left <= 0;
}

// The clock was ahead when the time ran out.
bool VolcanoData::RunsAfterAll() {
  if (TimeOut == Acknowledged || Race().Left(kRaceTime) == 0) return false;
  SetTimeOut(None);
  ISTextEnd = false;
  IsLose = store().GetInt(IsLoseKey) == 1;
  SetActivityState(Running);
  return true;
}

void VolcanoData::SetLastTime() {
  switch (ActivityState) {
    case Waiting:
      if (HasPassed(ToNextStart())) SetNextTime();
      return;
    case Running:
      if (!HasPassed(Race().Left(kRaceTime))) return;
      SetActivityState(IsFulfill ? Finished : TimedOut);
      return SetLastTime();
    case Finished:
      if (!HasPassed(ToNextStart())) return;
      break;
    case CoolingDown:
      if (!HasPassed(CoolDown().Left(kCoolDownTime))) return;
      SetIsCd(false);
      break;
    case TimedOut:
      if (RunsAfterAll()) return SetLastTime();
      if (TimeOut == None) NoticeTimeOut();
      if (TimeOut != Acknowledged) return;
  }
  Clear();
  SetActivityState(Waiting);
  SetLastTime();
}

void VolcanoData::NoticeTimeOut() {
  if (engine::scenes().Name() == "PlayNew") {
    ISShowTip = false;
    IsLose = true;
  } else if (MapScene::instance && !MapScene::instance->AutoOpen()) {
    if (!MapWindows::MayCome()) return;  // the player hears of it when they look at the map again
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_VOLCANO_TIP, false);
    ISShowTip = true;
  }
  SetTimeOut(Noticed);
  ISTextEnd = true;
}

std::string VolcanoData::LastTime() const {
  const int left = ActivityState == TimedOut ? 0 : static_cast<int>(std::clamp(lastTime, 0.0, 86399.0));
  return fmt::format("{:02}:{:02}:{:02}", left / 3600, left / 60 % 60, left % 60);
}

int ActivityControl::VolcanoSecondsLeft() {
  VolcanoData& race = *VolcanoData::Instance();
  race.SetLastTime();
  if (race.ActivityState == VolcanoData::Finished || race.ActivityState == VolcanoData::TimedOut) return 0;
  return static_cast<int>(std::clamp(race.lastTime, 0.0, 86399.0));
}
