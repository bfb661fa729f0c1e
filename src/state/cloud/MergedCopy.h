#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "core/Singleton.h"

namespace engine {
class Json;
}

// The cards of the album, and the marks of what is claimed once for ever, go to the cloud by themselves: a
// whole copy of the save does not hold them. Cards only become more, from all devices. A claim goes where its
// goods go: with a save that gives way to another, it is lost, too, and may be made again.
class MergedCopy : private Singleton<MergedCopy> {
 public:
  static void Begin(const engine::Json& copy);  // as the cloud has it now
  static void GoWithSave();                     // the claims, in one write with the copy of their goods
  static void Follow();                         // sends what the cloud lacks, until it has arrived
  static void Take(const engine::Json& save, bool withClaims = true);  // adds what another save has
  static void DropClaims();                                            // this save gives way

 private:
  friend Singleton<MergedCopy>;

  static void Send();

  std::map<std::string_view, std::optional<std::string>> _there;  // none: nobody knows
};
