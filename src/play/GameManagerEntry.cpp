#include <algorithm>
#include <array>
#include <iterator>
#include <utility>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/ControlKit.h"
#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/entry/BeginItemWinControl.h"
#include "hud/entry/WinBuffItemWinControl.h"
#include "pieces/Jewel.h"
#include "pieces/feedback/GoesAtTouch.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using EnumAll::ITEM_ID;

namespace {

// Holds back the player's swaps, which could clear the pieces that boosters are meant for.
class Entering {
 public:
  explicit Entering(GameManager& game) : _game(game) { game.isEntering = true; }
  Entering(const Entering&) = delete;
  ~Entering() {
    if (_game) _game->isEntering = false;
  }

 private:
  Ref<GameManager> _game;
};

// The pieces that become special, one after the other.
class Candidates {
 public:
  explicit Candidates(const Level& level) : _pieces(level.GetRandomNonePowerUpJewelList(9)) {}
  Ref<Jewel> Next() {
    while (_next < _pieces.size()) {
      if (Ref<Jewel> piece = _pieces[_next++]) return piece;
    }
    return nullptr;
  }

 private:
  std::vector<Ref<Jewel>> _pieces;
  std::size_t _next = 0;
};

bool GetsBoosters(const GameData& player) {
  const int chosen[] = {player.beginChooseOne, player.beginChooseTwo, player.beginChooseThree,
                        player.beginChooseFour};
  return std::ranges::count(chosen, 1) > 0 || player.IsWinbuffCanShow();
}

// A booster that was chosen before the level leaves the stock, unless it is free for now.
void TakeFromStock(GameManager& game, int booster) {
  constexpr std::array kItems = {ITEM_ID::Item7, ITEM_ID::Item8, ITEM_ID::Item9};
  constexpr std::array kUnlimited = {ITEM_ID::Item7_limit, ITEM_ID::Item8_limit, ITEM_ID::Item9_limit};
  constexpr std::array kSave = {&GameData::SaveBeginOne, &GameData::SaveBeginTwo, &GameData::SaveBeginThree};
  GameData& player = *GameData::instance();
  const std::array stock = {player.GetBeginChooseOne(), player.GetBeginChooseTwo(),
                            player.GetBeginChooseThree()};
  const bool unlimited =
      player.beginIsFree.at(booster) || Configure::instance()->GetBeginInfinite(booster) > 0;
  if (!unlimited && !player.isTenFree) (player.*kSave[booster])(stock[booster] - 1);
  game.SendItemUse(static_cast<int>((unlimited ? kUnlimited : kItems)[booster]), 1);
}

// A piece may have gone since it was chosen.
void Change(const JewelChange& change, Candidates& candidates) {
  Ref<Jewel> piece = change.jewel;
  if (!piece) return;
  while (piece && (!piece->Object().ActiveSelf() || piece->IsDestroyed || piece->PowerUp != Jewel::kPlain))
    piece = candidates.Next();
  if (piece) piece->SetPowerUp({.powerup = change.Power, .horizontal = change.Horizontal});
}

}  // namespace

// Into the level: its objectives are shown, a lesson is taught, and the boosters come.
Steps GameManager::FistGoIn() {
  const Entering entering(*this);
  if (gameHeader) co_await ShowObjectives();
  if (GameMode == GameModes::Hint) {
    co_await While([this] { return GameMode == GameModes::Hint; });
    if (GetsBoosters(*GameData::instance())) co_await Seconds(1);  // else the player may go on at once
  }
  co_await Until([this] { return IsLanded; });
  if (GetsBoosters(*GameData::instance())) {
    // Some boards begin with a match of their own, which would set off the boosters.
    ResumePlay();
    CheckProcessMatch();
    co_await Until([this] { return HasSettled() && NotNeedWait() && CanTriggerAutoMatch(); });
    SetMode(GameModes::Spawn);
  }
  co_await PlaceBoosters();

  // A window or a count-up may hold the level; whoever holds it gives it back.
  co_await While([this] { return GameMode == GameModes::Paused; });
  if (GameMode == GameModes::Spawn || GameMode == GameModes::Hint) ResumePlay();
  CheckProcessMatch();
  if (Configure::instance()->GetSetupSpeeedGuide())
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_SHOW_PAUSE);
}

Steps GameManager::ShowObjectives() {
  co_await NextFrame();
  gameHeader->ShowTargetFun();
  co_await Until([] { return Configure::instance()->PrivocyPolicyShow != 0; });
  const Look<SceneObject> banner = gameHeader->TargetObj;
  if (!banner) co_return;
  banner->SetActive(true);
  if (const Ref<Animator> clips = banner->Get<Animator>()) {
    // Before a lesson it stays until the dragon speaks: the board would seem ready, and take no move.
    if (GameMode == GameModes::Hint) {
      clips->SetSpeed(0.6f);
      Look<GoesAtTouch>(banner->Get<GoesAtTouch>())->SetEnabled(false);
    }
    clips->Play("Traget");
  }
  co_await Seconds(0.8);
  SoundManager::current()->PlayReadyGoSound();
  co_await While([banner] { return banner->ActiveInScene(); });
  ControlKit::current->EndGesture();  // a click that sent it away was not meant for what lay behind it
}

// What the player has chosen before the level, and what a row of wins brings.
Steps GameManager::PlaceBoosters() {
  Candidates candidates(*level);
  std::vector<JewelChange> changes = ChosenBoosters([&] { return candidates.Next(); });
  std::vector<JewelChange> gifts = WinGifts(changes.size(), [&] {
    Ref<Jewel> piece = candidates.Next();
    while (piece && std::ranges::count(changes, piece, &JewelChange::jewel) > 0) piece = candidates.Next();
    return piece;
  });

  if (BeginItemWinObject) {
    const Ref<BeginItemWinControl> window = BeginItemWinObject->Get<BeginItemWinControl>();
    window->Start(window->PlayAction(changes), "PlayAction");
    co_await While(BeginItemWinControl::IsDelivering);
  }
  for (const JewelChange& change : changes) Change(change, candidates);

  if (!WinBuffItemWinObject) co_return;
  co_await Seconds(0.3);
  WinBuffGiftClose = false;
  const Ref<WinBuffItemWinControl> window = WinBuffItemWinObject->Get<WinBuffItemWinControl>();
  Start(window->PlayAction(gifts), "PlayAction");
  co_await Until([this] { return WinBuffGiftClose || !WinBuffItemWinObject; });
  WinBuffGiftClose = true;
}

std::vector<JewelChange> GameManager::ChosenBoosters(const std::function<Ref<Jewel>()>& next) {
  constexpr int kFirstLines = 7;  // the level that introduces them
  GameData& player = *GameData::instance();
  std::vector<JewelChange> changes;
  const auto add = [&](ITEM_ID item, const Ref<Jewel>& piece, int power, bool horizontal) {
    changes.push_back({.jewel = piece,
                       .Power = power,
                       .Horizontal = horizontal,
                       .Index = static_cast<int>(changes.size())});
    OpenBeginItemWin(item, changes.back().Index, changes.back());
  };

  // Some boards begin without a piece that could change: then the player keeps the booster.
  if (std::exchange(player.beginChooseOne, 0) == 1) {
    if (IsRoadLevel(kFirstLines)) {
      bool horizontal = true;
      for (const Cell cell : {Cell{0, 3}, {7, 3}, {3, 0}}) {
        const Ref<Jewel> piece = level->GetJewel(cell.Column, cell.Row);
        if (piece) add(ITEM_ID::Item7, piece, Jewel::kLine, horizontal);
        horizontal = !horizontal;
      }
    } else {
      for (int line = 0; line < 3; ++line) {
        const Ref<Jewel> piece = next();
        if (!piece) break;
        add(ITEM_ID::Item7, piece, Jewel::kLine, LastSilverVertical);
        LastSilverVertical = !LastSilverVertical;
      }
    }
    if (!changes.empty()) TakeFromStock(*this, 0);
  }
  if (std::exchange(player.beginChooseTwo, 0) == 1) {
    add(ITEM_ID::Item8, nullptr, Jewel::kLine, LastSilverVertical);
    TakeFromStock(*this, 1);
    if (const Ref<HeaderMoves> moves = HeaderMoves::current) moves->SetMoves(level->MaxMoves, 3, true);
  }
  if (std::exchange(player.beginChooseThree, 0) == 1) {
    const bool introduced = IsRoadLevel(player.GetGiftID(2));
    Ref<Jewel> piece = introduced ? level->GetJewel(4, 0) : nullptr;
    if (!piece) piece = next();
    if (piece) {
      add(ITEM_ID::Item9, piece, Jewel::kOrb, true);
      TakeFromStock(*this, 2);
    }
  }
  if (std::exchange(player.beginChooseFour, 0) == 1) {
    constexpr int kVideoGift = 42;
    const int kind = player.beginChooseFourRandomId;
    const ITEM_ID item = kind == 1 ? ITEM_ID::Item2 : kind == 2 ? ITEM_ID::Item3 : ITEM_ID::Item9;
    if (const Ref<Jewel> piece = next()) {
      add(item, piece, kind == 1 ? Jewel::kLine : kind == 2 ? Jewel::kBomb : Jewel::kOrb, true);
      const int type = player.GetLevelType();
      player.SendOutput(static_cast<EnumAll::OutputType>(kVideoGift + (type >= 1 && type <= 3 ? type : 0)),
                        item, 1, LevelFactory::CurrentLevel);
      SendItemUse(static_cast<int>(item), 1);
    }
  }
  player.beginIsFree = {};
  return changes;
}

std::vector<JewelChange> GameManager::WinGifts(std::size_t firstIndex,
                                               const std::function<Ref<Jewel>()>& next) {
  struct Gift {
    ITEM_ID item;
    int power;
    bool horizontal = false;
  };
  constexpr Gift kGifts[] = {{ITEM_ID::Item2, Jewel::kLine, true},
                             {ITEM_ID::Item2, Jewel::kLine},
                             {ITEM_ID::Item3, Jewel::kBomb},
                             {ITEM_ID::Item9, Jewel::kOrb}};
  const GameData& player = *GameData::instance();
  std::vector<JewelChange> gifts;
  if (!player.IsWinbuffCanAdd() || player.winbuffCoin < 1) return gifts;
  const bool fewer = Configure::instance()->s5_ab_winbuff_ten == 1;  // without the second line
  const int last = std::min(player.winbuffCoin, 3);
  for (int i = 0; i <= last; ++i) {
    if (fewer && i == 1) continue;
    const Ref<Jewel> piece = next();
    if (!piece) break;
    const int index = static_cast<int>(firstIndex + gifts.size());
    gifts.push_back(
        {.jewel = piece, .Power = kGifts[i].power, .Horizontal = kGifts[i].horizontal, .Index = index});
    OpenWinBuffWin(kGifts[i].item, index, gifts.back());
  }
  return gifts;
}
