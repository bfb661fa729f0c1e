#include "shop/Templates.h"

#include "engine/scene/Templates.h"
#include "shop/rewards/GiftControl.h"
#include "shop/rewards/NewGiftControl.h"
#include "state/config/Configure.h"

void AddComingShops(engine::Templates& templates);

void AddShopTemplates(engine::Templates& templates) {
  const std::pair<std::string_view, void (*)(SceneObject&)> windows[] = {
      {Configure::Gift(), BuildGift},
      {Configure::NewGift(), BuildNewGift},
  };
  for (const auto& [path, build] : windows) templates.Add(std::string(path), build);
  AddComingShops(templates);
}
