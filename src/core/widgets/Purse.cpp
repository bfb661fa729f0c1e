#include "core/widgets/Purse.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/base/Text.h"
#include "engine/draw/Visual.h"
#include "engine/scene/WorldValue.h"
#include "engine/ui/Text.h"
#include "state/save/GameData.h"
#include "state/save/Incoming.h"

using EnumAll::ITEM_ID;

namespace {

const engine::WorldValue<std::vector<Ref<Purse>>> purses;  // the newest last

// What it is on is seen through all windows.
class Lifted : public engine::Surrounding {
 public:
  void Enter(engine::DrawScope& scope) const override {
    constexpr int kInFrontOfWindows = -9;
    scope.clip.reset();
    scope.tint.a = 1;
    scope.group = {.layer = engine::SortingLayer::UILayer, .order = kInFrontOfWindows, .canvas = true};
  }

 protected:
  void Deactivated() override { Remove(); }  // its time would not run on
};

}  // namespace

Ref<Purse> Purse::InFront() {
  for (auto purse = purses->rbegin(); purse != purses->rend(); ++purse) {
    if (*purse && (*purse)->Object().ActiveInScene() && (*purse)->_item == ITEM_ID::Gold) return *purse;
  }
  return nullptr;
}

void Purse::Activated() {
  std::erase_if(purses.get(), [this](const Ref<Purse>& purse) { return !purse || purse == this; });
  purses->emplace_back(*this);
  Count(_item);
}

void Purse::Count(ITEM_ID item) {
  _item = item;
  _owned = Owned();
  Show(Arrived());
}

Ref<SceneObject> Purse::Coin() const { return Object().Parent()->Child("Coin"); }

void Purse::StandOut(double seconds) {
  Lifted& lifted = Object().Parent()->Add<Lifted>();
  lifted.After(seconds, [&lifted] { lifted.Remove(); });
}

int Purse::Owned() const {
  GameData& player = *GameData::instance();
  if (_item == ITEM_ID::Gold) return player.playerCoin;
  return _item == ITEM_ID::festival_collect ? player.GetFestivalCollect() : player.GetItemNum(_item);
}

int Purse::Arrived() const { return std::max(0, Owned() - Incoming::Of(_item)); }

// The more is missing, the faster it counts.
void Purse::LateUpdate() {
  constexpr int kPace = 6;
  const int arrived = Arrived();
  const int before = std::exchange(_owned, Owned());
  if (_owned < before || arrived < _shown) return Show(arrived);
  if (_shown < arrived) Show(_shown + (arrived - _shown + kPace - 1) / kPace);
}

void Purse::Show(int number) {
  _shown = number;
  Get<engine::Text>()->text = engine::Grouped(number);
}
