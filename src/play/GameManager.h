#pragma once

#include <array>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "board/Cell.h"
#include "board/Match.h"
#include "core/Actions.h"
#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "engine/base/DateTime.h"
#include "engine/base/Listeners.h"
#include "play/BoardFit.h"
#include "state/EnumAll.h"

namespace engine {
class Camera;
}  // namespace engine

class Chrocodile;
class Curtain;
class CurtainFe;
class Header;
class Jewel;
class Level;
class LevelBackgroundDisplay;
class PopupOpener;
class PuzzleSecond;
class RocketGun;
class Rope;
class SceneTransition;
class ShakeByTween;
class Tortoise;
struct DropLocation;
struct DropperLocation;
struct JewelChange;
struct MoveStep;
struct ObstacleConfig;
struct Strike;
struct UserEndData;
struct UserPauseData;
struct UserStartData;

// What the level is doing.
enum class GameModes {
  Init,
  Spawn,  // the board is filled, or dealt anew
  Hint,   // a lesson: only the move that it shows is accepted
  Play,
  Paused,  // a window or an effect holds the level
  TimeUp,
  OutOfMoves,
  MissionFailed,
  LevelCleared,
  WaitLaserJewel,
  Quit,
  ShowTime,  // the moves that are left turn into specials
};

// One hit on a cell, for all that stands there. A caller names what differs.
struct CellHit {
  Ref<Jewel> jewel{};  // the piece that caused the hit
  int column = 0, row = 0;
  bool neighbors = false;  // a match hits the neighbours of the cell, too
  int powerup = 0;         // what hits: see `Hit::By` in obstacles/Block.h
  bool is_effect_hit = false;
  bool IsLeavesSpread = false;
  int IsSetPowerUp = 0;  // the special that the jewel becomes; 0: none
  std::string color2{};
};

// Controls the level that is being played: it turns the player's gestures into swaps, works off matches,
// refills the board, and knows when the level is over. Its functions stand in one file for each topic.
class GameManager : public Subscriber<> {
 public:
  GameManager();

  static inline Current<GameManager> current;  // none outside a level

  const GameModes& GameMode = _mode;
  std::shared_ptr<Level> level;

  // --- Who takes the level gives it back: nobody else lets it play ---
  // For windows and counters there is `LevelPause`, which calls the first two.
  bool BeginPause();  // false: it is decided already
  void EndPause();
  void ResumePlay();                   // goes on, and does what has become due meanwhile
  void BeginLesson();                  // until the lesson resumes play
  void EndPlay(GameModes how);         // the player gives up, or leaves
  GameModes ModeWithoutPause() const;  // what the level does, or will do when the pause is over
  bool IsInPlay() const { return ModeWithoutPause() == GameModes::Play; }  // the board goes on behind a pause

  // --- The start ---
  void StartGame();
  void adjustCamera();
  BoardFit boardFit;
  engine::Listeners<> onBoardFitted;  // anew, because the window has got another shape
  void GetFireData();                 // takes the looks of the objectives that remote settings choose
  void CheckPrivocyPolicy();
  // Fills the board at first, later deals its plain pieces anew.
  Steps Spawn(bool initial, bool IsShowNoMatch);
  Steps FistGoIn();          // shows the objectives and brings the boosters
  bool isDeadBoard = false;  // no deal can give the board a possible move
  bool isEntering = false;   // the level is still being opened: only the moves of a lesson are accepted

  // --- What holds the board: the player and further matches wait until none of it is left ---
  bool IsLanded = false;           // every piece is at rest
  double lastFalseTime = -1;       // since when some piece is not at rest; -1: all are
  long landedFrame = 0;            // in which the last piece came to rest
  bool AllowMove = true;           // false while the board is dealt
  bool JewelTogether = false;      // pieces gather into a special
  int isSpecialEffectPlaying = 0;  // blasts that hold back the search for matches
  bool IsEffectBombTime = false;   // a line and a bomb that were swapped also hold back the search
  int shakingBombs = 0;            // bombs that shake before their match goes on
  bool IsFly = false;              // something flies to a target
  double lastIsFlyTime = -1;       // since when something flies; -1: nothing does
  float curIsFlyTime = 0.83f;      // how many seconds that flight takes at least
  int IsButterflyFly = 0;          // nothing sets it: butterflies, too, hold the board by IsFly
  double ButterflyLastTime = 0;
  static constexpr float ButterflyTravelTime = 3;
  bool IsRocketGunHit = false;
  int holds = 0;      // how many `BoardHold`s there are: while there is one, IsLanded stays false
  int turnHolds = 0;  // and how many `TurnHold`s: while there is one, the last move may still win
  void SetIsLanded(bool landed);
  bool HasSettled() const;  // every piece is at rest, and the steps that waited for it have begun
  void SetIsFly(bool flies, float seconds);
  bool NotNeedWait() const;  // true when the turn is over
  void EndTurn();            // if it is
  void StartSpecialEffect() { ++isSpecialEffectPlaying; }
  void EndSpecialEffect() {
    if (isSpecialEffectPlaying > 0) --isSpecialEffectPlaying;
  }

  // --- The player's hand ---
  Ref<Jewel> selectedJewel;       // the piece on which the gesture began
  Ref<Jewel> touchJewel;          // the piece that the last touch has marked
  bool LastMoveVertical = false;  // TRUE after a sideways swap
  // Lines that come from boosters and droppers lie and stand by turns: this is the last one.
  bool LastSilverVertical = false;
  bool TakesGestures() const;
  void OnSwipe(Actions action);
  bool CanSelete(int column, int row) const;
  // Copies, because `touchJewel` is cleared meanwhile.
  void SwipeJewels(Ref<Jewel> target, Ref<Jewel> destination);
  // Moves the piece into a free cell.
  void SwipeJewelsPos(Ref<Jewel> target, const DropLocation& destination);
  bool IsMoveValid(const Ref<Jewel>& target, const Ref<Jewel>& destination, bool swingRopes) const;
  bool IsPowerUpManualTriggerMode() const;  // true if a click fires lines and bombs
  void ActivatePowerJewelManual(const Ref<Jewel>& j, const Ref<Jewel>& swapPartner);
  void OnValidSwipe();  // the swap was valid and counts as a move
  Steps _OnValidSwipe();
  void CleanSelectJewel();

  // --- Matches and cascades ---
  std::deque<Match> pendingMatches;
  bool isProcessingMatch = false;
  int ComboCount = 0;  // cascades of the current move
  void ProcessMatch(const Match& match);
  Steps ProcessMatchQueue();
  void JewelProcessMatch(Match match);
  Steps ProcessMatchWait(Match match, Ref<Jewel> bomb);  // a bomb in the match shakes first
  Steps ProcessMatchWait2(Match match);                  // the pieces of four and more gather in one cell

  void OnMatchQueueFinished();
  bool CanTriggerAutoMatch() const;
  void CheckProcessMatch();
  Steps WaitCheckProcessMatch();
  Steps WaitCheckProcessMatch2();
  void OnJewelLand(const Ref<Jewel>& jewel);
  void OnJewelMove();
  void OnHit(const CellHit& hit);
  bool IsJewelMovable(const Ref<Jewel>& jewel) const;
  bool IsJeweAllowMove(const Match& match) const;   // TRUE when a piece of the match is not ready
  bool IsJeweactiveSelf(const Match& match) const;  // TRUE when a piece of the match is hidden

  // --- Refill ---
  bool GameRunning = false;  // new pieces fall onto the board
  int bombDropCounter = 0, lilipadDropCounter = 0, giftboxDropCounter = 0;
  int collectDropCounter = 0, butterflyDropCounter = 0, dartsDropCounter = 0;
  bool AddBananaOnce = true;  // a fruit may still come in this turn
  bool UpdateOnce = false, UpdateOnceFire = false;
  // Players who keep losing a level get the colours that they need more often.
  int DropDecayLevel = 0, DropDecayNum = 0, DropDecayType = 2, DropDecayMax = 70, MustColorNum = 0;
  void DropJewels();
  int DropperUpdate(DropperLocation& drop);
  static bool CheckIsInDropMax(int iconId, int dropId);
  void DecayUpdate(const Ref<Jewel>& pooledJewel) const;
  bool DropLocationsCanDrop() const;
  bool IsDropperExists(int column, int row) const;
  bool IsRopeExists(int column, int row, bool horizontal) const;
  int GetDropDecay() const { return DropDecayNum; }
  bool GetDropDecayOne() const { return DropDecayNum > 19; }
  int GetDropDecayMax() const { return DropDecayMax; }
  int GetMustColorNum() const { return MustColorNum; }
  void SetMustColorNum(int num) { MustColorNum = num; }

  // --- Hints ---
  bool allowHint = false;
  bool HintHandShowBoo = false;  // the pointing hand of a lesson is shown
  float hintDelay = 5;
  bool testMode = false;  // the game plays by itself, by its hints
  float testModeHintDelay = 1;
  Match TempHint;  // the hint that was shown last
  Steps ShowHint();
  void ShowHintIn();
  Steps ShowHintWait();
  void CleanShowHint() { TempHint.Reset(); }
  void SetShowHint(const Match& hint);
  void MakeMove(Match move);  // makes a move as a player who follows the hint
  void SetAllowHint(bool allow) { allowHint = allow; }
  void SetTestModeHintDelay() { testModeHintDelay = 0.1f; }

  // --- The end of the level ---
  bool IsQuickEnd = false;   // the player skips the show at the end
  bool IsCheckPass = false;  // the continue board has asked whether the level is won
  bool IsAgainWin = false;   // the retry window is open
  void CheckNoMoreMoves();
  void ForceReSpawn();
  void Reshuffle(bool IsShowNoMatch);  // deals the pieces anew, which costs no move
  void OnOutOfMoves();
  Steps _OnOutOfMoves();
  void IsLevelCompleted(bool JustPause);  // ends a level that is won; `Level::IsLevelCompleted` only tells
  Steps OnLevelCompleted();
  void QuickEndFun();
  void LevelClearedMessageObjClose();
  void OnTimeUp();
  Steps Timeover();
  void OnMissionFailed(bool force);
  void GM_PassLevel();
  void GM_FailLevel();
  void OpenAgainWinObject();
  void DieUpdateFreeItem();  // no booster of a lesson is free any more
  void ShowInterstitialVideoWin();
  Steps ShowInterstitialVideoWait();
  void CheckPuzzleAddBuff();
  void OnGamePause(bool paused);

  // The board slides in at the start and out at the end.
  bool shouldSlideIn = false, shoudSlideOut = false;
  engine::Vec3 slideGravity{9.8f, 0, 0}, slideVelocity, cameraLocation;
  void SlideIn();
  void SlideOut();

  // --- Boosters ---
  int AutoStormNum = 0;
  Running stormSequence;
  bool isStormShowing = false;
  bool CheckSameColor = true;  // the shuffle deals no matches
  void processBooster(int column, int row, std::string_view booster);
  void processBooster(const Ref<Jewel>& jewel, std::string_view booster);
  void AddThunderBolt(int column, int row);
  void AddThunderBoltDelay(int column, int row, bool isLeavesSpread);
  Steps DelayAddThunderBolt(int column, int row, bool isLeavesSpread);
  void StrikeWithHammer(int column, int row);  // also where it would change nothing
  bool IsHammerImmuneTarget(int column, int row) const;
  bool IsHammerImmuneJewel(const Ref<Jewel>& jewel) const;
  void AddSilverBooster(int column, int row);
  void AddGoldBooster(int column, int row);
  void AddOrbBooster(int column, int row);
  void AddColorJewel(int column, int row, std::string_view color, bool isGolf);
  void UpdateAllJewel(bool isGift = false);  // the shuffle; a gift takes none from the stock
  void AddFiveMoves(int moves, bool justEffect);
  void AddStorm();  // automatic play hits the whole board
  Steps _ShowStorm();
  void SendItemUse(int pItemType, int num);

  // --- More moves, and windows opened from play ---
  Ref<SceneObject> shopInstanceObject, shopWinObject, BeginItemWinObject, WinBuffItemWinObject;
  Ref<SceneObject> AgainWinObject, loadingBoradObj;
  Ref<SceneObject> button_Lookchessboard, button_Returnchessboard;
  bool WinBuffGiftClose = true;
  bool AddVideoFreeBooster = false;
  int firstTriggerFiveMove = 0;
  bool isFirstTrigger = false;
  std::vector<Ref<SceneObject>> FlyTargets;  // tokens that fly to the top bar
  void BuyMoveShowItem(std::string_view items);
  void SendConsumeByMove(int itemid, int num);
  Steps AddItem(std::string items, int AddMove);
  Steps FiveAni();  // uses five more moves from the stock
  void CloseGuideManager_FiveMove_Free();
  void CloseGuideManager_Cost_Move();
  void LookChess();    // the continue board makes way for a look at the level,
  void ReturnChess();  // and comes back
  void RemoveLookButtons();
  void ClearFirstUseFiveMove();
  void OpenShop(int boosterId);
  void OpenShopWin();
  void OpenBeginItemWin(EnumAll::ITEM_ID boosterId, int index, const JewelChange& change);
  void OpenWinBuffWin(EnumAll::ITEM_ID boosterId, int index, const JewelChange& change);
  void ShowSeasonBuy(int vipType, std::string_view awardStr);
  void GoldBuyMoveBomb();  // clears bombs that have exploded, so that the level can go on
  Steps GoldBuyMoveBombEffect();
  void AddFlyTargets(const Ref<SceneObject>& obj);
  void RemoveFlyTargets(const Ref<SceneObject>& obj);

  // --- Things on cells ---
  std::vector<Ref<SceneObject>> nodes;  // tiles of the ground
  int depth = 0;                        // drawing depth of the next leaves
  void AddItem(const ObstacleConfig& config);
  void CreateItem(int code, int column, int row, bool initial, bool IsShowNoMatch);
  void CreateCell(int dropId, int column, int row, std::string_view color);
  void CreateBorder();
  void SetBorders();
  void SetBorder(const Ref<SceneObject>& cell);

  // Lit cells show how far a blast will reach.
  void AddCellHighlight(int column, int row, std::string_view ActName);
  void CellHighlightEffect(int column, int row);
  void CellHighlightEffect2(int column, int row);
  void AddCellHighlights(int column, int row, bool Horizontal);
  Steps AddCellHighlightsWait(int column, int row, bool Horizontal);
  void AddCellHighlights2(int column, int row);
  Steps AddCellHighlights2Wait(int column, int row);

  // --- Covers of a cell ---
  int GetTopReinforceLevel(int column, int row) const;
  int GetDownReinforceLevel(int column, int row) const;
  void SetTopReinforceLevel(int column, int row, int id);
  bool IsClouds(int column, int row) const;
  bool IsCurtain(int column, int row) const;
  bool IsReinforce(int column, int row) const;
  bool IsWindowBland(int column, int row) const;
  bool ReinforceIsCurtain(int column, int row) const;

  // --- Obstacles that act after each move, and those that act together ---
  std::vector<Ref<Chrocodile>> chrocodiles;
  std::vector<Ref<Rope>> ropes;
  void PlaceMovers();  // places the crocodiles and ropes that the level lists
  // Tortoises and turning tiles, each by the number of their colour, from 1.
  std::array<std::vector<Ref<Tortoise>>, 10> tortoises;
  std::array<std::vector<Ref<PuzzleSecond>>, 10> PuzzleSeconds;
  void CheckMoveInfluenceForObstacle();
  bool CanFireMove(int column, int row) const;
  bool IsChrocodile(int column, int row) const;
  void CheckPenguin(int column, int row);
  void PenguinCollect(int column, int row, int w, int h, float ButterflyBuff);
  void CheckTortoise(int colorType);
  void CheckPuzzleSecond(int colorType);
  void OnPuzzleResolve();
  void IsBirdAllSolve();  // once every blue bird is full, they all strike
  bool IsparrotCanMove() const;
  bool IsCollectJewel(const Ref<Jewel>& jewel) const;
  void ClearTrophyDic();
  void SetDragonHeadLayerEndHint();

  // Counters of the level that obstacles share.
  int GrassBallTotalNumLeft() const;
  void GrassBallTotalNumReduce(int num);
  void AddGrassBallTotalNumReduce(int num);
  int getDuckNum() const;
  void UpdateDuckNum(int num);
  void DuckTotalNumReduce();
  int getDuckLeftNum() const;
  int getDuckMaxNum(bool init) const;
  int getDuckInNum() const;
  void addDuckInNum(int num);  // 0 sets the number back to 0

  // --- Flyers that seek a target ---
  // Sends off a butterfly, a rocket or a dart.
  void aaa(const Ref<SceneObject>& flyer, bool IsLeavesSpread, bool IsDarts);
  void BirdYellowHit(const Ref<SceneObject>& flyer, bool IsLeavesSpread, bool IsDarts,
                     std::string_view BirdColor);
  void GetRocketRandom2(Strike strike);  // picks the target of the flyer
  void ShowShootingEffect3(Strike strike);
  void StrongHit(int column, int row, bool IsLeavesSpread);             // hits the cells beside it
  void StrongHit_BirdYellow(int column, int row, bool IsLeavesSpread);  // hits those within two
  void StrongHit_BirdYellowCheck();
  Steps StrongHit_BirdYellowCheckSteps();
  void DisappearWait(const Ref<SceneObject>& item);  // half a second later it goes
  Steps DisappearWaitSteps(Ref<SceneObject> item);
  void ButterflyBuffCollect(int column, int row, float waitTime);
  Steps ButterflyBuffCollectSteps(int column, int row, float waitTime);
  void UpdateButterflyLastTime() { SetIsFly(true, 1.2f); }

  // --- Waves over the board ---
  void BirdBlueHit(const std::vector<Ref<RocketGun>>& guns);
  Steps BirdBlueHitSteps(std::vector<Ref<RocketGun>> guns);
  Steps BigWindwillHitWait(int column, int row);
  void OrbDoubleHit(float DoubleHitWait, Cell orb, Cell target, bool IsLeavesSpread);
  Steps OrbDoubleHitWait(float DoubleHitWait, Cell orb, Cell target, bool IsLeavesSpread);
  std::vector<std::string> GetOrbDoubleColor() const;
  std::vector<Ref<SceneObject>> LaserLit;  // objects below the beam of the laser while the player aims
  void LightByLaser(const Ref<SceneObject>& object, bool lit);
  void LaserExplode();
  Steps LaserExplodeWait();
  void ReturnToNormalState();

  // --- Tokens and shots ---
  void RocketGunCollectAni(const Ref<RocketGun>& gun, std::string_view ObstacleName, engine::Vec3 pos);
  void CurtainCollectAni(const Ref<Curtain>& curtain, std::string_view ObstacleName, engine::Vec3 pos);
  void CurtainFeCollectAni(const Ref<CurtainFe>& curtainFe, std::string_view ObstacleName, engine::Vec3 pos);
  Steps CollectItemAnim(Ref<SceneObject> item, Ref<Curtain> curtain);
  Steps CollectItemAnim_Fe(Ref<SceneObject> item, Ref<CurtainFe> curtainFe);
  Steps CollectItemAnim2(Ref<SceneObject> item, Ref<RocketGun> gun);
  // A shot from the counter of moves makes this piece a special.
  void ShowShootingEffect(const Ref<Jewel>& jewel);
  Steps ShowShootingEffectSteps(Ref<Jewel> jewel);
  static engine::Vec3 GetBezierPoint(float t, engine::Vec3 start, engine::Vec3 center, engine::Vec3 end);

  // --- The camera shakes ---
  Look<ShakeByTween> ShakeScreen;
  float shakeWaitTime = 0, shakeWaitTimeMax = 2;
  bool shakeOrbWaitTimeBoo = false;  // two orbs shake it, and nothing else may
  void ShakeByTweenEffect(float duration, int num);
  void ShakeByTweenEffect3(float duration, int num, float x, float y);
  void ShakeByTweenEffect2(float duration, int num, float x, float y, float duration2, int num2, float x2,
                           float y2);
  void SetShakeOrbWaitTimeBoo(bool shakes) { shakeOrbWaitTimeBoo = shakes; }

  // --- What is reported of the level ---
  std::shared_ptr<UserStartData> UserLevelStart;
  std::shared_ptr<UserEndData> UserLevelEnd;
  std::shared_ptr<UserPauseData> UserPause;
  engine::DateTime UserStartTime;
  int btime = 0;  // how many seconds the level was paused
  std::array<int, 8> UseItemNum{};
  int UseStepNum = 0;
  int ExtraMoveVideosWatched = 0;
  void SendEnd(std::string_view type, int step, int firstTry);

  // --- Seconds that moves take ---
  float changeJewelTime = 0.2f, changeJewelTimeReturn = 0.15f, changeJewelWaitTime = 0.2f;
  float togetherTime = 0.2f, togetherWaitTime = 0.1f;
  float BounceWaitTime = 0.2f, addBlastWaitTime = 0.1f;
  float JewelForwardOrbShakeTime = 2;
  float ShowScale = 0.95f, ShowMoveTime = 1;  // of the background and the camera at the start
  // How much a step of `SetColorAlpha` fades, and how long it takes.
  float BE_DispearA = 0.2f, BE_DispearT = 0.1f;

  // --- Parts of the scene ---
  Ref<engine::Camera> GameCamera;
  Ref<SceneObject> GameHeaderObj, HeaderMovesObj, HeaderTimerObj;
  Ref<Header> gameHeader;
  Look<SceneObject> GameBackground, HintHandObj, LevelClearedMessageObj, noPossibleMoves, moveNotEnough,
      quickEnd;
  Look<SceneObject> FpsObj, dragonHead;
  Look<LevelBackgroundDisplay> levelBackgroundDisplay;
  Ref<PopupOpener> LevelEndWindowPopup, GoldCoinEndTipPopup;
  Ref<SceneTransition> toMap;
  std::vector<Look<SceneObject>> BarEffectTempList;
  bool IsCanUpdateRender = false;
  float deltaTime = 0;  // the length of a frame, averaged over the last ones
  int getCount = 0;

  // --- Templates of things on the board, by path, and pictures ---
  int CheckSameColorPer = 0;  // chance in percent that a new piece may match its neighbours
  std::vector<std::string> CrateTemplates = {"UI/Play/Blocks/Crate"};
  std::vector<std::string> ChainTemplates = {"UI/Play/Blocks/Chain", "UI/Play/Blocks/ChainLock"};
  std::vector<std::string> ChainBombTemplates = ChainTemplates;  // the chains that lie over countdown bombs
  std::vector<std::string> ColorCrateTemplates = {
      "UI/Play/Blocks/ColorCrate_blue", "UI/Play/Blocks/ColorCrate_green", "UI/Play/Blocks/ColorCrate_red",
      "UI/Play/Blocks/ColorCrate_pink", "UI/Play/Blocks/ColorCrate_yellow"};
  std::vector<std::string> FireTemplates = {"UI/Play/Blocks/Fire", "UI/Play/Blocks/Inferno",
                                            "UI/Play/Blocks/Blaze"};
  std::string HardRockTemplate = "UI/Play/Blocks/HardRock";
  std::vector<std::string> TeleporterTemplates = {"UI/Play/Blocks/TeleporterIn",
                                                  "UI/Play/Blocks/TeleporterOut"};
  std::vector<std::string> LeaveTemplates = {"UI/Play/Blocks/Leaves", "UI/Play/Blocks/BrownLeaves",
                                             "UI/Play/Blocks/PileLeaves"};
  std::string LeaveSpreadTemplates = "UI/Play/Blocks/LeavesSpread";
  std::string DropperTemplate = "UI/Play/Blocks/Dropper";
  std::string ChrocodileTemplate = "UI/Play/Blocks/Chrocodile", RopeTemplate = "UI/Play/Blocks/Rope";
  // Leaves by their layers, then the ice over penguins.
  std::vector<std::string> LeaveSprite = {"obstacles/leaves",      "obstacles/leaves_brown",
                                          "obstacles/leaves_pile", "obstacles/ice_1",
                                          "obstacles/ice_2",       "obstacles/ice_3"};
  std::vector<std::string> DropperRes = {// what a dropper still gives, in the order of IconIdChange
                                         "jewels/lily_pad",        "obstacles/lily_pad_hard_1",
                                         "jewels/shifting_white",  "jewels/common_line_standing",
                                         "jewels/common_bomb",     "jewels/orb",
                                         "jewels/countdown_red",   "jewels/fruit",
                                         "ui/objective_butterfly", "ui/objective_dart",
                                         "obstacles/gift_3",       "obstacles/rocket_gun_blue",
                                         "obstacles/bird_blue",    "obstacles/bird_green",
                                         "obstacles/bird_red",     "obstacles/bird_pink",
                                         "obstacles/bird_yellow"};

  // --- Events ---
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Created() override;
  void Started() override;
  void Update() override;
  void Deactivated() override;
  void Quitting() override;

 private:
  friend struct AnyMode;         // for tests
  void SetMode(GameModes mode);  // a pause stays, and is followed by it
  Steps EndFlight();             // of the last token
  Steps ButterflyFlyHit(Strike strike, Cell cell);
  Steps DartsFlyHit(Strike strike, Cell cell);
  Steps BirdYellowFlyHit(Strike strike, Cell cell);
  void Arrive(const Strike& strike, Cell cell, engine::Vec3 place);
  void LandAfterStrike();
  void HitAround(Cell cell, std::span<const Cell> around, bool IsLeavesSpread);
  void MoveCell(MoveStep& step);
  Steps StrikeRings(std::vector<std::vector<Cell>> rings, double wait, bool IsLeavesSpread,
                    std::string color2);
  void BuildBoard(bool IsShowNoMatch);
  void ShowHeader();
  void PlaceExits();
  void AddExitArrow(int column, int row);
  void PlaceDroppers();
  void PlaceDrop(const DropLocation& drop);
  void BuildCells(bool initial, bool IsShowNoMatch);
  void BuildLayers();
  void PlaceSuperCells();
  bool IsDealtAnew(Jewel& jewel) const;
  bool TakeForDeal(const std::vector<Cell>& slice);  // leaves stars in their place; false: there were none
  Steps DealAnew(bool IsShowNoMatch);
  Steps DealBeforehand();
  Steps RunLesson();
  void OpenRecords();
  void ProtectFromDecay();
  void ShowBackground();
  void FollowWindow();
  void ResetHintDelay();
  void CountDownToHint();
  void ReleaseStuckBoard(double now);
  void Slide();
  Steps ShowObjectives();
  Steps PlaceBoosters();
  std::vector<JewelChange> ChosenBoosters(const std::function<Ref<Jewel>()>& next);
  std::vector<JewelChange> WinGifts(std::size_t firstIndex, const std::function<Ref<Jewel>()>& next);
  void LeaveBoard();
  void AddLookButtons();
  Steps TurnMovesIntoLines();
  Steps TurnSecondsIntoBombs();
  bool FireSpecial();
  Steps FireSpecials();
  void EndLost();
  void EndWon();
  bool IsWon() const;
  void EndWonSnailRace();
  void EndWonPirateKing();
  void ReturnToMap();
  bool UseHammer(Cell cell);
  bool UseBooster();
  void EndBooster();
  void OnTouch(Cell cell);
  void MarkTouched();
  void OnDrag(Actions direction);
  void FireByClick();
  void FireAlone(Ref<Jewel> special);
  void BeginCombination();
  bool IsFreeCell(Cell cell) const;
  Ref<Jewel> FindBomb(const Match& match) const;
  Steps GatherOn(Match match, Ref<Jewel> creator, Ref<SceneObject> shake);
  void ScoreSpecial(int powerUp, engine::Vec3 place);
  void ShowSwapArrow(const Ref<Jewel>& target, int columns, int rows);
  void QueueWhatIsLeft();
  void MakeSpecial(const Match& match, const Ref<Jewel>& jewel);
  void FireBeforeRemaking(const Match& match, const Ref<Jewel>& special);
  void HitBlock(const CellHit& hit, int column, int row, bool neighborHit);
  void HitLoosePiece(const CellHit& hit, int column, int row);
  void HitNeighbors(const CellHit& hit);

  // The row in which a column takes its next piece, and the dropper that gives it, if one does.
  struct Entry {
    int row = 0;
    DropperLocation* dropper = nullptr;
  };
  std::optional<Entry> FindEntry(int column, std::vector<DropLocation>& retired);
  void DropCode(int code, Cell cell);
  void DropAny(Cell cell);
  void LetIn(Jewel& piece, Cell cell);

  void EndHint();
  bool IsHintUpToDate() const;
  std::vector<Cell> _hintCells;  // the cells in which the pieces of the last hint stood

  GameModes _mode = GameModes::Init;
  GameModes _modeAfterPause = GameModes::Init;
  int _pauses = 0;
  float _shape = 0;        // of the window for which the board was fitted
  bool _endWaits = false;  // the moves are used up, and a `TurnHold` delays what follows
  Running _refillCheck;
  bool _isWinTaken = false;
  // When the show at the end first hit each special, by the id of the piece.
  std::map<int, double> _firstHits;

 public:
  // --- Neither the game nor a tool calls these ---
  bool GetIsUnrivaled(int column, int row) const;
  void OnclickOther_FiveMove();
  Steps AddCellHighlights3Wait(int column, int row);
  void AirWaves(int column, int row, int moveType);
  void CreateItemWait(int code, int column, int row, bool initial);
  Steps CreateItemWait2(int code, int column, int row, bool initial);
  int DuckTotalNumLeft() const;
  int GetTrophyNum() const;
  bool IsDuckLevel() const;
  int SunflowerTotalNumLeft() const;
  void SunflowerTotalNumReduce();
  void UpdateSunflowerNum(int num);
  int getSunflowerNum() const;
  bool isLasetWeederEnd() const;
  // Fades an object, beginning with that colour.
  Steps SetColorAlpha(Look<SceneObject> obj, engine::Color color);
  // After a time a butterfly is hidden, with its wings whole again.
  Steps WaitButterFlyEffect(float waitTime, Look<SceneObject> obj);
  void BigWindwillHit(int column, int row);
  const std::shared_ptr<Level>& getLevel() const { return level; }
  Ref<Jewel> GetCurrentJewel() const { return selectedJewel; }
  int GetFlyTargetsNum(std::string_view targetName) const;
  static constexpr int GetReinforceLevelMax() { return 3; }
  bool GetShakeOrbWaitTimeBoo() const { return shakeOrbWaitTimeBoo; }
};
