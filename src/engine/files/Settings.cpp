#include "engine/files/Settings.h"

#include "engine/base/Log.h"
#include "engine/files/Assets.h"
#include "engine/files/DataFolder.h"

namespace engine {
namespace {

Json Read(const std::optional<std::string>& text, const char* where) {
  if (!text) return Json::Object();
  JsonResult read = Json::TryParse(*text);
  if (!read) Log::Warning("The settings of the {} are not used: {}", where, read.error);
  return std::move(read.value);
}

Json Merge(Json below, const Json& above) {
  for (const auto& [key, value] : above.Members())
    below.Set(key, value.IsObject() && below[key].IsObject() ? Merge(below[key], value) : value);
  return below;
}

}  // namespace

Json LoadSettings(const Assets& assets, const DataFolder& data) {
  return Merge(Read(assets.Text("settings"), "game"), Read(data.Read("settings.json"), "data folder"));
}

}  // namespace engine
