#include "core/util/TimeUtil.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "engine/scene/Templates.h"
#include "map/MapWindows.h"
#include "map/Templates.h"
#include "state/config/Configure.h"

namespace {

// Like the real one, it comes by itself once a day.
void BuildComingDailyRewards(SceneObject& window) {
  BuildPlaceholderWindow(window);
  engine::store().SetText(Configure::string_seven_day_date, TimeUtil::GetGameTime().Text("Md"));
}

}  // namespace

void AddComingMapWindows(engine::Templates& templates) {
  using namespace MapWindows;
  using C = Configure;
  if (!templates.Has(kDailyRewards)) templates.Add(std::string(kDailyRewards), BuildComingDailyRewards);
  for (const std::string_view path :
       {// Shops and offers.
        kFreeGift, kLuckySpin, kLuckySpinNew, kGoldCoinTip, C::FreeGiftGold(), C::Shop3(), C::Shop6(),
        // Events.
        kCollect, C::CollectActivity(), C::CollectActivityWindow(), C::VolcanoTip(), C::VolcanoMatching(),
        C::PirateKing(), C::SnailRacingPopup(), C::GoldenPig(), C::WinBuff_1(), C::Geocaching(),
        C::DailyTasksPopup()}) {
    if (!templates.Has(path)) templates.Add(std::string(path), BuildPlaceholderWindow);
  }
}
