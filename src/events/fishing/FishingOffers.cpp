#include "events/fishing/FishingOffers.h"

#include <algorithm>

#include "events/fishing/GeocachingData.h"
#include "state/config/Configure.h"

namespace {

// Its first row is the offer, the others are its stages.
struct Round {
  const std::vector<Row>* rows = nullptr;
  bool runs = false;

  int Stages() const { return rows ? static_cast<int>(rows->size()) - 1 : 0; }
};

Round RoundOf(std::string_view productId) {
  const GeocachingData& contest = *Configure::instance()->geocachingData;
  for (int number = 0; number < GeocachingData::kRounds; ++number) {
    const std::vector<Row>& rows = GeocachingData::RowsOfRound(number);
    if (!rows.empty() && rows.front()[GeocachingData::kProduct].Text() == productId)
      return {&rows, number == contest.Get_Geocaching_Now()};
  }
  return {};
}

}  // namespace

// A payment that arrives when its round is over gets the whole round.
Goods FishingOffers::ContentsOf(std::string_view productId) {
  const Round round = RoundOf(productId);
  const int done = round.runs ? Configure::instance()->geocachingData->LevelNum() : 0;
  Goods goods;
  for (int stage = done < round.Stages() ? done + 1 : 1; stage <= round.Stages(); ++stage) {
    for (const Good& good : Rewards::Read((*round.rows)[stage][GeocachingData::kAward].Text())) {
      const auto same = std::ranges::find(goods, good.item, &Good::item);
      if (same == goods.end() || good.IsPicture()) {
        goods.push_back(good);
      } else {
        same->count += good.count;
      }
    }
  }
  return goods;
}

Goods FishingOffers::ClaimBought(std::string_view productId) {
  const Goods given = Rewards::Grant(ContentsOf(productId), EnumAll::OutputType::fishing_2);
  if (const Round round = RoundOf(productId); round.runs)
    Configure::instance()->geocachingData->SetLevelNum(round.Stages());
  return given;
}
