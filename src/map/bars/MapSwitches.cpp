#include "map/bars/MapSwitches.h"

#include <algorithm>

#include "core/bus/EventNameConfig.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/fishing/GeocachingData.h"
#include "services/adverts/MyAdRotator.h"
#include "shop/lives/Lives.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using E = EventNameConfig;

// --- Offers ---

ab_s5_ab_endless::ab_s5_ab_endless() : MapSwitch({E::EVENT_EndLessOpen}) {}

void ab_s5_ab_endless::Created() {
  Every(WaitAnimationInterval, [this] { WaitAnimation->Play("idel"); });
}

void ab_s5_ab_endless::Show() {
  A_Version->SetActive(Configure::instance()->s5_ab_endless > 0 && GameData::instance()->CheckInternet());
}

namespace {

bool VideosAreOffered() {
  return GameData::instance()->openedLevel >= Configure::instance()->gift_level &&
         !Configure::IsRussiaWithNoAds();
}

}  // namespace

VideoOfferSwitch::VideoOfferSwitch(int Configure::* value)
    : MapSwitch({E::EVENT_COMMON_BYVIDEO, E::EVENT_ANOTHER_DAY}), _value(value) {}
ab_s5_ab_freegift_justgold::ab_s5_ab_freegift_justgold()
    : VideoOfferSwitch(&Configure::s5_ab_freegift_justgold) {}
ab_s5_ab_luckyspin2::ab_s5_ab_luckyspin2() : VideoOfferSwitch(&Configure::s5_ab_luckyspin2) {}

void VideoOfferSwitch::Show() {
  BaseVersion->SetActive(*Configure::instance().*_value == 0 && VideosAreOffered());
  ShowSecond();
}

void VideoOfferSwitch::ShowSecond() {
  const Configure& settings = *Configure::instance();
  A_Version->SetActive(settings.*_value == 1 && settings.CurFreeGoldTimes() < settings.FreeGoldMaxTimes &&
                       VideosAreOffered());
}

void VideoOfferSwitch::EventProcess(std::string_view cmd, const Value& p) {
  if (cmd == E::EVENT_ANOTHER_DAY || p.Text() == "FreeGift") ShowSecond();
}

ab_s5_ab_insert_buyremove::ab_s5_ab_insert_buyremove() : MapSwitch({E::EVENT_REMOVE_ADS}) {}

void ab_s5_ab_insert_buyremove::Started() {
  Every(1, [this] { Show(); });  // adverts take their time to load
}

void ab_s5_ab_insert_buyremove::Show() {
  const Configure& settings = *Configure::instance();
  A_Version->SetActive(settings.s5_ab_insert_buyremove == 1 && MyAdRotator::HasAnyToRemove() &&
                       GameData::instance()->openedLevel >= settings.RemoveAdsOpenLevel);
}

void ab_s5_ab_gpshow::Show() {
  const bool plain = Configure::instance()->s5_ab_gpshow == 0;
  BaseVersion->SetActive(plain);
  A_Version->SetActive(!plain);
  coins->text = std::to_string(GameData::instance()->goldenPigCoin);
}

// --- Events ---

ab_s5_ab_open_fishing::ab_s5_ab_open_fishing()
    : MapSwitch({E::EVENT_FISHING_BUTTON_UPDATE, E::EVENT_VOLCANO_BUTTON_UPDATE, E::EVENT_ANOTHER_DAY}) {}

void ab_s5_ab_open_fishing::Show() {
  constexpr int kAllRoundsOver = 5;
  ShowFishing();
  ShowVolcano();
  const std::shared_ptr<GeocachingData> contest = Configure::instance()->geocachingData;
  if (!contest) return;
  if (contest->geocaching_Now_Num == kAllRoundsOver) A_Version->SetActive(false);
  if (contest->geocaching_Now_Num < kAllRoundsOver && contest->IsFinished())
    EventSystem::PushEvent(E::EVENT_GEOCACHING_SECONDSTART);
}

void ab_s5_ab_open_fishing::ShowFishing() {
  constexpr int kFishing = 2001;
  const Configure& settings = *Configure::instance();
  const std::shared_ptr<GeocachingData> contest = settings.geocachingData;
  A_Version->SetActive(settings.s5_ab_open_fishing2 == 1 && GameData::instance()->ActivityIsOpen(kFishing) &&
                       contest && contest->LevelNum() < contest->GetCount() - 1);
}

void ab_s5_ab_open_fishing::ShowVolcano() {
  constexpr int kVolcano = 2002;
  VolcanoBtn->SetActive(Configure::instance()->s5_ab_open_volcano == 1 &&
                        GameData::instance()->ActivityIsOpen(kVolcano));
}

void ab_s5_ab_open_fishing::EventProcess(std::string_view cmd, const Value&) {
  if (cmd == E::EVENT_VOLCANO_BUTTON_UPDATE) return ShowVolcano();
  ShowFishing();
}

ab_s5_ab_winbuff_ten::ab_s5_ab_winbuff_ten() : MapSwitch({E::EVENT_WINBUFF_TEN_BUTTON_UPDATE}) {}

// A win that the button has yet to show doesn't count.
void ab_s5_ab_winbuff_ten::Show() {
  const GameData& player = *GameData::instance();
  const int shown = player.winbuffCoin - (player.winbuffAdd ? 1 : 0);
  TenEffect->SetActive(Configure::instance()->s5_ab_winbuff_ten == 1 && shown > 9);
}

// --- Before a level ---

void ab_s5_level_playad::Show() {
  constexpr int kLastLevel = 50;
  const int form =
      GameData::instance()->openedLevel <= kLastLevel ? Configure::instance()->s5_level_playad : 0;
  A_Version->SetActive(form == 1);
  B_Version->SetActive(form == 2);
  BaseVersion->SetActive(form != 1 && form != 2);
  for (const Look<SceneObject>& heart : InfiniteLifeObj) heart->SetActive(Lives::IsUnlimited());
  for (const Look<engine::Image>& picture : WinBuffPic) ShowWinStreak(*picture, WinBuffRes);
}

void ShowWinStreak(engine::Image& picture, const std::array<std::string, 3>& steps) {
  GameData& player = *GameData::instance();
  const bool shown = player.IsWinbuffCanShow() && player.IsActivityOpen("winbuff");
  picture.SetEnabled(shown);
  if (shown) picture.sprite = steps.at(static_cast<std::size_t>(std::clamp(player.winbuffCoin, 1, 3) - 1));
}
