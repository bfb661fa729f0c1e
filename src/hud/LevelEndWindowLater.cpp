#include "core/SceneTransition.h"
#include "hud/LevelEndWindow.h"

LevelEndWindow::LevelEndWindow()
    : Subscriber({EventNameConfig::EVENT_CLOSE_LEVELENDWINDOW, "EVENT_CLOSE_SHOWADS2",
                  EventNameConfig::EVENT_StarFlyEndCoinShow, "EVENT_DOUBLECOIN_BYVIDEO"}) {}
void LevelEndWindow::ShowOnceStaret() {}
Steps LevelEndWindow::CountScore() { co_return; }
void LevelEndWindow::UpdateNextBtnByAB(int) {}
void LevelEndWindow::endShow(int) {}
Steps LevelEndWindow::DropMissionFailedBoard() { co_return; }
void LevelEndWindow::LevelEndWindowClickMap(std::string_view) {}
void LevelEndWindow::ChangeMap() {}
void LevelEndWindow::JumpOnClick() {}
void LevelEndWindow::OpenObjectivesNew() {}
void LevelEndWindow::ADBtnOnClick() {}
void LevelEndWindow::GetDoubleByVideo() {}
void LevelEndWindow::StartBoxBtnClick() {}
void LevelEndWindow::ShowGoldFlyEffect() {}
void LevelEndWindow::EventProcess(std::string_view, const Value&) {}
