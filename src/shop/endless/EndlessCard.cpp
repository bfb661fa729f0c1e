#include "shop/endless/EndlessCard.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/effects/WaitedClips.h"
#include "core/sound/SoundManager.h"
#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/motion/Tween.h"
#include "shop/catalogue/EndlessOffers.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/endless/EndlessWindow.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopParts.h"

namespace ui = engine::ui;
using engine::AtEnd;
using engine::Motion;
using engine::Tween;
using Kind = EndlessOffers::Kind;

namespace {

// What is bought grows along the chain.
std::string PictureOfOffer(int index) {
  if (EndlessOffers::KindOf(index) != Kind::Bought) return "shop/box";
  int bought = 0;
  for (int i = 0; i <= index; ++i) bought += EndlessOffers::KindOf(i) == Kind::Bought;
  return fmt::format("shop/bundle_{}", std::min(bought, 6));
}

void LetRise(const StarAwardItemControl& cell, SceneObject& window) {
  StarAwardItemControl& tip = AddRewardCell(window, {}, 190);
  tip.SetInfo(cell.GetGood(), {.showBg = true, .showEffect = true});
  SceneObject& object = tip.Object();
  object.SetPosition(cell.Object().Position());
  object.Add<engine::CanvasGroup>();
  Tween::MoveLocalY(object, object.LocalPosition().y + 260, 1.3);
  Tween::Fade(object.Get<engine::CanvasGroup>(), 0, 0.4).Delay(0.9);
  object.Destroy(1.3);
}

const engine::ClipTable& CardClips() {
  constexpr engine::Vec2 kAside{1100, 0};
  static const engine::ClipTable clips = {
      {.name = "Shop3ItemMoveIn", .length = 0.3, .motion = {Motion::SlideIn(kAside), Motion::FadeIn()}},
      {.name = "Shop3ItemMoveIn2", .length = 0.42, .motion = {Motion::SlideIn(kAside), Motion::FadeIn()}},
      {.name = "Shop3ItemMoveIn3", .length = 0.54, .motion = {Motion::SlideIn(kAside), Motion::FadeIn()}},
      {.name = "Shop3ItemAppear", .length = 0.2, .motion = {Motion::FadeIn()}},
      {.name = "Shop3ItemChange2", .length = 0.3, .motion = {Motion::Pop(1.04f)}},
      {.name = "Shop3ItemdisAppear", .length = 0.4, .motion = {Motion::Glow(0.4f)}},
      Waited("Shop4ItemClose", {.motion = {Motion::ScaleOut()}})};
  return clips;
}

void AddClaimButton(EndlessCard& card, const ui::Place& place) {
  static const engine::ClipTable feedback = {
      {.name = "Shop3Itemlock", .length = 0.4, .motion = {Motion::Shake(14)}},
      {.name = "Shop3ItemGet", .length = 0.3, .motion = {Motion::Pop(1.15f)}},
      {.name = "Shop3ItemUnlock", .length = 0.4, .motion = {Motion::Pop(1.1f), Motion::Glow()}}};
  static const engine::ClipTable lock = {{.name = "LockIdle", .length = 0.1},
                                         {.name = "Suotou",
                                          .length = 0.4,
                                          .motion = {Motion::Rock(25), Motion::ScaleOut()},
                                          .end = AtEnd::Hide}};
  engine::UiRect& holder = ui::AddRect(card, "Claim", place);
  card.getAni = holder.Object().Add<Animator>().Use(feedback);
  AnimatedButton& button = ui::AddButton<AnimatedButton>(holder, "BuyButton", {.size = place.size});
  button.costs = true;
  button.onClick.Add(&card, &EndlessCard::Get);
  card.getBtn = button.Get<engine::Image>();
  const float sign = place.size.y * 0.66f;
  card.btnText = AddLabel(button, "Text", {.at = {0, 6}, .size = {place.size.x - 56, place.size.y - 40}}, "",
                          {.size = place.size.y * 0.42f, .outlineWidth = 6});
  card.adsPic = AddPicture(button, "Video", {.at = {0, 6}, .size = {sign, sign}}, "ui/video").Object();
  card.lockBtn =
      AddPicture(button, "LockObj", {.anchor = ui::kTopRight, .at = {-12, -8}, .size = {84, 84}}, "ui/lock")
          .Object();
  card.aniLock = card.lockBtn->Add<Animator>().Use(lock);
  card.okBtn = AddPicture(holder, "Claimed", {.size = {place.size.y, place.size.y}}, "ui/check").Object();
}

}  // namespace

void EndlessCard::Fill(int index, int current) {
  Id = index;
  getBtn->Object().SetName(fmt::format("Offer{}", index + 1));
  const Kind kind = EndlessOffers::KindOf(index);
  adsPic->SetActive(kind == Kind::Video);
  btnText->Say(kind == Kind::Free ? "IDS_CONTINUE_FREE"
                                  : Purchaser::PriceOf(EndlessOffers::ProductOf(index)));
  picture->sprite = PictureOfOffer(index);
  itemList->Show(EndlessOffers::RewardOf(index));
  LockType(current);
}

void EndlessCard::LockType(int current) {
  isLock = Id > current;
  ground->sprite = Id == current                               ? kGoldCard
                   : EndlessOffers::KindOf(Id) == Kind::Bought ? kRoseCard
                                                               : kVioletCard;
  getBtn->Object().SetActive(Id >= current);
  getBtn->sprite = isLock ? "ui/button_violet" : "ui/button_green";
  lockBtn->SetActive(isLock);
  if (isLock) aniLock->Play("LockIdle");
  okBtn->SetActive(Id < current);
  ParticleLightObj->SetActive(Id == current);
}

// It may have come to where the last one was taken.
void EndlessCard::UnlockSuccess() {
  LockType(Id);
  getBtn->Get<engine::Button>()->AskAnew();
  lockBtn->SetActive(true);
  aniLock->Play("Suotou");
  getAni->Play("Shop3ItemUnlock");
  ani->Play("Shop3ItemChange2");
}

void EndlessCard::GetSuccess() {
  SoundManager::current()->ButtonClickGiftGetSound();
  getAni->Play("Shop3ItemGet");
  for (const Ref<StarAwardItemControl>& cell : itemList->cells)
    LetRise(*cell, Object().GetInParents<EndlessWindow>()->Object());
}

void EndlessCard::Get() { Object().GetInParents<EndlessWindow>()->Choose(*this); }

void BuildEndlessCard(EndlessCard& card, const EndlessCardLayout& layout) {
  engine::UiRect::Ensure(card.Object()).place = {.size = layout.size};
  card.ani = card.Object().Add<Animator>().Use(CardClips());
  card.ground = ui::AddImage(card, "Ground", ui::Filling(), kVioletCard);
  card.itemList = AddRewardRow(AddWell(card, "Well", layout.items), "Items", ui::Filling(14), 170);
  card.picture = AddPicture(card, "Picture", layout.picture, "");
  card.ParticleLightObj =
      AddSparkles(*card.picture, "Sparkles", {}, {.count = 6, .life = 1.2f, .spread = 100}).Object();
  AddClaimButton(card, layout.button);
}
