#pragma once

#include <optional>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"

class InfiniteScrollView;
class LocalizationText;
namespace engine {
class Templates;
class Text;
}  // namespace engine

// The window of the fishing contest. A stage is claimed when its video has ended; the hook only shows it.
class GeocachingTask : public Subscriber<> {
 public:
  static constexpr std::string_view kVideo = "GeocachingItem";
  static void PayVideo();  // in the frame of its reward, whether or not the window is still there

  GeocachingTask();

  Look<InfiniteScrollView> scrollView;
  Look<SceneObject> WatchBtn, ShopBtn;
  Look<SceneObject> AllBtn;            // in their place, when the round is finished
  Look<SceneObject> WatchBtnNowIcon;   // a video is at hand
  Look<SceneObject> WatchBtnLoadIcon;  // the angler rests,
  Look<engine::Text> WatchText_time;   // for so long
  Look<LocalizationText> Watch_text, AllGlod_text;
  Look<engine::Text> oldMoney, nowMoney, activityTime;
  Look<engine::Text> AllGlod;  // the coins of the whole round
  Look<SceneObject> MaskIcon;  // catches fingers while the hook moves

  void OnWatchBtn();
  void OnShopBtn();
  void WathcNow();
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override;
  void Destroyed() override;

 private:
  void SetNowAndOldMoney();
  void TimerText();
  Steps ShowPondOnce();
  Steps CastLine();
  Steps ReelIn(float ShowTime);
  void HandOver();

  std::optional<int> _owed;  // the catch that is on the hook
};

void AddFishingTemplates(engine::Templates& templates);
