#include "map/rewards/LevelStarsEffectControl.h"

#include <array>

#include "core/bus/EventNameConfig.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "map/road/MapScene.h"
#include "map/road/UILevel.h"
#include "state/config/Configure.h"

using engine::Ease;
using engine::Tween;

namespace {

Ref<UILevel> WonNode() { return MapScene::instance->NodeOf(Configure::instance()->curPassLevel2); }

}  // namespace

// --- Onto the level ---

void LevelStarsEffectControl::PlayAni(int starLev) {
  StarLevel = starLev;
  starShowAni->Play(starLev == 1   ? "LevelStarsEffect1"
                    : starLev == 2 ? "LevelStarsEffect2"
                                   : "LevelStarsEffect");
}

void LevelStarsEffectControl::StarsFlyToBtn() { Start(DropStars(), "DropStars"); }

// A lone star is the one in the middle.
Steps LevelStarsEffectControl::DropStars() {
  co_await Seconds(0.2);
  if (StarLevel == 1) co_await Drop(Star2, 0, "LevelStarsFly4");
  if (StarLevel > 1) co_await Drop(Star1, 0, "LevelStarsFly1");
  if (StarLevel >= 1) HandOver();
  if (StarLevel >= 2) co_await Drop(Star2, 1, "LevelStarsFly2");
  if (StarLevel >= 3) co_await Drop(Star3, 2, "LevelStarsFly3");
  co_await NextFrame();
  Object().Destroy();
}

Steps LevelStarsEffectControl::Drop(Look<SceneObject> star, int slot, const char* clip) {
  if (const Ref<UILevel> node = WonNode()) {
    const auto socket = std::array{node->star1, node->star2, node->star3}[static_cast<std::size_t>(slot)];
    Tween::Move(star, socket->Object().Position(), StarFlyTime).Ease(Ease::InBack);
  }
  star->Get<Animator>()->Play(clip);
  co_await Seconds(StarFlyTime + StarFlyWaitTime);
}

void LevelStarsEffectControl::HandOver() {
  const Look<SceneObject> carrier = MapScene::instance->LevelStarsFlyToBtnTemplate;
  const Ref<UILevel> node = WonNode();
  if (!carrier || !node) return;
  carrier->SetPosition(node->stars->Position());
  carrier->SetActive(true);
  carrier->Get<LevelStarsEffectControl>()->PlayAniFly(StarLevel);
}

// --- Into the chest ---

void LevelStarsEffectControl::PlayAniFly(int starLev) {
  StarLevel = starLev;
  if (starLev < 1 || starLev > 3) return DestroyWin(0);
  starShowAni->Play(starLev == 1   ? "LevelStarsEffectFlyToBox1"
                    : starLev == 2 ? "LevelStarsEffectFlyToBox2"
                                   : "LevelStarsEffectFlyToBox");
}

void LevelStarsEffectControl::StarToBox(int number, const Look<SceneObject>& star) {
  star->SetActive(true);
  star->Get<LevelStarsFlyControl>()->FlyAni();
  Tween::Move(star, MapScene::instance->StarAdd->Position(), StarFlyToBtnTime)
      .Ease(Ease::InQuad)
      .OnDone(this, [this, number, star] {
        star->Get<LevelStarsFlyControl>()->FlyToEndPlay();
        MapScene::instance->BurstAt(MapScene::instance->StarAdd);
        EventSystem::PushDelayEvent(EventNameConfig::EVENT_StarFlyEndStarShow);
        if (number == StarLevel) DestroyWin(0.5f);
      });
}

void LevelStarsEffectControl::DestroyWin(float waitTime) {
  After(waitTime, [this] {
    MapScene::instance->CountAllStars();
    Object().Destroy();
  });
}

// --- One star ---

void LevelStarsFlyControl::AddStar() { MapScene::instance->AddStarNum(); }

void LevelStarsFlyControl::ShowStarPic(int num) {
  if (const Ref<UILevel> node = WonNode()) node->SetStarPic(num);
}
