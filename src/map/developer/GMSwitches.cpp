// The switches that a developer can set in place of the cloud.
#include "core/bus/EventSystem.h"
#include "map/developer/GMControl.h"
#include "map/road/MapScene.h"
#include "services/adverts/AdService.h"
#include "state/config/Configure.h"

namespace {

using C = Configure;

// The limit has a field of its own, so the switch must be copied into it: typing 8 makes both 8.
void SetMaxLife(C& settings) { settings.maxLife = settings.s5_ab_maxlife; }
// Override has already written the field, and the store too, when this runs, so InitABParam meets
// the new number in both.
void CountTurns(C& settings) { settings.InitABParam(); }
// Takes the settings only to fit Switch::then; the event is sent without the new number.
void ShowEndless(C&) { EventSystem::PushDelayEvent(EventNameConfig::EVENT_EndLessOpen); }

// Without a map scene there are no buttons to bring up to date, and the new number simply stays in
// Configure.
void ShowButtons(C&) {
  if (MapScene::instance) MapScene::instance->UpdateBtnShow();
}

// The streak needs both steps: the event for its listeners, and a direct call for the map's own
// buttons.
void ShowStreak(C& settings) {
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_WINBUFF_TEN_BUTTON_UPDATE);
  ShowButtons(settings);
}

// Acts only when the number just set is 1 and an advert service exists; any other number, 0
// included, leaves the banner's time alone.
void CountBannerAsCheap(C& settings) {
  if (settings.s5_ab_banner_quest == 1 && AdService::current) AdService::current->GM_SetBannerSucceedTime();
}

// A row gives, in order, the names of button, entry and display, the switch's name, its field,
// whether it is stored, and what to do afterwards. The window builds its controls from these rows,
// so a new switch needs only a row here and an int field in Configure. The name is both the label
// on the page and, after "string_", the key in the store, so changing it loses the stored number.
// A row with a follow-up must spell out the flag before it, even when that is true. Rows marked
// false change only the field in memory.
constexpr GMControl::Switch kSwitches[] = {
    {"OnClick_ADS_ENDLESS", "ABAdsEndlessText", "CurAdsEndlessText", "s5_ab_ads_endless",
     &C::s5_ab_ads_endless},
    {"OnClick_AB_AUTOSHOW", "ABCurAutoShowText", "CurAutoShowText", "s5_ab_autoshow", &C::s5_ab_autoshow},
    {"OnClick_AB_BANNER_QUEST", "ABBannerQuestText", "CurBannerQuestText", "s5_ab_banner_quest",
     &C::s5_ab_banner_quest, false, CountBannerAsCheap},
    {"OnClick_AB_DoubleCoin", "ABDoubleCoinText", "CurDoubleCoinText", "s5_ab_double_coin",
     &C::s5_ab_double_coin},
    {"OnCilck_AB_Dragon", "ABDragonText", "CurDragonText", "s5_ab_dragon", &C::s5_ab_dragon},
    {"OnClick_AB_ENDLESS", "ABEndlessText", "CurEndlessText", "s5_ab_endless", &C::s5_ab_endless, true,
     ShowEndless},
    {"OnCilck_AB_FlyTarget", "ABFlyTargetText", "CurFlytargetText", "s5_ab_flytarget", &C::s5_ab_flytarget},
    {"OnClick_AB_FREEGIFT", "ABFreeGiftText", "CurFreeGiftText", "s5_ab_freegift_justgold",
     &C::s5_ab_freegift_justgold},
    {"OnCilck_AB_GiftThird", "ABGiftThirdText", "CurGiftThirdText", "s5_ab_GiftThird", &C::s5_ab_GiftThird},
    {"OnClick_AB_GOLDCOIN_LEVEL", "ABGoldcoinLevelText", "CurGoldcoinLevelText", "s5_ab_goldcoin_level",
     &C::s5_ab_goldcoin_level, true, ShowButtons},
    {"OnClick_AB_GOLDENPIG_SHOW", "ABGoldenpigShowText", "CurGoldenpigShowText", "s5_ab_gpshow",
     &C::s5_ab_gpshow, false},
    {"OnClick_AB_REMOVE_ADS", "ABRemoveAdsText", "CurRemoveAdsText", "s5_ab_insert_buyremove",
     &C::s5_ab_insert_buyremove},
    {"OnClick_AB_INSERT_FREQUENCY", "ABInsertFrequencyText", "CurInsertFrequencyText",
     "s5_ab_insert_frequency", &C::s5_ab_insert_frequency},
    {"OnClick_AB_IVideo", "ABIVideoText", "CurIVideoText", "s5_ab_insert_video_pro",
     &C::s5_ab_insert_video_pro},
    {"OnCilck_AB_Jewel", "ABJewelText", "CurJewelText", "s5_ab_jewel", &C::s5_ab_jewel},
    {"OnClick_AB_Level", "ABLevelText", "CurABLevelText", "s5_ab_level", &C::s5_ab_level, false},
    {"OnClick_AB_LEVEL_ADGIFT", "ABLevelAdGiftText", "CurLevelAdGiftText", "s5_ab_level_adgift",
     &C::s5_ab_level_adgift},
    {"OnClick_AB_LEVEL_BG2", "ABLevelBgText", "CurLevelBgText", "s5_ab_level_bg", &C::s5_ab_level_bg},
    {"OnClick_AB_LUCKYSPIN", "ABLuckySpinText", "CurLuckySpinText", "s5_ab_luckyspin", &C::s5_ab_luckyspin},
    {"OnClick_AB_LUCKYSPIN2", "ABLuckySpinTileMatchText", "CurLuckySpinTileMatchText", "s5_ab_luckyspin2",
     &C::s5_ab_luckyspin2},
    {"OnClick_AB_LUCKYSPIN_NOFREE", "ABLuckySpinNoFreeText", "CurLuckySpinNoFreeText",
     "s5_ab_luckyspin_nofree", &C::s5_ab_luckyspin_nofree},
    {"OnClick_AB_LUCKYSPINNEW", "ABLuckySpinNewText", "CurLuckySpinNewText", "s5_ab_luckyspinnew",
     &C::s5_ab_luckyspinnew, true, CountTurns},
    {"OnClick_AB_MaxnLife", "ABMaxLifeText", "CurMaxLife", "s5_ab_maxlife", &C::s5_ab_maxlife, true,
     SetMaxLife},
    {"OnClick_AB_OPEN_BANNER", "ABOpenBannerText", "CurOpenBannerText", "s5_ab_open_banner",
     &C::s5_ab_open_banner},
    {"OnClick_AB_FISHING", "ABOpenFishingText", "CurOpenFishingText", "s5_ab_open_fishing2",
     &C::s5_ab_open_fishing2},
    {"OnClick_AB_VolcanoOpen", "ABVolcanoOpenText", "VolcanoOpenText", "s5_ab_open_volcano",
     &C::s5_ab_open_volcano},
    {"OnCilck_AB_PowerupTrigger", "ABPowerupTriggerText", "CurPowerupTriggerText", "s5_ab_powerup_trigger",
     &C::s5_ab_powerup_trigger},
    {"OnCilck_AB_Season", "ABSeasonText", "CurSeasonText", "s5_ab_season", &C::s5_ab_season},
    {"OnClick_AB_ShowBanner", "ABShowBannerText", "ShowBannerText", "s5_ab_show_banner",
     &C::s5_ab_show_banner},
    {"OnClick_AB_STARGIFT2", "ABStarGift2Text", "CurStarGift2Text", "s5_ab_stargift_double",
     &C::s5_ab_stargift_double},
    {"OnClick_AB_WINBUFFTEN", "ABCurWinbuffTenText", "CurWinbuffTenText", "s5_ab_winbuff_ten",
     &C::s5_ab_winbuff_ten, true, ShowStreak},
    {"OnClick_AB_WINBUFFNOWIFI", "ABCurWinbuffNowifiText", "CurWinbuffNowifiText", "s5_ab_winbuff_webcheck",
     &C::s5_ab_winbuff_webcheck},
    {"OnClick_AB_App_Open", "ABAppOpenText", "CurAppOpenText", "s5_ads_appopen", &C::s5_ads_appopen, false},
    {"OnClick_AB_Win_Girl", "ABWinGirlText", "CurWinGirlText", "s5_level_girl", &C::s5_level_girl, false},
    {"OnClick_AB_Level_PlayAD", "ABLevelPlayAdText", "CurLevelPlayAdText", "s5_level_playad",
     &C::s5_level_playad, false},
    {"OnClick_AB_SEASON_BUYSHOW", "ABSeasonBuyShowText", "CurSeasonBuyShowText", "s5_season_buyshow",
     &C::s5_season_buyshow, false},
};

}  // namespace

// The table lasts as long as the program, which the window relies on: its buttons keep references
// to single rows long after the loop that built them.
std::span<const GMControl::Switch> GMControl::Switches() { return kSwitches; }

// The order matters: the field first, then the store, then the follow-up, which reads the new
// number from Configure. With 8 typed for s5_ab_maxlife, the field becomes 8,
// "string_s5_ab_maxlife" is remembered as 8, and SetMaxLife raises or lowers the limit to match. A
// blank entry ends before the first step, so not even the follow-up runs.
void GMControl::Override(const Switch& which, const Entry& entry) {
  const auto value = Number(entry);
  if (!value) return;
  Configure& settings = *Configure::instance();
  // The member pointer is taken from the row first and then applied to the settings, so this one
  // line serves each switch.
  settings.*which.value = *value;
  if (which.stored) Remember("string_" + std::string(which.name), *value);
  if (which.then) which.then(settings);
}
