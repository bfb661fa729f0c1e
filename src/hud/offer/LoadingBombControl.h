#pragma once

#include <optional>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "play/LevelPause.h"

namespace engine {
class Text;
}

// A countdown bomb has gone off: for coins or a video it is cleared away and the level goes on. It holds the
// level until the player has decided. No level of the catalogue asks this; their bombs turn into crates.
class LoadingBombControl : public Subscriber<> {
 public:
  LoadingBombControl();

  int cost = 80;  // in coins
  Look<engine::Text> BuyCostText;
  Look<SceneObject> WatchVideoAd;

  void BuyClick();
  void PlayVideoAdClick();
  void AdServiceVideoBack();
  void CloseWin();  // gives up
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Created() override;

 private:
  void ShowOffer();
  void Defuse();
  void Lose();

  std::optional<LevelPause> _pause;
  bool _decided = false;       // no further press counts
  bool _awaitsAdvert = false;  // given up: it goes when the advert is over
};
