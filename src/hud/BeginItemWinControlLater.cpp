/*
 * Both play coroutines close the window through prop and finish without playing anything; the icon
 * updates do nothing.
 */
#include "core/Popup.h"
#include "hud/BeginItemWinControl.h"

void BeginItemWinControl::UpdateItemIcon(int, int, const JewelChange&) {}
Steps BeginItemWinControl::PlayAction(std::vector<JewelChange>) {
  CloseWin();
  co_return;
}
void BeginItemWinControl::UpdateItemIconNew(int, int) {}
Steps BeginItemWinControl::PlayActionNew() {
  CloseWin();
  co_return;
}
void BeginItemWinControl::CloseWin() { prop->Close(); }
