#pragma once

#include <string>
#include <string_view>

namespace engine {
class Json;
}

// When a feature such as the golden piggy bank runs: set from the cloud, kept for the next start.
class ActivityFromCloud {
 public:
  int level = 9999;  // open only above this opened level
  std::string start;
  std::string end;
  float duration = 0;  // of one run, in days
  int force = 1;
  float interval = 7;  // days between a run that was closed early and the next one
  int timetype = 0;
  std::string open;         // when the current run began; empty: none
  std::string last;         // when the last one was closed early
  float durationLocal = 0;  // fixed when the run began
  int runTime = 0;          // seconds left

  // Takes the members that are there. One of the wrong form is an error.
  void SetFromCloud(const engine::Json& entry);

  // With the name of a system ("pig", "winbuff", "starup") these also store what they set; a run that ends
  // empties the piggy bank or the win streak.
  void SetOpen(std::string_view moment, std::string_view system);
  void SetDurationLocal(float days, std::string_view system, bool storeOpen);
};
