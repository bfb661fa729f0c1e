#include "state/config/Configure.h"

#include <algorithm>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/tables/JsonLoader.h"
#include "core/util/TimeStamp.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "engine/files/Store.h"
#include "events/fishing/GeocachingData.h"
#include "events/snail/SnailRacingData.h"
#include "events/tasks/TaskManager.h"
#include "events/volcano/VolcanoData.h"
#include "services/adverts/MyAdRotator.h"
#include "state/ChosenLevel.h"
#include "state/Service.h"
#include "state/save/GameData.h"

using engine::store;

Ref<Configure> Configure::instance() {
  if (current) return current;
  Ref<Configure> made = MakeService<Configure>("Logic/Base/Configure");
  if (made) made->InitPrefs();
  return made;
}

void Configure::Created() { current = this; }

void Configure::Destroyed() {
  if (OldPos == engine::Vec3()) return;
  store().SetFloat("OldPosX", OldPos.x);
  store().SetFloat("OldPosY", OldPos.y);
  store().Flush();
}

// --- What the last run left ---

// What belongs to the account is read again when another one takes the device over. The tables and the
// player's state ask for this object meanwhile, and find it half read: nothing in here may decide by the
// opened level or by a switch.
void Configure::InitPrefs() {
  const bool isStart = !std::exchange(_prefsRead, true);
  geocachingData = std::make_shared<GeocachingData>();
  _snailRacingData.reset();
  *VolcanoData::Instance() = VolcanoData();
  *TaskManager::Instance() = TaskManager();
  VolcanoData::Instance()->Init();
  LocalSystemOpen();
  DropCollectInfo = CollectActivityData(JsonLoader::instance()->CollectActCommon);
  GameData::instance()->InitPuzzleCollect();
  ReadPlayer();
  ReadFestival();
  GameData::instance()->InitDragonKing_Prefs();
  EndlessGetId = store().GetInt(endless_getid);
  alreadyBuyId = store().GetText(string_buy_gift_id);
  OldPos = {store().GetFloat("OldPosX"), store().GetFloat("OldPosY")};
  geocachingData->Init();
  geocachingData->Load();
  if (!isStart) {
    lifeInit = false;
    return Started();
  }
  ReadSwitches();
  ReadReturnGift();
  PrivocyPolicyShow = store().GetInt(privocy_policy);
  GameData::instance()->InitNetworkConnectSended();
}

void Configure::ReadPlayer() {
  UserNameShow = store().GetText(string_name_ingame, "Jack");
  UserHeadId = store().GetInt(string_head_id);
  UserHeadSideId = store().GetInt(string_head_side_id);
  HateGame = store().GetInt(hate_game);
  drop_continuity = store().GetInt(string_drop_continuity) == 1;
  UseCustomTime = store().GetInt(string_use_custom_time) == 1;
  CustomTimeOffsetSeconds = store().GetFloat(string_custom_time_offset);
  AnotherDay = store().GetText(string_another_day_date);
  AdRevenueTotal = store().GetFloat(string_ad_revenue_total);
  AdRevenueGrandTotal = store().GetFloat(string_ad_revenue_grand_total);
  for (const RevenueMark& mark : RevenueMarks()) this->*mark.isSend = store().GetInt(mark.name) == 1;
  AddPuzzleMax = store().GetInt("Puzzle_Buff_Add_Max");
  OneLevelFailId = store().GetInt(string_OneLevelFailId);
  OneLevelFailCur = store().GetInt(string_OneLevelFailCur);
  level_first_in = store().GetInt(string_level_first_in);
  luckyspin2_jackpot_isget = store().GetInt(string_luckyspin2_jackpot_isget);
  LastLuckySpin = store().GetText(string_lucky_spin_date);
  LuckySpinIsGet = store().GetInt(string_lucky_spin_isget);
  curShopVideo = store().GetInt(string_shop_video_times);
  isShowUpdate = store().GetText(string_another_day_update) != Today();
}

// Who was away for three days gets a gift on the map, twice in each version of the game. Only with the gift
// does the absence end, however often the game is closed before.
void Configure::ReadReturnGift() {
  constexpr double kLongAway = 3 * 86400;
  offlineTimes = store().GetInt(std::string(offline_times) + engine::device().version);
  const double away = TimeStamp(offline_data_time).SecondsAgo().value_or(0);
  returnGiftCanGet = away > kLongAway && offlineTimes <= 1;
}

void Configure::ReadFestival() {
  FestivalAdsTimes = store().GetInt(string_video_times_festival);
  FestivalExchange.assign(JsonLoader::instance()->CollectShopList.size(), 0);
  for (std::size_t i = 0; i < FestivalExchange.size(); ++i) {
    FestivalExchange[i] = store().GetInt("festival_exchange_" + std::to_string(i));
  }
  FestivalGiftGetNum = static_cast<int>(std::ranges::count(FestivalExchange, 1));
  for (std::size_t i = 0; i < FestivalGift.size(); ++i) {
    FestivalGift[i] = store().GetInt("festival_gift_" + std::to_string(i));
  }
  CurDayDrop = store().GetInt(festival_collect_day);
  CurCollectId = store().GetInt(festival_collect_id, 1);
  LastCollectId = store().GetInt(festival_collect_id_last);
}

void Configure::InitABParam() {
  LuckySpinTimeMax = s5_ab_luckyspinnew == 1 ? 6 : 5;
  const bool isFull =
      lifeInit && life >= GetMaxLife();  // as a new player's are, before the first values come
  maxLife = s5_ab_maxlife;
  if (isFull) life = std::max(life, GetMaxLife());
}

// --- Small questions and settings ---

int Configure::CurFreeGoldTimes() const { return store().GetInt("CurFreeGoldTimes"); }

void Configure::SetCurFreeGoldTimes(int times) { store().SetInt("CurFreeGoldTimes", times); }

void Configure::SetHintTips() { hint_tips = store().GetInt("hint_on") == 1 ? 1 : 0; }

void Configure::ChangeSetupSpeedGuide() { store().SetInt("is_setup_speed", 1); }

bool Configure::GetSetupSpeeedGuide() {
  is_setup_speed = store().GetInt("is_setup_speed");
  if (is_setup_speed != 0 || GameData::instance()->openedLevel < is_setup_speed_lev) return false;
  ChangeSetupSpeedGuide();
  return true;
}

void Configure::ClearEndlessData() {
  store().SetInt(endless_getid, 0);
  EndlessGetId = 0;
}

const FailShopConfigData* Configure::OnGetfailShop(int id) const {
  const auto& packs = storeDataAsset.failShopConfigs;
  return id >= 0 && id < static_cast<int>(packs.size()) ? &packs[static_cast<std::size_t>(id)] : nullptr;
}

SnailRacingData& Configure::GetSnailRacingData() {
  if (!_snailRacingData) _snailRacingData = std::make_shared<SnailRacingData>();
  return *_snailRacingData;
}

bool Configure::CanShowIVedio2() const {
  return s5_ab_insert_video_pro >= engine::random().show.Range(1, 101);
}

bool Configure::ShowShopVideo() const {
  return curShopVideo < maxShopVideo && MyAdRotator::current && MyAdRotator::current->IsVideoLoaded();
}

bool Configure::IsRussiaWithNoAds() {
  return store().GetText("Language") == "Russia" && MyAdRotator::current &&
         !MyAdRotator::current->IsVideoLoaded();
}

// --- Pictures ---

namespace {

std::string At(const std::vector<std::string>& sprites, int index) {
  return index >= 0 && index < static_cast<int>(sprites.size()) ? sprites[static_cast<std::size_t>(index)]
                                                                : std::string();
}

}  // namespace

// Boosters that are unlimited for a time look like the boosters themselves.
std::string Configure::GetItemRes(int id) const { return At(itemRes, id >= 14 && id <= 16 ? id - 8 : id); }

std::string Configure::GetIconRes(int id, int type) const {
  return At(ActivityIconRes, 2 * id - (type == 1 ? 2402 : 2401));
}

std::string Configure::GetItemNumString(int id, std::string_view num) {
  return IsLimitTimeItem(id) ? std::string(num) + "min" : "x" + std::string(num);
}

std::string_view ConfigurePaths::ObjectivesNew() {
  const int number = GameData::instance()->GetRealLevelNumber();
  const bool hard =
      KindOfLevel() == LevelKind::Pirate || LevelFactory::GetLevel(number)->DifficultyLevelGrade >= 1;
  return hard ? "UI/LevelMap/LevelStart/ObjectivesDifficulty" : "UI/LevelMap/LevelStart/ObjectivesNew";
}

// --- The player's figure on the map ---

std::string Configure::CurtainPicture() {
  return std::string(KindOfLevel() == LevelKind::Coin ? LoadingCoinLevel() : LoadingImage());
}

void Configure::ClearMapPersonPosCache() {
  MapPersonPosCached = false;
  MapPersonCachedLocalPos = {};
}

bool Configure::TryApplyPersonLocalPosition(Ref<SceneObject> person, engine::Vec3 candidate) {
  if (!person) return false;
  const bool forward = !MapPersonPosCached || candidate.y > MapPersonCachedLocalPos.y + 0.01f;
  if (forward) {
    MapPersonPosCached = true;
    MapPersonCachedLocalPos = candidate;
  }
  person->SetLocalPosition(MapPersonCachedLocalPos);
  return forward;
}

// --- The festival ---

bool Configure::CollectCanDrop(int isHardLevel) const {
  const int times = isHardLevel >= 1 ? DropCollectInfo.LevelDouble : 1;
  return CurLevelDrop < times * DropCollectInfo.LevelMax &&
         CurLevelDrop + CurDayDrop < DropCollectInfo.DayMax;
}

void Configure::SaveFestivalGift(int id, int type) {
  FestivalGift.at(static_cast<std::size_t>(id)) = type;
  store().SetInt("festival_gift_" + std::to_string(id), type);
}

void Configure::SaveFestivalExchange(int id, int type) {
  FestivalExchange.at(static_cast<std::size_t>(id)) = type;
  store().SetInt("festival_exchange_" + std::to_string(id), type);
  ++FestivalGiftGetNum;
}

// A festival that has ended shows its last window once; then the next one can begin.
void Configure::CheckCollectActivityEnd() {
  const bool hasBegun =
      GameData::ActHaveTime(DropCollectInfo.StartTime) == 0;  // by a clock that may be wrong
  if (!hasBegun || GameData::instance()->openedLevel < DropCollectInfo.OpenLevel) return;
  const int secondsLeft = GameData::instance()->GetCollectActivityTime();
  const bool shown = LastCollectId == CurCollectId;
  if (CurCollectId == DropCollectInfo.Id) {
    if (secondsLeft <= 0 && !shown) CollectShowEnd();
  } else if (LastCollectId != 0 && !shown) {
    CollectShowEnd();
  } else if (secondsLeft >= 1) {
    CurCollectId = DropCollectInfo.Id;
    store().SetInt(festival_collect_id, CurCollectId);
    store().Flush();
  }
}

void Configure::CollectShowEnd() {
  LastCollectId = CurCollectId;
  store().SetInt(festival_collect_id_last, LastCollectId);
  store().Flush();
  OpenFestivalEndWindow();

  FestivalAdsTimes = 0;
  store().SetInt(string_video_times_festival, 0);
  FestivalExchange.assign(JsonLoader::instance()->CollectShopList.size(), 0);
  for (std::size_t i = 0; i < FestivalExchange.size(); ++i) {
    store().SetInt("festival_exchange_" + std::to_string(i), 0);
  }
  for (int i = 0; i < static_cast<int>(FestivalGift.size()); ++i) SaveFestivalGift(i, 0);
  FestivalGiftGetNum = 0;
  CurDayDrop = 0;
  store().SetInt(festival_collect_day, 0);
}

// --- Neither the game nor a tool calls these ---

bool Configure::IsLuckySpinOpenLevel() const {
  return GameData::instance()->openedLevel >= LuckySpinOpenLevel;
}

std::string Configure::GetCountry() { return engine::device().region; }
