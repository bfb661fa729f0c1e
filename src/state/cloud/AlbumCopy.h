#pragma once

namespace engine {
class Json;
}

// The album goes to the cloud by itself: a whole copy of the save does not hold it. It keeps the cards of all
// devices, so no log-in has to weigh them.
class AlbumCopy {
 public:
  static void Upload();                        // if it has a card
  static void Take(const engine::Json& save);  // adds the cards of another save
  static void ForgetCards();                   // they were another account's
};
