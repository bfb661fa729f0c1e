#include "map/road/Pass.h"

#include "engine/World.h"
#include "engine/files/Store.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::store;

bool Pass::IsUnderWay() {
  const Configure& settings = *Configure::instance();
  return settings.curPassLevel > 0 || settings.isPassLevelReturnFlow;
}

bool Pass::MovesOn() {
  const int flag = store().GetInt(Configure::string_cur_pass_move_person, -1);
  return flag < 0 ? store().Has(Configure::string_cur_pass_level) : flag == 1;
}

void Pass::Clear() {
  Configure& settings = *Configure::instance();
  settings.curPassLevel = -1;
  settings.isPassLevelReturnFlow = false;
  GameData::instance()->IsOpenAuto = false;
  store().Delete(Configure::string_cur_pass_level);
  store().Delete(Configure::string_cur_pass_move_person);
}
