#pragma once

#include <memory>
#include <vector>

#include "engine/Engine.h"

class Level;
namespace engine {
class Image;
class Text;
}  // namespace engine

enum class MAP_LEVEL_STATUS { LOCKED, CURRENT, OPENED };

// A level on the road: locked, the current one, or won with its stars. A tap leads in. The node of a level
// that was just won celebrates it and sends the player's figure on.
class UILevel : public Component {
 public:
  int level = 0;
  MAP_LEVEL_STATUS status = MAP_LEVEL_STATUS::LOCKED;
  bool GuideOpen = false;  // the next click comes from a win: what the level brings is shown first

  Look<Animator> anim;
  Look<engine::Image> background, star1, star2, star3;
  Look<engine::Text> number;
  Look<engine::Image> plate;  // carries the number while a lock is in its place
  Look<SceneObject> stars;
  std::vector<Look<SceneObject>> AwardBtn;

  // --- Its look: UILevel.cpp ---
  void IsShowPassLevelAward();
  void HidePassAwardObj();
  void SetStarPic(int num);  // that star has landed

  // --- The way in: UILevelClick.cpp ---
  void LevelClick(bool autoClick = false, bool fromPassFlowQueue = false);
  void OpenLevelWin();

  // --- After a win: UILevelPass.cpp ---
  void TryStartMovePersonForPassFlow();
  void BreakOffPass();

 protected:
  void Created() override;
  void Started() override;

 private:
  void ShowCurrent();
  void ShowOpened();
  void ShowLocked();
  void ShowStars(int count);
  void CelebrateStars();
  void AddEvilBtn();
  bool IsDifficult() const;
  Steps GuideShow();
  Steps ShowSeasonGet();

  void ShowWhatItBrings();
  Steps WaitShowGuide(bool curGuide);
  static void OpenGuide(Ref<SceneObject> canvas);

  Steps MovePerson(bool IsOpenHardLevel);
  Steps OpenNext(Ref<UILevel> next);
  Steps Jump(engine::Vec3 to);
  Steps PassFlowMapReturnTailAfterReplayVfx();
  Steps PassFlowMapReturnTail();
  Steps ShowStarEffectCoroutineWrapper(int star);
  Steps ShowStarEffect(int star);
  Steps PassGoldVfxOnlyCoroutineWrapper();
  Steps MovePersonToNextMap();
  Steps ShowEventGains();
  Steps ShowWinStreak();
  Steps StarsLanded();

  float moveSpeed = 0.5f;  // seconds of the jump
  std::shared_ptr<Level> CurLevelInfo;
  Ref<SceneObject> PassAwardObj, openLevelEffect;
  Ref<SceneObject> waitCloseWin;  // comes before the level's window
  Running _walkOff;

 public:
  // --- Neither the game nor a tool calls these ---
  void ChallengeLevelAwardClick();
};
