#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "shop/Templates.h"
#include "shop/catalogue/Purchaser.h"
#include "shop/rewards/GiftControl.h"
#include "shop/rewards/NewGiftControl.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/RewardString.h"

namespace {

void Grant(std::string_view itemList, EnumAll::OutputType source, float wait) {
  for (const RewardString::Entry& entry : RewardString::Read(itemList)) {
    GameData::instance()->ItemsUpdate(entry.item, source, entry.count, wait);
  }
}

}  // namespace

void Purchaser::InitPurchaser() {}
void Purchaser::BuyProduct(std::string_view) {}

void GiftControl::SetCommonInfo(const Info& info) {
  if (info.GetItem) Grant(info.itemList, info.outPutType, info.IsGoldAddWait);
}
void GiftControl::SetTitleStr(std::string_view) {}
void GiftControl::SetTitleStr2(std::string_view) {}
void GiftControl::UpdateHardLevelPic(int) {}
void GiftControl::PlayAni(std::string_view) {}

void NewGiftControl::SetCommonInfo(std::string_view itemList, EnumAll::OutputType outPutType) {
  Grant(itemList, outPutType, 0);
}

void AddShopTemplates(engine::Templates& templates) {
  for (const std::string_view shop : {Configure::ShopWin(), Configure::ShopProp()})
    templates.Add(std::string(shop), BuildPlaceholderWindow);
  templates.Add(std::string(Configure::Gift()), [](SceneObject& window) {
    window.Add<GiftControl>();
    BuildPlaceholderWindow(window);
  });
  templates.Add(std::string(Configure::NewGift()), [](SceneObject& window) {
    window.Add<NewGiftControl>();
    BuildPlaceholderWindow(window);
  });
}
