#include "hud/PayShowControl.h"
#include "hud/PayShowFailGiftItem.h"
#include "hud/PayShowGiftItem.h"

PayShowControl::PayShowControl()
    : Subscriber(
          {EventNameConfig::EVENT_SHOP_SEASON_SHOW_BUYOK, EventNameConfig::EVENT_MAPSCENE_SEASON_BUY}) {}
void PayShowControl::SeasonClick() {}
void PayShowControl::HideItem() {}
void PayShowControl::EventProcess(std::string_view, const Value&) {}

void PayShowGiftItem::Init(int) {}
void PayShowGiftItem::GiftClick() {}
void PayShowFailGiftItem::GiftClick() {}
