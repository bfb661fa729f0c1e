#include "services/adverts/Videos.h"

#include "services/adverts/MyAdRotator.h"
#include "state/save/GameData.h"

bool Videos::IsReady() { return MyAdRotator::current && MyAdRotator::current->IsVideoLoaded(); }

void Videos::Request() {
  if (MyAdRotator::current) MyAdRotator::current->RequestVideo();
}

bool Videos::Show(std::string_view tag) {
  if (!IsReady()) return false;
  GameData::instance()->VideoRequestType = tag;
  MyAdRotator::current->ShowVideoFast();
  return true;
}
