/*
 * Offers an item for watching a video. PlayVideoAd notes the item in GameData and asks for a video
 * named after it; the video event then leads to ShowAwrad, which closes the offer and queues a
 * gift popup showing that item. Declining, going back or having no video ready all end in
 * CloseWin, which opens ObjectivesNew instead. Both ways out do nothing once the popup is closing.
 */
#include "shop/awards/AdPropControl.h"

#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "services/adverts/Videos.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

AdPropControl::AdPropControl() : Subscriber({EventNameConfig::EVENT_COMMON_BYVIDEO}) {}

// Without a video there is nothing to offer.
void AdPropControl::Started() {
  if (!Videos::IsReady()) CloseWin();
}

void AdPropControl::PlayVideoAd() {
  GameData& player = *GameData::instance();
  // Noted before the video starts, because ShowAwrad reads the item back from here. Each press
  // picks anew.
  player.AwardItemId = engine::random().rewards.Range(6, 8);
  player.AwardItemNum = 1;
  // The name counts from one: an AwardItemId of 6 asks for "Item7". If no video can be shown the
  // offer stays open and another is requested.
  if (!Videos::Show("Item" + std::to_string(player.AwardItemId + 1))) Videos::Request();
}

void AdPropControl::EventProcess(std::string_view, const Value& p) {
  // The event is shared, so videos whose text lacks "Item" are passed over.
  if (p.Text().find("Item") != std::string::npos) ShowAwrad();
}

// The adverts have granted it already.
void AdPropControl::ShowAwrad() {
  // Keeps a repeated event from queuing the gift twice.
  if (Get<Popup>()->IsClosing()) return;
  Get<Popup>()->Close();
  Videos::Request();
  const GameData& player = *GameData::instance();
  // The item is copied now, so a later change in GameData does not alter what the queued popup
  // shows.
  RewardPopups::Queue([award = Good::Of(player.AwardItemId, player.AwardItemNum)] {
    RewardPopups::OpenGift()->Show({award}, {.outPutType = EnumAll::OutputType::ad, .sceneName = "PlayNew"});
  });
}

bool AdPropControl::OnBack() {
  Get<Popup>()->MenuCloseClickAudio();
  CloseWin();
  return true;
}

void AdPropControl::CloseWin() {
  if (Get<Popup>()->IsClosing()) return;
  Get<Popup>()->Close();
  OpenWindow(Configure::ObjectivesNew());
}

void BuildAdProp(SceneObject& window) {
  AdPropControl& offer = window.Add<AdPropControl>();
  // The frame gets no cross and does not close on back by itself, since leaving must go through
  // CloseWin to bring up ObjectivesNew.
  engine::Image& panel = BuildWindow(
      window, {.title = "IDS_AD_PROP_TITLE", .size = {860, 1060}, .hasCross = false, .backCloses = false});
  AddRays(panel, {0, 230}, 520);
  LetFloat(AddPicture(panel, "GiftBg", {.at = {0, 230}, .size = {380, 380}}, "shop/box"));
  AddWords(panel, "GiftItemText", {.at = {0, -60}, .size = {720, 160}}, "IDS_AD_PROP_TEXT", 50);
  AddVideoButton(panel, "LookVideoBtn", {.anchor = ui::kBottom, .at = {0, 270}, .size = {620, 160}},
                 "IDS_CONTINUE_VIDEO")
      .onClick.Add(&offer, &AdPropControl::PlayVideoAd);
  AddQuietButton(panel, "CloseBtn", {.anchor = ui::kBottom, .at = {0, 115}, .size = {460, 110}},
                 "IDS_PRACTICE_NO")
      .onClick.Add(&offer, &AdPropControl::CloseWin);
}
