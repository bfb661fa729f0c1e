/*
 * Leads a buyer from the offer to the season's window. BuyClick starts the purchase, and the event
 * that the control subscribes to leads to OpenSeason, which asks for the window by ActId and
 * closes this one.
 */
#include "events/season/SeasonBuyControl.h"

#include "core/windows/Popup.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/windows/ShopParts.h"
#include "state/save/GameData.h"

SeasonBuyControl::SeasonBuyControl() : Subscriber({EventNameConfig::EVENT_MAPSCENE_SEASON_BUY}) {}

// With the season ends a part of what the window offers.
void SeasonBuyControl::Started() {
  // wasOver is fixed when the window starts, so one that opens after the end stays open.
  Every(0.5, [this, wasOver = IsSeasonOver()] {
    if (IsSeasonOver() != wasOver) Get<Popup>()->Close();
  });
}

void SeasonBuyControl::ShowOpenBtn(int type) {
  OpenObj->SetActive(type == 0);
  VipObj->SetActive(type == 1);
}

void SeasonBuyControl::ShowAddMove() { AddMoveObj->SetActive(true); }

void SeasonBuyControl::BuyClick() {
  GameData::instance()->curBuySeasonId = ActId;
  Purchaser::current()->BuyProduct(Purchaser::product_13);
}

void SeasonBuyControl::OpenSeason() {
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_MAPSCENE_SEASON_WINOPEN, ActId);
  Get<Popup>()->Close();
}

void SeasonBuyControl::EventProcess(std::string_view, const Value&) { OpenSeason(); }
