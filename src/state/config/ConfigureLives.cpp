#include "state/config/ConfigureLives.h"

#include "core/util/TimeUtil.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "shop/lives/Lives.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::store;

int ConfigureLives::GetMaxLifeAct() const { return Configure::maxLifeAct + maxLifeActAdd; }

float ConfigureLives::GetBeginInfinite(int index) const {
  switch (index) {
    case 0:
      return beginOneInfinite;
    case 1:
      return beginTwoInfinite;
    case 2:
      return beginThreeInfinite;
    default:
      return 0;
  }
}

void ConfigureLives::SetMaxLifeAdd(int) {
  maxLifeAdd = GameData::instance()->CurOpenSeasonVip == 1 ? Lives::kOfSeason : 0;
}

void ConfigureLives::ReadLives() {
  if (lifeInit) return;
  SetMaxLifeAdd();
  exitDateTime = store().GetText(Configure::exit_date_time, TimeUtil::Never);
  timer = store().GetFloat(Configure::stringTimer);
  life = store().GetInt(Configure::stringLife, GetMaxLife());
  if (life < 0) life = 5;  // only a damaged save has less than none
  exitDateTimeAct = store().GetText(Configure::exit_date_timeAct, TimeUtil::Never);
  timerAct = store().GetFloat(Configure::stringTimerAct);
  lifeAct = std::max(0, store().GetInt(Configure::stringLifeAct, GetMaxLifeAct()));
  timerInfinite = store().GetFloat(Configure::stringTimerInfinite);
  beginOneInfinite = store().GetFloat(Configure::stringBeginOneInfinite);
  beginTwoInfinite = store().GetFloat(Configure::stringBeginTwoInfinite);
  beginThreeInfinite = store().GetFloat(Configure::stringBeginThreeInfinite);
  goldcoin_current_progress =
      store().GetInt(Configure::string_goldcoin_current_progress, goldcoin_total_progress);
  goldcoin_is_complete = store().GetInt("string_goldcoin_is_complete") == 1;
  goldcoin_last_complete_day = store().GetInt(Configure::string_goldcoin_last_complete_day);
  lifeInit = true;
}
