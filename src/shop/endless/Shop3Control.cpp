#include "shop/endless/Shop3Control.h"

#include "core/widgets/Ornaments.h"
#include "shop/catalogue/EndlessOffers.h"

namespace ui = engine::ui;

namespace {

constexpr engine::Vec2 kCard{1020, 280};
constexpr float kGap = 70;

void BuildCard(SceneObject& object) {
  Shop3ItemControl& card = object.Add<Shop3ItemControl>();
  BuildEndlessCard(card, {.size = kCard,
                          .picture = {.at = {-390, 8}, .size = {210, 210}},
                          .items = {.at = {-40, 4}, .size = {470, 216}},
                          .button = {.at = {340, 0}, .size = {262, 130}}});
  engine::Image& arrow = AddPicture(
      card, "Arrow", {.anchor = ui::kBottom, .at = {0, -kGap / 2}, .size = {76, 76}}, "wheel/arrow");
  arrow.Object().SetLocalRotation(-90);
  card.arrow = arrow.Object();
}

}  // namespace

void Shop3ItemControl::ScrollCellIndex(int index, int current, bool firstShow) {
  Fill(index, current);
  arrow->SetActive(index + 1 < EndlessOffers::Count());
  ani->Play(!firstShow             ? "Shop3ItemAppear"
            : index <= current     ? "Shop3ItemMoveIn"
            : index == current + 1 ? "Shop3ItemMoveIn2"
                                   : "Shop3ItemMoveIn3");
}

void Shop3List::LoadData(int current) {
  currentProgress = current;
  Fill(EndlessOffers::Count(), current);
  IsFirst = false;
}

void Shop3List::ProvideData(SceneObject& cell, int index) {
  cell.Get<Shop3ItemControl>()->ScrollCellIndex(index, currentProgress, IsFirst);
}

Steps Shop3Control::Advance() {
  list->currentProgress = currentProgress;
  if (const Ref<EndlessCard> claimed = CardOf(currentProgress - 1)) {
    claimed->LockType(currentProgress);
    claimed->ani->Play("Shop3ItemdisAppear");
  }
  co_await Seconds(0.4);
  list->Get<engine::ListView>()->ScrollToCell(currentProgress, 0.3);
  co_await Seconds(0.3);
  if (const Ref<EndlessCard> next = CardOf(currentProgress)) next->UnlockSuccess();
}

void BuildShop3(SceneObject& window) {
  Shop3Control& shop = window.Add<Shop3Control>();
  SceneObject& view =
      ui::AddScrollView(BuildEndlessWindow(shop), "Offers", {.anchor = ui::kAll, .size = {0, -40}}).Object();
  engine::ListView& cells = view.Add<engine::ListView>();
  cells.cell = kCard;
  cells.spacing = {0, kGap};
  shop.list = view.Add<Shop3List>();
  shop.list->item = BuildCard;
}
