#include "services/SocialManager.h"

void SocialManager::Init() {}
