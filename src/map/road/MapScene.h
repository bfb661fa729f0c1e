#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "engine/base/Ease.h"
#include "engine/ui/TouchHandlers.h"
#include "shop/rewards/Rewards.h"
#include "state/EnumAll.h"

class HardLevel;
class PopupOpener;
class SceneTransition;
class UILevel;
namespace engine {
class Camera;
class Canvas;
class Image;
class Text;
}  // namespace engine

// The player's home between levels: a chapter of twenty levels on a road, the bars before it, and the door to
// every shop, gift and event. The functions of each topic stand in the file that its heading names.
class MapScene : public Subscriber<>, public engine::BackHandler {
 public:
  using Vec2 = engine::Vec2;
  using Vec3 = engine::Vec3;

  static inline Current<MapScene> instance;
  static constexpr int kLevels = 20;          // levels of a chapter
  static constexpr Vec3 kAvatarLift{0, 120};  // how high the player's figure is drawn above its place

  MapScene();

  // --- Arrival: road/MapScene.cpp; the bus: road/MapSceneEvents.cpp ---

  Ref<engine::Camera> GameCamera;
  // Windows open on these: "Canvas", "CanvasH", "CanvasW".
  Ref<engine::Canvas> CanvasMap, CanvasHMap, CanvasWMap;
  Ref<SceneTransition> toMap;

  void EventProcess(std::string_view cmd, const Value& p) override;
  bool OnBack() override;  // asks the player whether to quit
  void AnotherDayCheck();
  void MenuOpenClickAudio();
  void ButtonClickAudio();

  // --- The road and its chapters: road/MapSceneRoad.cpp ---

  float ScreenW = 1080, ScreenH = 1920;
  float canvasWidth = 0, canvasHeight = 0;
  float MoveY = 0;
  bool TreasurePreviewBoo = false;
  Ref<SceneObject> scrollview, viewportObj, scrollContent;
  Ref<SceneObject> levels;  // child 0 is where the road begins, 1 to 20 are the nodes, named by their levels
  Look<SceneObject> FrontMapBtn, NextMapBtn, OpenSoonObj, foundTarget;
  std::string starGoldSprite, starGreySprite;
  std::string openedBackgroundSprite, currentBackgroundSprite, lockedBackgroundSprite;
  std::string openedBackgroundSprite2, currentBackgroundSprite2, lockedBackgroundSprite2;  // difficult levels

  static int ChapterOf(int level);       // the chapter of a level, or the nearest that exists
  Ref<UILevel> NodeOf(int level) const;  // none if the level lies in another chapter
  Vec3 TargetPosition() const;  // the place of the current level; {0, 0, 0} if that lies in another chapter
  void CenterOn(const SceneObject& thing);  // scrolls so that a thing on the land lies in the middle
  Steps ScrollContent(Vec3 target);
  void CheckScrollMove(Vec2 T);
  void FoundTargetButtonClick();
  void MapDeliveryBtn(bool returnMap);  // goes to the chapter before or after this one
  bool GoToChapter(int chapter);        // answers false if the player is leaving the map already
  void GoToPlayNew();                   // into the level
  bool IsChangingScene() const;

  // --- The player's figure, and how the pass after a win ends: road/MapSceneAvatar.cpp ---

  static constexpr float PersonEnterFromBelowOffsetY = 240;
  static constexpr float PersonEnterFromBelowDuration = 1;
  Look<SceneObject> Person, location;  // the player's figure, and the ring at its feet
  std::string MaplevelTemplate;        // template of the light on a level that opens

  bool IsPlayerTargetLevelOnCurrentMap() const;
  void StandOn(Vec3 ground);  // puts the figure on that place, but never back down the road
  void RefreshPersonPositionToCurrentLevel();
  Steps RefreshPersonPositionCoroutine();
  Steps PlayPersonEnterFromBelowToCurrentLevel();
  void UpdateHeadIconAndSide();
  bool IsPassOf(int level) const;  // true if the player has just won this level, as a level of the road
  Steps EnsureMovePersonRunsCoroutine();
  Steps PassFlowTailFallbackWhenPassLevelNodeMissing();
  Steps WinShown();  // waits until its coins and stars have landed
  void EndPass();
  void CutPassShort();
  void LeadOn(bool toNextLevel);  // after the pass: opens the star chest, or the window of the next level

  // --- The bars and their buttons: bars/MapSceneButtons.cpp ---

  // The bar at the top, with heart and coin.
  Look<SceneObject> Tops, TopsLife, TopsLifeEffect, TopsGold, GoldObj;
  std::vector<Look<SceneObject>> Pluses;            // marks on the counters that lead to a shop
  Look<SceneObject> Buttons, Settings, SettingBtn;  // the bar at the bottom
  Look<SceneObject> EventColumn, OfferColumn;  // the columns of buttons left and right; see AddSideButton
  Look<Animator> AdServiceShowAni1, AdServiceShowAni2;  // clips that make room for an advert
  Look<SceneObject> TasksBtn, TasksRed, TasksRed2, DailySignBtn, PuzzleCollectBtn, PraiseBtn, GMBtn;
  Look<SceneObject> GoldCoinBtn, CollectBtn, SeasonBtn, GeocachingBtn, GoldenPigBtn, WinBuffBtn;
  Look<SceneObject> LimitedTimeGiftBtn;
  Look<engine::Text> TaskRedNumText, LimitedTimeGiftText;
  std::vector<Look<SceneObject>> ActivityIconList;  // each with an ActivityControl
  bool LimitedTimeGiftIsOpen = false;

  void UpdateBtnShow();
  void SetPraiseBtnEnable();
  void updateActivityIconList() { updateActivityIconListWait(); }
  void updateActivityIconListWait();
  void IsShowAdService(bool justPosition);
  void IsShowAdServiceEffect(bool IsShow);
  void SetNextFreeTime();
  void UpdateFreeTurnTimer(float timeTemp);
  void UpdateTimer();

  // --- Shops, gifts and offers: bars/MapSceneShops.cpp ---

  Ref<SceneObject> CurOpenWin;   // the window that was opened last
  Ref<SceneObject> CurOpenWin2;  // the window that was opened on top of that
  Ref<SceneObject> SystemWin, FreeGiftWin, FreeGiftGoldWin, Shop3Win, LimitedTimeGiftWin, WorldCupGiftWin;
  Ref<SceneObject> ThanksGivingGiftWin, ThanksGivingGiftWin2, PingfenWin, SocialAwardItemWin, RemoveAdsWin;
  Ref<PopupOpener> ShopWinPopup, ShopLifePopup, SystemPopup, Fuli3Popup, GiftPopup, FreeGiftPopup;
  Ref<PopupOpener> luckySpinPopup, luckySpinPopupNew, GoldCoinTipPopup, GoldCoinEndTipPopup;

  void SetCurOpenWin2(Ref<SceneObject> obj) { CurOpenWin2 = std::move(obj); }
  void SetSystemWin(Ref<SceneObject> obj) { SystemWin = std::move(obj); }
  void LifeButtonClick(bool openMust = false);
  void ShopLifeButtonClick();
  void ShopWinButtonClick();
  void FreeGiftButtonClick();
  void GoldCoinButtonClick();
  void SystemButtonClick();
  void FreeGift3ButtonClick();  // an empty reward window, which the caller fills
  void FreeGift2ButtonClick(EnumAll::OutputType outPutType, std::string_view awardStr, bool GetItem = false,
                            std::string_view sceneName = {}, float IsGoldAddWait = 0,
                            bool ShowDouble = false);
  void LuckySpinButtonClick();
  void OnClickFreeGiftGold();  // the free gift, where it is coins only
  void Shop3ButtonClick();     // the endless treasure
  void LimitedTimeGiftButtonClick();
  void ThanksGivingGiftButtonClick();
  void ThanksGivingGiftButtonClick2();
  void WorldCupGiftButtonClick();  // what the festival is about
  void PingfenButtonClick();       // asks how the game is liked
  void OnClickRemoveAds();
  void PlayVideoAd();  // whoever asks has set in GameData::VideoRequestType what it pays
  void EditHeadInfo();
  void ShowQuitWin();

  // --- Events and tasks: bars/MapSceneActivities.cpp ---

  Ref<SceneObject> TasksWin, TasksInfoWin, GoldenPigWin, SaveGoldenDragonWin, CollectExchangeWin;
  Ref<SceneObject> GeocachingWin, PuzzleCollectWin, _VolcanoTip;
  Ref<PopupOpener> CollectPopup, SeasonPopup, dailySignPopup;
  bool PiratekingIsShow = false;

  void ActivityButtonClick(int id);
  void ActivityCollectAward(std::string_view AwardList, EnumAll::OutputType outputtype);
  void CollectButtonClick();
  void SeasonButtonClick();
  void OpenVolcanoDlg();
  void OpenVolcanoData();
  void PirateKingClick();
  Steps PirateKingClickWait();
  void SaveGoldenDragonBtnClick();  // the snail race
  void GoldenPigButtonClick();
  void WinBuffButtonClick();
  void CollectExchangeButtonClick();
  void OnClickGeocachingPopup();
  Steps Geocaching();
  void DailyRewardsButtonClick(bool isAutoOpen = false);
  void DailySignButtonClick() { DailyRewardsButtonClick(); }
  bool IsDailySignAutoOpen() const { return _dailySignIsAutoOpen; }
  void TasksButtonClick();
  void UpdateTask();
  void TaskAllGiftRed();
  Steps ShowTaskAddWin();
  void PuzzleCollectButtonClick();

  // --- The way into a level: entry/MapSceneEntry.cpp ---

  Ref<PopupOpener> levelPopup;
  Ref<SceneObject> LevelDifficultyWin, LevelPirateBossWin;
  Look<SceneObject> GuideHand;

  int GetTargetLevelForMainMapUI() const;
  void ObjectivesButtonClick(int DifficultyLevelGrade);
  void ObjectivesNewButtonClick(bool bypassLimit);  // else it opens once a visit
  void ObjectivesDifficultyButtonClick();
  void ObjectivesDragonButtonClick();     // the window before a level of the snail race
  void ObjectiveDirateBossButtonClick();  // and before one of the pirate king
  void ObjectivesPirateBossClick() { ObjectiveDirateBossButtonClick(); }
  void OpenObjectivesForCurrentProgressLevel(bool bypassLimit);
  // Called by windows after which the window of the next level comes.
  void OpenObjectivesAfterLuckySpinClose();
  Steps WaitForGiftCloseThenOpenObjectivesCoroutine(int DifficultyLevelGrade);
  Steps DelayOpenObjectivesNewCoroutine();
  Steps PushOpenObjectivesAtQueueEndCoroutine();
  Steps OpenLevelPopup();
  Steps ShowGuideHand();
  void ShowGuideHandStop();
  void ShowGuideHandFun();

  // --- Windows that open by themselves, on arrival and after a win: entry/MapSceneQueue.cpp ---

  Steps AutoOpenSevenDayGift();     // on arrival: opens one offer, or else the window of the next level
  Steps ShowAfterPass(int opened);  // after a win: opens all windows that are due, one after the other
  bool AutoOpen() const { return false; }
  bool ShouldShowDailySignIn();
  Steps OpenSevenDayPopup();
  Steps OpenDailySignInFromQueue();
  Steps OpenDailySignInCore();
  Steps TryOpenSocialFirstLoadingFromQueue();
  Steps TryOpenReturnGiftFromQueue();
  Steps TryOpenVersionCodeUpdateFromQueue();
  Steps TryOpenShowTaskAddWinFromQueue();
  Steps TryOpenEndlessTreasureFromQueue();
  void TryOpenGoldLevelGiftShowFromQueue();
  Ref<SceneObject> OfferLimitedTimeGift();
  Ref<SceneObject> OfferRemoveAds();
  static bool IsRemoveAdsDue();

  // --- Gifts that the map hands over: rewards/MapSceneGifts.cpp ---

  Ref<SceneObject> ReturnGiftWin;
  std::string PassAwardEffect;  // the parcel on a level with a gift
  Look<SceneObject> ChallengeLevelAwardShowTemplate;

  void SocialFirstLoading();
  Steps SocialFirstLoadingWait();
  void ReturnGiftUpdate();
  Ref<SceneObject> VersionCodeUpdate();  // tells of a new version; answers the window, if one was due
  Ref<SceneObject> ShowLevelGift(int level);
  Steps AutoGetItem();
  void ShowPuzzleAdd();
  Steps ShowCardsOfLevel();
  Steps ShowCommonInfoWithFly(Goods goods);
  Steps ShowActivityInfo();
  void InitAddLifeOne();
  void InitAddLifeOneWait(float waitTime);

  // --- Stars and their chests: rewards/MapSceneStars.cpp ---

  int StarNum = 0;  // star chests that the player can open
  Look<engine::Text> starText, starGoalText, StarRedText;
  Look<engine::Image> StarBar;
  Look<SceneObject> StarRed, StarBtnObj, StarBtn, StarAdd;
  // Each plays once in every visit to the map.
  Look<SceneObject> LevelStarsEffectTemplate, LevelStarsFlyToBtnTemplate;
  Ref<SceneObject> StarAwardWin, StarMoreWin;
  Ref<PopupOpener> StarAward_1Popup;

  void updateStarAward();
  void RefthStar();      // a star has arrived at the counter and is added
  void AddStarNum();     // the chest swells as it takes a star
  void CountAllStars();  // counts all stars at once, also those that still fly
  void StarAwardButtonClick();
  void StarMoreButtonClick();
  void StarAwardResult(std::string itemInfo, double wait, Ref<SceneObject> sourceTransform, bool useNewGift,
                       bool isFromDailyDouble);
  void ShowGift(const std::string& itemInfo);
  Steps Gift_Wait();  // the closed gift box begins to stir

  // --- What flies to the bars: rewards/MapSceneFlights.cpp. It only shows what the player has already. ---

  float FlyTime = 0.5f;
  Look<engine::Text> coinText;
  // Templates of what flies: a coin, a life, unlimited lives.
  std::vector<std::string> EndShootingEffectTemplate;
  std::string MapStarObj;  // template of the burst where something lands

  void ShowShootingEffect(Ref<SceneObject> one, Ref<SceneObject> two, int type);
  Steps ShowShootingEffectTime(Ref<SceneObject> one, Ref<SceneObject> two, int type);
  // Coins fly from that place in the scene into the purse.
  void ShowGoldFlyEffect(Vec3 one, int goldnum, Incoming coins = {});
  void ShowGoldFlyLiftEffect(Vec3 one, int id, Incoming lives = {});
  Steps LevelEndFlyGoldWaitUntilFinished(int mapAnchorLevel);
  int ResolveMapFxAnchorLevel(int explicitLevel) const;
  void BurstAt(const Look<SceneObject>& counter);

  // --- Chapters of hard levels: hard/MapSceneHard.cpp ---

  Look<SceneObject> HardLevelBtn;  // leads to the hard chapter on this land
  Look<SceneObject> HardLevelWin;  // the window of the hard chapter
  Look<SceneObject> HardLevelKey, HardLevelListBtn, HardLevelRedDot;
  Look<engine::Text> HardLevelText;
  // Pictures of the chests by their type, closed and opened.
  std::vector<std::string> HardLevelOpenRes, HardLevelGetRes;
  Ref<SceneObject> HardLevelMoreWin, HardLevelMoreWin1;

  void OpenHardLevelWin(std::shared_ptr<HardLevel> hardLevel, bool isFirst);
  void GoToHardLevelMap(int level);
  void GoToHardLevelMap(const std::shared_ptr<HardLevel>& hardLevel);
  void HardLevelMoreButtonClick();   // the list of hard chapters,
  void HardLevelMoreButtonClick1();  // and that of their chests
  bool OpensHardLevel(int opened) const;
  void CoverHardLevel();  // hides the hard chapter until the figure has reached its key
  Steps RevealHardLevel();

  // --- Consent and developers: settings/ and developer/ ---

  void OpenResetGDPRDlg();
  void OpenGM();
  void OnClick_AILevel();  // starts the bot, as its settings say
  void OnClick_AILevel_TestPass(int startLevel);
  void A_FetchDataAsync();  // asks the cloud for fresh values
  void A_AdsLTV_Top();      // takes the cloud's values again, in place of a developer's

 protected:
  void Created() override;
  void Started() override;
  void Update() override;

 private:
  struct Answer {
    std::string_view event;
    void (*action)(MapScene& map, const Value& p);
  };
  static const std::vector<Answer>& Answers();
  static EventList Events();
  Steps OpenSeasonPass();
  Steps OfferVolcano();
  void OpenVolcanoLevel();

  void ReturnFromEvents();
  void TakeOver();
  void PrepareRoad();
  void PrepareBars();
  void OpenWhatWaits();
  void PlaceFigure();

  void Measure();
  void FocusOnArrival();
  void ShowChapterButtons();
  void ShowFoundTarget();
  // The offset of the content at which that height lies in the middle, as far as the land allows.
  float OffsetFor(float y) const;
  void SetOffset(float offset);
  Steps Scroll(float to, float step, engine::Wait (*pause)());
  Vec3 TargetGround() const;
  void ShowHardLevelProgress();
  void ShowHardLevelMarker();

  // Both functions open a window and make it `CurOpenWin`. They do nothing while such a window is open.
  void OpenOnce(Ref<SceneObject>& window, std::string_view path, std::string_view canvas = "Canvas",
                bool NotAddBg = false);
  Ref<SceneObject> OpenOnce(const Ref<PopupOpener>& opener, std::string_view canvas = "Canvas",
                            bool NotAddBg = false);
  Steps AfterRewards();
  Steps KeepInFront(Look<SceneObject> part, int order, std::function<bool()> needed);
  Steps DailyRewardsButtonClick2();
  Steps _PlayVideoAd();

  bool MayOpenObjectives() const;
  void OpenObjectives(int grade, bool bypassLimit);
  Steps OpenNextLevelAfter(double seconds);
  bool OfferOnArrival();
  void OfferAfterPass(int opened);
  Steps OfferVideos(int opened);

  Ref<SceneObject> MakeSpark(int type, SceneObject& parent, Vec2 at);
  Steps FlySpark(Ref<SceneObject> spark, Look<SceneObject> target, engine::Ease ease);
  Steps FlyCoin(Ref<SceneObject> coin, int number, Incoming share);
  Steps FlyCoins(Incoming coins, std::function<Ref<SceneObject>()> coin);
  Steps ShowGoldFlyEffectWait(Vec2 from, int goldnum, Incoming coins);
  Steps ShowGoldFlyLevelEnd(int mapAnchorLevel, Incoming coins);
  Steps ShowShootingEffectLifeWait(int id, Incoming lives);
  Vec2 PlaceOfWin(int mapAnchorLevel) const;

  bool _leaves = false;
  bool _passWasAside = false;  // the won level belonged to a hard chapter or an event
  std::shared_ptr<HardLevel> _chapterPlayed;
  bool _objectivesNewPopShownThisSession = false;
  bool _playPersonEnterFromBelowAfterMapSwitch = false;
  bool _isPersonEnterAnimating = false;
  bool _passFlowTailFallbackRunning = false;
  bool _dailySignIsAutoOpen = false;
  bool ShowLevelBtnBoo = false;
  int addLevel = 0;

 public:
  // --- Neither the game nor a tool calls these ---
  void MenuCloseClickAudio();
  Steps GoldenPigButtonClickWait();
  void HeaderClick();
  void LevelEndFlyGold();
  Steps ShowGoToPackage(Ref<SceneObject> item, Ref<SceneObject> target, EnumAll::OutputType outputTypeTemp,
                        bool shouDouble);
  void ShowPropsEffect(Ref<SceneObject> item, Ref<SceneObject> target, EnumAll::OutputType outputTypeTemp,
                       bool shouDouble);
  Steps ScrollContent2(Vec3 target);
  Steps ScrollContent3();  // scrolls to the end of the chapter and back
  void ShowLevelBtn();     // for developers: shows the land without its nodes
  void ShowLevelBtn2();    // shows ten more nodes each time
  void ShowMapMovingAni();
  void ShowTreasurePreview();
  void AwardItemPopupButtonClick();
  void Fuli3ButtonClick();
  Steps LimitedTimeGiftButtonClickWait();
  void OpenGoldCoinEndTip();
  Steps TanksGiftButtonClickWait();
  void StarAward_1ButtonClick();
  Steps _OnViewAdCompleted();
  void SetCurOpenWin(Ref<SceneObject> obj) { CurOpenWin = std::move(obj); }
  Ref<SceneObject> GetGiftWin() const { return FreeGiftWin; }
  Ref<SceneObject> GetRemoveAdsWin() const { return RemoveAdsWin; }
  void ShopWinGiftButtonClick(std::string_view str);
  Ref<SceneObject> GetTasksInfoWin() const { return TasksInfoWin; }
  Ref<SceneObject> GetPuzzleCollectWin() const { return PuzzleCollectWin; }
  Steps ShowCommonInfo(std::string AwardList, EnumAll::OutputType outputtype);
};
