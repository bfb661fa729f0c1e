#include "engine/motion/Clip.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {
namespace {

// Waves over a clip: `count` swings.
float Wave(float share, float count = 1) { return std::sin(share * count * 2 * std::numbers::pi_v<float>); }
float Hill(float share) { return std::sin(share * std::numbers::pi_v<float>); }

void Grow(Pose& pose, Vec2 by) { pose.scale = {pose.scale.x * by.x, pose.scale.y * by.y}; }
void Grow(Pose& pose, float by) { Grow(pose, {by, by}); }

Track::Values ValuesOf(Vec3 v) { return {v.x, v.y, v.z}; }
Track::Values ValuesOf(Color c) { return {c.r, c.g, c.b, c.a}; }
Track::Values ValuesOf(float value) { return {value}; }

template <class T>
Track MakeTrack(Track::Of of, std::string child, std::initializer_list<Track::Key<T>> keys) {
  Track track{.of = of, .child = std::move(child), .keys = {}};
  for (const Track::Key<T>& key : keys) track.keys.push_back({key.at, ValuesOf(key.value), key.ease});
  return track;
}

}  // namespace

// --- pictures ---

Motion Motion::Pop(float size) {
  return {[](Pose& pose, float t, Vec2 by) { Grow(pose, 1 + by.x * Hill(Eased(Ease::OutQuad, t))); },
          {size - 1, 0}};
}
Motion Motion::Squash(float by) {
  return {[](Pose& pose, float t, Vec2 most) {
            constexpr float kImpact = 0.15f;  // then it springs back
            const float spring = (t - kImpact) / (1 - kImpact);
            const float press =
                spring < 0 ? t / kImpact
                           : std::cos(spring * 3 * std::numbers::pi_v<float>) * (1 - spring) * (1 - spring);
            Grow(pose, {1 + most.x * press, 1 - most.x * press});
            pose.offset.y -= most.x * press / 2;  // the feet stay where they are
          },
          {by, 0}};
}
Motion Motion::Shake(float width) {
  return {[](Pose& pose, float t, Vec2 by) { pose.offset.x += by.x * Wave(t, 4) * (1 - t); }, {width, 0}};
}
Motion Motion::Rock(float degrees) {
  return {[](Pose& pose, float t, Vec2 by) { pose.turn += by.x * Wave(t, 2) * (1 - t); }, {degrees, 0}};
}
Motion Motion::Breathe(float by) {
  return {[](Pose& pose, float t, Vec2 by) { Grow(pose, 1 + by.x * Wave(t)); }, {by, 0}};
}
Motion Motion::Float(float height) {
  return {[](Pose& pose, float t, Vec2 by) { pose.offset.y += by.x * Wave(t); }, {height, 0}};
}
Motion Motion::Spin(float turns) {
  return {[](Pose& pose, float t, Vec2 by) { pose.turn -= by.x * 360 * t; }, {turns, 0}};
}
Motion Motion::Glow(float strength) {
  return {[](Pose& pose, float t, Vec2 by) { pose.glow += by.x * Hill(t); }, {strength, 0}};
}
Motion Motion::FadeIn() {
  return {[](Pose& pose, float t, Vec2) { pose.tint.a *= t; }, {}};
}
Motion Motion::FadeOut() {
  return {[](Pose& pose, float t, Vec2) { pose.tint.a *= 1 - t; }, {}};
}
Motion Motion::ScaleIn() {
  return {[](Pose& pose, float t, Vec2) { Grow(pose, Eased(Ease::OutBack, t)); }, {}};
}
Motion Motion::ScaleOut() {
  return {[](Pose& pose, float t, Vec2) { Grow(pose, 1 - Eased(Ease::InBack, t)); }, {}};
}
Motion Motion::SlideIn(Vec2 from) {
  return {
      [](Pose& pose, float t, Vec2 by) { pose.offset = pose.offset + by * (1 - Eased(Ease::OutCubic, t)); },
      from};
}
Motion Motion::SlideOut(Vec2 to) {
  return {[](Pose& pose, float t, Vec2 by) { pose.offset = pose.offset + by * Eased(Ease::InCubic, t); }, to};
}

// --- what holds without a window too ---

Track Track::Place(std::string child, std::initializer_list<Key<Vec3>> keys) {
  return MakeTrack(Of::Place, std::move(child), keys);
}
Track Track::Scale(std::string child, std::initializer_list<Key<float>> keys) {
  return MakeTrack(Of::Scale, std::move(child), keys);
}
Track Track::Turn(std::string child, std::initializer_list<Key<float>> keys) {
  return MakeTrack(Of::Turn, std::move(child), keys);
}
Track Track::Alpha(std::string child, std::initializer_list<Key<float>> keys) {
  return MakeTrack(Of::Alpha, std::move(child), keys);
}
Track Track::Tint(std::string child, std::initializer_list<Key<Color>> keys) {
  return MakeTrack(Of::Tint, std::move(child), keys);
}

Track::Values Track::At(double time) const {
  if (keys.empty()) return {};
  const auto next = std::ranges::find_if(keys, [&](const Key<Values>& key) { return key.at > time; });
  if (next == keys.begin()) return keys.front().value;
  if (next == keys.end()) return keys.back().value;
  const Key<Values>& before = next[-1];
  const float share = Eased(next->ease, static_cast<float>((time - before.at) / (next->at - before.at)));
  Values values;
  for (std::size_t i = 0; i < values.size(); ++i) values[i] = Lerp(before.value[i], next->value[i], share);
  return values;
}

ClipAction ShowChild(std::string path) {
  return [path = std::move(path)](SceneObject& object) { object.Child(path)->SetActive(true); };
}
ClipAction HideChild(std::string path) {
  return [path = std::move(path)](SceneObject& object) { object.Child(path)->SetActive(false); };
}

// --- the table ---

ClipTable::ClipTable(std::initializer_list<Clip> clips, std::initializer_list<Transition> transitions) {
  auto rows = std::make_shared<Rows>(Rows{clips, transitions});
  for (Clip& clip : rows->clips) std::ranges::stable_sort(clip.events, {}, &ClipEvent::at);
  _rows = std::move(rows);
}

ClipTable ClipTable::Changed(const std::function<void(Clip&)>& change) const {
  if (!_rows) return {};
  auto rows = std::make_shared<Rows>(*_rows);
  std::ranges::for_each(rows->clips, change);
  ClipTable changed;
  changed._rows = std::move(rows);
  return changed;
}

const Clip* ClipTable::Find(std::string_view name) const {
  const std::vector<Clip>& clips = Clips();
  const auto found = std::ranges::find(clips, name, &Clip::name);
  return found == clips.end() ? nullptr : &*found;
}

const std::vector<Clip>& ClipTable::Clips() const {
  static const std::vector<Clip> none;
  return _rows ? _rows->clips : none;
}
const std::vector<Transition>& ClipTable::Transitions() const {
  static const std::vector<Transition> none;
  return _rows ? _rows->transitions : none;
}

}  // namespace engine
