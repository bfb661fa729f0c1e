#include "hud/offer/LoadingBoard.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/ObjectiveKinds.h"
#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"
#include "core/widgets/Purse.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "hud/bar/DragonAniControl.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/ObjectiveSlot.h"
#include "hud/offer/LoadingBoardSetStep.h"
#include "hud/offer/PayShowControl.h"
#include "hud/windows/AtStake.h"
#include "play/GameManager.h"
#include "services/adverts/MyAdRotator.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/RewardString.h"

namespace {

constexpr std::string_view kHasGoneOnKey = "IsFirstUseFive";       // 1: the player has gone on in this level
constexpr std::string_view kHasEverPaidKey = "has_paid_continue";  // 1: or in any, where it has its price
constexpr std::string_view kVideo = "AddMoves3";
constexpr std::string_view kAdvertClosed = EventNameConfig::EVENT_CLOSE_SHOWADS2;
constexpr int kCoinsSpent = 6, kVideosWatched = 7;  // places in GameManager::UseItemNum
constexpr int kVideoMoves = 5;

bool HasGoneOn() { return engine::store().GetInt(kHasGoneOnKey) != 0; }
bool HasEverPaid() { return engine::store().GetInt(kHasEverPaidKey) != 0; }

bool IsFreeLevel() { return IsAmongTheFirst(Configure::instance()->buyMoveFreeLevel); }

void NoteContinue() {
  engine::store().SetInt(kHasGoneOnKey, 1);
  if (!IsFreeLevel()) engine::store().SetInt(kHasEverPaidKey, 1);
  engine::store().Flush();
  ++Configure::instance()->AddMoveTimes;
}

bool IsFirstOfLevel() {
  const Configure& settings = *Configure::instance();
  return settings.AddMoveTimes < settings.AddMoveTimesMax;
}

// Several packs of moves have a picture of their own.
std::string PictureOf(const RewardString::Entry& entry) {
  if (entry.item == EnumAll::ITEM_ID::Item5) {
    if (entry.count == 2) return "ui/ten_moves";
    if (entry.count == 3) return "ui/fifteen_moves";
    if (entry.count == 6) return "ui/thirty_moves";
  }
  return Configure::instance()->GetItemRes(static_cast<int>(entry.item));
}

}  // namespace

LoadingBoard::LoadingBoard() : Subscriber({EventNameConfig::EVENT_MAPSCENE_SEASON_BUY, kAdvertClosed}) {}

void LoadingBoard::Created() {
  if (GameData::instance()->IsHardLevelType()) panel->Get<engine::Image>()->sprite = kHardPanel;
  ReadOffer();
  if (const Ref<MyAdRotator> adverts = MyAdRotator::current) adverts->RequestVideo();
}

// Each further board of a level offers more, and costs more.
void LoadingBoard::ReadOffer() {
  if (const Row* row = GameData::instance()->GetCurBuyMoveInfo()) {
    cost = (*row)[1].Int(cost);
    items = (*row)[2].Text();
  }
  if (items.empty()) items = "4#1";
  if (!IsFreeLevel()) ++Configure::instance()->BuyMoveTimesCur;

  const std::vector<RewardString::Entry> entries = RewardString::Read(items);
  for (std::size_t i = 0; i < BuymoveItem.size() && i < entries.size(); ++i) {
    BuymoveItem.at(i)->Object().SetActive(true);
    BuymoveItem.at(i)->sprite = PictureOf(entries[i]);
  }
}

// Also when the player comes back from a look at the level.
void LoadingBoard::Activated() {
  if (EnableSounds) SoundManager::current()->PlayBoardMoveSound();
  ShowObjectives();
  ShowPrice();
  _bossCard = stake->BossWarns() ? 1 : 0;
  Fit();
  After(1, [this] {
    const Configure& settings = *Configure::instance();
    if (settings.AutoRunLevelTestPass) {
      CloseWin();
    } else if (settings.AutoRunLevel) {
      AddExtraMovesClick();
    }
  });
  Every(1, [this] { CheckPassLevel(); });
}

void LoadingBoard::ShowObjectives() {
  const Level& level = *GameManager::current->level;
  const auto show = [this](std::size_t place, const std::string& name, int count) {
    FruitCounter& counter = *objectives.at(place);
    counter.Object().SetActive(true);
    counter.SetObstacleName(name);
    counter.SetCount(count);
  };
  for (std::size_t i = 0; i < kObjectiveSlots.size(); ++i) {
    const ObjectiveSlot& slot = kObjectiveSlots[i];
    const std::string& name = level.*slot.name;
    if (level.*slot.left > 0) {
      show(i, name, level.*slot.left);
    } else if (level.Left(ObjectiveKinds::Of(name).grownBy) > 0) {  // nobody knows how much will come
      show(i, name, 0);
      objectives.at(i)->TargetNumber->text.clear();
    }
    if (name == "LeavesSpread" && level.LeavesSpreadNum < level.*slot.all) show(i, name, level.*slot.all);
  }
  if (level.BananaTargetOpen && level.BananaLeftAll > 0) show(4, "Fruit", level.BananaLeftAll);
  // The counter in the bar may still wait for the last token.
  const int puzzles = level.PuzzleTargetOpen ? level.GetMapContainsPuzzle() : 0;
  if (puzzles > 0) show(5, "Puzzle", puzzles);
}

// --- The offer ---

void LoadingBoard::ShowPrice() {
  _price = Price::Coins;
  if (IsFreeLevel()) {
    _price = Price::Nothing;
  } else if (IsFirstOfLevel() && !HasGoneOn() && GameData::instance()->fiveMoves > 0) {
    _price = Price::Booster;
  } else if (!HasEverPaid()) {
    _price = Price::Nothing;
  }
  FreeObj->SetActive(_price == Price::Nothing);
  noFreeObj->SetActive(_price != Price::Nothing);
  purse->SetActive(_price != Price::Nothing);
  BuyCostText->text = std::to_string(_price == Price::Booster ? 1 : cost);
  priceIcon->sprite = purseIcon->sprite = _price == Price::Booster ? "ui/five_moves" : "ui/coin";
  GoldText->Get<Purse>()->Count(_price == Price::Booster ? EnumAll::ITEM_ID::Item5 : EnumAll::ITEM_ID::Gold);
}

void LoadingBoard::SetBoard(int) {
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  const bool wanted = adverts && IsFirstOfLevel() && !IsFreeLevel();
  const bool ready = wanted && adverts->IsVideoLoaded();
  WatchVideoAd->SetActive(ready);
  if (wanted && !ready) adverts->RequestVideo();
  Fit();
}

// As tall as what it shows.
void LoadingBoard::Fit() {
  constexpr float kFrame = 160;
  // From the middle of the screen: the panel has what the boss's card and the offers leave.
  const float top = std::lerp(870.f, 540.f, _bossCard);
  const float bottom = offers->Object().ActiveSelf() ? -510 : -870;
  if (_bossCard > 0)
    engine::UiRect::Of(*content->Object().Child("Objectives"))->place.size.y =
        std::lerp(400.f, 280.f, _bossCard);
  const float needed = content->Get<engine::RowLayout>()->Needed().y;
  const float height = std::min(needed, top - bottom - kFrame);
  content->Object().SetLocalScale(height / needed);
  panel->place.size.y = height + kFrame;
  panel->place.at.y = (top + bottom) / 2;
}

void LoadingBoard::MakeRoomForBoss() {
  if (!stake->BossWarns() || _bossCard > 0) return Fit();
  engine::Tween::Value(panel, 0, 1, 0.2, [this](float share) {
    _bossCard = share;
    Fit();
  });
}

// --- Going on ---

// The first press that is accepted is the only one, and none is where the level has been won meanwhile.
bool LoadingBoard::Decide() {
  CheckPassLevel();
  return !std::exchange(_decided, true);
}

void LoadingBoard::Continue() {
  if (_price == Price::Booster) {
    FirstHintFiveMoveButtonClick();
  } else {
    AddExtraMovesClick();
  }
}

// Until the moves have arrived the level stays paused, even if the board has gone.
void LoadingBoard::GoOn() {
  GameManager::current->RemoveLookButtons();
  DragonAniControl::Ask(DragonAniControl::DragonAni::StapeLessBack);
  Start(Leave(), "Leave");
}

void LoadingBoard::AddExtraMovesClick() {
  GameData& player = *GameData::instance();
  GameManager& game = *GameManager::current;
  const bool free = _price == Price::Nothing || Configure::instance()->AutoRunLevel;
  CheckPassLevel();
  if (_decided) return;
  if (!free && player.playerCoin < cost) {
    if (EnableSounds) SoundManager::current()->PlayClickSound();
    return game.OpenShopWin();
  }
  Decide();
  if (!free) {
    player.SpendPlayerCoin(cost);
    game.UseItemNum[kCoinsSpent] += cost;
    player.SendConsume(6, LevelFactory::CurrentLevel, EnumAll::ITEM_ID::Gold, cost);
  }
  NoteContinue();
  if (EnableSounds) SoundManager::current()->PlaySound(SoundManager::CoinSound);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_COST_CONTINUE);
  Start(Deliver(items), "Deliver");
  GoOn();
}

Steps LoadingBoard::Deliver(std::string offer) {
  co_await Seconds(0.2);
  GameManager::current->BuyMoveShowItem(offer);
}

// The level takes the booster, and brings what it gives.
void LoadingBoard::FirstHintFiveMoveButtonClick() {
  if (!Decide()) return;
  NoteContinue();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_FLYFIVEMOVE);
  EventSystem::PushDelayEvent(SceneObject::Find("GuideManager(Clone)")
                                  ? EventNameConfig::EVENT_GETGIFT_CLOSE_GUIDEMANAGER_FREEFIVEMOVE
                                  : EventNameConfig::EVENT_COST_CONTINUE);
  GoOn();
}

void LoadingBoard::PlayVideoAdClick() {
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  CheckPassLevel();
  if (_decided || !adverts) return;
  if (adverts->IsVideoLoaded()) {
    if (!_asking) _asking = Start(AskForVideo(), "AskForVideo");
  } else {
    GameData::instance()->SendUserAdData(3);
    adverts->RequestVideo();
  }
}

Steps LoadingBoard::AskForVideo() {
  co_await Seconds(0.1);
  if (_decided) co_return;
  GameData::instance()->VideoRequestType = kVideo;
  MyAdRotator::current->ShowVideoFast();
}

// The video was watched to its end.
void LoadingBoard::AdServiceVideoBack() {
  if (!Decide()) return;
  Configure& settings = *Configure::instance();
  GameData& player = *GameData::instance();
  GameManager& game = *GameManager::current;
  const int number = LevelFactory::CurrentLevel;
  const bool ofAnotherLevel = settings.AddMoveFailId != 0 && settings.AddMoveFailId != number;
  settings.AddMoveTimes = ofAnotherLevel ? 0 : settings.AddMoveTimes + 1;
  settings.AddMoveFailId = number;
  ++game.UseItemNum[kVideosWatched];
  ++game.ExtraMoveVideosWatched;
  player.SendOutput(EnumAll::OutputType::ad, EnumAll::ITEM_ID::fiveMove, 1, number);
  player.SendConsume(player.GetLevelType(), number, EnumAll::ITEM_ID::fiveMove, 1);
  if (const Ref<MyAdRotator> adverts = MyAdRotator::current) adverts->RequestVideo();
  HeaderMoves::current->SetMoves(kVideoMoves, 0, false);
  game.ResumePlay();
  GoOn();
}

Steps LoadingBoard::Leave() {
  co_await Seconds(0.2);
  Get<Popup>()->Close();
}

// What still fell when the moves ran out may have won the level.
void LoadingBoard::CheckPassLevel() {
  const Ref<GameManager> game = GameManager::current;
  if (_decided || !game || !game->level->IsLevelCompleted()) return;
  _decided = true;
  game->IsCheckPass = true;
  Get<Popup>()->Close();
  game->ResumePlay();
}

// --- Giving up ---

void LoadingBoard::CloseWin() {
  CheckPassLevel();
  if (_decided) return;
  if (!Configure::instance()->AutoRunLevelTestPass && stake->Warn()) return MakeRoomForBoss();
  Decide();
  GameManager& game = *GameManager::current;
  game.RemoveLookButtons();
  if (!AtStake::IsChallenge()) return GiveUp();
  GameData::instance()->SendLevelEndData();
  AtStake::LoseChallenge();
}

void LoadingBoard::GiveUp() {
  GameManager::current->EndPlay(GameModes::OutOfMoves);
  _awaitsAdvert = AtStake::GiveUp();
  if (!_awaitsAdvert) Get<Popup>()->Close();
}

void LoadingBoard::EventProcess(std::string_view cmd, const Value&) {
  if (cmd == kAdvertClosed) {
    if (_awaitsAdvert) Get<Popup>()->Close();
  } else if (Decide()) {  // the season's pass brings moves, too
    const Row* row = GameData::instance()->GetCurBuyMoveInfo(0);
    GameManager::current->BuyMoveShowItem(row ? (*row)[2].Text() : "4#1");
    GoOn();
  }
}

void LoadingBoardSetStep::Started() { LoadingBoard->SetEnabled(true); }

// --- Neither the game nor a tool calls these ---

void LoadingBoard::FadeOut() { Start(Leave(), "Leave"); }
