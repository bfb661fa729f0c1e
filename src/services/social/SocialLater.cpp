/*
 * Empty bodies: calling Init or FetchDataAsync here starts nothing.
 */
#include "services/social/SocialManager.h"

void SocialManager::Init() {}
void SocialManager::FetchDataAsync() {}
