#include "engine/ui/ListView.h"

#include <algorithm>
#include <cmath>

#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiRect.h"

namespace engine {

void ListView::Created() {
  View().onScrolled.Add(this, [this](Vec2) { ShowCells(); });
}

ScrollView& ListView::View() const { return *Get<ScrollView>(); }
bool ListView::Upright() const { return View().vertical; }
float ListView::Step() const { return Upright() ? cell.y + spacing.y : cell.x + spacing.x; }

// --- where cells lie ---

float ListView::OffsetFor(int index) const {
  const float rows = std::ceil(static_cast<float>(totalCount) / static_cast<float>(lines));
  const float gap = Upright() ? spacing.y : spacing.x;
  const Vec2 seen = UiRect::Of(Object())->Size();
  const float last = std::max(0.f, rows * Step() - gap - (Upright() ? seen.y : seen.x));
  return std::clamp(static_cast<float>(index / lines) * Step(), 0.f, last);
}

void ListView::SetOffset(float offset) {
  Vec2 at = View().Position();
  (Upright() ? at.y : at.x) = Upright() ? offset : -offset;
  View().SetPosition(at);
}

void ListView::PlaceCell(SceneObject& object, int index) const {
  const float along = static_cast<float>(index / lines) * Step();
  const float across = static_cast<float>(index % lines) - static_cast<float>(lines - 1) / 2;
  UiRect& rect = UiRect::Ensure(object);
  const Vec2 pivot = rect.place.pivot;
  const Vec2 shift{(pivot.x - 0.5f) * cell.x, (pivot.y - 0.5f) * cell.y};
  if (Upright()) {
    rect.place = {
        .anchor = ui::kTop, .at = {across * (cell.x + spacing.x), -along - cell.y / 2}, .size = cell};
  } else {
    rect.place = {
        .anchor = ui::kLeft, .at = {along + cell.x / 2, -across * (cell.y + spacing.y)}, .size = cell};
  }
  rect.place.pivot = pivot;
  rect.place.at = rect.place.at + shift;
}

// --- cells ---

void ListView::ClearCells() {
  for (const Ref<SceneObject>& shown : std::exchange(_cells, {})) {
    if (shown && source) source->ReturnObject(*shown);
  }
}

void ListView::RefillCells(int from) {
  ClearCells();
  ScrollView& view = View();
  const float rows = std::ceil(static_cast<float>(totalCount) / static_cast<float>(lines));
  const float length = std::max(0.f, rows * Step() - (Upright() ? spacing.y : spacing.x));
  if (Upright()) {
    view.content->place = {.anchor = ui::kAlongTop, .size = {0, length}, .pivot = {0.5f, 1}};
  } else {
    view.content->place = {.anchor = {{0, 0}, {0, 1}}, .size = {length, 0}, .pivot = {0, 0.5f}};
  }
  view.velocity = {};
  SetOffset(OffsetFor(from));
  ShowCells();
}

Ref<SceneObject> ListView::Bring(int index) {
  Ref<SceneObject> object = source->GetObject(index);
  if (!object) return nullptr;
  object->SetParent(&View().content->Object(), false);
  PlaceCell(*object, index);
  source->ProvideData(*object, index);
  return object;
}

void ListView::ShowCells() {
  if (!source || !View().content || Step() <= 0) return;
  const Vec2 at = View().Position();
  const Vec2 seen = UiRect::Of(Object())->Size();
  const float offset = Upright() ? at.y : -at.x;
  const auto row = [&](float place) { return static_cast<int>(std::floor(place / Step())); };
  const float gap = Upright() ? spacing.y : spacing.x;
  const int first = std::clamp(row(offset + gap) * lines, 0, totalCount);
  const int end =
      std::clamp((row(offset + (Upright() ? seen.y : seen.x) - 0.01f) + 1) * lines, first, totalCount);

  const auto giveBack = [&](Ref<SceneObject> shown) {
    if (shown) source->ReturnObject(*shown);
  };
  if (_cells.empty() || first >= _first + static_cast<int>(_cells.size()) || end <= _first) {
    ClearCells();
    _first = first;
  }
  while (_first + static_cast<int>(_cells.size()) > end) {
    giveBack(_cells.back());
    _cells.pop_back();
  }
  while (_first < first) {
    giveBack(_cells.front());
    _cells.pop_front();
    ++_first;
  }
  while (_first > first) _cells.push_front(Bring(--_first));
  while (_first + static_cast<int>(_cells.size()) < end) {
    _cells.push_back(Bring(_first + static_cast<int>(_cells.size())));
  }
}

void ListView::ScrollToCell(int index, double seconds) {
  Stop("Travel");
  View().velocity = {};
  const Vec2 at = View().Position();
  Start(Travel(Upright() ? at.y : -at.x, OffsetFor(index), seconds), "Travel");
}

Steps ListView::Travel(float from, float to, double seconds) {
  for (double passed = 0; passed < seconds; passed += Clock::kFrame) {
    const float way = static_cast<float>(passed / seconds);
    SetOffset(Lerp(from, to, way * (2 - way)));
    co_await NextFrame();
    if (View().IsDragged()) co_return;
  }
  SetOffset(to);
}

}  // namespace engine
