#include "shop/endless/Shop6Control.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/widgets/Ornaments.h"
#include "engine/motion/Tween.h"
#include "shop/catalogue/EndlessOffers.h"

namespace ui = engine::ui;
using engine::Tween;
using engine::Vec2;

namespace {

constexpr Vec2 itemPos[] = {{-278, 452},  {278, 452},  {278, 0},   {-278, 0},
                            {-278, -452}, {278, -452}, {900, -452}};

}  // namespace

void Shop4ItemControl::RefreshItemUI(int index, int current) {
  Object().SetActive(index < EndlessOffers::Count());
  if (index < EndlessOffers::Count()) Fill(index, current);
}

void Shop6Control::InitItem() {
  for (std::size_t i = 0; i < kShown; ++i)
    itemObjs[i]->RefreshItemUI(currentProgress + static_cast<int>(i), currentProgress);
  itemObjs.back()->Object().SetActive(false);
  LightNextArrow();
  Every(0.2, [this] { LightNextArrow(); });
}

void Shop6Control::LightNextArrow() {
  for (std::size_t i = 0; i < arrowObjs.size(); ++i) {
    arrowObjs[i]->Object().SetActive(currentProgress + static_cast<int>(i) + 1 < EndlessOffers::Count());
    Tween::Fade(arrowObjs[i], i == arrowIndex ? 1 : 0.5f, 0.18);
  }
  arrowIndex = (arrowIndex + 1) % arrowObjs.size();
}

Steps Shop6Control::Advance() {
  const Ref<Shop4ItemControl> claimed = itemObjs.front();
  claimed->LockType(currentProgress);
  co_await Seconds(0.3);
  co_await claimed->ani->Play("Shop4ItemClose");
  claimed->Object().SetActive(false);
  engine::UiRect::Of(claimed->Object())->place.at = itemPos[kShown];

  std::ranges::rotate(itemObjs, itemObjs.begin() + 1);
  for (std::size_t i = 0; i < kShown; ++i) {
    if (i + 1 == kShown) {
      itemObjs[i]->RefreshItemUI(currentProgress + static_cast<int>(i), currentProgress);
      itemObjs[i]->ani->Play("Shop3ItemAppear");
    }
    Tween::MoveAnchored(itemObjs[i], itemPos[i], moveDuration);
    co_await Seconds(0.1);
  }
  itemObjs.front()->UnlockSuccess();
}

void BuildShop6(SceneObject& window) {
  Shop6Control& shop = window.Add<Shop6Control>();
  SceneObject& room = BuildEndlessWindow(shop);
  for (std::size_t i = 0; i < shop.arrowObjs.size(); ++i) {
    const Vec2 way = itemPos[i + 1] - itemPos[i];
    shop.arrowObjs[i] =
        AddPicture(room, "Arrow", {.at = itemPos[i] + way * 0.5f, .size = {76, 76}}, "wheel/arrow");
    shop.arrowObjs[i]->Object().SetLocalRotation(way.y < 0 ? -90 : way.x < 0 ? 180 : 0);
  }
  for (std::size_t i = 0; i < shop.itemObjs.size(); ++i) {
    Shop4ItemControl& card = ui::AddRect(room, fmt::format("1000{}", i), {}).Object().Add<Shop4ItemControl>();
    BuildEndlessCard(card, {.size = {480, 384},
                            .picture = {.at = {-146, -100}, .size = {132, 132}},
                            .items = {.at = {0, 70}, .size = {424, 196}},
                            .button = {.at = {68, -102}, .size = {280, 116}}});
    engine::UiRect::Of(card.Object())->place.at = itemPos[i];
    shop.itemObjs[i] = card;
  }
}
