#include "engine/device/Device.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/sysinfo.h>
#include <sys/utsname.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Files.h"
#include "engine/local/Orders.h"

namespace engine {
namespace {

constexpr std::string_view kIdFile = "device-id";

std::string KeptId(DataFolder& data) {
  const std::string kept(Trim(data.Read(kIdFile).value_or("")));
  if (!kept.empty()) return kept;
  const std::string fresh = RandomId();
  data.Write(kIdFile, fresh + "\n");
  return fresh;
}

std::string LocaleName() {
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(name);
    if (value && *value) return value;
  }
  return "";
}

// "de_AT.UTF-8" is the language "de" in the region "AT".
struct Locale {
  std::string language, region;

  explicit Locale(std::string_view name) {
    name = name.substr(0, name.find_first_of(".@"));
    const std::size_t mark = std::min(name.find('_'), name.size());
    if (mark != 2 && mark != 3) return;  // "C" and "POSIX" name no language
    language = name.substr(0, mark);
    region = name.substr(std::min(mark + 1, name.size()));
    const bool isTraditional = region == "TW" || region == "HK" || region.starts_with("Hant");
    if (language == "zh") language = isTraditional ? "zh-Hant" : "zh-Hans";
  }
};

// Some desktops leave only the region to the locale, and name the languages apart: "ca:es". They don't count
// beside the locale "C", in which all programs speak English.
void SetLanguages(Device& device) {
  const std::string locale = LocaleName();
  const Locale own(locale);
  const char* chosen = own.language.empty() ? nullptr : std::getenv("LANGUAGE");
  device.languages.clear();
  for (const std::string& name : Split((chosen ? chosen : "") + (':' + locale), ':')) {
    if (const Locale each(name); !each.language.empty()) device.languages.push_back(each.language);
  }
  if (!own.region.empty()) device.region = own.region;
}

// "MemAvailable:   123 kB" in one of the machine's own files, in bytes.
std::int64_t Kilobytes(const char* file, std::string_view name) {
  // These files have no size of their own, so they are read as far as they go.
  std::FILE* lines = std::fopen(file, "r");
  if (!lines) return 0;
  std::int64_t found = 0;
  char line[256];
  while (found == 0 && std::fgets(line, sizeof line, lines)) {
    const std::string_view text(line);
    if (text.starts_with(name)) found = std::strtoll(line + name.size(), nullptr, 10);
  }
  std::fclose(lines);
  return found * 1024;
}

}  // namespace

Device Device::OfThisMachine(const Json& settings, DataFolder& data) {
  Device device;
  device.application = settings["application"].Text("tessmere");
  device.version = settings["version"].Text("1.0.0");
  device.id = KeptId(data);
  SetLanguages(device);

  utsname name{};
  if (uname(&name) == 0) device.model = std::string(name.sysname) + " " + name.machine;
  struct sysinfo memory{};
  if (sysinfo(&memory) == 0)
    device.memoryMegabytes = static_cast<int>(std::uint64_t{memory.totalram} * memory.mem_unit >> 20);
  return device;
}

std::int64_t Device::FreeMemory() { return Kilobytes("/proc/meminfo", "MemAvailable:"); }
std::int64_t Device::UsedMemory() { return Kilobytes("/proc/self/status", "VmRSS:"); }

std::string Device::Address() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return {};
  std::string address;
  for (const ifaddrs* one = all; one; one = one->ifa_next) {
    if (!one->ifa_addr || one->ifa_addr->sa_family != AF_INET || (one->ifa_flags & IFF_LOOPBACK)) continue;
    char text[INET_ADDRSTRLEN] = "";
    inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(one->ifa_addr)->sin_addr, text, sizeof text);
    address = text;
  }
  freeifaddrs(all);
  return address;
}

}  // namespace engine
