#include "events/piggy/GoldenPigControl.h"

#include "core/sound/SoundManager.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "engine/ui/Text.h"
#include "events/piggy/PiggyBank.h"
#include "shop/catalogue/Purchaser.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

// --- The window ---

GoldenPigControl::GoldenPigControl() : Subscriber({EventNameConfig::EVENT_MAPSCENE_PIG_BUY}) {}

// A run that ends empties the bank: its offers must not stay on show.
void GoldenPigControl::Started() {
  Every(1, [this] {
    if (!GameData::instance()->IsActivityOpen("pig")) Get<Popup>()->Close();
  });
}

void GoldenPigControl::EventProcess(std::string_view, const Value&) { Get<Popup>()->Close(); }

void GoldenPigControl::BuyClick(std::string_view product) {
  if (PiggyBank::Coins() >= PiggyBank::Threshold()) {
    Purchaser::current()->BuyProduct(product);
    return;
  }
  SoundManager::current()->SeasonLockAudio();
  WinAni->Play("GoldenPigAni");
}

void GoldenPigControl::HelpClick() { OpenWindow("UI/LevelMap/AwardDaily/GoldenPigHelp", "CanvasH"); }

// --- The button ---

void GoldenPigBtnControl::Activated() {
  Every(1, [this] { UpdateInit(); }, "UpdateInit");
}

void GoldenPigBtnControl::UpdateInit() {
  if (!PiggyBank::IsThere()) return Object().SetActive(false);
  const bool full = PiggyBank::Coins() >= PiggyBank::Capacity();
  GoldenPigCoinFull->SetActive(full);
  GoldenPigCoinNum->text = full ? "" : PiggyBank::Percent(PiggyBank::Coins());
  TimeObj->SetActive(!GameData::instance()->IsOpenJustLevel("pig"));
  TimeText->text = GameData::ChangeTimeToString(Configure::instance()->GetFAct("pig").runTime);
}
