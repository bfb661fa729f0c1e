#include "obstacles/Crate.h"

#include "obstacles/ObstacleCollect.h"

bool Crate::CountsFor(std::string_view objective) const {
  const Ref<ObstacleCollect> counts = Get<ObstacleCollect>();
  return (counts && counts->ObstacleName == objective) || (objective == "ColorCrate" && ColorSensitive);
}
