#include "hud/offer/LoadingBombControl.h"

#include <utility>

#include "board/LevelFactory.h"
#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"
#include "core/windows/Popup.h"
#include "engine/ui/Text.h"
#include "hud/windows/AtStake.h"
#include "play/GameManager.h"
#include "services/adverts/MyAdRotator.h"
#include "state/save/GameData.h"

namespace {

bool HasVideo() { return MyAdRotator::current && MyAdRotator::current->IsVideoLoaded(); }

}  // namespace

LoadingBombControl::LoadingBombControl() : Subscriber({EventNameConfig::EVENT_CLOSE_SHOWADS2}) {}

void LoadingBombControl::Created() {
  _pause.emplace();
  if (MyAdRotator::current) MyAdRotator::current->RequestVideo();
  ShowOffer();
  Every(1, [this] { ShowOffer(); });  // a video may have come
}

void LoadingBombControl::ShowOffer() {
  BuyCostText->text = std::to_string(cost);
  WatchVideoAd->SetActive(HasVideo());
}

void LoadingBombControl::BuyClick() {
  GameData& player = *GameData::instance();
  if (_decided) return;
  if (player.playerCoin < cost) return GameManager::current->OpenShopWin();
  player.SpendPlayerCoin(cost);
  player.SendConsume(player.GetLevelType(), LevelFactory::CurrentLevel, EnumAll::ITEM_ID::Gold, cost);
  SoundManager::current()->PlaySound(SoundManager::CoinSound);
  Defuse();
}

void LoadingBombControl::PlayVideoAdClick() {
  if (_decided || !HasVideo()) return;
  GameData::instance()->VideoRequestType = "MoveBomb";
  MyAdRotator::current->ShowVideoFast();
}

void LoadingBombControl::AdServiceVideoBack() {
  if (!_decided) Defuse();
}

void LoadingBombControl::Defuse() {
  _decided = true;
  Get<Popup>()->Close();
  GameManager::current->GoldBuyMoveBomb();
}

void LoadingBombControl::CloseWin() {
  if (std::exchange(_decided, true)) return;
  _awaitsAdvert = AtStake::GiveUp();
  if (!_awaitsAdvert) Lose();
}

void LoadingBombControl::EventProcess(std::string_view, const Value&) {
  if (_awaitsAdvert) Lose();
}

void LoadingBombControl::Lose() {
  Get<Popup>()->Close();
  GameManager::current->OnMissionFailed(true);
}
