#pragma once

#include <string_view>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "engine/scene/WorldValue.h"
#include "engine/ui/TouchHandlers.h"
#include "shop/rewards/Rewards.h"

struct SideButton;
namespace engine {
class Templates;
class Text;
}  // namespace engine

// While it runs, jewels carry lanterns, which buy goods at its market.
struct Festival {
  static constexpr int kLogItem = 42;  // lanterns, as the log server knows them
  static constexpr std::string_view kVideoTag = "AddCollectItem";
  static constexpr std::string_view kEndWindow = "UI/LevelMap/AwardDaily/CollectActivityWindow2";

  static inline engine::WorldValue<int> brought{0};  // by a won level; the map has yet to show them

  static void AddFromLevel(int lanterns);
  static void AdServiceVideoBack();  // its video was watched, whichever window is open by now
};

// The festival's button on the map. It opens and closes the festival, and shows what a level brought.
class CollectCommonControl : public Subscriber<> {
 public:
  CollectCommonControl();

  Look<SceneObject> CollectBtn, VideoObj, AddEffect;
  Look<engine::Text> AddNumText;
  Look<Animator> Action2;

  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Created() override;
  void Started() override;

 private:
  void Refresh();
  Steps ShowGain(int lanterns);
};

// The last window of a festival: what is left of the lanterns has become coins.
class CollectActivityWindow2 : public Component, public engine::BackHandler {
 public:
  Good addGold;
  Look<engine::Text> festivalCollectText, goldText;

  void SetInfo(int lanterns, const Good& coins);
  void CloseFun();
  bool OnBack() override {
    CloseFun();
    return true;
  }
};

// The lanterns of a won level in its result window. A video doubles them.
class CollectCoinBar : public Subscriber<> {
 public:
  CollectCoinBar();

  Look<SceneObject> VideoBtn;
  Look<engine::Text> Num;

  void ClickVideo();
  void EventProcess(std::string_view cmd, const Value& p) override;

 private:
  Steps OfferAgain();
  Steps AddEffect(int from, int to);

  bool _asked = false;  // other videos end with the same event
  bool JuseOne = false;
};

void AddFestivalButton(SceneObject& column, const SideButton& button);
Ref<SceneObject> AddCollectCoinBar(SceneObject& resultWindow);  // none if the level has brought none
void AddCollectTemplates(engine::Templates& templates);
