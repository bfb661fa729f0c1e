#include "play/GameManager.h"

void GameManager::BuyMoveShowItem(std::string_view) {}
void GameManager::SendConsumeByMove(int, int) {}
Steps GameManager::AddItem(std::string, int) { co_return; }
Steps GameManager::FiveAni() { co_return; }
void GameManager::CloseGuideManager_FiveMove_Free() {}
void GameManager::CloseGuideManager_Cost_Move() {}
void GameManager::OnclickOther_FiveMove() {}
void GameManager::LookChess() {}
void GameManager::ReturnChess() {}
void GameManager::ClearFirstUseFiveMove() {}
void GameManager::OpenShop(int) {}
void GameManager::OpenShopWin() {}
void GameManager::OpenBeginItemWin(EnumAll::ITEM_ID, int, const JewelChange&) {}
void GameManager::OpenWinBuffWin(EnumAll::ITEM_ID, int, const JewelChange&) {}
void GameManager::ShowSeasonBuy(int, std::string_view) {}
void GameManager::GoldBuyMoveBomb() {}
Steps GameManager::GoldBuyMoveBombEffect() { co_return; }
void GameManager::AddFlyTargets(const Ref<SceneObject>&) {}
void GameManager::RemoveFlyTargets(const Ref<SceneObject>&) {}
int GameManager::GetFlyTargetsNum(std::string_view) const { return 0; }
