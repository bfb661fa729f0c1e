#include "hud/offer/PayShowControl.h"

#include <algorithm>
#include <cmath>

#include "core/text/LocalizationText.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/base/DateTime.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/device/WallClock.h"
#include "engine/files/Store.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "events/season/SeasonBuyControl.h"
#include "hud/offer/PayShowFailGiftItem.h"
#include "hud/offer/PayShowGiftItem.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

constexpr std::string_view kFailPackBuyDay = "FailPack1BuyDay";
constexpr float kPageWidth = 1035;
constexpr int kMostCards = 3;

bool IsFailPackBought() {
  if (GameData::instance()->failPackBuyCount > 0) return true;
  const std::string moment = engine::store().GetText(kFailPackBuyDay);
  if (moment.empty()) return false;
  const auto day = engine::DateTime::FromUnixMilliseconds(1000LL * engine::ToLong(moment)).Date();
  return day == engine::wallClock().Utc().Date();
}

bool IsSeasonOnOffer() {
  constexpr int kLastLevelBefore = 129, kFirstSeason = 1000;
  const GameData& player = *GameData::instance();
  return player.CurOpenSeasonVip != 1 && player.openedLevel > kLastLevelBefore &&
         player.CurOpenSeasonId >= kFirstSeason && Configure::instance()->s5_ab_season != 0;
}

}  // namespace

PayShowControl::PayShowControl()
    : Subscriber({EventNameConfig::EVENT_SHOP_SEASON_SHOW_BUYOK, EventNameConfig::EVENT_MAPSCENE_SEASON_BUY},
                 Hears::SinceCreated) {}

void PayShowControl::Created() {
  _gifts = {1, 2, 3, 4, 5, 6};
  engine::random().show.Shuffle(_gifts);
  HideItem();
  if (CountCards() > 0) GameData::instance()->SendSeasonAndGiftShow();
  scrollRect->onDragBegin.Add(this, [this] {
    engine::Tween::KillAll(scrollRect->content);
    scrollRect->inertia = true;
    _dragStart = Page();
  });
  scrollRect->onDragEnd.Add(this, &PayShowControl::TurnPage);
  scrollRect->onWheel.Add(this, &PayShowControl::TurnByWheel);
}

// --- The cards: a pack for losers, the season's pass, and gifts for what room is left ---

void PayShowControl::HideItem() {
  ShowFailPack();
  ShowSeason();
  ShowGifts();
  ShowPage(0);
  Object().SetActive(CountCards() > 0);
}

void PayShowControl::ShowFailPack() {
  const FailShopConfigData* pack = Configure::instance()->OnGetfailShop(IsFailPackBought() ? 1 : 0);
  const bool shown = pack && GameData::instance()->openedLevel >= pack->OpenLevel;
  FailGift->Object().SetActive(shown);
  if (shown) FailGift->Init(*pack);
}

void PayShowControl::ShowSeason() {
  const GameData& player = *GameData::instance();
  const Row* season = IsSeasonOnOffer() ? player.GetActivityInfo(player.CurOpenSeasonId) : nullptr;
  SeasonBuyObj->SetActive(season != nullptr);
  if (!season) return;
  const std::string key = "IDS_COMMON_SEASON_WIN_" + std::to_string((*season)[0].Int());
  NameSeasonText->Say(key, "");
}

void PayShowControl::ShowGifts() {
  for (const Ref<PayShowGiftItem>& card : ShopGift) card->Object().SetActive(false);
  auto gift = _gifts.begin();
  for (const Ref<PayShowGiftItem>& card : ShopGift) {
    while (gift != _gifts.end() && !PayShowGiftItem::IsForSale(*gift)) ++gift;
    if (gift == _gifts.end() || CountCards() >= kMostCards) return;
    card->Object().SetActive(true);
    card->Init(*gift++);
  }
}

int PayShowControl::CountCards() const {
  const auto shown = [](const auto& card) { return card->Object().ActiveSelf() ? 1 : 0; };
  return shown(FailGift) + (SeasonBuyObj->ActiveSelf() ? 1 : 0) + shown(ShopGift[0]) + shown(ShopGift[1]);
}

// --- Pages ---

void PayShowControl::ShowDots(int page) {
  const int cards = CountCards();
  for (int i = 0; i < static_cast<int>(dots.size()); ++i) {
    dots.at(i)->color.a = i == page ? 1 : 0.35f;
    dots.at(i)->Object().SetActive(cards > 1 && i < cards);
  }
}

int PayShowControl::Page() const {
  return static_cast<int>(std::nearbyint(-scrollRect->Position().x / kPageWidth));
}

void PayShowControl::TurnPage() {
  int page = Page();
  const float speed = scrollRect->velocity.x;
  if (std::abs(speed) > speedThreshold && page == _dragStart) page += speed < 0 ? 1 : -1;
  ShowPage(page);
}

// One page at a time, though a touchpad tells of many notches.
void PayShowControl::TurnByWheel(float notches) {
  constexpr float kNearly = 0.1f;  // of a page
  const float at = -scrollRect->Position().x / kPageWidth;
  if (std::abs(at - std::nearbyint(at)) < kNearly) ShowPage(Page() + (notches < 0 ? 1 : -1));
}

void PayShowControl::ShowPage(int page) {
  page = std::clamp(page, 0, std::max(0, CountCards() - 1));
  ShowDots(page);
  scrollRect->inertia = false;
  scrollRect->velocity = {};
  engine::Tween::KillAll(scrollRect->content);
  engine::Tween::MoveAnchored(scrollRect->content, {-kPageWidth * static_cast<float>(page), 0}, 0.5);
}

// --- Buying ---

void PayShowControl::SeasonClick() {
  const GameData& player = *GameData::instance();
  if (const Row* season = player.GetActivityInfo(player.CurOpenSeasonId))
    Configure::instance()->ActivityInfo = *season;
  const Ref<SceneObject> window = OpenWindow(Configure::SeasonBuy(), "CanvasH");
  if (window && !IsBombLevel) window->Get<SeasonBuyControl>()->ShowAddMove();
}

void PayShowControl::EventProcess(std::string_view cmd, const Value& p) {
  if (cmd == EventNameConfig::EVENT_SHOP_SEASON_SHOW_BUYOK) {
    std::erase_if(_gifts, [product = p.Text()](int gift) {
      return !product.empty() && product.ends_with("." + PayShowGiftItem::ProductOf(gift));
    });
    HideItem();
  } else {
    HideItem();
    OpenWindow(Configure::SeasonPopup(), "CanvasH");
  }
}
