#include "hud/LoadingBoard.h"
#include "hud/LoadingBoardSetStep.h"

LoadingBoard::LoadingBoard()
    : Subscriber({EventNameConfig::EVENT_MAPSCENE_SEASON_BUY, "EVENT_CLOSE_SHOWADS2"}) {}
void LoadingBoard::SetBoard(int) {}
void LoadingBoard::AddExtraMovesClick() {}
void LoadingBoard::FirstHintFiveMoveButtonClick() {}
void LoadingBoard::PlayVideoAdClick() {}
void LoadingBoard::AdServiceVideoBack() {}
void LoadingBoard::CloseWin() {}
void LoadingBoard::FadeOut() {}
void LoadingBoard::CheckPassLevel() {}
void LoadingBoard::EventProcess(std::string_view, const Value&) {}

void LoadingBoardSetStep::Started() {}
