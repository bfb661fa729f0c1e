#pragma once

#include "core/bus/Subscriber.h"
#include "engine/ui/Build.h"

class LocalizationText;
class RewardRow;

// The boss of a row of wins. A tap shows what beating it brings; whoever is about to give up sees that in
// grey.
class EvilTipsControl : public Subscriber<> {
 public:
  EvilTipsControl();

  Ref<RewardRow> AwardContainer;
  Ref<engine::Canvas> canvas;
  Look<SceneObject> TipsWindow, BossAwardButton;
  Look<engine::UiRect> card;  // with the award
  Look<Animator> anim, animEvil;
  Look<LocalizationText> TipsText;
  bool IsInLevelWin = false;  // it stands in the window of the result
  bool ShowTipsFlag = false;

  void InitItem(std::string_view awardStr);
  void ShowTips();
  bool IsWarning() const;        // until the card is folded again
  void IsLevelFail(int isShow);  // 0: play goes on, 1: about to give up, 2: given up, 3: won
  void ChangeLayer();
  void EventProcess(std::string_view, const Value& p) override { IsLevelFail(p.Int()); }

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  void Warn(bool warns);

  bool _held = false;  // by the warning or the win: taps change nothing
  bool _warned = false;
};

EvilTipsControl& AddEvilTips(const engine::ui::Parent& parent, const engine::ui::Place& place);
