#include "services/adverts/AdService.h"
#include "services/adverts/MyAdRotator.h"

void MyAdRotator::ShowInterstitialVideo() {}
void MyAdRotator::ShowInterstitials(bool) {}
void MyAdRotator::RequestVideo() {}
void MyAdRotator::ShowVideoFast() {}
void MyAdRotator::HideBanner() {}
bool MyAdRotator::IsAppOpenLoaded() const { return false; }
void MyAdRotator::ShowAppOpen() {}
void MyAdRotator::RemoveAds() {}
void MyAdRotator::ShowBanner(std::string_view) {}

bool AdService::IsGDPRObtained() const { return false; }
void AdService::ResetGDPR() {}
void AdService::GM_SetBannerSucceedTime() {}
