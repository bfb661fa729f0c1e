#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/ui/Build.h"
#include "shop/rewards/Rewards.h"

class LocalizationText;

std::string PictureOf(const Good& good);    // the path of its sprite
std::string CountTextOf(const Good& good);  // such as "500", "x2", "2H" or "30min"

struct CellLook {
  bool showBg = false;      // a glow behind the picture
  bool showEffect = false;  // sparkles around it
  bool plainCount = false;  // written as on the cards of the shop: "3", "2 h"
};

// Shows one item of a reward: its picture, and how many there are. `Rewards` is what gives it to the player.
class StarAwardItemControl : public Component {
 public:
  static constexpr engine::Vec2 kSize{200, 230};

  int itemId = 0;
  int itemNum = 0;

  Look<engine::Image> icon;
  Look<engine::Text> num;
  Look<SceneObject> bg, effect;
  Look<SceneObject> endless;  // marks an item that is unlimited for a time
  Look<SceneObject> TuoWei;   // the trail of the item while it flies
  Look<LocalizationText> PuzzleName;
  Look<SceneObject> IsNewObj, IsRepeatObj;
  Look<SceneObject> TwiceObj;

  Good GetGood() const { return Good::Of(itemId, itemNum); }
  void SetInfo(const Good& good, CellLook look = {});
  void SetInfoX(const Good& good, CellLook look = {});  // writes an "x" before the number of coins, too
  void UpdateNumText();                                 // shows a changed `itemNum`, with a swelling number
  void SetGray(bool gray);

 private:
  void ShowCard(const Good& good);
};

// Adds an empty cell, scaled to that width.
StarAwardItemControl& AddRewardCell(const engine::ui::Parent& parent, engine::Vec2 at = {},
                                    float width = StarAwardItemControl::kSize.x);

// Shows all items of a reward, as large as its area allows, in as many lines as that takes.
//   AddRewardRow(panel, "Reward", {.size = {700, 230}}).Show(Rewards::Read("9#100:0#1"));
class RewardRow : public Component {
 public:
  float widest = StarAwardItemControl::kSize.x;  // the greatest width of a cell
  CellLook look;
  std::vector<Ref<StarAwardItemControl>> cells;

  void Show(const Goods& goods);
  void OfferTwice(bool offered);  // marks what a video would double
};

RewardRow& AddRewardRow(const engine::ui::Parent& parent, std::string_view name,
                        const engine::ui::Place& place, float widest = StarAwardItemControl::kSize.x);
