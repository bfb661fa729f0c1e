#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

class DataFolder;
class Json;

// What the game can know about the machine it runs on. Everything can be set, by tests and for a look at how
// the game does elsewhere. Its screen is engine::screen().
struct Device {
  enum class Network { None, Mobile, Local };

  std::string application;  // its name among all applications, as shops know it
  std::string version;      // of the game
  std::string id;           // made up at the first start, and kept
  std::string model;
  std::string graphics;
  std::vector<std::string> languages{"en"};  // that its owner reads, the best first: "en", "zh-Hans"
  std::string region = "US";
  int memoryMegabytes = 0;
  Network network = Network::Local;

  bool IsOnline() const { return network != Network::None; }

  static Device OfThisMachine(const Json& settings, DataFolder& data);

  static std::int64_t FreeMemory();  // bytes; 0 when the machine does not tell
  static std::int64_t UsedMemory();  // by the game
  static std::string Address();      // in the local network, "192.168.1.7"; empty without one
};

}  // namespace engine
