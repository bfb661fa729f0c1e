#include "state/save/SilverCoinData.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "state/save/RewardString.h"

void SilverCoinData::LoadFromJson(std::string_view text) {
  const engine::JsonResult result = engine::Json::TryParse(text);
  const engine::Json& list = result.value["SilverCoinList"];
  if (!list.IsArray()) {
    engine::Log::Error("silvercoindb: {}", result ? "there is no list \"SilverCoinList\"" : result.error);
    return;
  }
  std::vector<SilverCoin> read;
  for (const engine::Json& row : list.Items()) {
    read.push_back(
        {row["BoxId"].Int(-1), row["StartLev"].Int(-1), row["BoxLevId"].Int(-1), row["Award"].Text("9#100")});
    const SilverCoin& coin = read.back();
    if (coin.BoxId < 0 || coin.StartLev < 0 || coin.BoxLevId < 0 || !RewardString::IsSound(coin.Award)) {
      engine::Log::Error("silvercoindb, row {}: a number is missing, or its award is no reward", read.size());
      return;
    }
  }
  SilverCoinList = std::move(read);
}
