#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/ui/Build.h"
#include "shop/rewards/Rewards.h"

class LocalizationText;

std::string PictureOf(const Good& good);    // its sprite
std::string CountTextOf(const Good& good);  // "500", "x2", "2H", "30min"

struct CellLook {
  bool showBg = false;      // a glow behind the picture
  bool showEffect = false;  // sparkles around it
  bool plainCount = false;  // as on the shop's cards: "3", "2 h"
};

// One item of a reward: its picture and how many. It only shows; Rewards grants.
class StarAwardItemControl : public Component {
 public:
  static constexpr engine::Vec2 kSize{200, 230};

  int itemId = 0;
  int itemNum = 0;

  Look<engine::Image> icon;
  Look<engine::Text> num;
  Look<SceneObject> bg, effect;
  Look<SceneObject> endless;  // marks what is unlimited for a time
  Look<SceneObject> TuoWei;   // its trail in flight
  Look<LocalizationText> PuzzleName;
  Look<SceneObject> IsNewObj, IsRepeatObj;

  Good GetGood() const { return Good::Of(itemId, itemNum); }
  void SetInfo(const Good& good, CellLook look = {});
  void SetInfoX(const Good& good, CellLook look = {});  // coins, too, are counted with an "x"
  void UpdateNumText();                                 // `itemNum` has changed, and the count swells
  void SetGray(bool gray);

 private:
  void ShowCard(const Good& good);
};

// An empty cell, scaled to that width.
StarAwardItemControl& AddRewardCell(const engine::ui::Parent& parent, engine::Vec2 at = {},
                                    float width = StarAwardItemControl::kSize.x);

// All items of a reward, as large as its area allows, in as many lines as that takes.
//   AddRewardRow(panel, "Reward", {.size = {700, 230}}).Show(Rewards::Read("9#100:0#1"));
class RewardRow : public Component {
 public:
  float widest = StarAwardItemControl::kSize.x;  // of a cell
  CellLook look;
  std::vector<Ref<StarAwardItemControl>> cells;

  void Show(const Goods& goods);
};

RewardRow& AddRewardRow(const engine::ui::Parent& parent, std::string_view name,
                        const engine::ui::Place& place, float widest = StarAwardItemControl::kSize.x);
