#include <optional>

#include "core/util/TimeUtil.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

// Gifts that are sold once, or for a time.

using engine::store;

namespace {

constexpr std::string_view kStart = Configure::string_start_limited_time_gift;
constexpr std::string_view kRestsUntil = Configure::string_limited_time_gift_cooldown_until;

// None if there is no such moment.
std::optional<double> SecondsUntil(std::string_view key) {
  const std::string moment = store().GetText(key);
  if (moment.empty()) return std::nullopt;
  return (TimeUtil::Parse(moment, key) - TimeUtil::GetGameTime()).TotalSeconds();
}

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
  if (SecondsUntil(kRestsUntil).value_or(1) > 0) return false;
  store().Delete(kRestsUntil);
  store().SetText(kStart, TimeUtil::DataTimeNow());
  store().Flush();
  return true;
}

bool GameDataSeasons::IsLimitedTimeGiftCooldownActive(float& secondsLeftInCooldown) {
  const double left = IsBuyLimitedTimeGift != 0 ? 0 : SecondsUntil(kRestsUntil).value_or(0);
  secondsLeftInCooldown = static_cast<float>(std::max(0.0, left));
  return left > 0;
}

void GameDataSeasons::TryEnterLimitedTimeGiftCooldownOnce() {
  if (IsBuyLimitedTimeGift != 0 || SecondsUntil(kRestsUntil)) return;
  store().SetText(kRestsUntil, TimeUtil::GetGameTime().AddHours(24).Text(TimeUtil::Form));
  store().Flush();
}

float GameDataSeasons::LimitedTimeGiftSecondsLeft() {
  if (IsBuyLimitedTimeGift != 0) return 0;
  TryRollLimitedTimeGiftNewPromoCycleAfterCooldown();
  float rest = 0;
  const std::optional<double> start = SecondsUntil(kStart);
  if (!start || IsLimitedTimeGiftCooldownActive(rest)) return 0;
  const double left = LimitedTimeGiftCD * 86400.0 + std::min(0.0, *start);
  if (left <= 0) TryEnterLimitedTimeGiftCooldownOnce();
  return static_cast<float>(std::max(0.0, left));
}
