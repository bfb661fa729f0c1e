#include "hud/bar/DragonAniControl.h"

#include <iterator>

#include "engine/base/Log.h"

namespace {

// In the order of the moods.
constexpr const char* kStates[] = {"D_Idle1",          "D_Idle2",          "D_Praise",
                                   "D_fail",           "D_failloop",       "D_StapeLess",
                                   "D_StapeLess_Loop", "D_StapeLess_Back", "D_Win"};

}  // namespace

DragonAniControl::DragonAniControl() : Subscriber({EventNameConfig::EVENT_DRAGONANI_PLAY}) {}

void DragonAniControl::Ask(DragonAni mood) {
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_DRAGONANI_PLAY, mood);
}

void DragonAniControl::Started() { m_DragonAni = Get<Animator>(); }

void DragonAniControl::EventProcess(std::string_view, const Value& p) {
  if (p.IsText() || p.IsNone()) return;
  const int mood = p.Int(-1);
  if (mood < 0 || mood >= static_cast<int>(std::size(kStates)))
    return engine::Log::Warning("The dragon knows no mood {}", mood);

  const auto asked = static_cast<DragonAni>(mood);
  const std::string now = m_DragonAni->State();
  if (asked == DragonAni::Idle1 || asked == DragonAni::Idle2 || asked == DragonAni::Win)
    m_DragonAni->SetBool("IsMoveLess", false);
  if (asked == DragonAni::StapeLess) m_DragonAni->SetBool("IsMoveLess", true);
  if (asked == DragonAni::StapeLess && now == "D_StapeLess_Loop") return;
  if (now != kStates[mood]) m_DragonAni->Play(kStates[mood]);
}
