#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "engine/base/Math.h"
#include "play/LevelPause.h"

namespace engine {
class Canvas;
class Image;
class Text;
}  // namespace engine

class FruitCounter;
class Level;

// Something was cleared or collected on the board, and the level has counted it.
struct Cleared {
  std::string_view ObstacleName;
  int AddNum = 1;
  engine::Vec3 place{};        // the place from which its token flies
  Ref<SceneObject> item{};     // what leaves the board; it may fly itself, instead of a token
  std::string_view picture{};  // the picture of the token; empty: the icon of the objective
};

// What flies from the board to a counter of the top bar.
struct ObjectiveFlight {
  Ref<SceneObject> item{};
  Look<SceneObject> target{};
  Ref<FruitCounter> fruit{};  // the counter at the end of the flight; none: nothing is counted
  engine::Vec2 curveX{1, 1};  // how far its way bends sideways: a random value between these two
  engine::Vec2 curveY{1, 1};
  std::string flyName{};  // the name of the objective
  int AddNum = 1;
  bool isToken = true;  // a token goes back to its pool; anything else is removed
  bool isLate = false;  // the flight begins when the blow that set it off is over
};

// The top bar of a level: objectives, boosters and the way out. Its functions stand in one file for each
// topic.
class Header : public Subscriber<> {
 public:
  Header();

  static inline Current<Header> current;

  // --- The bar ---
  Look<SceneObject> TopView, DownView, SignPost, WinBuffBossView;
  Look<SceneObject> LevelNumberObj;
  Look<engine::Text> LevelNumber;
  std::vector<Look<SceneObject>> DownHardIcon;  // pictures that only hard levels show
  engine::Vec3 headerPosition;                  // where the bar rests when it has slid in
  bool isBouncedUp = false, IsLanded = false, ShouldSlideIn = false;
  bool isShowAds = false;  // an advert lies below the bar
  void HeaderMoveIn();
  void HeaderMoveOut();
  void BoostersMoveOut();
  void SlideIn() { ShouldSlideIn = true; }
  void SlideOut() { HeaderMoveOut(); }
  void UpdateAdsBar(bool IsShow);
  void setLevelNumber(int level);
  void EventProcess(std::string_view cmd, const Value& p) override;

  // --- How many seconds things take ---
  float TimeBonusAppearTime = 0.5f, TimeBonusFlyTime = 1;
  float TargetShowWaitTime = 0.5f;
  float FlyWaitTime = 0.5f, FlyWaitTimeBirdCage = 1;
  float FlyTime = 0.5f, SnakeFlyTime = 1, PenguinFlyTime = 1;

  // --- Objectives. Each has a counter in the bar and one in the banner at the start ---
  Look<SceneObject> TargetObj;      // the banner that shows the objectives at the start
  Look<SceneObject> TargetListObj;  // the list on that banner
  Look<SceneObject> BlocksObj, Blocks2Obj, Blocks3Obj, Blocks4Obj, BananaObj, PuzzleObj;
  Look<SceneObject> BlocksObj2, Blocks2Obj2, Blocks3Obj2, Blocks4Obj2, BananaObj2, PuzzleObj2;
  Ref<FruitCounter> blocksCounter, blocks2Counter, blocks3Counter, blocks4Counter, bananaCounter,
      puzzleCounter;
  Ref<FruitCounter> blocksCounter2, blocks2Counter2, blocks3Counter2, blocks4Counter2, bananaCounter2,
      puzzleCounter2;
  int showNum = 0;           // how many counters of the banner have appeared
  int destroyLeavesNum = 0;  // tokens of leaves that are still on their way
  bool puzzleWait = false;
  void ShowTargetFun() { Start(ShowTarget(), "ShowTarget"); }
  Steps ShowTarget();
  bool UpdateTargetNumber(const Cleared& cleared);  // answers true if the cleared item itself flies
  void ShowRecount(std::string_view objective);
  void UpdateLeavesSpreadNumber();
  void OnBananaDrop(const Ref<SceneObject>& fruit);
  int GetTragetNumByname(std::string_view tragetName) const;  // answers how much of the objective is left
  void UpdatedestroyLeavesNum(int num) { destroyLeavesNum += num; }
  // The obstacle itself is carried to the counter.
  static bool IsSpecialTarget(std::string_view obstacleName);
  static bool IsNotFlyTarget(std::string_view obstacleName);  // nothing flies, and it counts at once

  // --- What flies to the counters ---
  int flyingItems = 3;  // a number from 3 to 7 that grows with each flight; the higher, the slower the flight
  Steps CollectItemAnim(ObjectiveFlight flight);
  Steps CollectItemAnim_Add(ObjectiveFlight flight);
  Steps FlyTargetAB(ObjectiveFlight flight, bool curved);  // on an arc, or on a curve that swerves
  Steps CollectItemAnim3(ObjectiveFlight flight);          // carries the obstacle itself to the counter
  Steps CollectItemImmediately(int AddNum, Ref<FruitCounter> fruit);
  static engine::Vec3 GetBezierPoint(float t, engine::Vec3 start, engine::Vec3 center, engine::Vec3 end);

  // --- Boosters, by their place in the bar ---
  static constexpr int kBoosters = 5;
  template <class T>
  using Slots = std::array<Look<T>, kBoosters>;
  std::string ActiveBooster;  // the booster that the next tap on the board uses
  Slots<SceneObject> Boosters, BoosterDigits, BoosterLocks, BoosterAdd, BoosterChooseBg, BoosterNumObj;
  Slots<engine::Canvas> PropMask;  // these lift a slot above the sheet that dims the rest
  Look<engine::Text> singleAmount, rowAmount, columnAmount, rainbowAmount, ovenAmount, fiveMovesAmount;
  Look<SceneObject> MaskBgObj;  // dims all but the board while a booster is armed
  Look<engine::Text> ItemInfo;  // tells what the armed booster will do
  Look<engine::Image> ItemIcon;
  Look<SceneObject> FreePic;  // marks a booster that a lesson gives away
  void ShowBoosterSlots();  // shows each booster as locked, as empty or with its stock, when the level begins
  void ActivateBooster(std::string_view boosterName);
  void ActivateBoosterByAd(int useAdId, engine::Vec3 position);
  Steps ShuffleByAd();
  Steps AddMovesByAd();
  void CancelBoosters();
  static int GetBoosterIndex(std::string_view boosterName);  // -1 if no booster has that name
  static bool CheckUpBooster(int index);                     // true if the player has any of that booster
  void HighlightBooster(int boosterNumber, int num);         // changes the stock by `num`, and counts a use
  void BoosterComplete(int index, int addNum);
  void BoosterJustUpdate();
  void ShowPropEffect(int index);
  Steps PropsPlayAnim();
  void SendItemUse(int boosterNumber);
  void ShowLaserWin();
  Look<SceneObject> GetBoosterAddSceneObject(int boosterId) const { return BoosterAdd.at(boosterId); }
  Look<SceneObject> GetBoosterNumObjSceneObject(int boosterId) const { return BoosterNumObj.at(boosterId); }

  // --- For developers ---
  Look<SceneObject> GMBtn, ButterflyGM, LevelTool;
  Look<engine::Text> GMText;     // tells developers what the level is made of
  bool CleanAllItemNum = false;  // a developer wants to play without boosters
  bool ShowJewelBoo = false, ShowCratelBoo = false;
  void OpenGM();
  void ShowJewel();  // hides the pieces, or shows them again
  void ShowCrate();
  void SetRandomJewelLaser();

  // --- The way out ---
  Ref<SceneObject> pauseWinObject;  // the window of the pause while it is open
  Look<SceneObject> PauseBtn;
  Look<Animator> PauseBtnAnim, PauseBtnAnim1;
  void ShowPauseMenu();
  Steps ShowPauseMenuWait();
  void PauseBtnIe();  // the gear turns back: the pause is over

 protected:
  void Created() override;
  void Activated() override;
  void Started() override;
  void Update() override;
  void Destroyed() override;

 private:
  void ShowDeveloperTools();
  void TappedByDeveloper(const std::string& name);
  void EmptyBoosters();
  std::vector<Ref<SceneObject>> _hiddenPieces;
  std::optional<LevelPause> _hidesPieces;
  void ShowStock(int slot);
  void Arm(std::string_view boosterName, int slot);
  int FillObjectives();
  bool SendToCounter(const Cleared& cleared, const Look<SceneObject>& widget,
                     const Ref<FruitCounter>& counter);
  void CountPuzzle(engine::Vec3 place);
  void CountFlight();
  bool Lands();
  void Tapped(SceneObject& target);
  static void Overhear();
  void TappedInLesson(SceneObject& target);
  void ShowBanner();
  void LiftPauseButton(bool above);

  Running _pausing;
  bool _hasLeft = false;  // nothing flies to it any more

 public:
  // --- Neither the game nor a tool calls these ---
  void ShowBoosterCounts() {}  // they are always up to date
  Look<SceneObject> GetBoosterDigitsSceneObject(int boosterId) const { return BoosterDigits.at(boosterId); }
};
