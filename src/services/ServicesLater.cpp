/*
 * Gives these advert and social calls empty bodies, so that calling them does nothing.
 */
#include "services/adverts/MyAdRotator.h"
#include "services/social/SocialManager.h"

void MyAdRotator::ShowInterstitialVideo() {}
void SocialManager::Init() {}
void MyAdRotator::ShowInterstitials(bool) {}
void MyAdRotator::RequestVideo() {}
void MyAdRotator::ShowVideoFast() {}
void MyAdRotator::HideBanner() {}
