#pragma once

#include <string>

#include "core/bus/Subscriber.h"
#include "engine/ui/Build.h"

// Small windows that sell one fixed pack. They only start the purchase, and close when they hear of it.

// On offer for three days at a time, until it is bought.
class LimitedTimeGiftControl : public Subscriber<> {
 public:
  static constexpr std::string_view kReward = "9#800:0#2:1#2:2#2:3#2:6#2:7#2:11#2";

  LimitedTimeGiftControl();

  Look<engine::Text> TimeText;

  void BuyButtonClick();
  void SetNextFreeTime();
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override;
};

// A holiday's pack, or two packs side by side; each is sold once in a version of the game.
class ThanksGivingGiftControl : public Subscriber<> {
 public:
  ThanksGivingGiftControl();

  std::string GiftDB, GiftDB2;
  bool IsThanksGiving = false, IsHalloween = false, IsHappyNewYear = false, IsCommon = false;
  Look<SceneObject> buyButton_First, buyButton_Second, Purchased_first, Purchased_second;

  void BuyButtonClick(int ID);  // 1 and 2: of the two packs; 0: the single one
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override { GiftIsBuy_Which(); }

 private:
  void GiftIsBuy_Which();

 public:
  // --- Neither the game nor a tool calls these ---
  void GoToSystemHead();
};

class WorldCupGiftControl : public Subscriber<> {
 public:
  WorldCupGiftControl();

  std::string GiftDB;

  void BuyButtonClick();
  void EventProcess(std::string_view cmd, const Value& p) override;
};

// Sells the end of the adverts.
class AbsTip : public Subscriber<> {
 public:
  AbsTip();

  void BuyBtn();
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Destroyed() override;
};

void BuildLimitedTimeGift(SceneObject& window);
void BuildThanksGivingGift(SceneObject& window);
void BuildThanksGivingGift2(SceneObject& window);
void BuildWorldCupGift(SceneObject& window);
void BuildAbsTip(SceneObject& window);
