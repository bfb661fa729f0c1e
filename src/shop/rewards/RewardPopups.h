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
  // The player has earned a reward. It is owed from this moment (see OwedRewards), shown in the newer popup
  // at its turn, and granted when the player takes it.
  static void Give(std::string_view reward, EnumAll::OutputType source, NewGiftOptions options = {});
  // Owes a reward, too, but shows it in the older popup, which grants it as it comes up. The title is a key.
  static void GiveInBox(GiftControl::Info claim, std::string_view title = {});
  // Shows in the older popup what the player has already got. The title is a key.
  static void Show(Goods goods, std::string_view title = {});
  static void Queue(std::function<void()> open);  // calls `open` when it is the turn of the next popup
  // Shows the owed reward of that id, unless it has been taken before its turn.
  static void ShowOwed(int id, NewGiftOptions options);
  static void ShowOwed();  // shows all rewards that an earlier run or scene left untaken

  static bool IsOpen();
  static bool IsBusy();   // true while a popup is open or waits for its turn
  static bool AnyWait();  // for their turn

  // These open an empty popup at once, which the caller has to fill in the same frame.
  static Ref<GiftControl> OpenGift(std::string_view canvas = "CanvasH");
  static Ref<NewGiftControl> OpenNewGift(std::string_view canvas = "CanvasH");

 private:
  Steps TakeTurns();

  std::deque<std::function<void()>> _waiting;
  Running _turns;
};
