#include "levels/LevelFactories.h"

#include "board/LevelFactory.h"

namespace {

template <int kLast>
void AddOne(LevelHundred<kLast> factory) {
  constexpr int first = kLast == 100 ? -98 : kLast - 99;  // numbers are cut toward zero to find their hundred
  LevelFactory::Add({.first = first,
                     .last = kLast,
                     .GetLevel = factory.GetLevel,
                     .HasLayout = [](int number) { return Catalogue::instance().HasLayout(number); },
                     .GetMended = [](int number) { return Catalogue::instance().Mended(number); }});
}

template <class... Factories>
void Add() {
  (AddOne(Factories()), ...);
}

}  // namespace

void AddLevels() {
  Add<LevelFactory100, LevelFactory200, LevelFactory300, LevelFactory400, LevelFactory500, LevelFactory600,
      LevelFactory700, LevelFactory800, LevelFactory900, LevelFactory1000, LevelFactory1100, LevelFactory1200,
      LevelFactory1300, LevelFactory1400, LevelFactory1500, LevelFactory1600, LevelFactory1700,
      LevelFactory1800, LevelFactory1900, LevelFactory2000, LevelFactory2100, LevelFactory2200,
      LevelFactory2300, LevelFactory2400, LevelFactory2500, LevelFactory2600, LevelFactory2700,
      LevelFactory2800, LevelFactory2900, LevelFactory3000, LevelFactory3100, LevelFactory3200,
      LevelFactory3300, LevelFactory3400, LevelFactory3500, LevelFactory3600, LevelFactory3700,
      LevelFactory3800, LevelFactory3900, LevelFactory4000, LevelFactory4100, LevelFactoryTest,
      LevelFactory40100>();
  LevelFactory::AddVariants(LevelFactoryA::GetLevel);
}
