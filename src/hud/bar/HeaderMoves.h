#pragma once

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"

namespace engine {
class Text;
}

// Counts the moves that are left. A level that counts seconds has no such counter.
class HeaderMoves : public Subscriber<> {
 public:
  HeaderMoves();

  static inline Current<HeaderMoves> current;

  int MoveCount = 0;
  int GetMovesLeft() const { return MoveCount; }
  void OnMove(bool showEffect);  // the player has made a move, so obstacles make theirs
  void ShowMoves(int newMoves);
  // `WithAction` shows how `addMoves` come on top of `newMoves`; without it `newMoves` are shown at once.
  void SetMoves(int newMoves, int addMoves, bool WithAction);
  void CalmDown();  // the level is won: no alarm about few moves any more, and no help
  void AddMovesByJewel(int addMoves);
  void PlayDragonAni() const;

  // Once a level, the player may watch a video for some help.
  bool isShowedAdGift = false;
  Look<SceneObject> AdGift;
  void QuestAdGiftView();
  void HideAdGift();
  void ShowAdGiftViewBack();
  void EventProcess(std::string_view cmd, const Value& p) override;

  float MovesAddWaitTime = 2.5f;   // seconds before the moves of a booster are counted up
  Look<engine::Text> MovesNumber;  // the shots at the end of a level start from this number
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
  Steps OfferAdGiftAgain();
  void TellFirstMoves() const;
  void OfferAdGift();
  void ShowNumber(int number);
  void PlayClip(bool fewMoves);
};
