/*
 * Adds a tool button that prints the current level's map, if there is one.
 */
#include "spare/GameDebug.h"

#include "board/Level.h"
#include "play/GameManager.h"

void GameDebug::Begin() {
  AddToolButton("PrintMap", [this] {
    if (manager && manager->level) manager->level->PrintMap();
  });
}
