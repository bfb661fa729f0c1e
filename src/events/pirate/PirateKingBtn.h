#pragma once

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "engine/ui/Build.h"

// The way from the map to the pirate king's bay, for as long as he is there.
class PirateKingBtn : public Subscriber<> {
 public:
  PirateKingBtn();
  static void AddTo(SceneObject& column);
  static bool IsOpen();

  void PlayOpenAni() { face->Play("PirateKingBtnOpen"); }
  void PirateKingClick();
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override;

 private:
  void Init();

  Look<SceneObject> button, ComingSoon, dot;
  Look<Animator> face;
};
