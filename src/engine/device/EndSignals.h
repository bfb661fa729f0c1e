#pragma once

namespace engine {

// How a desktop or a terminal ends a program: closing the terminal, Ctrl+C, logging out. A game that hears
// them can say goodbye and save. One that a signal was told to leave alone stays deaf to it.
void HearEndSignals();
bool IsAskedToEnd();

}  // namespace engine
