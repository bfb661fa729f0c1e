#pragma once

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"

// Sells the season's pass.
class SeasonBuyControl : public Subscriber<> {
 public:
  SeasonBuyControl();

  int ActId = 0;
  Look<SceneObject> OpenObj, VipObj, AddMoveObj;

  void ShowOpenBtn(int type);  // 0: it leads on to the season's window; 1: it offers the pass
  void ShowAddMove();          // a level that is out of moves goes on with the pass
  void BuyClick();
  void OpenSeason();
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override;
};
