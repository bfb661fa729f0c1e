#include "shop/rewards/RewardFlights.h"

#include "core/effects/WaitedClips.h"
#include "core/sound/SoundManager.h"
#include "core/widgets/Ornaments.h"
#include "core/widgets/Purse.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "hud/result/FlyGold.h"
#include "map/road/MapScene.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/save/GameData.h"

using engine::Ease;
using engine::Tween;
using engine::Vec3;

namespace {

constexpr std::string_view kBagClip = "PackageBtn";

void Bump(const Ref<SceneObject>& object) {
  if (!object) return;
  Tween::KillAll(object);
  Tween::Scale(object, 1.2f, 0.04).Then(Tween::Scale(object, 1, 0.06));
}

}  // namespace

void GiveWay(StarAwardItemControl& cell) { Tween::Scale(cell.Object(), 0, 0.12).Ease(Ease::InQuad); }

// `bend` is a share of the way: so far it first swings up, or down.
void FlyCellTo(StarAwardItemControl& cell, Vec3 target, float bend, double seconds) {
  SceneObject& object = cell.Object();
  Tween::KillAll(object);
  cell.TuoWei->SetActive(true);
  cell.bg->SetActive(false);
  const Vec3 from = object.Position();
  const Vec3 swing = from + Vec3{0, bend * engine::Distance(from, target), 0};
  Tween::Scale(object, 0.4f, seconds).Ease(Ease::InQuad);
  Tween::Value(object, 0, 1, seconds,
               [&object, from, swing, target](float t) {
                 object.SetPosition(GameData::GetBezierPoint(t, from, swing, target));
               })
      .Ease(Ease::InOutQuad)
      .OnDone(&cell, [&object] { object.SetActive(false); });
}

std::vector<Ref<SceneObject>> FlyHome(const std::vector<Ref<StarAwardItemControl>>& cells, Incoming coins,
                                      const Ref<SceneObject>& ownBag, float bend, double seconds) {
  std::vector<Ref<SceneObject>> homes;
  for (const Ref<StarAwardItemControl>& cell : cells) {
    const Good good = cell->GetGood();
    if (good.IsCoins() && FlyCoinsHome(cell->Object().Position(), good.count, std::exchange(coins, {}))) {
      GiveWay(*cell);
      continue;
    }
    const Ref<SceneObject> onMap = RaiseHomeOf(good);
    const Ref<SceneObject>& home = homes.emplace_back(onMap ? onMap : ownBag);
    home->SetActive(true);
    FlyCellTo(*cell, home->Position(), bend, seconds);
  }
  return homes;
}

Steps ArriveIn(std::vector<Ref<SceneObject>> homes, float soundAfter) {
  for (const Ref<SceneObject>& home : homes) {
    const Ref<Animator> animator = home ? home->Get<Animator>() : nullptr;
    if (animator && animator->Has(kBagClip)) {
      animator->Play(kBagClip);
    } else {
      Bump(home);
    }
  }
  co_await Seconds(soundAfter);
  SoundManager::current()->PlayGoToPackageSound();
}

namespace {

constexpr double kFlight = 2;  // seconds until the last coin is counted

// Eight coins, one after the other.
Steps FlyInto(Ref<SceneObject> purse, Vec3 from, Incoming coins) {
  constexpr int kCoins = 8;
  constexpr double kSeconds = 0.5;
  const Ref<SceneObject> sheet = SceneObject::Find("CanvasO");  // above the windows
  for (int i = 0; i < kCoins && sheet && purse; ++i) {
    SceneObject& coin = AddPicture(*sheet, "FlyingCoin", {.size = {96, 96}}, "ui/coin").Object();
    coin.Add<FlyGold>();
    coin.SetPosition(from);
    const Vec3 aside{engine::random().show.Range(-110.0f, 110.0f), engine::random().show.Range(-70.0f, 70.0f),
                     0};
    Tween::MoveLocal(coin, coin.LocalPosition() + aside, 0.3)
        .Then(Tween::Move(coin, purse->Position(), kSeconds).Ease(Ease::InBack))
        .OnDone([&coin, purse, i, share = coins.Share(kCoins - i)] {
          share.Land();
          coin.Destroy();
          Bump(purse);
          if (i == kCoins / 2) SoundManager::current()->CoinAddAudio();
        });
    co_await Seconds(0.1);
  }
}

}  // namespace

bool FlyCoinsHome(Vec3 from, int told, Incoming coins) {
  const Ref<Purse> purse = Purse::InFront();
  if (!purse) return false;
  const Ref<MapScene> map = MapScene::instance;
  if (map && &purse->Object() == &map->coinText->Object()) {
    map->ShowGoldFlyEffect(from, told, std::move(coins));
  } else {
    purse->StandOut(kFlight);
    purse->Start(FlyInto(purse->Coin(), from, std::move(coins)), "FlyInto");
  }
  return true;
}

SceneObject& AddBag(SceneObject& window) {
  static const engine::ClipTable clips = {Waited(kBagClip, {.motion = {engine::Motion::Squash()}})};
  engine::Image& bag =
      AddPicture(window, "Package",
                 {.anchor = engine::ui::kBottomRight, .at = {-140, 150}, .size = {200, 200}}, "shop/bag");
  bag.Object().Add<Animator>().Use(clips);
  return Hidden(bag);
}
