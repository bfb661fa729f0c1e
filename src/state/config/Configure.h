#pragma once

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/bus/Value.h"
#include "engine/Engine.h"
#include "state/config/ActivityFromCloud.h"
#include "state/config/CollectActivityData.h"
#include "state/config/ConfigAssets.h"
#include "state/config/ConfigureKeys.h"
#include "state/config/ConfigureLives.h"
#include "state/config/ConfigurePaths.h"

namespace engine {
class DateTime;
}
class GeocachingData;
class Jewel;
class SnailRacingData;

// How the game is set up: rules and prices with their built-in values, what the cloud has changed in them,
// the day's counters, and what windows tell each other while the game runs. One object for the whole run,
// made at the first use.
class Configure : public Component, public ConfigureKeys, public ConfigurePaths, public ConfigureLives {
 public:
  static Ref<Configure> instance();  // none while the game quits
  static inline Current<Configure> current;

  // --- The level that a player must have reached before something appears ---
  int maxLevel = 100;
  int TreasureOpenLevel = 20;
  int SuperValueOpenLevel = 50;
  int LuckySpinOpenLevel = 12;
  int RemoveAdsOpenLevel = 12;
  int gift_level = 1;
  int puzzle_level = 9999;
  int winbuff_level = 1;
  int pig_level = 30;
  int ShowGiftOpenLev = 20;
  int twoGiftAllLevel = -1;
  int VersionGiftLevel = 29;
  int GoldCoinLevelOpenLevel = 26;
  int AppraiseOpenLevel = 20;
  int ads_level = 1;
  int level_ads_level = 30;
  int winbuff_level_reduce = 30;  // the win streak ends so many levels before the end of the road
  int decay_level_reduce = 40;
  int LevelUpSend = 20;  // the first win of each level up to this one is reported

  // --- Limits and prices ---
  int FreeGoldMaxTimes = 5;
  int maxShopVideo = 3;
  int level_ads_times = 10;
  int LuckySpinTimeMax = 5;
  int lucky_time = 300;            // seconds between two turns of the wheel
  int buyMoveFreeLevel = 20;       // up to this level, more moves cost nothing
  int AddMoveTimesMax = 1;         // videos for more moves in a level
  float ShowGiftByMovePro = 0.9f;  // the video gift comes when this share of the moves is left
  int HideGiftByMove = 2;          // and goes away when only so many are left
  int OneLevelFailMax = 4;         // losses of one level after which its window offers a video
  int OneLevelFailPlayVideoMax = 20;
  std::array<int, 3> golden_pig_coin_list = {0, 300, 600};
  // Coins for a star of an ordinary level, and of a hard one.
  std::array<int, 2> golden_pig_coin_num = {5, 10};
  int banner_inlevel = 0;
  float LoadingmaxWaitSeconds = 8;  // seconds that the curtain between two scenes stays at least
  float ShowTime = 0.3f;
  float DestroyTime = 0.3f;

  // --- How jewels fall ---
  engine::Vec3 drop_speed{0, -4, 0};
  float drop_speed_max = -15;
  float drop_gravity = -14;
  bool drop_continuity = true;  // read from the store at the start
  float gravity_add = -4;
  float gravity_region = -10;
  float gravity_decay = 0.9f;
  float bounce_time = 0.3f;
  float bounce_height = 0.12f;
  float drop_stop_time = 0.05f;
  float setup_speed = 1;  // how much faster than usual pieces fall
  int is_setup_speed = 0;
  int is_setup_speed_lev = 60;
  int hint_tips = 1;

  // --- Switches that the cloud sets. They begin with the values of the last run ---
  int s5_version_code = 0;
  int s5_star3_gift = 0;
  int s5_ads_ivideo = 0;
  int s5_ads_appopen = 0;
  int s5_ads_appopentime = 5;
  int s5_level_girl = 0;
  int s5_level_playad = 0;
  int s5_season_buyshow = 0;
  int s5_ab_level = 0;
  int s5_ab_gpshow = 0;
  int s5_ab_banner_quest = 0;
  int s5_ab_luckyspin = 0;
  int s5_ab_luckyspinnew = 0;
  int s5_ab_autoshow = 0;
  int s5_ab_winbuff_webcheck = 0;
  int s5_ab_level_bg = 0;
  int s5_ab_insert_buyremove = 0;
  int s5_ab_insert_frequency = 0;
  int s5_ab_luckyspin2 = 0;
  int s5_ab_freegift_justgold = 0;
  int s5_ab_level_adgift = 0;
  int s5_ab_open_banner = 0;
  int s5_ab_ads_endless = 0;
  int s5_ab_open_fishing2 = 0;
  int s5_ab_stargift_double = 0;
  int s5_ab_double_coin = 0;
  int s5_ab_goldcoin_level = 0;
  int s5_ab_insert_video = 0;
  int s5_ab_insert_video_pro = 0;  // chance in percent
  int s5_ab_luckyspin_nofree = 0;
  int s5_ab_dragon = 0;
  int s5_ab_GiftThird = 0;
  int s5_ab_season = 0;
  int s5_ab_maxlife = 0;

  // --- Switches of this build, which developers can change ---
  int s5_ab_powerup_trigger = 1;
  int s5_ab_endless = 0;  // 1 from Monday to Thursday, 2 on the other days
  int s5_ab_show_banner = 1;
  int s5_ab_open_volcano = 1;
  int s5_ab_flytarget = 1;
  int s5_ab_winbuff_ten = 1;
  int s5_ab_jewel = 0;

  // --- Other things that the cloud sets, by level or by the name of a system ---
  // The help for who keeps losing a level, by the level's number. The entry 0 holds for all others.
  std::map<int, std::vector<int>> LevelProtectionDict;
  std::map<int, int> LevelMoveDict;     // the moves that a level has instead of its own
  std::map<int, int> LevelMoveAddDict;  // the moves that a level gets in addition
  // When each system is open: the text that the cloud sent last.
  std::map<std::string, std::string> SystemOpenDict;
  std::map<std::string, ActivityFromCloud, std::less<>> ActivityCloudDict;

  // --- Money from adverts ---
  double AdRevenueTotal = 0;       // of today
  double AdRevenueGrandTotal = 0;  // of the adverts that are not yet reported
  double AdLevelRevenueTotal = 0;  // of the running level
  std::string Currency;
  double AdsLTV_Top50 = 1;  // each is a day's revenue whose reaching is reported once
  double AdsLTV_Top40 = 2;
  double AdsLTV_Top30 = 3;
  double AdsLTV_Top20 = 4;
  double AdsLTV_Top10 = 5;
  bool AdsLTV_Top50_isSend = false;
  bool AdsLTV_Top40_isSend = false;
  bool AdsLTV_Top30_isSend = false;
  bool AdsLTV_Top20_isSend = false;
  bool AdsLTV_Top10_isSend = false;
  int ShowInterstitialTimes = 0;
  bool IsJustShowAds = false;
  bool IsAdsIvideoAwards = false;
  bool IsShowAppOpen = false;
  bool ads_init = false;

  // --- The player's name and picture, and what was seen already ---
  std::string UserNameShow;
  int UserHeadId = 0;
  int UserHeadSideId = 0;
  bool ChooseIconIsLock = false;
  bool ChooseSideIsLock = false;
  int HateGame = 0;
  int StarLevel = 0;  // stars given in the rating window
  int PrivocyPolicyShow = 0;
  bool returnGiftCanGet = false;
  bool isShowUpdate = false;
  int offlineTimes = 0;  // how often this version has given the gift for coming back
  std::string registerDateTime;
  std::string seasonOpenDateTime;
  std::string BundleVersion;
  std::string DeviceId;
  std::string System;

  // --- Counters of the day ---
  std::string AnotherDay;  // the day that the counters belong to
  std::string LastLuckySpin;
  int LuckySpinIsGet = 0;
  int luckyspin2_jackpot_isget = 0;
  int curShopVideo = 0;
  int SevenDayId = 0;
  int SevenDayIsGet = 0;
  std::string LastSevenDayTime;
  int AddPuzzleMax = 0;
  int EndlessGetId = 0;

  // --- The festival whose items drop in levels ---
  CollectActivityData DropCollectInfo;
  bool IsCollectActCommon = false;  // a festival runs now
  bool IsDropCollectLevel = false;  // its items drop in the level that is played
  int CurLevelDrop = 0;
  int CurLevelCollect = 0;
  int CurDayDrop = 0;
  int CurDayCollect = 0;
  int CurCollectId = 0;
  int LastCollectId = 0;
  int FestivalAdsTimes = 0;
  std::vector<int> FestivalExchange = std::vector<int>(8);
  std::array<int, 3> FestivalGift{};
  int FestivalGiftGetNum = 0;

  // --- The level that is played, and the way back to the map ---
  int level = 0;
  int originallevel = 0;  // the level of the road that was chosen before a gold-coin level
  int level_first_in = 0;
  bool level_is_first_int = false;
  int autoPopup = 0;  // the level whose window opens on the map
  int curPassLevel = -1;
  int curPassLevel2 = -1;  // its stars may still fly when the show is over
  int lastPassLevelForMapVfx = -1;
  bool isPassLevelReturnFlow = false;
  bool MapPassGoldStarParallel = false;
  // The level that was lost last, and (OneLevelFailCur) how often in a row.
  int OneLevelFailId = 0;
  int OneLevelFailCur = 0;
  int OneLevelFailPlayVideoCur = 0;
  int LevelFailCur = 0;
  int BuyMoveTimesCur = 0;
  int AddMoveTimes = 0;
  int AddMoveFailId = 0;
  bool IsAddMoving = false;
  bool IsStarAddBuff = false;
  bool IsPuzzleAddBuff = false;
  std::string AddPuzzle;  // two cards that a level brought; the map shows them
  std::array<bool, 2> AddPuzzleIsNew{};
  int QuickEndLevel = 0;  // above this level the show at the end can be skipped
  float BossDecayMove = 0;
  std::vector<Ref<SceneObject>> GolfLists;
  bool FirstLoadLevelFactory = true;
  bool LoadLevelOpen = false;

  // --- The map ---
  engine::Vec3 OldPos;  // where the player's figure stood on the map
  bool MapPersonPosCached = false;
  engine::Vec3 MapPersonCachedLocalPos;
  std::string WaitOpen;  // a window that is open or due on the map, and over which no other opens
  Row ActivityInfo;      // the activity whose window is open
  int ActivityGiftId = 0;
  int challengeAwardId = 0;
  std::string alreadyBuyId;

  // --- The device, and tools of developers ---
  bool powersavingmode = false;
  int frame_number = 0;
  bool selfrunlevel = false;
  int versionDebug = 0;
  bool UseCustomTime = false;
  double CustomTimeOffsetSeconds = 0;
  bool AutoRunLevel = false;
  bool AutoRunLevelTestPass = false;
  int LevelStart = 1;
  int LevelEnd = 10;
  int LevelLoop = 1;
  int LevelLoopCur = 0;
  int LevelFail = 1;

  // --- Pictures and records that the template brings; sprites are named by path ---
  std::vector<std::string> targetRes;  // pictures of the jewels: blue, red, green, pink, yellow
  // The jewels in two other styles, then those with the marks of specials.
  std::vector<std::string> targetResAB;
  std::vector<std::string> targetResAB2;
  std::vector<std::string> targetResHorizontalVertical;
  std::vector<std::string> targetResHorizontalVertical2;
  std::vector<std::string> targetResBomb;
  std::vector<std::string> targetResBomb2;
  std::vector<std::string> oldtargetRes;
  std::vector<std::string> itemRes;  // by ITEM_ID
  std::vector<std::string> ActivityIconRes;
  TargetResources targetResources;
  ActivityDataAsset activityDataAsset;
  StoreDataAsset storeDataAsset;
  VolcanoOnject volcanoDataAsset;

  std::shared_ptr<GeocachingData> geocachingData;
  SnailRacingData& GetSnailRacingData();

  // --- The start, and a new day ---
  void InitPrefs();
  void InitABParam();  // reckons the settings that follow from the switches
  // `date` is a month followed by a day: "35" is 5 March. A day other than the last one starts its counters
  // anew.
  void AnotherDayCheck(std::string_view date);
  static std::string Today();  // in the form that AnotherDayCheck takes
  static std::string DayOf(engine::DateTime moment);

  // --- What the cloud sets ---
  void GetCloudRemoteConfig();
  void ProcessRemoteConfigInt(std::string_view configKey, std::string_view prefsKey, int& target,
                              const std::function<void()>& extraAction = {});
  void UpdateSystemOpen(std::string_view text);
  void LocalSystemOpen();
  void LocalPirateKing();
  ActivityFromCloud& GetFAct(std::string_view name);

  // --- Adverts ---
  void AddAdRevenue(double num, std::string_view currency, std::string_view orderId = {});
  void AddLevelAdRevenue_Bar(double num);
  void AddLevelAdRevenue_Inter(double num);
  void AddLevelAdRevenue_Video(double num);
  bool IsShowAppOpenAds() const { return s5_ads_appopen > 0; }
  bool IsShowIVedio() const { return true; }
  bool CanShowIVedio() const { return true; }
  bool CanShowIVedio2() const;
  void AddIVedioTimes() { ShowInterstitialTimes = 0; }
  bool ShowShopVideo() const;
  static bool IsRussiaWithNoAds();

  // --- Small questions and settings ---
  int CurFreeGoldTimes() const;  // how many videos for free coins were watched today
  void SetCurFreeGoldTimes(int times);
  void SetHintTips();  // takes over whether the player wants hints
  bool GetHintTips() const { return hint_tips == 1; }
  float GetSetupSpeed() const { return setup_speed; }
  void ChangeSetupSpeedGuide();
  bool GetSetupSpeeedGuide();  // true once: the hint at the speed button is due
  // The picture of the curtain that hides the next scene while it loads.
  static std::string CurtainPicture();
  bool HaveWaitOpen() const { return !WaitOpen.empty(); }
  bool ShowStar3Gift() const { return true; }
  void ClearEndlessData();
  const FailShopConfigData* OnGetfailShop(int id) const;  // none if there is no such pack

  // --- Pictures of items and objectives ---
  std::string GetTargetRes(std::string_view name) const { return targetResources.GetTargetSprite(name); }
  std::string GetItemRes(int id) const;
  std::string GetIconRes(int id, int type) const;
  static std::string GetItemNumString(int id, std::string_view num);
  static bool IsLimitTimeItem(int id) { return id >= 13 && id <= 16; }  // such an item is counted in minutes

  // --- The player's figure on the map never walks back ---
  void ClearMapPersonPosCache();
  bool TryApplyPersonLocalPosition(Ref<SceneObject> person, engine::Vec3 candidate);

  // --- The festival ---
  void AddLevelDropNum(int num) { CurLevelDrop += num; }
  void AddDayDropNum(int num) { CurDayDrop += num; }
  void AddLevelCollectNum(int num) { CurLevelCollect += num; }
  bool CollectCanDrop(int isHardLevel) const;
  void SaveFestivalGift(int id, int type);
  void SaveFestivalExchange(int id, int type);
  void CheckCollectActivityEnd();
  void CollectShowEnd();

  // Shows that a hard lily pad stops the beam of a line. Answers whether the beam ends there.
  bool CheckLilipadHardStopEffect(Ref<Jewel> piece, std::string_view pos, bool isStop);

 protected:
  void Created() override;
  void Started() override;
  void Paused() override;
  void Resumed() override;
  void Quitting() override;
  void Destroyed() override;

 private:
  // A day's revenue from adverts that is reported once.
  struct RevenueMark {
    std::string_view name;    // the name of the report, and of the key that remembers it
    std::string_view remote;  // the key with which the cloud can set its value
    double Configure::* value;
    bool Configure::* isSend;
  };
  static std::span<const RevenueMark> RevenueMarks();

  void ReadPlayer();
  void ReadSwitches();
  void ReadReturnGift();
  void ReadFestival();
  void OpenFestivalEndWindow();

  bool _prefsRead = false;
  std::shared_ptr<SnailRacingData> _snailRacingData;

 public:
  // --- Neither the game nor a tool calls these ---
  int AddDepth = 0, cloudZAdd = 0, ReplayLevel = -1;
  // What hints go by stands in AiManager.
  int MatchType1 = 1, MatchType2 = 2, MatchType3 = 3, MatchType4 = 4, MatchType5 = 5, MatchType6 = 6;
  int MatchTypeFind1 = 80, MatchTypeFind2 = 88, MatchTypeFind3 = 80, MatchTypeFind4 = 10,
      MatchTypeFind5 = 100, MatchTypeFind6 = 70;
  bool IsLuckySpinOpenLevel() const;
  double GetAdRevenueTotal() const { return AdRevenueTotal; }
  const std::string& GetCurrency() const { return Currency; }
  void SetCurrency(std::string_view currency) { Currency = currency; }
  void SetWaitOpen(std::string_view window) { WaitOpen = window; }
  const std::string& GetWaitOpen() const { return WaitOpen; }
  void SetReturnGiftBoo(bool can) { returnGiftCanGet = can; }
  bool GetReturnGiftBoo() const { return returnGiftCanGet; }
  static std::string GetCountry();
  void SetCurLevelDrop(int num) { CurLevelDrop = num; }
  void SetCurLevelCollect(int num) { CurLevelCollect = num; }
  void AddDayCollectNum(int num) { CurDayCollect += num; }
  void AddFestivalGiftGetNum(int num) { FestivalGiftGetNum += num; }
};
