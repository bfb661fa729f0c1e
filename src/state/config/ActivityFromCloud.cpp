#include "state/config/ActivityFromCloud.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/World.h"
#include "engine/base/DateTime.h"
#include "engine/base/Json.h"
#include "engine/files/Store.h"
#include "state/cloud/CloudMarks.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

// Where a system's run is kept for the next start.
struct Keys {
  std::string_view system, open, duration;
};
constexpr Keys kKeys[] = {
    {"pig", Configure::open_pig_date_time, Configure::open_pig_duration},
    {"winbuff", Configure::open_winbuff_date_time, Configure::open_winbuff_duration},
    {"starup", Configure::open_starup_date_time, Configure::open_starup_duration},
};

const Keys* KeysOf(std::string_view system) {
  for (const Keys& keys : kKeys) {
    if (keys.system == system) return &keys;
  }
  return nullptr;
}

double Number(const engine::Json& entry, std::string_view key) {
  const engine::Json& value = entry[key];
  const double number = value.Double(0);
  if ((!value.IsNumber() && !value.IsText()) || (number == 0 && value.Double(1) == 1))
    throw std::runtime_error(fmt::format("the schedule's \"{}\" is no number", key));
  return number;
}

std::string Moment(const engine::Json& entry, std::string_view key) {
  std::string text = entry[key].Text();
  if (!text.empty() && !engine::DateTime::Parse(text))
    throw std::runtime_error(fmt::format("the schedule's \"{}\" is no moment", key));
  return text;
}

}  // namespace

void ActivityFromCloud::SetFromCloud(const engine::Json& entry) {
  if (entry.Has("level")) level = static_cast<int>(Number(entry, "level"));
  if (entry.Has("start")) start = Moment(entry, "start");
  if (entry.Has("end")) end = Moment(entry, "end");
  if (entry.Has("duration")) duration = static_cast<float>(Number(entry, "duration"));
  if (duration * 86400 < 1) duration = 0;  // less than a second is no length
  if (entry.Has("force")) force = static_cast<int>(Number(entry, "force"));
  if (entry.Has("interval")) interval = static_cast<float>(Number(entry, "interval"));
}

// A run takes its savings along when it ends. Those that are there as one begins have come with the account
// from another device.
void ActivityFromCloud::SetOpen(std::string_view moment, std::string_view system) {
  open = moment;
  const Keys* keys = KeysOf(system);
  if (!keys) return;
  engine::store().SetText(keys->open, "");
  engine::store().SetFloat(keys->duration, 7);
  if (!moment.empty()) return;
  const CloudMarks::ByItself quiet;
  const Ref<GameData> player = GameData::instance();
  if (player && system == "pig") player->SaveGoldenPigCoin(0);
  if (player && system == "winbuff") player->SaveWinbuffCoin(0);
}

void ActivityFromCloud::SetDurationLocal(float days, std::string_view system, bool storeOpen) {
  durationLocal = days;
  const Keys* keys = KeysOf(system);
  if (!keys) return;
  engine::store().SetFloat(keys->duration, duration);
  if (storeOpen) engine::store().SetText(keys->open, open);
}
