#include "events/piggy/GoldenPigEffectControl.h"

#include "engine/base/Text.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

void GoldenPigEffectControl::UpdateCoinEffect(int addNum) {
  const int full = Configure::instance()->golden_pig_coin_list[2];
  const int held = GameData::instance()->goldenPigCoin;
  AddCoinText->text = "+" + std::to_string(addNum);
  FullText->text = engine::Format("{0} / {1}", held, full);
  const auto share = [full](int coins) { return static_cast<float>(coins) / static_cast<float>(full); };
  Start(FillBar(share(held - addNum), share(held)), "FillBar");
}

Steps GoldenPigEffectControl::FillBar(float from, float to) {
  constexpr int kSteps = 10;
  for (int step = 0; step <= kSteps; ++step) {
    Bar->filled = from + (to - from) * static_cast<float>(step) / kSteps;
    co_await Seconds(0.1);
  }
}
