#include "services/adverts/Videos.h"

#include "services/adverts/MyAdRotator.h"
#include "state/save/GameData.h"

bool Videos::IsReady() { return MyAdRotator::current && MyAdRotator::current->IsVideoLoaded(); }

bool Videos::IsPlaying() { return MyAdRotator::current && MyAdRotator::current->IsVideoPlaying; }

void Videos::Request() {
  if (MyAdRotator::current) MyAdRotator::current->RequestVideo();
}

bool Videos::Show(std::string_view tag) {
  if (!IsReady() || IsPlaying()) return false;
  GameData::instance()->VideoRequestType = tag;
  return MyAdRotator::current->ShowVideoFast();
}
