#include "shop/spin/WheelSectors.h"

#include "core/tables/JsonLoader.h"
#include "engine/base/Log.h"
#include "shop/rewards/Rewards.h"

namespace {

enum Cell { kId, kIcon, kFrom, kBelow, kReward };
constexpr int kGiftBarId = WheelSectors::kCount + 1;

}  // namespace

WheelSectors WheelSectors::OfFirstWheel() {
  WheelSectors sectors;
  for (const Row& row : JsonLoader::instance()->LuckySpinList) {
    if (row[kId].Int() != kGiftBarId) sectors.Place(row);
  }
  return sectors;
}

WheelSectors WheelSectors::OfSecondWheel() {
  WheelSectors sectors;
  for (const Row& row : JsonLoader::instance()->LuckySpin2List) sectors.Place(row);
  return sectors;
}

std::string WheelSectors::GiftBarReward() {
  for (const Row& row : JsonLoader::instance()->LuckySpinList) {
    if (row[kId].Int() == kGiftBarId) return row[kReward].Text();
  }
  return {};
}

void WheelSectors::Place(const Row& row) {
  const int id = row[kId].Int();
  if (id < 1 || id > kCount || Rewards::Read(row[kReward].Text()).empty())
    return engine::Log::Warning("luckyspindb: row {} is no sector of a wheel", id);
  targetList[static_cast<std::size_t>(id - 1)] = {row[kIcon].Int(), row[kFrom].Int(), row[kBelow].Int(),
                                                  row[kReward].Text()};
}

std::optional<int> WheelSectors::SlotOf(int value, int wider) const {
  for (int slot = kCount - 1; slot >= 0; --slot) {
    const std::optional<WheelSector>& sector = (*this)[slot];
    if (!sector) continue;
    const int below = sector->Section2 + (sector->Section2 == 100 ? wider : 0);
    if (value >= sector->Section1 && value < below) return slot;
  }
  return std::nullopt;
}
