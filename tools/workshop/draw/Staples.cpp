#include "workshop/draw/Staples.h"

#include <algorithm>
#include <set>

namespace workshop {
namespace {

// clang-format off
const std::set<int> kCommon = {
    -27, -26, -25, -24, -23, 5, 6, 8, 10, 17, 18, 20, 21, 22, 36, 40, 41, 42, 44, 45, 46, 56, 57, 72, 73, 115, 116,
    400, 401, 402, 403, 404, 405, 406, 407, 408, 410, 422, 428, 501, 502, 503, 504, 551, 552, 553, 554, 601, 611, 612,
    613, 614, 615, 616, 651, 653, 654, 655, 656, 712, 722, 800, 810, 841, 851, 867, 950, 951, 953, 954, 955, 959, 962,
    966, 967, 968, 971, 972, 973, 974, 980, 985, 1000, 1013, 1014, 1015, 1018, 1021, 1052, 1054, 2030, 2042, 2100,
    2103, 2110, 2113, 2120, 2123, 2131, 2132, 2142, 2167, 2170, 2176, 2177, 2178, 2179};
const std::set<int> kSeldom = {
    -19, 3, 4, 11, 25, 43, 47, 54, 58, 91, 94, 191, 194, 291, 294, 391, 394, 421, 663, 664, 665, 732, 861, 956, 960, 970,
    1002, 1056, 1101, 1102, 1202, 2041, 2141, 2168, 2169, 10000, 10002};
const std::set<int> kHindrances = {10, 11, 20, 21, 22, 40, 41, 42, 43, 44, 45, 115, 116};
// clang-format on

}  // namespace

const std::vector<Item>& AllItems() {
  static const std::vector<Item> items = [] {
    std::vector<Item> all;
    for (const Sheet sheet : {kMap, kTop, kDown}) {
      for (int code = -28; code <= 10068; ++code) {
        const Stuff& stuff = StuffOf(sheet, code);
        const bool isSpare = (stuff.family == "jewel" && code != kJewel) || (code >= 3000 && code <= 4200);
        if (stuff.role > Role::Void && !isSpare) all.push_back({sheet, code});
      }
    }
    return all;
  }();
  return items;
}

bool IsPlaced(Item item) {
  const Role role = item.Kind().role;
  if (role == Role::Walker)
    return (item.code >= 2158 && item.code <= 2161) || (item.code >= 2172 && item.code <= 2175);
  return role != Role::Filler && role != Role::Body && (role != Role::Teleporter || item.code % 2 == 1);
}

float Favor(Item item) {
  if (item.sheet != kMap) return item.sheet == kTop && item.Kind().family == "Leaves" ? 0.0001f : 1;
  return kCommon.contains(item.code) ? 1 : kSeldom.contains(item.code) ? 0.2f : 0.002f;
}

bool IsHindrance(Item item) { return item.sheet == kMap && kHindrances.contains(item.code); }

bool IsGift(Item item) { return item.Kind().special && item.Kind().role == Role::Jewel; }

int KindsTogether(Item lead, int asked, engine::Random& random) {
  const Stuff& stuff = lead.Kind();
  if (stuff.role == Role::Head) return std::min(asked, 2);
  if (stuff.family == "Tortoise") return std::clamp(asked / random.Range(4, 8), 1, 6);
  if (stuff.family == "Helmet") return random.Range(2, 5);
  if (stuff.role == Role::Fixture || stuff.role == Role::Fruit || asked < 8) return 1;
  if (stuff.Area() > 1) return random.Chance(0.2f) ? 2 : 1;
  return random.Range(1, asked > 20 ? 4 : 3);
}

float FountainCells(Item item, int asked) {
  const bool shifts = item.Kind().Gives("random") > 0;  // its jewels would soon fill the board
  if (item.Kind().family == "trophy") return std::clamp(asked / 4.0f, 3.0f, shifts ? 6.0f : 8.0f);
  return std::clamp(asked * (item.Kind().family == "RubberDuck" ? 0.6f : 0.45f), 6.0f, 18.0f);
}

}  // namespace workshop
