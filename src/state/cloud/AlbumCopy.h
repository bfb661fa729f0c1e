#pragma once

#include <string>

namespace engine {
class Json;
}

// The cards of the album as the cloud has them.
class AlbumCopy {
 public:
  static std::string Text();                   // empty without a card
  static void Take(const engine::Json& save);  // adds the cards of another save
};
