#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/Singleton.h"

namespace engine {
class Json;
}

// The cards of the album, and the marks of what is claimed once for ever, go to the cloud by themselves: a
// whole copy of the save does not hold them. They only become more, from all devices, so no log-in has to
// weigh them.
class MergedCopy : private Singleton<MergedCopy> {
 public:
  static void Begin(const engine::Json& copy);  // as the cloud has it now
  static void Follow();                         // sends what the cloud lacks, until it has arrived
  static void Take(const engine::Json& save);   // adds what another save has

 private:
  friend Singleton<MergedCopy>;

  static void Send();

  std::map<std::string_view, std::string> _there;
};
