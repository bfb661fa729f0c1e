#include "map/hard/HardLevelControl.h"

#include <algorithm>

#include "board/LevelFactory.h"
#include "core/sound/SoundManager.h"
#include "core/text/LocalizationText.h"
#include "core/windows/PopupOpener.h"
#include "engine/base/Log.h"
#include "engine/motion/Tween.h"
#include "map/entry/ObjectivesNewControl.h"
#include "map/hard/HardLevel.h"
#include "map/hard/Haunt.h"
#include "map/road/MapScene.h"
#include "map/road/PersonControl.h"
#include "shop/lives/Lives.h"
#include "shop/rewards/Rewards.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::Tween;

// --- A level ---

void HardLevelButtonControl::Init(std::size_t index, int level, std::string name,
                                  std::shared_ptr<HardLevel> chapter, bool open) {
  levelId = level;
  NameText->text = levelName = std::move(name);
  hardLevel = std::move(chapter);
  isOpen = open;
  ShowStar(hardLevel->star.at(index));
}

void HardLevelButtonControl::ShowStar(int num) {
  StarBg->SetActive(num != 0);
  for (const Look<SceneObject>& star : StarPic) star->SetActive(num-- > 0);
}

void HardLevelButtonControl::SetBtnPic(std::string pic) { BtnPic->sprite = std::move(pic); }

// Never behind the window of another level, whose Play would then start this one.
void HardLevelButtonControl::OpenLevelWin() {
  if (ObjectivesNewControl::IsOpen() || MapScene::instance->IsChangingScene()) return;
  SoundManager::current()->MenuOpenClickAudio();
  ClickBtn->Play("Click");
  if (!isOpen) return engine::Log::Info("The hard level {} is closed", levelName);
  if (!Lives::CanPlay()) {
    if (!SceneObject::Find("ShopLife(Clone)")) OpenWindow(Configure::ShopLifeWin(), "CanvasH");
    return;
  }
  ChooseLevel({.kind = LevelKind::Hard, .number = levelId, .name = levelName, .chapter = hardLevel});
  MapScene::instance->ObjectivesButtonClick(1);
}

// --- The chapter ---

void HardLevelControl::Init(std::shared_ptr<HardLevel> chapter, bool isFirst) {
  StopAll();
  Tween::KillAll(HeadPic);
  hardLevel = std::move(chapter);
  IsFirst = isFirst && hardLevel->LevelsPassed() > 0;
  GiftBox[0]->sprite = ChestOf(*hardLevel, false);
  GiftBox[1]->sprite = ChestOf(*hardLevel, true);
  HeadPic->Get<PersonControl>()->SetIconSide();
  OpenEffect->SetActive(false);
  UpdateData();
  CloseItemWin();
}

void HardLevelControl::UpdateData() {
  id->Say("IDS_HARD_TITLE", hardLevel->number);
  GiftItem->Show(Rewards::Read(hardLevel->award));
  const auto levels = engine::Split(hardLevel->levellist, ':'),
             names = engine::Split(hardLevel->numberb, ':');
  const int passed = hardLevel->LevelsPassed();
  for (int i = 0; i < HardLevel::kLevels; ++i) {
    LevelBtnList[i]->Init(i, engine::ToInt(levels.at(i)), hardLevel->number + "-" + names.at(i), hardLevel,
                          passed >= i);
  }
  UpdateHeadPos(passed);
}

engine::Vec3 HardLevelControl::PlaceOf(int level) const {
  return LevelBtnList.at(std::min(level, HardLevel::kLevels - 1))->Object().LocalPosition();
}

void HardLevelControl::UpdateBtnPic(int level) {
  for (int i = 0; i < HardLevel::kLevels; ++i)
    LevelBtnList[i]->SetBtnPic(LevelBtnRes[i < level ? Passed : i == level ? Current : Locked]);
}

void HardLevelControl::UpdateHeadPos(int level) {
  if (IsFirst) --level;
  UpdateBtnPic(IsFirst ? level + 1 : level);
  HeadPic->SetLocalPosition(PlaceOf(level));
  HeadPicDi->SetLocalPosition(PlaceOf(level));
  HeadPicDi->SetActive(!IsFirst);
  const bool opened = level == HardLevel::kLevels && hardLevel->isGet != 0;
  GiftBox[0]->Object().SetActive(!opened);
  GiftBox[1]->Object().SetActive(opened);
  for (int i = 0; i < HardLevel::kLevels; ++i) {
    GhostPic[i]->SetActive(i >= level);
    if (i >= level) GhostPic[i]->Get<Animator>()->Play("Idle");
    RoadPic[i]->filled = i < level ? 1 : 0;
    if (IsFirst && i > level) LevelBtnList[i]->SetBtnPic(LevelBtnRes[Locked]);
  }
  if (IsFirst) Start(RoadMove(level), "RoadMove");
}

Steps HardLevelControl::RoadMove(int index) {
  constexpr void (SoundManager::* kCries[])() = {&SoundManager::PlayGhost1DestroySound,
                                                 &SoundManager::PlayGhost2DestroySound,
                                                 &SoundManager::PlayGhost3DestroySound};
  constexpr double kWalk = 1;
  const int next = index + 1;
  co_await While([] { return GameData::instance()->IsLoadingShow; });  // nobody sees it behind the curtain
  GhostPic[index]->Get<Animator>()->Play(index == 0 ? "siwang1" : "siwang");
  (*SoundManager::current().*kCries[index])();
  co_await Seconds(DeadTime[index]);

  Tween::MoveLocal(HeadPic, PlaceOf(next), kWalk).Ease(engine::Ease::InOutQuad);
  co_await Tween::Fill(RoadPic[index], 1, kWalk).Ease(engine::Ease::Linear);
  if (next == HardLevel::kLevels) co_return OpenChest();

  for (const Look<SceneObject>& mark : {OpenEffect, HeadPicDi}) {
    mark->SetLocalPosition(PlaceOf(next));
    mark->SetActive(true);
  }
  UpdateBtnPic(next);
  co_await Seconds(0.5);
  LevelBtnList[next]->OpenLevelWin();
}

// --- The chest ---

// As a rule the level's end has given the reward, and this only shows it.
void HardLevelControl::OpenChest() {
  if (hardLevel->isGet == 0)
    hardLevel->paid = Rewards::Grant(hardLevel->award, EnumAll::OutputType::pirateLevel);
  GameData::instance()->UpdateHardLevelIsGet(hardLevel->id);
}

void HardLevelControl::GetGiftBtn() {
  if (!hardLevel->IsChestDue())
    return engine::Log::Info("Hard chapter {} has no chest to give", hardLevel->id);
  OpenChest();
}

// --- The way out ---

bool HardLevelControl::OnBack() {
  CloseWin();
  return true;
}

void HardLevelControl::CloseWin() {
  if (Get<Animator>()->IsPlaying("HardLevelClose")) return;
  StopAll();
  SoundManager::current()->MenuCloseClickAudio();
  Start(Leave());
}

Steps HardLevelControl::Leave() {
  co_await Get<Animator>()->Play("HardLevelClose");
  MapScene::instance->updateStarAward();
  Object().SetActive(false);
}

// However the player leaves it, the chest won't show its coins any more.
void HardLevelControl::Deactivated() {
  if (hardLevel) hardLevel->paid.clear();
}
