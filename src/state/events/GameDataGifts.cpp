#include "core/util/TimeStamp.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

// Gifts that are sold once, or for a time.

using engine::store;

namespace {

constexpr std::string_view kRestsUntil = Configure::string_limited_time_gift_cooldown_until;
constexpr double kDay = 86400;

TimeStamp Start() { return TimeStamp(Configure::string_start_limited_time_gift); }
TimeStamp Rest() { return TimeStamp(kRestsUntil, kDay); }

}  // namespace

void GameDataSeasons::InitLimitedTimeGift() {
  if (std::exchange(InitLimitedTimeGiftlBool, true)) return;
  IsBuyLimitedTimeGift = store().GetInt(Configure::string_isbuy_limited_time_gift);
  IsBuyThanksGivingGift = store().GetInt(Configure::string_isbuy_thanks_giving_gift);
  IsBuyWorldCupGift = store().GetInt(Configure::string_isbuy_world_cup_gift);
  IsBuyVersionGift = store().GetInt(Configure::string_isbuy_version_gift);
  IsBuyVersionGift2 = store().GetInt(Configure::string_isbuy_version_gift2);
  IsBuyVersionGiftCount1 = store().GetInt("GameData.instance.IsBuyVersionGiftCount1");
  IsBuyVersionGiftCount2 = store().GetInt("GameData.instance.IsBuyVersionGiftCount2");
}

bool GameDataSeasons::IsAutoOpenLimitedGift() {
  if (IsAutoShowedLTGift || GameData::current->openedLevel <= Configure::instance()->SuperValueOpenLevel)
    return false;
  return LimitedTimeGiftSecondsLeft() > 0;
}

bool GameDataSeasons::IsAutoOpenThanksGivingGift() {
  return GameData::current->openedLevel >= Configure::instance()->VersionGiftLevel &&
         !IsAutoShowedThanksGivingGif && IsBuyVersionGift < Configure::cur_version_code;
}

bool GameDataSeasons::TryRollLimitedTimeGiftNewPromoCycleAfterCooldown() {
  if (!store().Has(kRestsUntil) || Rest().Left(kDay) > 0) return false;
  Rest().Clear();
  Start().SetNow();
  return true;
}

void GameDataSeasons::TryEnterLimitedTimeGiftCooldownOnce() {
  if (IsBuyLimitedTimeGift == 0 && !store().Has(kRestsUntil)) Rest().SetNow();
}

// An offer that still runs has no rest, whatever a clock that was ahead has made of it.
float GameDataSeasons::LimitedTimeGiftSecondsLeft() {
  if (IsBuyLimitedTimeGift != 0 || !store().Has(Configure::string_start_limited_time_gift)) return 0;
  if (Start().Left(LimitedTimeGiftCD * kDay) > 0) {
    if (store().Has(kRestsUntil)) Rest().Clear();
  } else if (!TryRollLimitedTimeGiftNewPromoCycleAfterCooldown()) {
    TryEnterLimitedTimeGiftCooldownOnce();
  }
  return static_cast<float>(Start().Left(LimitedTimeGiftCD * kDay));
}

// --- Neither the game nor a tool calls these ---

bool GameDataSeasons::IsLimitedTimeGiftCooldownActive(float& secondsLeftInCooldown) {
  secondsLeftInCooldown = IsBuyLimitedTimeGift != 0 ? 0 : static_cast<float>(Rest().Left(kDay));
  return secondsLeftInCooldown > 0;
}
