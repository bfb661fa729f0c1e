#pragma once

// The album goes to the cloud by itself: a whole copy of the save does not hold it.
class AlbumCopy {
 public:
  static void Upload();       // if it has a card
  static void ForgetCards();  // they were another account's
};
