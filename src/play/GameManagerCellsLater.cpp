#include "play/GameManager.h"

void GameManager::AddCellHighlight(int, int, std::string_view) {}
void GameManager::CellHighlightEffect(int, int) {}
void GameManager::CellHighlightEffect2(int, int) {}
void GameManager::AddCellHighlights(int, int, bool) {}
Steps GameManager::AddCellHighlightsWait(int, int, bool) { co_return; }
void GameManager::AddCellHighlights2(int, int) {}
Steps GameManager::AddCellHighlights2Wait(int, int) { co_return; }
Steps GameManager::AddCellHighlights3Wait(int, int) { co_return; }
void GameManager::AirWaves(int, int, int) {}
