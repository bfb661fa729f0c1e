#pragma once

namespace engine {
class SceneObject;
class Templates;
}  // namespace engine

void AddHudTemplates(engine::Templates& templates);
void AddFlightTemplates(engine::Templates& templates);  // between the board and its counters

void BuildTimeover(engine::SceneObject& object);  // the banner of a level whose seconds have run out
// Let the player look at the board before deciding whether to go on, and come back. Whoever makes them says
// what a click does.
void BuildLookButton(engine::SceneObject& object);
void BuildReturnButton(engine::SceneObject& object);
void BuildPause(engine::SceneObject& object);
void BuildCloseQuestion(engine::SceneObject& object);
void BuildContinueWindow(engine::SceneObject& object);  // out of moves
void BuildBombWindow(engine::SceneObject& object);
void BuildVersionUpdateTips(engine::SceneObject& object);
void BuildVersionUpdateGift(engine::SceneObject& object);
void AddResultTemplates(engine::Templates& templates);  // the windows after a level, and what flies there
void BuildBoosterTips(engine::SceneObject& object);     // when a locked booster opens
void BuildBeginItemWin(engine::SceneObject& object);    // boosters fly to the board or the moves
void BuildWinBuffItemWin(engine::SceneObject& object);  // gifts for a row of wins
