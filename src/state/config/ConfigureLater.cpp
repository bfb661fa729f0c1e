#include "pieces/Jewel.h"
#include "state/config/Configure.h"

// Lives and timers on the way to the background and back.
void Configure::Started() { ReadLives(); }
void Configure::Paused() { onPauseEvent(); }
void Configure::Resumed() { OnReturn(); }
void Configure::Quitting() { SaveLifeInfo(); }

void ConfigureLives::onPauseEvent() {}
void ConfigureLives::OnReturn() {}
void ConfigureLives::SaveLifeInfo() {}
void ConfigureLives::ClearGoldCoinINfo() {}
void ConfigureLives::CalculateTimer(float) {}
void ConfigureLives::SetMaxLifeAdd(int) {}

// The window at the end of a festival.
void Configure::OpenFestivalEndWindow() {}

// No piece can say yet that it is a hard lily pad.
bool Configure::CheckLilipadHardStopEffect(Ref<Jewel>, std::string_view, bool isStop) { return isStop; }
