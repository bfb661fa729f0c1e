#include "core/Popup.h"
#include "hud/WinBuffItemWinControl.h"
#include "play/GameManager.h"

void WinBuffItemWinControl::UpdateItemIcon(int, int, const JewelChange&) {}
Steps WinBuffItemWinControl::PlayAction(std::vector<JewelChange>) {
  GameManager::current->WinBuffGiftClose = true;
  CloseWin();
  co_return;
}
void WinBuffItemWinControl::CloseWin() { prop->Close(); }
