#include "shop/endless/EndlessWindow.h"

#include "core/sound/SoundManager.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/BackCloses.h"
#include "engine/scene/Templates.h"
#include "engine/ui/WideImage.h"
#include "events/collect/CollectActivityNotEnough.h"
#include "services/adverts/MyAdRotator.h"
#include "services/adverts/Videos.h"
#include "shop/catalogue/EndlessOffers.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/windows/ShopParts.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using Kind = EndlessOffers::Kind;

EndlessWindow::EndlessWindow() : Subscriber({EventNameConfig::EVENT_ENDLESS_TREASURE_GET}) {}

void EndlessWindow::Started() {
  ActivityManager::TryRefreshEndlessDataOnMonday();
  currentProgress = EndlessOffers::Current();
  InitItem();
  UpdateTimeText();
  Every(1, [this] { UpdateTimeText(); });
}

void EndlessWindow::Update() {
  if (currentProgress > EndlessOffers::Current()) return Get<Popup>()->Close();  // another week has begun
  if (_advance || currentProgress >= EndlessOffers::Current()) return;
  ++currentProgress;
  _advance = Start(Advance(), "Advance");
}

void EndlessWindow::UpdateTimeText() {
  TimeText->text =
      GameData::instance()->ChangeTimeToString(ActivityManager::GetEndlessTreasureCountdownSeconds());
}

std::vector<Ref<EndlessCard>> EndlessWindow::Cards() const {
  return Object().GetAllInChildren<EndlessCard>();
}

Ref<EndlessCard> EndlessWindow::CardOf(int index) const {
  for (const Ref<EndlessCard>& card : Cards()) {
    if (card->Id == index) return card;
  }
  return nullptr;
}

void EndlessWindow::NoShowParticleLight() {
  for (const Ref<EndlessCard>& card : Cards()) card->NoShowParticleLight();
}

// --- Claims ---

void EndlessWindow::Choose(EndlessCard& card) {
  if (_advance || Get<Popup>()->IsClosing()) return;
  if (card.isLock) return Lock(card);
  if (card.Id != EndlessOffers::Current()) return;
  const Kind kind = EndlessOffers::KindOf(card.Id);
  if (kind == Kind::Bought) return Purchaser::current()->BuyProduct(EndlessOffers::ProductOf(card.Id));
  if (kind == Kind::Free || (!MyAdRotator::current && GivesVideoOfferWithoutAdverts()))
    return ClaimFree(card.Id);
  if (!Videos::Show("ShopEndless")) Videos::Request();
}

void EndlessWindow::Lock(EndlessCard& card) {
  SoundManager::current()->SeasonLockAudio();
  card.getAni->Play("Shop3Itemlock");
  if (NotEnoughObj) NotEnoughObj->Destroy();
  NotEnoughObj = engine::Instantiate(Configure::NotEnough(), {.parent = &Object()});
  NotEnoughObj->Get<CollectActivityNotEnough>()->SetText("IDS_ENDLESS_TREASURE_WIN_2");
}

void EndlessWindow::ClaimFree(int index) {
  if (const Goods given = EndlessOffers::ClaimFree(index); !given.empty()) ShowClaim(index, given);
}

// A video's end, or a purchase whose goods are given already.
void EndlessWindow::EventProcess(std::string_view, const Value& p) {
  if (p.Text() == "ads") return ClaimFree(EndlessOffers::kVideoOffer);
  const int index = EndlessOffers::IndexOf(p.Text());
  ShowClaim(index, EndlessOffers::RewardOf(index));
}

void EndlessWindow::ShowClaim(int index, const Goods& given) {
  if (const Ref<EndlessCard> card = CardOf(index)) return card->GetSuccess();
  RewardPopups::Show(given);
}

SceneObject& BuildEndlessWindow(EndlessWindow& window) {
  constexpr float kPicture = 540;
  BuildSceneryWindow(window.Object(), "shop/wall", 0);
  window.Object().Add<BackCloses>();
  SceneObject& room = ui::AddRect(AddSigns(window), "Room",
                                  {.anchor = ui::kAll, .at = {0, -kPicture / 2}, .size = {0, -kPicture}})
                          .Object();
  engine::Image& vault = ui::AddWideImage(
      window, "Vault", {.anchor = ui::kTop, .size = {1080, kPicture}, .pivot = {0.5f, 1}}, "wheel/vault", 1);
  AddSparkles(vault, "Sparkles", {0, -20}, {.count = 10, .life = 1.6f, .spread = 220});
  SceneObject& signs = AddSigns(vault);
  AddRibbon(signs, "Ribbon", {0, -195}, "IDS_ENDLESS_TREASURE_WIN_1");
  window.TimeText =
      AddClockPlate(signs, "Time", {.anchor = ui::kTopLeft, .at = {180, -76}, .size = {290, 84}});
  AddCross(signs, {.anchor = ui::kTopRight, .at = {-90, -80}})
      .onClick.Add(window.Get<Popup>().get(), &Popup::Dismiss);
  return room;
}
