#pragma once

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"

namespace engine {
class Text;
}

// The moves that are left. None on levels that count seconds.
class HeaderMoves : public Subscriber<> {
 public:
  HeaderMoves();

  static inline Current<HeaderMoves> current;

  int MoveCount = 0;
  int GetMovesLeft() const { return MoveCount; }
  void OnMove(bool showEffect);  // the player has made a move: obstacles take theirs
  void ShowMoves(int newMoves);
  void SetMoves(int newMoves, int addMoves, bool WithAction);  // with the action it adds, without it sets
  void CalmDown();  // the level is won: few moves are no alarm any more
  void AddMovesByJewel(int addMoves);
  void PlayDragonAni() const;

  // A video may bring some help, once a level.
  bool isShowedAdGift = false;
  Look<SceneObject> AdGift;
  void QuestAdGiftView();
  void HideAdGift();
  void ShowAdGiftViewBack();
  void EventProcess(std::string_view cmd, const Value& p) override;

  float MovesAddWaitTime = 2.5f;   // seconds before the moves of a booster are counted up
  Look<engine::Text> MovesNumber;  // shots start there at the end of a level
  Look<SceneObject> NormalBall, HardBall, EvilBall;
  Look<SceneObject> ShootingEffect;

 protected:
  void Created() override;
  void Activated() override;
  void Started() override;

 private:
  Steps PlayAni(int newMoves, int addMoves);
  Steps AddMoveEffect(int addMoves);
  Steps ShowAdGift();
  void TellFirstMoves() const;
  void OfferAdGift();
  void ShowNumber(int number);
  void PlayClip(bool fewMoves);
};
