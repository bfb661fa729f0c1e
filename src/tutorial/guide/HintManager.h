#pragma once

#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "board/Cell.h"
#include "board/Grid.h"
#include "core/bus/Subscriber.h"
#include "engine/Engine.h"

class CellBackgroundGuide;
class Jewel;
class Level;
class LocalizationText;
struct LessonStep;
struct Match;
namespace engine {
class Camera;
class Canvas;
class DarkSheet;
}  // namespace engine

// The dragon's lesson, in a level or on the map: it darkens the picture, lights what it speaks of, and lets
// through only the move that it shows. None without one. One header, a file of bodies for each topic.
class HintManager : public Subscriber<> {
 public:
  HintManager();
  static inline Current<HintManager> current;

  // --- Given by whoever makes it ---
  Look<SceneObject> HintHandObj;
  Look<SceneObject> HeaderBanana;  // the counter of fruit
  Ref<engine::Camera> gameCamera;

  void ShowHintInLevel();  // begins
  void EventProcess(std::string_view cmd, const Value& p) override;

  // --- What the step waits for ---
  bool correctMove = true;  // false while the player owes a move
  bool ForceGuide = true;   // off: any swap will do
  Ref<Jewel> targetJewel, destinationJewel;
  std::string AllowedBooster;  // the button that is to be pressed
  bool needWaitGuide = false;  // the player moves freely meanwhile
  bool LaserLockBoo = false;   // a laser counts as the move
  int explodePreview = -1;     // not -1: the reach of a blast is shown
  float waitTime = 2.8f;       // until the level's banner has gone
  float waitNextTime = 15;     // a notice stays so long
  float waitNextTimeProgress = -1;

  bool IsMoveValid(const Ref<Jewel>& target, const Ref<Jewel>& destination);
  void IsMoveValidNext();
  bool LetsTap(Cell cell) const;  // while a notice is read, which the same tap ends
  Steps OnMove();
  void ShowNextOk();  // this step is done

  // --- Ways out ---
  Look<SceneObject> SkipBtn;     // ends the lesson
  Look<SceneObject> SkipMaxBtn;  // ends the step
  bool needCloseGuide = false;   // the step's move ends the lesson
  bool IsClosing = false;
  bool IsFree = false;  // a booster is lent
  Look<SceneObject> boosterIconPos;

  void SetSkipBtnShow(bool show);  // shows it, whatever is said
  void Close_Guide();
  void Close_GuideMax();
  Steps Close_MoveOutEffect(bool destroy);
  Steps ExitHint();

  // --- The dark, and what is lit ---
  using Highlights = std::vector<Ref<CellBackgroundGuide>>;
  Look<engine::DarkSheet> MaskBg;
  Highlights cellOvergrounds;   // on pieces, and tips
  Highlights cellOvergrounds1;  // on places
  std::vector<Look<SceneObject>> elfs;

  void GrayAll();
  void UnGrayAll();
  void ShowMask();
  void HideMask();
  void UnGrayElf();
  void UnGray(const Match& hint);
  void UnGrayBlockByPos(std::span<const Cell> PosList);
  CellBackgroundGuide& GetCell(int index) { return Reuse(cellOvergrounds, index); }
  CellBackgroundGuide& GetCell1(int index) { return Reuse(cellOvergrounds1, index); }
  CellBackgroundGuide& GetCell_Tips(bool isProp, engine::Vec3 position);  // a booster's slot, or a counter
  bool IsLit(engine::Vec2 place) const;
  bool Check_NeighborCell(const CellBackgroundGuide& cell, float OffsetX, float OffsetY) const;

  // --- What the dragon says. Heights are shares of the screen, from below ---
  Look<SceneObject> HintMessagesObj;   // shown or hidden as a whole
  Look<SceneObject> HintMessagesObj2;  // the dragon and its bubble, which move
  Look<LocalizationText> GuideInfoText;
  Look<SceneObject> HammerObj;  // in the dragon's paw

  float GetYPosition(float yPercent) const;
  void InitMessages(float yPosition);
  void ShowHintMessage(std::string_view messageNumber);  // "5_1"
  void setMessageShow();
  void ShowMessages();
  void HideMessages();
  void ShowMessagesAgain(float yPosition, std::string_view message);
  void TargetHightlightMessage_One();
  void TargetHightlightMessage_Two();

  // --- On the map ---
  Look<SceneObject> MaskObj, ArrowHandObj;
  Ref<SceneObject> ChildObj;  // lifted above the mask
  Ref<engine::Canvas> ChildParentObj;

  static void FirstLevelShowHand();
  Steps ShowMain1();
  Steps ShowMain10();
  Steps ShowMain18();
  Steps ShowMain24();

  // --- In a level ---
#include "tutorial/lessons/Starters.inl"

 protected:
  void Activated() override;
  void Deactivated() override;
  void LateUpdate() override;

 private:
  friend void BuildGuide(SceneObject& object);

  Steps Teach(int script);
  Steps Do(LessonStep step);
  Steps Tell(LessonStep step);
  Steps AskForSwap(LessonStep step);
  Steps AskForBooster(LessonStep step);
  Steps AskForTap(LessonStep step);
  Steps LetPlayUntilPuzzle();
  void Light(const LessonStep& step);
  void LendBooster(int slot);
  void PlaceFreeBadge() const;
  void Point(std::function<void()> pointing);
  void PointAtCounters(std::span<const Look<SceneObject>> counters);

  void Say(std::string_view message, float height);
  Steps LetRead(float perCheck = 0.5f);
  void OfferToGoOn(bool offer);
  void KeepMessageOff(const std::vector<float>& heights, float room);
  void KeepMessageOffLitRows();
  void PlaceMessage();
  void OnBoardFitted();
  void GiveBoardBack() const;
  void End();

  void ChooseMapLesson();
  struct StartBooster;
  Steps ShowStartBooster(StartBooster lesson);
  void PutChildBack();
  static void LiftMaskOfWindow();

  CellBackgroundGuide& Reuse(Highlights& list, int index);
  CellBackgroundGuide& AddHighlight(Highlights& list);
  void JoinNeighbors();
  float CellsPerUnit() const;  // of the canvas

  static constexpr double kFading = 0.3;  // seconds that the dark needs

  const Level* level = nullptr;  // none on the map; it outlasts the guide
  bool _dark = false;
  float _height = 0;                      // at which the dragon speaks, unless that hides
  std::vector<float> _litRows;            // what the step is about
  Look<SceneObject> _anywhere;            // in a level a tap on anything goes on
  std::function<void()> _pointing;        // how the hand was last shown
  std::vector<Look<Animator>> _counters;  // that were made to pulse

 public:
  // --- Neither the game nor a tool calls these ---
  Steps ShowMain0();
  Steps ShowMain25();
  void HideGrayBlockByPos();
  void UnGrayByMap(int row, const Grid<int>& mapTop);
  void UnGrayPuzzle(const Match& hint);
  void HideHand();
  void HighLight_LevelTarget();
  Steps highlight(Look<SceneObject> myObject);
  static bool IsHintShown(int levelNumber) { return false; }  // a lesson comes again until its level is won
  static bool GetShowHintinLevel() { return false; }
  void InitShowDark() { GrayAll(); }
  void InitShowBright() { UnGrayAll(); }
  void MoveMessages(float yPosition, std::string message);
  void SetFiveMoveHintPos() { InitMessages(0.2f); }
  Steps ShowLevelEnd1() { return SayAlone("1_4", 0.27f); }
  Steps ShowLevelEnd2() { return SayAlone("2_6", 0.27f); }
  Steps ShowLevelEnd3() { return SayAlone("3_6", 0.27f); }
  Steps ShowLevelEnd25() { return SayAlone("25_3", 0.33f); }
  Steps SayAlone(std::string message, float height);
};
