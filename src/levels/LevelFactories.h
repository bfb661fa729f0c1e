#pragma once

#include <string>

#include "board/LevelData.h"
#include "levels/Catalogue.h"

// The factory of a hundred levels answers from the file that is named for the last of them. Any other number
// gets that file's fallback record.
template <int kLast>
struct LevelHundred {
  static LevelData GetLevel(int levelNumber) {
    return Catalogue::instance().Record(std::to_string(kLast), levelNumber);
  }
};

using LevelFactory100 = LevelHundred<100>;
using LevelFactory200 = LevelHundred<200>;
using LevelFactory300 = LevelHundred<300>;
using LevelFactory400 = LevelHundred<400>;
using LevelFactory500 = LevelHundred<500>;
using LevelFactory600 = LevelHundred<600>;
using LevelFactory700 = LevelHundred<700>;
using LevelFactory800 = LevelHundred<800>;
using LevelFactory900 = LevelHundred<900>;
using LevelFactory1000 = LevelHundred<1000>;
using LevelFactory1100 = LevelHundred<1100>;
using LevelFactory1200 = LevelHundred<1200>;
using LevelFactory1300 = LevelHundred<1300>;
using LevelFactory1400 = LevelHundred<1400>;
using LevelFactory1500 = LevelHundred<1500>;
using LevelFactory1600 = LevelHundred<1600>;
using LevelFactory1700 = LevelHundred<1700>;
using LevelFactory1800 = LevelHundred<1800>;
using LevelFactory1900 = LevelHundred<1900>;
using LevelFactory2000 = LevelHundred<2000>;
using LevelFactory2100 = LevelHundred<2100>;
using LevelFactory2200 = LevelHundred<2200>;
using LevelFactory2300 = LevelHundred<2300>;
using LevelFactory2400 = LevelHundred<2400>;
using LevelFactory2500 = LevelHundred<2500>;
using LevelFactory2600 = LevelHundred<2600>;
using LevelFactory2700 = LevelHundred<2700>;
using LevelFactory2800 = LevelHundred<2800>;
using LevelFactory2900 = LevelHundred<2900>;
using LevelFactory3000 = LevelHundred<3000>;
using LevelFactory3100 = LevelHundred<3100>;
using LevelFactory3200 = LevelHundred<3200>;
using LevelFactory3300 = LevelHundred<3300>;
using LevelFactory3400 = LevelHundred<3400>;
using LevelFactory3500 = LevelHundred<3500>;
using LevelFactory3600 = LevelHundred<3600>;
using LevelFactory3700 = LevelHundred<3700>;
using LevelFactory3800 = LevelHundred<3800>;
using LevelFactory3900 = LevelHundred<3900>;
using LevelFactory4000 = LevelHundred<4000>;
using LevelFactory4100 = LevelHundred<4100>;
using LevelFactoryTest = LevelHundred<10000>;
using LevelFactory40100 = LevelHundred<40100>;

// The other variant of a level. Where there is none, the record has `IsAB` off.
struct LevelFactoryA {
  static LevelData GetLevel(int levelNumber) {
    return Catalogue::instance().Record(Catalogue::kVariants, levelNumber);
  }
};

// Makes all levels known. No file is read before one of its levels is asked for.
void AddLevels();
