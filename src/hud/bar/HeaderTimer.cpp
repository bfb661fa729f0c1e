#include "hud/bar/HeaderTimer.h"

#include <algorithm>
#include <cmath>

#include "board/Level.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Text.h"
#include "play/GameManager.h"

namespace {

constexpr float kMostTime = 100000;
constexpr float kMostShown = 599;  // 9:59
constexpr int kHurry = 30;

}  // namespace

void HeaderTimer::Created() { current = this; }

void HeaderTimer::Activated() {
  _anim->SetSpeed(0);
  if (GameManager::current && GameManager::current->level)
    SetTime(static_cast<float>(GameManager::current->level->TimeLimit));
}

void HeaderTimer::SetTime(float newTime) { countDown = std::clamp(newTime, 0.f, kMostTime); }

int HeaderTimer::GetSecondsLeft() const { return static_cast<int>(std::floor(countDown)); }

void HeaderTimer::Update() {
  const Ref<GameManager> game = GameManager::current;
  if (!game || !game->level) return;
  if (game->GameMode == GameModes::Play) countDown = std::max(0.f, countDown - engine::clock().Delta());
  ShowTime(countDown);
  if (game->GameMode == GameModes::Play && game->level->TimeLimit > 0 && countDown == 0) game->OnTimeUp();
}

void HeaderTimer::ShowTime(float time) {
  if (time <= 0) GameManager::current->IsLevelCompleted(false);  // the last second may have won it
  const int shown = static_cast<int>(std::clamp(time, 0.f, kMostShown));
  TimerNumber->text = engine::Format("{0}:{1:00}", shown / 60, shown % 60);
  if (shown % 60 == kHurry) _anim->SetSpeed(1);
}
