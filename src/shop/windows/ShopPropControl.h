#pragma once

#include <array>
#include <optional>

#include "core/bus/Subscriber.h"
#include "engine/ui/Build.h"
#include "play/LevelPause.h"

class LocalizationText;

// Sells one booster for coins, in three sizes. A running level waits meanwhile.
class ShopPropControl : public Component {
 public:
  struct Tier {
    int itemNum = 0, itemMoney = 0;
    Look<engine::Image> DiscountView;
    Look<engine::Text> DiscountText, BuyNumText, NeedMoneyText;
  };

  int itemId = -1;
  std::array<Tier, 3> tiers;
  std::vector<Look<engine::Image>> ItemIcons;
  Look<LocalizationText> ItemName, ItemInfoText;

  void UpdateItemIcon(int index);  // which booster
  void BuyOne() { BuyCheck(tiers[0]); }
  void BuyThree() { BuyCheck(tiers[1]); }
  void BuyNine() { BuyCheck(tiers[2]); }

 protected:
  void Activated() override;
  void Deactivated() override;

 private:
  void BuyCheck(const Tier& tier);
  void SendConsumeGold(int needGold) const;

  std::optional<LevelPause> _pause;
};

void BuildShopProp(SceneObject& window);
