#include "events/album/PuzzleCollectControl.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/text/LocalizationText.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "events/Scenery.h"
#include "events/album/PuzzleType.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using E = EventNameConfig;

namespace {

auto CardsIn(const PuzzleSet& set) { return std::count(set.puz.begin() + 1, set.puz.end(), 1); }

bool IsAlbumFull() {
  return std::ranges::all_of(GameData::instance()->puzzleCollectDict, [](const auto& entry) {
    return CardsIn(entry.second) == entry.second.cardType;
  });
}

}  // namespace

PuzzleCollectControl::PuzzleCollectControl() : Subscriber({E::EVENT_PUZZLE_COLLECT_CARD_USE}) {}

void PuzzleCollectControl::Started() {
  ShowCards();
  Start(CloseWin(), "CloseWin");
}

void PuzzleCollectControl::ShowCards() {
  UniversalCardNum->text = fmt::format("x{}", GameData::instance()->universalCard);
}

void PuzzleCollectControl::InfoBtnClick() { OpenWindow(Configure::PuzzleCollectHelp(), "CanvasH"); }
void PuzzleCollectControl::IntegralClick() { OpenWindow(Configure::PuzzleCollectIntegral(), "CanvasH"); }
void PuzzleCollectControl::CardInfoClick() { OpenWindow(Configure::PuzzleCollectCard(), "CanvasH"); }

Steps PuzzleCollectControl::CloseWin() {
  co_await While([this] { return !Get<Popup>()->IsClosing(); });
  for (const Ref<PuzzleCollectItem>& page : Object().GetAllInChildren<PuzzleCollectItem>())
    page->Get<Animator>()->Play("Puzzle_ItemClose");
}

// --- The pages ---

// It opens at the first award that waits.
void PuzzleCollectList::Started() {
  const GameData& player = *GameData::instance();
  for (const auto& entry : player.puzzleCollectDict) _sets.push_back(entry.second.id);
  std::ranges::sort(_sets);
  const auto waits =
      std::ranges::find_if(_sets, [&player](int id) { return player.GetPuzzleCollectAwardByPos(id); });
  Fill(static_cast<int>(_sets.size()), waits == _sets.end() ? 0 : static_cast<int>(waits - _sets.begin()));
}

void PuzzleCollectList::ProvideData(SceneObject& cell, int index) {
  cell.Get<PuzzleCollectItem>()->Show(_sets.at(static_cast<std::size_t>(index)));
}

PuzzleCollectItem::PuzzleCollectItem() : Subscriber({E::EVENT_PUZZLE_COLLECT_CARD_OPEN}) {}

void PuzzleCollectItem::Show(int setId) {
  const GameData& player = *GameData::instance();
  const PuzzleSet& set = *player.GetPuzzleCollectDictById(_id = setId);
  TitleText->Say(NameKeyOf(set));
  LevelText->Say(fmt::format("IDS_COMMON_PUZZLE_COLLECT_WIN_2_{}",
                             set.cardLev == 2 || set.cardLev == 3 ? set.cardLev : 1));
  CardBg->sprite = CardOf(set);
  const bool open = player.openedLevel >= set.openLev;
  OpenObj->SetActive(open);
  LockObj->SetActive(!open);
  LockText->Say("IDS_COMMON_PUZZLE_COLLECT_WIN_3", set.openLev);

  if (PuzzleTypeCur) PuzzleTypeCur->Destroy();
  PuzzleTypeCur = engine::ui::AddRect(*PuzzleObj, "Grid", {}).Object();
  PuzzleTypeCur->Add<PuzzleType>().Init(set);

  const Goods award = Rewards::Read(set.award);
  AwardObj->SetName(fmt::format("Award{}", _id));
  AwardIcon->sprite = award.size() == 1 ? PictureOf(award[0]) : "ui/gift_closed";
  AwardNum->text = award.size() == 1 ? CountTextOf(award[0]) : "";
  UpdateBar();
}

void PuzzleCollectItem::UpdateBar() {
  const PuzzleSet* set = GameData::instance()->GetPuzzleCollectDictById(_id);
  if (!set) return;
  const bool taken = set->puz[0] == 1;
  const auto owned = CardsIn(*set);
  AwardObj->SetActive(!taken);
  BarObj->SetActive(!taken);
  CompleteObj->SetActive(taken);
  CollectNum->text = fmt::format("{}/{}", owned, set->cardType);
  CollectBar->SetValue(static_cast<float>(owned) / static_cast<float>(set->cardType));
  AwardIcon->Get<Animator>()->Play(owned == set->cardType ? "PuzzleAward" : "PuzzleAwardIdel");
}

void PuzzleCollectItem::ShowTipsClick() {
  constexpr float kOffTheEdge = -170;
  GameData& player = *GameData::instance();
  const std::string AwardStr = player.GetPuzzleCollectDictById(_id)->award;
  if (!player.GetPuzzleCollectAwardByPos(_id)) {
    if (Rewards::Read(AwardStr).size() > 1)
      ShowRewardBubble(Configure::PuzzleCollectTips(), *AwardObj, AwardStr, -1, kOffTheEdge);
    return;
  }
  RewardPopups::GiveInBox({.itemList = AwardStr, .outPutType = EnumAll::OutputType::puzzleCollect});
  player.SetPuzzleCollectByPos(_id, 0, 1);
  player.PuzzleCollectEvent(std::to_string(_id));
  UpdateBar();
  EventSystem::PushDelayEvent(E::EVENT_PUZZLECOLLECT_RED);
}

// --- On the map ---

PuzzleCollectRed::PuzzleCollectRed()
    : Subscriber({E::EVENT_PUZZLECOLLECT_RED, E::EVENT_PUZZLE_COLLECT_CARD_USE}) {}

void PuzzleCollectRed::UpdateRed() {
  const GameData& player = *GameData::instance();
  const auto num = std::ranges::count_if(player.puzzleCollectDict, [&player](const auto& entry) {
    return player.GetPuzzleCollectAwardByPos(entry.second.id);
  });
  RedDot->SetActive(num > 0);
  RedNum->text = std::to_string(num);
}

// Cards mean nothing to a player who has no album yet, or all of them.
int PuzzleActivityControl::SecondsLeft() const {
  const bool wants = GameData::instance()->IsPuzzleCollectOpen() && !IsAlbumFull();
  const bool runs = wants && GameData::ActHaveTime(StartTime) == 0;
  return runs ? GameData::ActHaveTimeInt(EndTime) : 0;
}

// The end of the offer leaves its cards to those who are on the map; a full album has no use for them.
void PuzzleActivityControl::Started() {
  PuzzlePic->SetActive(Configure::instance()->IsPuzzleAddBuff = SecondsLeft() > 0);
  Every(1, [this] {
    if (SecondsLeft() < 1) PuzzlePic->SetActive(false);
    if (IsAlbumFull()) Configure::instance()->IsPuzzleAddBuff = false;
  });
}
