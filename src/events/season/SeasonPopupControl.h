#pragma once

#include <string_view>
#include <vector>

#include "core/bus/Subscriber.h"
#include "core/tables/Tier.h"
#include "engine/Engine.h"

class SeasonItem;
namespace engine {
class ScrollView;
class Slider;
class Templates;
class Text;
}  // namespace engine

inline constexpr std::string_view kSeasonHelp = "UI/LevelMap/AwardDaily/SeasonHelp";

// The season's window: its tiers from the top down, with a free reward on the left of each and one for the
// pass on its right.
class SeasonPopupControl : public Subscriber<> {
 public:
  static constexpr float kRowHeight = 215;

  struct TierRow {
    Tier tier;
    Ref<SceneObject> object;
    Ref<SeasonItem> ItemCommon, ItemVip;
    Look<SceneObject> reached;
  };

  SeasonPopupControl();

  std::vector<TierRow> ItemList;
  Look<engine::ScrollView> view;
  Look<engine::Slider> Bar;
  Look<engine::Text> BarText, LevelText;
  Look<SceneObject> BuyBtn, BuyGrayBtn;
  Look<SceneObject> LockEffect;  // lies on the first tier that isn't reached
  Look<SceneObject> LockWin;     // takes all taps while the window climbs
  Look<SceneObject> TrailsEffect;

  void BuyClick();
  void HelpClick();
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override;

 private:
  int LevelAt(int points) const;  // the number of tiers that they reach
  int FirstRowThatGives() const;  // past the last if none does
  void UpdateItem();
  void ShowRows(int points);
  float ShowProgress(int points);  // gives the share that the bar is to have
  Steps AddNumShow();
  Steps AddBarEffect(float share);

  int CurNum = 0;  // the points that are shown
};

void AddSeasonTemplates(engine::Templates& templates);
