#include "hud/bar/drop_itemControl.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

void drop_itemControl::SetInfo(int id, int num) {
  const int last = static_cast<int>(dropIcon.size());
  if (last > 0) Icon->sprite = dropIcon[id < 1 || id > last ? 0 : id - 1];
  NumText->text = "+" + std::to_string(num);
  ShowNum = 1;
  SeasonItem->SetActive(true);
}

void drop_itemControl::ShowCollectItem() {
  if (ShowNum == 1) ItemObj->SetLocalScale({TwoScale, TwoScale, 1});
  CollectItem->SetActive(true);
}
