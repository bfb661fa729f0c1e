#include "events/piggy/GoldenPigEffectControl.h"

#include "core/sound/SoundManager.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/piggy/PiggyBank.h"

void GoldenPigEffectControl::UpdateCoinEffect(int addNum) {
  AddCoinText->text = "+" + std::to_string(addNum);
  AllCoinText->text = PiggyBank::Size();
  SoundManager::current()->CoinAddAudio();
  Start(FillBar(addNum), "FillBar");
}

Steps GoldenPigEffectControl::FillBar(int addNum) {
  constexpr int kSteps = 10;
  const int held = PiggyBank::Coins();
  for (int step = 1; step <= kSteps; ++step) {
    SetBar(held - addNum + step * (addNum / kSteps));
    co_await Seconds(0.1);
  }
  SetBar(held);
}

void GoldenPigEffectControl::SetBar(int coins) {
  Bar->SetValue(PiggyBank::Share(coins));
  BarText->text = PiggyBank::Percent(coins);
}
