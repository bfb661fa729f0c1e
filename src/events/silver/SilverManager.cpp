#include "events/silver/SilverManager.h"

#include "core/sound/SoundManager.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "engine/ui/Build.h"
#include "map/entry/ObjectivesNewControl.h"
#include "map/road/MapScene.h"
#include "map/road/UILevel.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/ChosenLevel.h"
#include "state/cloud/MergedCopy.h"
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

bool IsEmpty(const SilverCoinData::SilverCoin& chest) { return engine::store().GetInt(chest.Mark()) == 1; }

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
  engine::Image& picture = *silverBtn->Get<engine::Image>();
  if (!silverBtn->interactable) {
    picture.color = engine::Color::Rgb(0x8a86a8);
  } else if (IsEmpty(*chest)) {
    picture.sprite = "map/silver_chest_open";
  } else {
    AddRays(Object(), engine::UiRect::Of(silverBtn->Object())->place.at, 340).Object().SetSiblingIndex(0);
  }
}

void SilverManager::SilverBtnOnclick() {
  const SilverCoinData::SilverCoin* chest = ChestAt(level->level);
  if (!chest || MapScene::instance->IsChangingScene() || ObjectivesNewControl::IsOpen()) return;
  MapScene::instance->CutPassShort();
  SoundManager::current()->ButtonClickAudio();
  SilverCoinData::Instance()->Chosen = *chest;
  ChooseLevel({.kind = LevelKind::Silver});
  OpenWindow(Configure::ObjectivesNew_SilverCoin(), "CanvasH");
}

void SilverManager::ShowChosenChest(engine::Image& badge) {
  const SilverCoinData::SilverCoin& chest = SilverCoinData::Instance()->Chosen;
  if (IsEmpty(chest)) {
    badge.sprite = "map/silver_chest_open";
    return;
  }
  const Goods prize = Rewards::Read(chest.Award);
  const float width = 40 + 160 * static_cast<float>(prize.size());
  engine::UiRect::Of(badge.Object())->place.at.x -= width / 2;
  engine::Image& well = AddWell(
      badge, "Prize", {.anchor = engine::ui::kRight, .at = {10 + width / 2, 0}, .size = {width, 190}});
  AddRewardRow(well, "Reward", {.size = {width - 40, 170}}, 150).Show(prize);
}

void SilverManager::OpenChosenChest() {
  const SilverCoinData::SilverCoin& chest = SilverCoinData::Instance()->Chosen;
  if (IsEmpty(chest) || chest.Award.empty()) return;
  engine::store().SetInt(chest.Mark(), 1);
  OwedRewards::Add(chest.Award, EnumAll::OutputType::level);
  MergedCopy::Follow();
}
