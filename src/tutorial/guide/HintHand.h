#pragma once

#include <string>
#include <vector>

#include "board/Match.h"
#include "engine/Engine.h"

// Shows a possible move: its pieces stir, and in a lesson a hand draws the way. As an arrow it points at
// anything.
class HintHand : public Component {
 public:
  static inline Current<HintHand> current;
  static SceneObject& Make();  // hidden

  Look<Animator> anim;
  Look<SceneObject> HandSprite, ArrowSprite;
  std::string ArrowHandSprite = "tutorial/pointer";  // in place of the arrow, where a tap is asked for

  void ShowHint(const Match& hint, bool AutoHide, bool HideHand, bool loop);
  Steps LoopShowHint(Match hint, bool AutoHide, bool HideHand, float time);
  void ShowArrow(bool isShow, bool HideHand);  // the arrow, or else the hand
  void ShowTap(float localtion_x, float localtion_y, float rotation,
               bool changePic);  // unturned it points up

 protected:
  void Created() override;
  void Deactivated() override;

 private:
  void Stir(const Match& hint);
  void Draw(engine::Vec3 from, engine::Vec3 to);

  std::vector<Ref<Jewel>> _shown;

 public:
  // --- Neither the game nor a tool calls these ---
  void ShowHand(float localtion_x, float localtion_y);
  void StopLoopShowHint() { Stop("LoopShowHint"); }
};
