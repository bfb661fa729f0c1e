#pragma once

#include <optional>
#include <vector>

#include "core/bus/Subscriber.h"
#include "core/tables/Tier.h"
#include "engine/Engine.h"
#include "engine/scene/WorldValue.h"

namespace engine {
class Image;
class ScrollView;
class Text;
}  // namespace engine

// A rung of the ladder: what it needs, what it gives, and the button that takes that.
class CollectItemControl : public Component {
 public:
  std::optional<Tier> tier;
  Look<SceneObject> OpenBtn, CloseBtn, IsGetBtn;
  Look<SceneObject> NotAchievedObj, CurAchievedObj, AchievedObj;
  Look<engine::Text> NeedNumText;
  Look<engine::Image> Bar;  // the way up to it from the rung below

  bool CanGet() const { return tier->IsReached() && !tier->IsClaimed(); }
  void Init(int lower);  // what the rung below needs
  void GetGift();

 private:
  void GetAwardQuest();
  void ShowCurIcon(int state);  // 0 far, 1 next, 2 reached
  void ShowButtons();
};

// The ladder of milestones of a collecting event. It is climbed from below.
class CollectPopupControl : public Subscriber<> {
 public:
  static constexpr float kRungHeight = 250;
  static inline engine::WorldValue<int> index_true{0};  // the last tier that can be claimed

  CollectPopupControl();

  std::vector<Ref<CollectItemControl>> ItemList;
  Look<engine::ScrollView> view;
  int activityId = 0;

  void LeaveWhenClimbed();

  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override;
  void Deactivated() override;

 private:
  void ScrollTo(int position);
  Steps OpenWinAni();
  Steps CloseWinAni();
};

void BuildCollectPopup(SceneObject& window);
