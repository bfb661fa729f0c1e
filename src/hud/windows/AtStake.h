#pragma once

#include "engine/Engine.h"

class AnimatedButton;
class LocalizationText;
namespace engine {
class Image;
class Text;
namespace ui {
struct Parent;
struct Place;
}  // namespace ui
}  // namespace engine

// What the player would lose with this level: a life, a win streak, the place in a race, a balloon. A window
// that can end a level shows it. Where it is more than the life, the first attempt to leave only asks.
class AtStake : public Component {
 public:
  Look<SceneObject> LifeObj, WinBuffObj, VolcanObj;
  Look<SceneObject> PrizeObj;  // what the level pays at its end: a boss's gift, or the coins of a coin level
  Look<engine::Image> LifePic, WinBuffPic, PrizePic;
  Look<engine::Text> WinBuffText, VolcanText, PrizeText;
  Look<LocalizationText> InfoText;
  Look<Animator> winbuffAni;
  Look<SceneObject> otherwise;  // shown in its place when there is nothing
  Ref<AnimatedButton> wayOut;   // the button that leaves: it is the one that asks
  bool byClosing = false;       // the game itself: that ends no volcano race, and no voyage

  bool Warn();             // true: the level isn't left yet
  bool BossWarns() const;  // with a card of his own, at the top of the screen

  static bool IsAnything(bool byClosing);

  // Levels of the pirate king and of the snail race are left for the map; there is no second try.
  static bool IsChallenge();
  static void LoseChallenge();
  static void CountLostChallenge();  // without leaving it yet
  static void LeaveForMap();
  static bool GiveUp();  // any other level; true: an advert follows, and EVENT_CLOSE_SHOWADS2 after it

  enum class Choice { GoesOn, Hesitates, GivesUp };
  static void TellBoss(Choice choice);  // of a win streak, if this is his level

 protected:
  void Created() override;
  void Activated() override;
  void Deactivated() override;

 private:
  void AskAgain();
  void Arrange();
  void ShowChallenge();

  bool _warned = false;
};

AtStake& AddAtStake(const engine::ui::Parent& panel, const engine::ui::Place& place);
