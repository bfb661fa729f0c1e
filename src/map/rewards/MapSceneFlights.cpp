// Coins and lives fly to their counters. Whoever sends them has granted them already.
#include <algorithm>
#include <memory>

#include "core/bus/EventNameConfig.h"
#include "core/sound/SoundManager.h"
#include "core/text/LocalizationText.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/result/FlyGold.h"
#include "map/MapWindows.h"
#include "map/road/MapScene.h"
#include "map/road/UILevel.h"
#include "play/GameManager.h"
#include "shop/rewards/RewardFlights.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopWinControl.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::Ease;
using engine::Tween;
using engine::Vec2;
using engine::Vec3;

namespace {

constexpr int kCoins = 8;         // in a flight
constexpr int kCountingCoin = 4;  // this one is heard
constexpr double kCoinsApart = 0.1;

Vec2 Scatter(int wide, int tall) {
  engine::Random& random = engine::random().show;
  return {static_cast<float>(random.Range(-wide, wide)), static_cast<float>(random.Range(-tall, tall))};
}

// The coin shop has a counter of its own.
Ref<ShopWinControl> OpenShop() {
  const Ref<SceneObject> shop = SceneObject::Find("ShopWin(Clone)");
  return shop ? shop->Get<ShopWinControl>() : nullptr;
}

void FloatNumber(int number, SceneObject& parent, Vec2 at) {
  const Ref<SceneObject> text = engine::Instantiate(Configure::UpNumText(), {.parent = &parent});
  text->SetLocalPosition(at);
  text->Child(0).Get<engine::Text>()->text = "+" + std::to_string(number);
  text->Destroy(3);
}

// Five moves that fly to a running level's counter are used there.
void UseFiveMoves(const Ref<SceneObject>& target) {
  const Ref<HeaderMoves> moves = HeaderMoves::current;
  if (!moves || !moves->MovesNumber || target != &moves->MovesNumber->Object()) return;
  GameData& player = *GameData::instance();
  moves->SetMoves(moves->MoveCount + 5, 0, false);
  player.SaveFiveMoves(std::max(0, player.fiveMoves - 1));
  GameManager::current->ResumePlay();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_MAPSENCE_ITEM);
}

}  // namespace

// --- One spark ---

Ref<SceneObject> MapScene::MakeSpark(int type, SceneObject& parent, Vec2 at) {
  if (!TopsGold || type < 0 || type >= static_cast<int>(EndShootingEffectTemplate.size())) {
    engine::Log::Warning("TopsGold or EndShootingEffectTemplate is null or empty!");
    return nullptr;
  }
  const Ref<SceneObject> spark =
      engine::Instantiate(EndShootingEffectTemplate[static_cast<std::size_t>(type)], {.parent = &parent});
  if (!spark) {
    engine::Log::Warning("Failed to instantiate EndShootingEffect!");
    return nullptr;
  }
  spark->SetLocalPosition(at);
  spark->Get<FlyGold>()->ShowInit();
  return spark;
}

// It leaves the land before it flies, so that scrolling can't carry it off.
Steps MapScene::FlySpark(Ref<SceneObject> spark, Look<SceneObject> target, Ease ease) {
  co_await Seconds(0.5);
  if (!spark) co_return;
  spark->SetParent(&CanvasMap->Object());
  if (target) co_await Tween::Move(spark, target->Position(), FlyTime).Ease(ease);
  spark->Destroy();
  if (!target) co_return;
  if (const Ref<Animator> counter = target->Get<Animator>()) counter->Play("flyTargetGold_End2");
  BurstAt(target);
}

void MapScene::BurstAt(const Look<SceneObject>& counter) {
  const Ref<SceneObject> burst =
      engine::Instantiate(MapStarObj, {.parent = counter->Parent(), .position = counter->Position()});
  if (burst) burst->Destroy(2);
}

Steps MapScene::FlyCoin(Ref<SceneObject> coin, int number, Incoming share) {
  co_await FlySpark(coin, TopsGold, Ease::InBack);
  share.Land();
  if (number == kCountingCoin) SoundManager::current()->CoinAddAudio();
}

// Ends when the last one has arrived.
Steps MapScene::FlyCoins(Incoming coins, std::function<Ref<SceneObject>()> coin) {
  Running last;
  for (int number = 0; number < kCoins; ++number) {
    last = Start(FlyCoin(coin(), number, coins.Share(kCoins - number)), "FlyCoin");
    co_await Seconds(kCoinsApart);
  }
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_UPDATE_COIN);
  co_await last;
}

// --- From a reward window ---

void MapScene::ShowShootingEffect(Ref<SceneObject> one, Ref<SceneObject> two, int type) {
  Start(ShowShootingEffectTime(std::move(one), std::move(two), type), "ShowShootingEffectTime");
}

Steps MapScene::ShowShootingEffectTime(Ref<SceneObject> one, Ref<SceneObject> two, int type) {
  constexpr int kSparks = 10, kLife = 1;
  if (type == kLife) co_return;
  for (int i = 0; i < kSparks; ++i) {
    if (MapWindows::IsShown(one) && MapWindows::IsShown(two)) {
      const Ref<SceneObject> spark = MakeSpark(type, CanvasHMap->Object(), Vec2{100, 0} + Scatter(50, 50));
      Start(FlySpark(spark, TopsGold, Ease::InBack), "FlySpark");
    }
    co_await Seconds(kCoinsApart);
  }
}

void MapScene::ShowGoldFlyEffect(Vec3 one, int goldnum, Incoming coins) {
  Start(ShowGoldFlyEffectWait(CanvasMap->Object().World().Undo(one).xy(), goldnum, std::move(coins)),
        "ShowGoldFlyEffectWait");
}

Steps MapScene::ShowGoldFlyEffectWait(Vec2 from, int goldnum, Incoming coins) {
  constexpr int kAboveAllWindows = 200;
  if (goldnum > 0) FloatNumber(goldnum, CanvasMap->Object(), from);
  const double until = engine::clock().Now() + kCoins * kCoinsApart + 1.5;
  Start(KeepInFront(GoldObj, kAboveAllWindows, [until] { return engine::clock().Now() < until; }),
        "KeepInFront");
  co_await FlyCoins(std::move(coins),
                    [this, from] { return MakeSpark(0, CanvasMap->Object(), from + Scatter(50, 30)); });
}

void MapScene::ShowGoldFlyLiftEffect(Vec3, int id, Incoming lives) {
  Start(ShowShootingEffectLifeWait(id, std::move(lives)), "ShowShootingEffectLifeWait");
}

Steps MapScene::ShowShootingEffectLifeWait(int id, Incoming lives) {
  const int type = id == static_cast<int>(EnumAll::ITEM_ID::Life) ? 1 : 2;
  co_await FlySpark(MakeSpark(type, CanvasMap->Object(), {}), TopsLife, Ease::Linear);
  lives.Land();
}

// --- From the level that was won ---

int MapScene::ResolveMapFxAnchorLevel(int explicitLevel) const {
  const Configure& settings = *Configure::instance();
  for (const int level : {explicitLevel, settings.lastPassLevelForMapVfx, settings.curPassLevel,
                          engine::store().GetInt(Configure::string_cur_pass_level, -1)}) {
    if (level >= 1) return level;
  }
  return GetTargetLevelForMainMapUI();
}

Vec2 MapScene::PlaceOfWin(int mapAnchorLevel) const {
  const Ref<UILevel> node = NodeOf(ResolveMapFxAnchorLevel(mapAnchorLevel));
  return node ? node->Object().LocalPosition().xy() : Vec2();
}

Steps MapScene::ShowGoldFlyLevelEnd(int mapAnchorLevel, Incoming coins) {
  const int level = ResolveMapFxAnchorLevel(mapAnchorLevel);
  return FlyCoins(std::move(coins), [this, level] {
    return MakeSpark(0, *scrollContent, PlaceOfWin(level) + Scatter(100, 50));
  });
}

Steps MapScene::LevelEndFlyGoldWaitUntilFinished(int mapAnchorLevel) {
  const int won = std::exchange(GameData::instance()->LevelEndGetGold, 0);
  const Incoming coins(EnumAll::ITEM_ID::Gold, won);
  co_await Seconds(0.1);
  if (won > 0) FloatNumber(won, *scrollContent, PlaceOfWin(mapAnchorLevel) + Vec2{0, 50});
  co_await ShowGoldFlyLevelEnd(mapAnchorLevel, coins);
  co_await Seconds(0.25);
  Configure::instance()->lastPassLevelForMapVfx = -1;
}

// --- For the reward windows ---

namespace {

Look<SceneObject> HomeOf(const Good& good, const MapScene& map) {
  using enum EnumAll::ITEM_ID;
  const bool isForAlbum = good.IsCard() || good.item == puzzle_random || good.item == puzzle_universal;
  if (isForAlbum && map.PuzzleCollectBtn->ActiveSelf()) return map.PuzzleCollectBtn;
  return good.IsLives() ? map.TopsLife : map.SettingBtn;
}

// Taps on it mean the reward behind it.
void Raise(const Look<SceneObject>& home, bool raised) {
  const Look<engine::Canvas> sheet = home->GetInParents<engine::Canvas>();
  sheet->layer = engine::SortingLayer::UILayer;
  sheet->overrides = raised;
  sheet->Get<engine::CanvasGroup>()->catchesTouches = !raised;
}

// The player's boosters are kept behind the settings.
void ShowBag(const MapScene& map, bool shown) {
  map.SettingBtn->Child("Icon")->Get<engine::Image>()->sprite = shown ? "shop/bag" : "ui/gear";
  SceneObject& name = *map.SettingBtn->Child("Text");
  name.Get<LocalizationText>()->Say(shown ? "IDS_SETTINGS_BOOSTERS" : "IDS_MAP_SETTINGS");
  name.Get<engine::Text>()->wraps = shown;  // two words have no room side by side
  engine::UiRect::Of(name)->place.size.y = shown ? 84 : 50;
}

}  // namespace

Ref<SceneObject> RaiseHomeOf(const Good& good) {
  const Ref<MapScene> map = MapScene::instance;
  if (!map || OpenShop()) return nullptr;
  const Look<SceneObject> home = HomeOf(good, *map);
  Raise(home, true);
  if (home.get() == map->SettingBtn.get() && !good.IsPicture())
    ShowBag(*map, true);  // portraits are in the profile
  return home;
}

void LowerHomes() {
  const Ref<MapScene> map = MapScene::instance;
  if (!map) return;
  for (const Look<SceneObject>& home : {map->PuzzleCollectBtn, map->TopsLife, map->SettingBtn})
    Raise(home, false);
  ShowBag(*map, false);
}

void FlyLivesToMap(Vec3 from, int item, Incoming lives) {
  if (MapScene::instance) MapScene::instance->ShowGoldFlyLiftEffect(from, item, std::move(lives));
}

void ReleaseLifeBar(float seconds) {
  if (MapScene::instance) return MapScene::instance->InitAddLifeOneWait(seconds);
  GameData::instance()->AdAddLifeOne = false;
}

// --- Neither the game nor a tool calls these ---

void MapScene::LevelEndFlyGold() { Start(ShowGoldFlyLevelEnd(0, {}), "LevelEndFlyGold"); }

Steps MapScene::ShowGoToPackage(Ref<SceneObject> item, Ref<SceneObject> target,
                                EnumAll::OutputType outputTypeTemp, bool shouDouble) {
  constexpr double kFlight = 1.05;
  const Ref<StarAwardItemControl> cell = item->Get<StarAwardItemControl>();
  if (!cell) co_return;
  item->SetParent(&CanvasMap->Object());
  if (shouDouble) {
    Rewards::Grant(Goods{cell->GetGood()}, Rewards::ChangeOutputType(outputTypeTemp));
    cell->itemNum *= 2;
    cell->UpdateNumText();
    co_await Seconds(1);
  }
  FlyCellTo(*cell, SettingBtn->Position(), 1, kFlight);
  co_await Seconds(kFlight);
  UseFiveMoves(target);
  co_await ArriveIn({SettingBtn}, 0.5f);
  InitAddLifeOne();
}

void MapScene::ShowPropsEffect(Ref<SceneObject> item, Ref<SceneObject> target,
                               EnumAll::OutputType outputTypeTemp, bool shouDouble) {
  Start(ShowGoToPackage(std::move(item), std::move(target), outputTypeTemp, shouDouble), "ShowGoToPackage");
}
