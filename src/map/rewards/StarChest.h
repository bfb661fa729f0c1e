#pragma once

#include <optional>
#include <string>

// The chest that the player's stars are filling: a row of DB/starawarddb.
struct StarChest {
  static constexpr const char* kPicture = "map/star_chest";

  int stars = 0;  // in all, that open it
  std::string itemList;

  static std::optional<StarChest> Next();  // none once all are taken

  float Share(int held) const;   // how full it is, as the numbers beside it say
  std::string Contents() const;  // what can be read of its list; the rest is logged
};
