/*
 * Gives MapScene an OpenGM with an empty body, so calling it changes nothing.
 */
#include "map/road/MapScene.h"

void MapScene::OpenGM() {}
