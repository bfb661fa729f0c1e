#include "obstacles/covers/WindowBlind.h"

#include <algorithm>

#include "board/Covers.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "obstacles/BuildCrate.h"
#include "play/GameManager.h"

namespace {

constexpr int kSlatOrder = kCoverOrder + 4;

SceneObject& AddRow(SceneObject& blind, const char* picture, int width, float height, int order) {
  SceneObject& line = blind.AddChild("Row");
  line.SetLocalPosition({0, height});
  for (int x = 0; x < width; ++x) {
    SceneObject& part = line.AddChild("Part");
    part.SetLocalPosition({static_cast<float>(x), 0});
    AddPicture(part, picture, order).size = {1.02f, 1.02f};
  }
  return line;
}

}  // namespace

void WindowBlind::SetSize(int width, int height) {
  const Level& level = *GameManager::current->level;
  windowBlandWidth = std::min(width, level.Columns - column);
  windowBlandHeight = std::min(height, level.Rows - row);
  AddSlats();
  Hang(windowBlandWidth, windowBlandHeight, Holds::AllCells, [](int) { return cover::kBlind; });
}

void WindowBlind::AddSlats() {
  for (int y = 0; y < windowBlandHeight; ++y) {
    windowlists.emplace_back(AddRow(Object(), y == 0 ? "obstacles/blind_hem" : "obstacles/blind_slat",
                                    windowBlandWidth, static_cast<float>(y), kSlatOrder));
  }
  AddRow(Object(), "obstacles/blind_roller", windowBlandWidth, static_cast<float>(windowBlandHeight) - 0.7f,
         kSlatOrder + 1);
}

void WindowBlind::TakeHit(const Hit&) {
  if (!isHit && !windowlists.empty()) Start(OnHitHandle(), "OnHitHandle");
}

// The top slat is wound onto the roller, and the others follow it.
Steps WindowBlind::OnHitHandle() {
  isHit = true;
  GameManager::current->SetIsFly(true, Jumptime + 0.1f);
  SoundManager::current()->PlayOnAudioSource("BlindRollSound");
  const Look<SceneObject> top = windowlists.back();
  windowlists.pop_back();
  engine::Tween::Scale(top, {1, 0, 1}, Jumptime);
  engine::Tween::MoveLocalY(top, top->LocalPosition().y + 0.5f, Jumptime);
  for (const Look<SceneObject>& slat : windowlists)
    engine::Tween::MoveLocalY(slat, slat->LocalPosition().y + 1, Jumptime);
  co_await Seconds(Jumptime);
  top->SetActive(false);
  Uncover(++localCurHeight);
  for (int x = 0; x < windowBlandWidth; ++x) {
    const engine::Vec3 freed(static_cast<float>(x), static_cast<float>(localCurHeight - 1));
    Report("WindowBlind", {.from = Object().Position() + freed});
  }
  isHit = false;
  if (windowlists.empty()) DestoryHandle();
}

void WindowBlind::DestoryHandle() {
  for (int x = 0; x < windowBlandWidth; ++x) {
    const engine::Vec3 roller(static_cast<float>(x), static_cast<float>(windowBlandHeight) - 0.7f);
    PoolManager::current->ShowEffect("WindowBroken", Object().Position() + roller);
  }
  SoundManager::current()->PlayOnAudioSource("CrateBreakSound");
  Leave();
}

void WindowBlind::OnTouchAni() {
  if (const Ref<Animator> clips = Get<Animator>()) clips->Play("Rattle");
}
