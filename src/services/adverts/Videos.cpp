#include "services/adverts/Videos.h"

#include "engine/World.h"
#include "engine/device/Device.h"
#include "services/adverts/AdService.h"
#include "services/adverts/MyAdRotator.h"
#include "state/save/GameData.h"

bool Videos::IsReady() { return MyAdRotator::current && MyAdRotator::current->IsVideoLoaded(); }

bool Videos::MayCome() {
  return MyAdRotator::current && AdService::IsAllowed() && engine::device().IsOnline();
}
bool Videos::IsPlaying() { return MyAdRotator::current && MyAdRotator::current->IsVideoPlaying; }

void Videos::Request() {
  if (MyAdRotator::current) MyAdRotator::current->RequestVideo();
}

bool Videos::Show(std::string_view tag) {
  if (!IsReady() || IsPlaying()) return false;
  GameData::instance()->VideoRequestType = tag;
  return MyAdRotator::current->ShowVideoFast();
}

Steps Videos::OneIsOver() {
  co_await While(IsPlaying);
  co_await Seconds(0.5);
  co_await Until(IsReady);
}
