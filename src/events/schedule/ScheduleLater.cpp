#include "events/schedule/ActivityControl.h"
#include "events/schedule/ActivityRow.h"

bool IsStillToCome(std::string_view kind) {
  constexpr std::string_view kinds[] = {// The snail race.
                                        "dragon",
                                        // The pirate king.
                                        "pirateking",
                                        // The volcano.
                                        "volcano",
                                        // No event goes by this name.
                                        "-"};
  return std::ranges::count(kinds, kind) > 0;
}

// While the race runs.
int ActivityControl::VolcanoSecondsLeft() { return 0; }
