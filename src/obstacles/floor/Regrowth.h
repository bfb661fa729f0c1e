#pragma once

#include <string_view>

// After a while a "Lawn", a "Snowman" or a jar of "BlueBerryJam" covers the cells around it, and the
// objective is counted anew. The controller calls this for EVENT_CRATE_OBSTACLE.
void CreateObstacle(std::string_view obsName, int column, int row, float waitTime);
