#include "obstacles/boxes/ButtonBlack.h"

#include <cmath>
#include <numbers>
#include <set>

#include "board/Level.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "play/GameManager.h"

namespace {

constexpr Cell kWays[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}, {1, 1}, {1, -1}, {-1, -1}, {-1, 1}};

Ref<ButtonBlack> AsButton(const Ref<Block>& block) { return block ? block->Get<ButtonBlack>() : nullptr; }

Steps Unravel(Cell from, std::array<bool, 8> connected) {
  const BoardHold hold;
  co_await Seconds(ButtonBlack::explodeTime);
  const Level& level = *GameManager::current->level;
  for (std::size_t i = 0; i < connected.size(); ++i) {
    if (connected[i])
      ButtonBlack::HaveConnect(
          level.GetBlockAtLocation(from.Column + kWays[i].Column, from.Row + kWays[i].Row));
  }
}

}  // namespace

void ButtonBlack::SetLives(int lives, int) {
  HitLives = lives;
  ShowStage(lives);
  SetConnect();
}

// A thread runs across a corner only where none leads around it.
void ButtonBlack::SetConnect() {
  const Level& level = *GameManager::current->level;
  const auto belongs = [&](int right, int up) {
    return level.Has(column + right, row + up) &&
           level.Map.Get(column + right, row + up) / 10 == level.Map.Get(column, row) / 10;
  };
  for (std::size_t i = 0; i < Connect.size(); ++i) {
    const auto [right, up] = kWays[i];
    Connect[i] = belongs(right, up) && (right == 0 || up == 0 || (!belongs(right, 0) && !belongs(0, up)));
  }
}

// By now its neighbours stand, too.
void ButtonBlack::Started() {
  const Level& level = *GameManager::current->level;
  for (std::size_t i = 0; i < Connect.size(); ++i) {
    if (Connect[i] && AsButton(level.BlockMap.Get(column + kWays[i].Column, row + kWays[i].Row)))
      AddThread(kWays[i]);
  }
}

// Its half of it, from under its rim.
void ButtonBlack::AddThread(Cell way) {
  constexpr float kRim = 0.29f;
  const engine::Vec2 step{static_cast<float>(way.Column), static_cast<float>(way.Row)};
  const float distance = Length(step), length = distance / 2 - kRim;
  engine::Sprite& thread = AddPart(spriteRenderer->Object(), {.picture = "obstacles/button_thread",
                                                              .at = step * ((kRim + length / 2) / distance)});
  thread.size = {length, 0.26f};
  thread.color = threadColor;
  thread.Object().SetLocalRotation(std::atan2(step.y, step.x) * 180 / std::numbers::pi_v<float>);
}

void ButtonBlack::Strike(const Hit& hit) {
  constexpr const char* kClips[] = {"Button_break_xian2", "Button_break_xian1", "Button_break_jie"};
  if (IsForced(hit) || HitLives <= 1) return OnHitForce();
  ShowStage(--HitLives);
  Jolt(kClips[HitLives - 1], HitSound);
}

bool ButtonBlack::HaveConnect(const Ref<Block>& block) {
  const Ref<ButtonBlack> button = AsButton(block);
  if (button) button->OnHitForce();
  return static_cast<bool>(button);
}

int ButtonBlack::CountThreads(const Level& level) {
  std::set<const ButtonBlack*> seen;
  const auto follow = [&](const auto& self, int column, int row) {
    const auto* button = level.Has(column, row)
                             ? dynamic_cast<const ButtonBlack*>(level.BlockMap.Get(column, row).get())
                             : nullptr;
    if (!button || !seen.insert(button).second) return false;
    for (std::size_t i = 0; i < button->Connect.size(); ++i) {
      if (button->Connect[i]) self(self, column + kWays[i].Column, row + kWays[i].Row);
    }
    return true;
  };
  int threads = 0;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) threads += follow(follow, column, row);
  }
  return threads;
}

void ButtonBlack::OnHitForce() {
  Break();
  GameManager::current->Start(Unravel({column, row}, Connect), "Unravel");
}

namespace {

constexpr std::string_view kTemplates[] = {"UI/Play/Blocks/ButtonBlack", "UI/Play/Blocks/ButtonBlack2"};

void BuildButton(SceneObject& object, engine::Color thread) {
  static const engine::ClipTable buttonClips = {
      clips::Hit("Button_break_jie"), clips::Hit("Button_break_xian1"), clips::Hit("Button_break_xian2"),
      clips::Touch(), clips::Break("Button_break_di")};
  ButtonBlack& button = object.Add<ButtonBlack>();
  button.HitTime = 0.2f;
  button.threadColor = thread;
  BuildStaged(button, {.pictures = {"obstacles/black_button_1", "obstacles/black_button_2",
                                    "obstacles/black_button_3", "obstacles/black_button_4"},
                       .clips = buttonClips,
                       .end = "Button_break_di",
                       .debris = {engine::Emitter::Shards, thread},
                       .hitSound = "ThreadSnapSound",
                       .breakSound = "ButtonPopSound"});
}

}  // namespace

void AddBlackButtons(Kinds& kinds) {
  kinds.templates.Add(std::string(kTemplates[0]),
                      [](SceneObject& object) { BuildButton(object, engine::Color::Rgb(0xffc94a)); });
  kinds.templates.Add(std::string(kTemplates[1]),
                      [](SceneObject& object) { BuildButton(object, engine::Color::Rgb(0x4ce0ff)); });
  kinds.objectives.Add(
      {.name = "ButtonBlack", .icon = "obstacles/black_button_3", .aim = Aim::Block, .way = Way::AtOnce});
  for (const int kind : {0, 1}) {
    for (int lives = 1; lives <= 4; ++lives) {
      kinds.items.Add({.name = (kind == 0 ? "BB" : "BB2") + std::to_string(lives),
                       .source = kTemplates[kind],
                       .lives = lives,
                       .code = WorkCode::Id(),
                       .objective = {"ButtonBlack"}});
    }
  }
}
