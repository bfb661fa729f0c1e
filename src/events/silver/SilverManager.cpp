#include "events/silver/SilverManager.h"

#include "core/sound/SoundManager.h"
#include "core/widgets/AnimatedButton.h"
#include "core/windows/PopupOpener.h"
#include "engine/ui/Build.h"
#include "map/entry/ObjectivesNewControl.h"
#include "map/road/MapScene.h"
#include "map/road/Pass.h"
#include "map/road/UILevel.h"
#include "shop/rewards/Ornaments.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SilverCoinData.h"

namespace {

// The first land has none.
const SilverCoinData::SilverCoin* ChestAt(int level) {
  constexpr int kApart = 20;
  const std::vector<SilverCoinData::SilverCoin>& chests = SilverCoinData::Instance()->SilverCoinList;
  const int row = level / kApart - 2;
  if (level % kApart != 0 || row < 0 || row >= std::ssize(chests)) return nullptr;
  return &chests[static_cast<std::size_t>(row)];
}

}  // namespace

void SilverManager::AddTo(UILevel& node) {
  SilverManager& chest = node.Object().Add<SilverManager>();
  const float side = node.Object().LocalPosition().x > 0 ? 1 : -1;
  chest.level = node;
  chest.silverBtn = engine::ui::AddButton<AnimatedButton>(
      node, "SilverBtn", {.at = {side * 150, -20}, .size = {130, 130}}, {.sprite = "map/silver_chest"});
  chest.silverBtn->onClick.Add(&chest, &SilverManager::SilverBtnOnclick);
}

void SilverManager::Started() {
  const SilverCoinData::SilverCoin* chest = ChestAt(level->level);
  silverBtn->Object().SetActive(chest != nullptr);
  silverBtn->interactable = chest && GameData::instance()->openedLevel > chest->BoxId;
  if (silverBtn->interactable) {
    AddRays(Object(), engine::UiRect::Of(silverBtn->Object())->place.at, 340).Object().SetSiblingIndex(0);
  } else {
    silverBtn->Get<engine::Image>()->color = engine::Color::Rgb(0x8a86a8);
  }
}

void SilverManager::SilverBtnOnclick() {
  const SilverCoinData::SilverCoin* chest = ChestAt(level->level);
  if (!chest || Pass::IsUnderWay() || MapScene::instance->IsChangingScene() || ObjectivesNewControl::IsOpen())
    return;
  SoundManager::current()->ButtonClickAudio();
  GameData::instance()->SilverCoinId = chest->BoxLevId;
  OpenWindow(Configure::ObjectivesNew_SilverCoin(), "CanvasH");
}
