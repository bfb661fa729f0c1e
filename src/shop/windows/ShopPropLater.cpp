#include "shop/windows/ShopPropControl.h"

void ShopPropControl::UpdateItemIcon(int) {}
