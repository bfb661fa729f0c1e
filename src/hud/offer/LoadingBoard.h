#pragma once

#include <array>
#include <string>
#include <string_view>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"

namespace engine {
class Image;
class Text;
class UiRect;
}  // namespace engine

class AtStake;
class FruitCounter;
class PayShowControl;

// Out of moves: how little is still missing, and ways to go on. It holds the level until the player has
// decided; the level's mode then tells the answer.
class LoadingBoard : public Subscriber<> {
 public:
  LoadingBoard();

  int cost = 80;      // of going on, in coins
  std::string items;  // what that brings
  bool EnableSounds = true;

  // --- Its parts ---
  static constexpr int kObjectives = 6;
  std::array<Ref<FruitCounter>, kObjectives> objectives;  // four of the board, fruit, puzzle
  std::array<Look<engine::Image>, 3> BuymoveItem;         // the offer
  Look<SceneObject> FreeObj, noFreeObj;                   // on the button that goes on: one of the two
  Look<engine::Image> priceIcon, purseIcon;
  Look<engine::Text> BuyCostText, GoldText;
  Look<SceneObject> purse, WatchVideoAd;
  Ref<AtStake> stake;
  Ref<engine::UiRect> panel, content;
  Ref<PayShowControl> offers;  // below the panel, if there are any

  void SetBoard(int board);
  void Continue();  // the golden button: for coins, for a booster of the player's, or for nothing
  void AddExtraMovesClick();
  void FirstHintFiveMoveButtonClick();
  void PlayVideoAdClick();
  void AdServiceVideoBack();
  void CloseWin();  // gives up
  void CheckPassLevel();
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Created() override;
  void Activated() override;

 private:
  enum class Price { Nothing, Booster, Coins };

  void ReadOffer();
  void ShowObjectives();
  void ShowPrice();
  void Fit();
  void MakeRoomForBoss();
  bool Decide();
  void GoOn();
  Steps Deliver(std::string offer);
  Steps AskForVideo();
  Steps Leave();
  void GiveUp();

  Running _asking;  // for a video
  Price _price = Price::Nothing;
  float _bossCard = 0;         // how far the panel has made room for it, up to 1
  bool _decided = false;       // no further press counts
  bool _awaitsAdvert = false;  // given up: it goes when the advert is over

 public:
  // --- Neither the game nor a tool calls these ---
  void FadeOut();
};
