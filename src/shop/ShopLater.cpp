#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "shop/catalogue/Purchaser.h"
#include "state/config/Configure.h"


void AddComingShops(engine::Templates& templates) {
  for (const std::string_view shop : {Configure::ShopWin(), Configure::ShopProp(), Configure::ShopLifeWin()})
    templates.Add(std::string(shop), BuildPlaceholderWindow);
}
