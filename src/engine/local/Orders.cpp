#include "engine/local/Orders.h"

#include <fmt/format.h>

#include <random>

#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace engine {

std::string LocalOrders::TakeError() {
  if (offline) return "offline";
  if (failNext == 0) return {};
  --failNext;
  return "failed as ordered";
}

Answer<Reply> LocalGround::Later(std::string text) const {
  std::string error = orders.TakeError();
  if (!error.empty()) text.clear();
  return answers.Later(Reply{std::move(text), std::move(error)}, orders.delay);
}

Json LocalGround::Load(const char* name) const {
  const auto text = ReadFile(folder / name);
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
