#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/bus/Value.h"
#include "engine/Engine.h"
#include "state/EnumAll.h"
#include "state/cloud/GameDataCloudCopy.h"
#include "state/events/GameDataActivities.h"
#include "state/events/GameDataAlbum.h"
#include "state/events/GameDataChallenges.h"
#include "state/events/GameDataDrops.h"
#include "state/events/GameDataSeasons.h"
#include "state/reports/GameDataAnalytics.h"
#include "state/reports/GameDataReports.h"
#include "state/save/GameDataDevice.h"

namespace engine {
class Json;
}
class HardLevel;
class Trophy;

// A level with its stars, in the list of levels that have more to give.
struct StarListData {
  int level = 0;
  int star = 0;
};

// What the player has: progress, coins, boosters, results, and the state of every event. One object for the
// whole run, made at the first use. A Save... sets a value and stores it, so that nothing is lost when the
// game ends.
class GameData : public Component,
                 public GameDataActivities,
                 public GameDataAlbum,
                 public GameDataAnalytics,
                 public GameDataChallenges,
                 public GameDataCloudCopy,
                 public GameDataDevice,
                 public GameDataDrops,
                 public GameDataReports,
                 public GameDataSeasons {
 public:
  static Ref<GameData> instance();  // none while the game quits
  static inline Current<GameData> current;

  // --- The save ---
  static constexpr int FileVersion = 4;
  int FileVersionCur = 1;
  // "update_ok": an old save was taken over. "update_version": the save is newer than this game.
  std::string FileVersionType;
  int regVersion = 0;

  void Init();
  bool ReadLanguage();  // at the first start it chooses the language
  void LoadGameDataNew();
  engine::Json GetPrefsToDict();            // reads the store into the fields, and answers them as one record
  void RestData(const engine::Json& save);  // puts a record into the fields
  // Writes an old save into the store, and answers what the store holds then. Null: there is no save.
  engine::Json UpdateGameDate(int version, engine::Json save);
  void SaveToPrefs_Base1To4(const engine::Json& save);  // stores all but the results of levels
  // Stores the results of levels that are better than those known.
  void TakeResults(const engine::Json& save);
  void SaveToPrefs_Levels1To4();
  void SaveToPrefs_Levels3To4();

  // --- The start ---
  int firstLoading = 0;  // 1 once the player has been in a level
  bool LoadingOnce = true;
  bool SendFirstLgoinToCloud = false;  // the first start is still to be reported
  bool IsLoadingShow = false;          // the curtain or a wait window is up
  int SocialFirstLoadingGetGold = 50;
  std::string CurrentSence;

  int InitFirstLogin();
  void CloudFirstLogin();
  void SaveFirstLoading(int number);

  // --- Levels and their results ---
  struct LevelStatistics {
    int level_number = 0;
    int level_score = 0;
    int level_star = 0;
  };
  int openedLevel = 0;  // the highest that may be played
  std::map<int, LevelStatistics> levelStatistics;
  int StarAllNumber = 0;  // 0: the stars have to be counted again
  int StarHardlevelNumber = 0;
  int PassLevelAddStarNum = 0;  // stars of the last won level, which the map has yet to show
  int PassLevelAddStarNum2 = 0;
  int LevelEndGetGold = 0;  // coins of the last won level, which the map has yet to show
  int LevelPassGoldNum = 0;
  std::vector<StarListData> StarList;
  bool isMoreStar = false;

  void SaveOpendedLevel(int level);
  std::string GetOpenLevelStr() const;  // as reports know levels: 100057 is level 57
  int GetLevelScore(int level) const;
  int GetLevelStar(int level);
  int LevelsWon();  // of the road: the last one stays the opened level when it is won
  // Answers whether the score is a new best (1 or 0), the stars before, and the stars now.
  // All are 0 at the first win of a level.
  std::array<int, 3> SaveLevelStatistics(int level, int score, int stars, bool firstPass);
  void UpdateStarAllNumber();
  StarListData GetStarMoreList(int index) const { return StarList.at(index); }
  const std::vector<StarListData>& SetStarMoreList(StarListData entry);
  void ClearStarListData() { StarList.clear(); }
  const Row* GetStarAward() const;    // the row of the next star chest
  const Row* GetStarAwardUp() const;  // the row of the star chest that was taken last
  int GetStarAwardNum(int held, int from) const;

  // --- Hard levels: chapters of three with a chest ---
  std::string hardLevelData;  // results: "3#2:1:0#0&..."
  // The chapters by their id.
  std::vector<std::shared_ptr<HardLevel>> HardLevelDict = std::vector<std::shared_ptr<HardLevel>>(100);
  std::vector<int> hardLevelShowId;
  int HardLevelId = 0;  // the hard level that is played; 0: it is an ordinary one
  std::string HardLevelName;
  std::shared_ptr<HardLevel> CurHardLevelInfo;
  std::shared_ptr<HardLevel> ChooseHardLevel;  // the chapter that was chosen on the map
  int IsGoToHardLevel = 0;  // what the map does on arrival: 1 scrolls to the chapter, 2 and 3 open its window
  bool IsOpenHardLevel = false;
  bool HardLevelTips = true;
  bool HardLevelPassed = false;
  float HardLevelListPosY = 0;

  void UpdateHardLevelData(std::string_view results, bool notSet);  // builds the chapters anew
  void UpdateHardLevelData(int id, int starIndex, int stars);
  void SaveHardLevelData(bool toCloud);
  const std::vector<int>& GetHardLevelShowId();
  std::string GetHardLevelPro();  // "2/7" chests
  void UpdateHardLevelIsGet(int id);

  // --- Coins, boosters and everything else that can be held ---
  int playerCoin = 0;
  int singleBreaker = 0;
  int rowBreaker = 0;
  int columnBreaker = 0;
  int rainbowBreaker = 0;
  int ovenBreaker = 0;
  int fiveMoves = 0;
  int SilverCoinId = 0;  // kSilverCoinLevel while that is played
  int silverCoinCount = 0;
  // A booster is lent where it opens: those that are chosen before a level, then the first four of the bar.
  bool isTenFree = false;
  bool isSevenFree = false;
  bool isFourTeenFree = false;
  bool isTwenty_threeFree = false;
  bool isTwenty_EightFree = false;
  int failPackBuyCount = 0;

  // Gives the player `change` of an item, or takes it if `change` is negative. `wait` only goes on to who
  // hears of it. With `report` a gain is told to the log server.
  void ItemsUpdate(EnumAll::ITEM_ID item, EnumAll::OutputType source, int change, float wait = 0,
                   int level = 0, bool report = false);
  int GetItemNum(EnumAll::ITEM_ID item) const;
  void EarnPlayerCoin(int amount);
  void SavePlayerCoin(int count);
  void SpendPlayerCoin(int amount);
  int GetSingleBreaker();
  int GetRowBreaker();
  int GetColumnBreaker();
  int GetRainbowBreaker();
  int GetOvenBreaker();
  int GetFiveMoves();
  void SaveSingleBreaker(int number);  // the player holds 99 of a booster at most
  void SaveRowBreaker(int number);
  void SaveColumnBreaker(int number);
  void SaveRainbowBreaker(int number);
  void SaveOvenBreaker(int number);
  void SaveFiveMoves(int number);

  // --- Lives and boosters that come or go with time ---
  bool runTimerBeginOne = false;
  bool runTimerBeginTwo = false;
  bool runTimerBeginThree = false;
  // Reckons by the clock which lives have come back, those of the snail race too, and what is left of
  // unlimited ones. Called once a second in every scene.
  void CatchUpLives();
  void SaveLives();
  void CheckRecoveryTime();
  void CheckRecoveryTimeAct();

  // --- The map ---
  int ChooseMap = 1;  // the chapter shown
  int ChooseMapLevel = 1;
  bool returnMap = true;
  bool IsShowMapMoving = false;
  bool MapPassReturnMapVfxRunning = false;
  bool OpenObjectivesAfterMapSwitch = false;
  bool OpenedLevelWin = false;
  int AutoOpenLevel = 5;        // up to this level the window of the next level opens by itself
  float AutoOpenLevelTime = 5;  // the seconds until it does
  bool IsOpenAuto = false;
  bool AdAddLifeOne = false;

  int GetLevelMapNum() const;  // the number of chapters and one more
  int GetLevelMapMax(int chapter) const;
  std::string GetLevelMapName(int chapter) const;  // the name of the chapter's scene

  // --- What designers have set and no rule asks for today ---

  // The last levels of six chapters of uneven length. The chapters of the map have twenty levels each.
  int Chapter1Max = 150, Chapter2Max = 350, Chapter3Max = 600;
  int Chapter4Max = 600, Chapter5Max = 600, Chapter6Max = 600;
  int LaserEnergyMax = 0, LaserEnergy1 = 0, LaserEnergy2 = 0, LaserEnergy3 = 0;
  int GetInfiniteLiftLevel = 2;
  static constexpr int StatsUpdateLevel = 30;

  // --- What windows hand each other ---
  std::string FreeGift;
  std::string CurDailyItemStr;
  int AwardItemId = 0;
  int AwardItemNum = 0;
  float ItemProByAd1 = 40;
  float ItemProByAd2 = 80;

  void GetGiftShow(std::string_view award);  // owes the player the reward of a video, and shows it
  // Shows an error in the one window for errors, whoever reports it. `isKey`: the text is a key.
  void ErrorShow(std::string_view error, bool isKey, std::string_view canvasName);
  bool ShowPayLoading();  // answers false without a network, and tells the player
  void ShowLoading();
  void ClosePayLoading();

  // --- Random picks from rows ---
  static NamedRows RandomValues(const NamedRows& rows, int count,
                                const std::vector<std::string>& excluded = {});

  // --- How long the start takes: each call logs the milliseconds since the last one ---
  std::string TimeLog;

  // --- The running level ---
  std::map<int, std::vector<Ref<Trophy>>> trophyDic;  // the trophies on the board, by their kind
  std::map<int, int> trophyNumDic_Type;
  std::map<int, bool> trophyIsDestroy;
  int GrassJetNum = 0;

 protected:
  void Created() override;
  void Update() override;

 private:
  std::int64_t _timeLoading = 0;
  bool _hasToldOfFailedSave = false;

  void TakeOverOldSave();
  static std::map<int, LevelStatistics> ReadLevelStatistics(const engine::Json& entries);
  void TimeUpdate();
  void TellOfFailedSave();

  float RefreshTime = 1;
  Ref<SceneObject> shopInstanceObject;  // the overlay while a purchase is under way

 public:
  // --- Neither the game nor a tool calls these ---
  bool GoldAddWait = false;  // a life has come with a `wait` of 10
  bool LifeAddWait = false;
  float oneLifeRecoveryTime = 1800;  // what counts stands in ConfigureLives
  void CalculateTimer(float elapsed);
  void CalculateTimerAct(float elapsed);
  void CalculateBeginOneInfinite(float seconds);
  void CalculateBeginTwoInfinite(float seconds);
  void CalculateBeginThreeInfinite(float seconds);
  static int GetLevelScorePrefs(int level);  // reads the score from the store
  static std::string_view GetFileName();     // the name of the file in which old versions kept the save
  Steps CheckNetworkAvailability();
  bool IsRussianLanguage() const;
  int GetFirstLoading() const { return firstLoading; }
  bool WaitLoading() const { return IsLoadingShow; }
  int GetOpendedLevel() const { return openedLevel; }
  const Row* GetChallengeLevelAward(int) const { return nullptr; }  // no level has such an award yet
  int GetPlayerCoin() const { return playerCoin; }
  static std::pair<std::string, Row> GetRandomValue(const NamedRows& rows,
                                                    const std::vector<std::string>& excluded);
  void TimeLogFun(std::string_view name);
  std::string GetSystemLanguage() const;
  std::string GetCurLevelStr() const;
  bool CheckRecoveryBeginOneInfinite();
  bool CheckRecoveryBeginTwoInfinite();
  bool CheckRecoveryBeginThreeInfinite();
};
