#include "events/snail/SnailBalloons.h"

#include <map>

#include "core/bus/EventNameConfig.h"
#include "core/bus/EventSystem.h"
#include "core/widgets/Ornaments.h"
#include "events/snail/SnailControl.h"

using engine::Track;

namespace {

engine::Clip Pops(const std::string& colour, std::string next) {
  return {.name = "Ball_" + colour + "_disappear",
          .length = 0.5,
          .tracks = {Track::Scale(colour, {{0, 1}, {0.42, 1.25f}, {0.5, 0}})},
          .next = std::move(next)};
}

Track Swells(const char* colour, double delay) {
  return Track::Scale(colour, {{0, 0}, {delay, 0}, {delay + 0.3, 1, engine::Ease::OutBack}});
}

const SnailBalloonStateMachine* MachineOf(const std::string& state) {
  static const std::map<std::string, SnailBalloonStateMachine> machines = {
      {"Ball_yellow_disappear", {.countAfterAppear = 2}},
      {"Ball_red_disappear", {.countAfterAppear = 1}},
      {"Ball_blue_disappear", {.countAfterAppear = 0, .speed = -1, .isDrop = true}},
      {"Ball_3_appear", {.countAfterAppear = 3}}};
  const auto found = machines.find(state);
  return found == machines.end() ? nullptr : &found->second;
}

}  // namespace

void SnailBalloonStateMachine::OnStateEnter(SnailControl& snail) const {
  snail.SetBalloonChanged(0);
  snail.animator->SetInt("BalloonCount", countAfterAppear);
  if (speed != 0) snail.SetMoveSpeed(speed);
}

void SnailBalloonStateMachine::OnStateExit() const {
  if (!isDrop) EventSystem::PushSynchronizationEvent(EventNameConfig::EVENT_BALLOON_CHANGE_COMPLETE, {});
}

void SnailBtnBalloonStateMachine::OnStateEnter(Animator& balloons) const {
  balloons.SetInt("ballon_change", 0);
  if (resetTo3)
    EventSystem::PushSynchronizationEvent(EventNameConfig::EVENT_SNAILRACING_MAINSCENE_BTN_TO_3, {});
}

void AddBalloons(SceneObject& body, SnailControl& snail) {
  static const engine::ClipTable clips(
      {{.name = "Ball_1"},
       {.name = "Ball_2"},
       {.name = "Ball_3"},
       Pops("blue", ""),
       Pops("red", "Ball_1"),
       Pops("yellow", "Ball_2"),
       {.name = "Ball_3_appear",
        .length = 0.6,
        .tracks = {Swells("blue", 0.05), Swells("red", 0.15), Swells("yellow", 0.25)},
        .next = "Ball_3"}},
      {{.from = "Ball_1", .to = "Ball_blue_disappear", .on = "BalloonChange", .below = 0},
       {.from = "Ball_2", .to = "Ball_red_disappear", .on = "BalloonChange", .below = 0},
       {.from = "Ball_3", .to = "Ball_yellow_disappear", .on = "BalloonChange", .below = 0},
       {.to = "Ball_3_appear", .on = "BalloonChange", .above = 0}});

  SceneObject& bunch = engine::ui::AddRect(body, "Balloons", {.at = {-30, 130}}).Object();
  snail.animator = bunch.Add<Animator>().Use(clips);
  snail.animator->onEnter = [&snail](const std::string& state) {
    if (const SnailBalloonStateMachine* machine = MachineOf(state)) machine->OnStateEnter(snail);
  };
  snail.animator->onLeave = [](const std::string& state) {
    if (const SnailBalloonStateMachine* machine = MachineOf(state)) machine->OnStateExit();
  };
  for (const auto& [colour, turn] : {std::pair{"blue", 24.f}, {"red", -24.f}, {"yellow", 0.f}}) {
    engine::Image& balloon = AddPicture(bunch, colour, {.size = {130, 260}, .pivot = {0.5f, 0}},
                                        std::string("snail/balloon_") + colour);
    balloon.Object().SetLocalRotation(turn);
    snail.balloons.emplace_back(balloon.Object());
  }
}

Animator& AnimateBalloonIcon(engine::Image& icon) {
  constexpr std::string_view kBefore = "balloon_mapicon_";
  static const engine::ClipTable clips = {{.name = "balloon_mapicon_1idle"},
                                          {.name = "balloon_mapicon_2idle"},
                                          {.name = "balloon_mapicon_3idle"}};
  Animator& balloons = icon.Object().Add<Animator>().Use(clips);
  balloons.onEnter = [&icon, &balloons, kBefore](const std::string& state) {
    const std::string count = state.substr(kBefore.size(), 1);
    icon.sprite = "ui/balloons_" + count;
    SnailBtnBalloonStateMachine{.resetTo3 = count == "3"}.OnStateEnter(balloons);
  };
  return balloons;
}
