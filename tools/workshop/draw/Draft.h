#pragma once

#include "workshop/draw/Bill.h"
#include "workshop/draw/Manner.h"
#include "workshop/draw/Patterns.h"

namespace workshop {

// One try at laying a bill out on a board. A step answers false when what it has to lay finds no room.
class Draft {
 public:
  Draft(const Brief& brief, Bill bill, Patterns patterns, Manner manner, const Idea* idea, float ease,
        engine::Random& random);

  bool LayOut();
  // Takes longer, and changes little of the picture: for a draft that is likely to stay.
  void SpreadColors();

  LevelData level;

 private:
  void Put(Sheet sheet, Cells cells, int code);
  Cells Shut() const { return (_brief.sky | _gaps) & _free; }

  // Draft.cpp
  void LayBoundCells();
  bool RecountVoids();
  bool LayOutline();
  bool LayLots(Sheet sheet, Role from, Role to);
  bool Lay(const Lot& lot);
  Cells PassageRoom() const;
  Want WantFor(const Lot& lot);
  Want WantForCover(const Lot& lot) const;
  Cells TakeField(int size);
  bool Divide(const Lot& lot, Cells shape);
  void LayGround();

  // DraftFigures.cpp
  struct Figure {
    int code, width, height;
  };
  bool LayFigures();
  std::vector<Figure> LargeItems() const;
  std::vector<Figure> Tails(bool upright);
  std::vector<Figure> Teleporters();
  bool Arrange(std::vector<Figure> figures);
  bool Fits(Cells box) const;
  std::optional<Spot> FindPlace(const Figure& figure, bool paired);
  void Stamp(const Figure& figure, Spot at);
  int FillerFor(int code);

  // DraftPaths.cpp
  struct Route;
  bool LayPaths();
  Route GolfRoute(int path);
  Route WeederRoute(int path);
  Route MarkedRoute(int path);
  std::vector<Spot> Wander(int length, int turns, Cells room);
  std::vector<Spot> FindWay(const Route& route, Cells room, bool hasTwin);
  bool FollowGivenPaths();
  void Mark(const Route& route, const std::vector<Spot>& way);

  const Brief& _brief;
  Bill _bill;
  Patterns _patterns;
  Cells _places;               // where the obstacles would like to stand; none: low
  const Idea* _idea;           // none: shapes grow as they like
  std::vector<Cells> _fields;  // of the idea, that are still free
  float _ease;
  engine::Random& _random;
  Cells _free;   // of `Map`
  Cells _clear;  // nothing may stay there for good
  Cells _gaps;
  Cells _lanes;  // of golf balls

  bool _headsFirst = true, _keepsLanes = true;
};

}  // namespace workshop
