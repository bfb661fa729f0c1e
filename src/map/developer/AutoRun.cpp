#include "map/developer/AutoRun.h"

#include <algorithm>
#include <utility>

#include "board/LevelFactory.h"
#include "core/util/URLManager.h"
#include "core/windows/PopupOpener.h"
#include "engine/base/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/scene/Clock.h"
#include "map/settings/Mail.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace AutoRun {
namespace {

constexpr int kLastTestLevel = 10000, kLastSpecialLevel = 40100;

const engine::WorldValue<std::optional<float>> usualGravity;
const engine::WorldValue<bool> underWay;

void Follow(const Plan& plan) {
  Configure& settings = *Configure::instance();
  ChooseLevel({.number = settings.LevelStart = plan.first});
  settings.LevelEnd = plan.last;
  settings.LevelLoop = plan.passes;
  settings.LevelFail = plan.tries;
  settings.LevelLoopCur = settings.LevelFailCur = 0;
  underWay = true;
}

}  // namespace

int FirstPlayable(int from, int last) {
  while (from <= last && !LevelFactory::HasLayout(from)) ++from;
  return from;
}

std::optional<Plan> Read(std::string_view first, std::string_view last, std::string_view passes,
                         std::string_view tries) {
  Plan plan;
  for (const auto& [text, value] :
       {std::pair(first, &plan.first), {last, &plan.last}, {passes, &plan.passes}, {tries, &plan.tries}}) {
    if (!text.empty()) *value = engine::ToInt(text);
    if (*value < 1) return std::nullopt;
  }
  plan.last = std::min(plan.last, Configure::instance()->maxLevel);  // a run opens the levels that it plays
  plan.first = FirstPlayable(plan.first, plan.last);
  return plan.first <= plan.last ? std::optional(plan) : std::nullopt;
}

void Begin(const Plan& plan) {
  Follow(plan);
  Configure::instance()->AutoRunLevel = true;
  GameData::instance()->SaveOpendedLevel(plan.first);
  OpenWindow(Configure::ObjectivesNew());
}

bool BeginPassTest(int first) {
  Configure& settings = *Configure::instance();
  const int last = first <= settings.maxLevel ? settings.maxLevel
                   : first <= kLastTestLevel  ? kLastTestLevel
                                              : kLastSpecialLevel;
  first = FirstPlayable(std::max(first, 1), last);
  if (first > last) return false;
  Follow({.first = first, .last = last});
  settings.AutoRunLevelTestPass = true;
  return true;
}

void Hurry(float speed) {
  constexpr float kAtOnce = -2000;
  float& gravity = Configure::instance()->drop_gravity;
  if (!usualGravity.get()) usualGravity = gravity;
  gravity = std::min(gravity, kAtOnce);
  engine::clock().SetScale(speed);
}

bool IsUnderWay() { return underWay; }

bool PlaysItself() {
  const Ref<Configure> settings = Configure::instance();
  return settings && (settings->AutoRunLevel || settings->AutoRunLevelTestPass);
}

void End() {
  underWay = false;
  Configure& settings = *Configure::instance();
  settings.AutoRunLevel = settings.AutoRunLevelTestPass = false;
  settings.drop_gravity = std::exchange(usualGravity.get(), std::nullopt).value_or(settings.drop_gravity);
  engine::clock().SetScale(1);
}

void MailResults(std::string_view file) {
  if (const auto results = engine::dataFolder().Read(file))
    OpenMail(URLManager::EmailLevelTest(), "关卡测试", *results);
}

}  // namespace AutoRun
