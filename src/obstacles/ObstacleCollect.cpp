#include "obstacles/ObstacleCollect.h"

void ObstacleCollect::Collect(const Counted& what) {
  if (Counts()) ReportCleared(Object(), ObstacleName, what);
}
