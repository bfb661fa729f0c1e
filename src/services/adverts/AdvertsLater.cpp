#include "services/adverts/MyAdRotator.h"

void MyAdRotator::ShowInterstitialVideo() {}
void MyAdRotator::ShowInterstitials(bool) {}
void MyAdRotator::RequestVideo() {}
void MyAdRotator::ShowVideoFast() {}
void MyAdRotator::HideBanner() {}
