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

// A setting has a name, or one in its section. What it holds is free: an account may have friends.
Json Merge(Json below, const Json& above, int depth = 0) {
  for (const auto& [key, value] : above.Members()) {
    if (depth < 2 && !below.Has(key))
      Log::Warning("settings.json: \"{}\" is no setting; assets/settings.json shows all, and how they nest",
                   key);
    below.Set(key, value.IsObject() && below[key].IsObject() ? Merge(below[key], value, depth + 1) : value);
  }
  return below;
}

}  // namespace

Json LoadSettings(const Assets& assets, const DataFolder& data) {
  return Merge(Read(assets.Text("settings"), "game"), Read(data.Read("settings.json"), "data folder"));
}

}  // namespace engine
