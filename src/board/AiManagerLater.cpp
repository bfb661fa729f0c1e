#include "board/AiManager.h"

Ref<AiManager> AiManager::instance() { return {}; }
void AiManager::initData() {}
std::string AiManager::ReadString(std::string_view, std::string_view, std::string_view) const { return {}; }
void AiManager::WriteString(std::string_view, std::string_view, std::string_view) {}
