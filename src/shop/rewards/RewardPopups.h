#pragma once

#include <deque>
#include <functional>
#include <string_view>

#include "core/SceneSingleton.h"
#include "shop/rewards/GiftControl.h"
#include "shop/rewards/NewGiftControl.h"

// Lets rewards come up one after the other, as soon as there is a scene to show them in.
class RewardPopups : public SceneSingleton<RewardPopups> {
 public:
  // A claim: owed from this moment, shown in the newer popup at its turn, granted when it is taken.
  static void Give(std::string_view reward, EnumAll::OutputType source, NewGiftOptions options = {});
  // Likewise in the older popup, which grants it as it comes up. The title is a key.
  static void GiveInBox(GiftControl::Info claim, std::string_view title = {});
  // What the player has already, in the older popup. The title is a key.
  static void Show(Goods goods, std::string_view title = {});
  static void Queue(std::function<void()> open);         // any other way to open a reward popup
  static void ShowOwed(int id, NewGiftOptions options);  // of OwedRewards; nothing if it is taken by its turn
  static void ShowOwed();                                // what an earlier run or scene left untaken

  static bool IsOpen();
  static bool IsBusy();  // one is open or waits for its turn

  // At once and empty: fill it in the same frame.
  static Ref<GiftControl> OpenGift(std::string_view canvas = "CanvasH");
  static Ref<NewGiftControl> OpenNewGift(std::string_view canvas = "CanvasH");

 private:
  Steps TakeTurns();

  std::deque<std::function<void()>> _waiting;
  Running _turns;
};
