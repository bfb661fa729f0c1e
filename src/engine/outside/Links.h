#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Opens pages, mails and shops outside the game. All other addresses are refused, since some of them would
// start programs.
class Links {
 public:
  explicit Links(bool opens) : _opens(opens) {}  // without a window links are only noted

  bool Open(std::string_view address);
  const std::vector<std::string>& Opened() const { return _opened; }

  // Encodes what may not stand in an address, for example "a b" as "a%20b". With `everything`, also the signs
  // that part an address, for a text that becomes one piece of it.
  static std::string Encode(std::string_view text, bool everything = false);

 private:
  bool _opens;
  std::vector<std::string> _opened;
  std::vector<int> _running;  // programs that were started and may have ended
};

}  // namespace engine
