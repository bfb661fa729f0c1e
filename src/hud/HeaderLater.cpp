/*
 * Answers calls to the top bar, its moves and its score by doing nothing: MoveCount and score keep
 * their values, so GetMovesLeft returns whatever was last stored.
 */
#include "hud/Header.h"
#include "hud/HeaderMoves.h"
#include "hud/HeaderScore.h"

void Header::SlideIn() {}
void Header::SlideOut() {}
void Header::UpdateTargetNumber(const Cleared&) {}
void Header::OnBananaDrop(const Ref<SceneObject>&) {}
void Header::CancelBoosters() {}
void Header::HighlightBooster(int, int) {}
void Header::ShowBoosterCounts() {}
void Header::ShowLaserWin() {}

void HeaderMoves::SetMoves(int, int, bool) {}
void HeaderMoves::AddMovesByJewel(int) {}
void HeaderMoves::OnMove(bool) {}

void HeaderScore::AddScore(const Points&) {}
void HeaderScore::AddScoreEnd(int) {}
