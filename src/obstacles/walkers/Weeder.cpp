#include "obstacles/walkers/Weeder.h"

#include <cmath>
#include <utility>

#include "core/sound/SoundManager.h"
#include "engine/draw/Visual.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "obstacles/crates/Boulder.h"
#include "obstacles/walkers/Grass.h"
#include "obstacles/walkers/Path.h"

using engine::Tween;

void Weeder::Init(int pathId) {
  PathId = pathId;
  Object().SetName(Object().Name() + std::to_string(pathId));
}

void Weeder::TakePath(std::vector<Ref<Grass>> path, const Ref<Weeder>& other) {
  PathGrassData = std::move(path);
  _other = other;
  SetWeederLookAt();
  UpdateGrassRender();
}

void Weeder::SetWeederLookAt() {
  _heading = AngleOf(At(), WayAhead()[1]);
  RootObj->SetLocalRotation(_heading);
}

// Who reaches for a cell first has mown it: the other one stops before it.
bool Weeder::CanStep() const {
  return _other && nextIndex < PathGrassData.size() && PathGrassData[nextIndex] &&
         !PathGrassData[nextIndex]->iswalk;
}

std::vector<Cell> Weeder::WayAhead() const {
  std::vector<Cell> way = {At()};
  for (std::size_t i = nextIndex; i < PathGrassData.size() && PathGrassData[i] && !PathGrassData[i]->iswalk;
       ++i)
    way.push_back(PathGrassData[i]->At());
  way.push_back(_other->At());
  return way;
}

Steps Weeder::MoveNext() {
  Grass& grass = *PathGrassData[nextIndex++];
  const Cell from = At();
  grass.Mow();
  sml_class_obj->SetActive(false);
  SoundManager::current()->PlayOnAudioSource("MowSound");
  Occupy(grass.At());
  Vacate(from);
  WeederRotate(turnTime);
  Tween::Move(Object(), PlaceOf(At(), Object().Position().z), jumpTime).Ease(engine::Ease::OutCubic);
  co_await Seconds(jumpTime);
  if (!_other) co_return;
  UpdateGrassRender();
  _other->UpdateGrassRender();
  if (!CanStep()) Get<Boulder>()->WeederBoudleDestory(*this, *_other);
}

// It turns into a corner while it moves, the short way round.
void Weeder::WeederRotate(double seconds) {
  const float from = _heading;
  _heading += std::remainder(AngleOf(At(), WayAhead()[1]) - from, 360.f);
  Tween::KillAll(RootObj);
  Tween::Value(RootObj, from, _heading, seconds, [root = RootObj](float degrees) {
    root->SetLocalRotation(degrees);
  }).Ease(engine::Ease::OutCubic);
}

void Weeder::UpdateGrassRender() {
  const std::vector<Cell> way = WayAhead();
  const std::size_t last = way.size() - 2;
  for (std::size_t i = 1; i <= last; ++i)
    PathGrassData[nextIndex + i - 1]->Show(way[i - 1], way[i + 1], i == 1, i == last);
  sml_class_obj->SetActive(last > 0 && IsCorner(way[0], way[2]));
  sml_class_obj->SetLocalRotation(AngleOf(way[0], way[1]));
}

// --- The end ---

void Weeder::WindUp() {
  isComplete = true;
  CloseToHits();
  anim->Play("Weeder_Windup");
}

void Weeder::Burst() {
  engine::SetSorting(Object(), engine::SortingLayer::Effect);
  ShowWreck(debris, Object().Position(), 1);
  SoundManager::current()->PlayOnAudioSource(CrackSound);
  anim->Play(BreakName);
}

void Weeder::Collect() {
  isComplete = false;
  Leave(Exit::After(1.5f));
}
