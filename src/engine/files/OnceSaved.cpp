#include "engine/files/OnceSaved.h"

#include <utility>
#include <vector>

#include "engine/World.h"
#include "engine/files/Store.h"
#include "engine/scene/WorldValue.h"

namespace engine {
namespace {
const WorldValue<std::vector<std::function<void()>>> waiting;
}

void OnceSaved(std::function<void()> call) {
  waiting->push_back(std::move(call));
  store().Flush();
}

void detail::TellSaved() {
  for (const auto& call : std::exchange(waiting.get(), {})) call();
}

}  // namespace engine
