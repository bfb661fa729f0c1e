/*
 * Decides what one reward of a season shows and what a tap on it does. CanGet is the gate for
 * both: Show lights the mark by it, and ItemClick claims if it holds and may explain if not. The
 * tier must be set before any of this is called.
 */
#include "events/season/SeasonItem.h"

#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"
#include "engine/scene/Templates.h"
#include "events/Scenery.h"
#include "shop/rewards/RewardFlights.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopParts.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

bool SeasonItem::NeedsPass() const { return Type == kVip && GameData::instance()->CurOpenSeasonVip != 1; }

// The end of a season wipes its marks, also behind an open window.
bool SeasonItem::CanGet() const {
  return !GameData::instance()->NextLoginShow && !Award().empty() && tier->IsReached() && !NeedsPass() &&
         !tier->IsClaimed(Type);
}

void SeasonItem::Show(bool revealed) {
  Object().SetActive(!Award().empty());
  LockPic->SetActive(NeedsPass());
  CanGetPic->SetActive(revealed && CanGet());
  IsGetPic->SetActive(tier->IsClaimed(Type));
}

void SeasonItem::ItemClick(bool checkGet) {
  if (CanGet()) return Claim();
  if (checkGet) return;
  if (NeedsPass()) {
    SoundManager::current()->SeasonLockAudio();
    LockPic->Get<Animator>()->Play("SeasonLock");
  } else {
    SoundManager::current()->ButtonClickAudio();
  }
  ShowTips();
}

void SeasonItem::Claim() {
  const auto source = Type == kCommon ? EnumAll::OutputType::season : EnumAll::OutputType::season_1;
  const Goods goods = Rewards::Read(Award());
  // Marked before anything is granted, so that CanGet already refuses a second tap.
  tier->MarkClaimed(Type);
  // A single item needs no popup: coins fly home and a small bubble shows it. Several items, or a
  // random puzzle, open the popup.
  if (goods.size() == 1 && goods[0].item != EnumAll::ITEM_ID::puzzle_random) {
    const Incoming coins = IncomingOf(Rewards::Grant(goods, source), EnumAll::ITEM_ID::Gold);
    if (coins.Left() > 0) FlyCoinsHome(Object().Position(), 0, coins);
    ShowItemGetTips();
  } else if (!goods.empty()) {
    RewardPopups::Give(Award(), source, {.isShowDouble = true, .isSortInfo = true});
  }
  Show();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_MAPSCENE_SEASON_GET);
}

void SeasonItem::ShowTips() {
  const std::size_t items = Rewards::Read(Award()).size();
  const bool taken = tier->IsClaimed(Type);
  if (taken && items < 3) return;
  // One item takes the first bubble, two or three the second, and four or more the third.
  const std::string_view bubble = items < 2   ? Configure::SeasonTips1()
                                  : items < 4 ? Configure::SeasonTips3()
                                              : Configure::SeasonTips5();
  // The pass helps only if the tier is reached or can still be: once the season is over, an
  // unreached tier stays out of reach.
  const bool passHelps = NeedsPass() && (tier->IsReached() || !IsSeasonOver());
  ShowRewardBubble(bubble, Object(), Award(), taken ? -1 : passHelps ? 1 : Type == kVip ? 2 : 0);
}

void SeasonItem::ShowItemGetTips() {
  SoundManager::current()->ButtonClickGiftGetSound();
  const Ref<SceneObject> tips = engine::Instantiate(Configure::SeasonItemTips(), {.parent = &Object()});
  if (!tips) return;
  // Claim comes here with exactly one item, so the first is there.
  tips->GetInChildren<StarAwardItemControl>()->SetInfo(Rewards::Read(Award())[0], {.showBg = true});
  LiftOutOfList(*tips);
}
