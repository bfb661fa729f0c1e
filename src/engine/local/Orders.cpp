#include "engine/local/Orders.h"

#include <fmt/format.h>

#include <random>

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/files/Files.h"

namespace engine {

std::string LocalGround::TakeError(Needs needs) const {
  // Being offline comes first and leaves the ordered failures for later. With failNext at 2, the
  // next two questions online fail and the third succeeds.
  if (needs == Needs::Network && !device().IsOnline()) return "offline";
  if (failNext == 0) return {};
  --failNext;
  return "failed as ordered";
}

Answer<Reply> LocalGround::Later(std::string text, Needs needs) const {
  if (std::string error = TakeError(needs); !error.empty()) return Refuse(std::move(error));
  return answers.Later(Reply{.text = std::move(text)}, orders.delay);
}

Answer<Reply> LocalGround::Refuse(std::string why) const {
  return answers.Later(Reply{.error = std::move(why)}, orders.delay);
}

Json LocalGround::Load(const char* name) const {
  const auto text = ReadFile(folder / name);
  // A missing file is ordinary, as at a first run, and is not logged.
  if (!text) return {};
  JsonResult read = Json::TryParse(*text);
  if (!read) Log::Warning("{} is not used: {}", name, read.error);
  return std::move(read.value);
}

void LocalGround::Save(const char* name, const Json& json) const {
  WriteFile(folder / name, json.Write(2) + "\n");
}

std::string RandomId() {
  std::random_device dice;
  return fmt::format("{:08x}{:08x}{:08x}{:08x}", dice(), dice(), dice(), dice());
}

}  // namespace engine
