#include <algorithm>

#include "workshop/draw/Draft.h"

// The ways of golf balls and weeders: chains of cells that touch themselves nowhere.
namespace workshop {
namespace {

constexpr int kPaths = 4;
constexpr int kBall = 2158, kGolfHole = 2162, kWeeder = 2172, kWeederEnd = 2182, kGrass = 9001;

int CountOf(const Tally& tally, int code) { return tally.contains(code) ? tally.at(code) : 0; }

// The codes that a path has to have, lowest first; then more of the lowest, up to its length.
std::vector<int> Ranks(const Brief& brief, Sheet sheet, int first, int last, int length) {
  const Tally& census = brief.BindsOf(sheet).census;
  std::vector<int> codes;
  for (int code = first; code <= last; ++code)
    codes.insert(codes.end(), census.empty() ? brief.Required(sheet).contains(code) : CountOf(census, code),
                 code);
  if (census.empty()) codes.insert(codes.begin(), std::max<int>(0, length - codes.size()), first);
  return codes;
}

}  // namespace

struct Draft::Route {
  int start = 0, end = 0;  // codes of `Map`
  Sheet sheet = kPath;
  std::vector<int> marks{};  // from start to end
  bool marksEnds = false;
  int turnMark = 0, turns = -1;  // -1: any number

  int Length() const { return std::ssize(marks) + (marksEnds ? 0 : 2); }
};

// Path k as k, and 11 k on its turns.
Draft::Route Draft::MarkedRoute(int path) {
  const int mark = path + 1;
  const Tally& census = _brief.BindsOf(kPath).census;
  if (census.empty())
    return {.marks = std::vector(_bill.pathLength, mark),
            .marksEnds = true,
            .turnMark = _brief.Allows(kPath, 11 * mark) ? 11 * mark : 0};
  const int turns = CountOf(census, 11 * mark);
  return {.marks = std::vector(CountOf(census, mark) + turns, mark),
          .marksEnds = true,
          .turnMark = 11 * mark,
          .turns = turns};
}

Draft::Route Draft::GolfRoute(int path) {
  const int tens = 10 * (path + 1), hundreds = 10 * tens;
  Route route;
  if (_brief.Required(kPath).contains(100) ||
      (_brief.Allows(kPath, hundreds) && !_brief.Allows(kPath, tens))) {
    int cells = 0;
    while (_brief.Allows(kPath, hundreds + cells) && cells < _bill.pathLength)
      route.marks.push_back(hundreds + cells++);
    route.marks.push_back(hundreds + 99);
    route.marksEnds = true;
  } else if (_brief.Allows(kPath, tens)) {
    route.marks = Ranks(_brief, kPath, tens, tens + 4, _bill.pathLength - 2);
  } else if (_brief.Allows(kPath, path + 1)) {
    route = MarkedRoute(path);
  }
  route.start = kBall + path;
  route.end = kGolfHole + path;
  return route;
}

Draft::Route Draft::WeederRoute(int path) {
  if (_bill.figures[kWeeder + path] < 2)
    return {.start = kWeeder + path,
            .end = kWeederEnd + path,
            .sheet = kMap,
            .marks = Ranks(_brief, kMap, kGrass + 4 * path, kGrass + 4 * path + 3, _bill.pathLength - 2)};
  Route route = MarkedRoute(path);
  route.start = route.end = kWeeder + path;
  route.marksEnds = false;
  return route;
}

// Straight stretches of about one length, which snake or curl.
std::vector<Spot> Draft::Wander(int length, int turns, Cells room) {
  if (!room) return {};
  constexpr Spot kWays[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
  std::vector<int> stretches(turns + 1, 1);
  const bool evenAreLong = _random.Chance(0.5f);
  for (int left = length - 1 - (turns + 1), i = 0; left > 0; i = (i + 1) % (turns + 1)) {
    if (_random.Chance((i % 2 == 0) == evenAreLong ? 0.95f : 0.4f)) ++stretches[i], --left;
  }
  std::vector<Spot> way = {room.Nth(_random.Range(0, room.Count()))};
  int heading = _random.Range(0, 4), turn = _random.Chance(0.5f) ? 1 : 3;
  const int turnsAlike = _random.Range(1, 4);
  for (int i = 0; i <= turns; ++i) {
    for (int step = 0; step < stretches[i]; ++step) {
      const Spot next{way.back().column + kWays[heading].column, way.back().row + kWays[heading].row};
      if (!room.Has(next)) return {};
      room -= Cells::At(way.back()).WithNeighbors();
      way.push_back(next);
    }
    heading = (heading + turn) % 4;
    if ((i + 1) % turnsAlike == 0) turn = 4 - turn;
  }
  return way;
}

void Draft::Mark(const Route& route, const std::vector<Spot>& way) {
  Cells cells;
  for (std::size_t i = 0; i < way.size(); ++i) {
    const bool isEnd = i == 0 || i + 1 == way.size();
    const bool turns = !isEnd && way[i - 1].column != way[i + 1].column && way[i - 1].row != way[i + 1].row;
    const Cells cell = Cells::At(way[i]);
    if (route.marksEnds || !isEnd)
      Put(route.sheet, cell, turns && route.turnMark ? route.turnMark : route.marks[i - !route.marksEnds]);
    if (isEnd && route.start) Put(kMap, cell, i == 0 ? route.start : route.end);
    cells |= cell;
  }
  _lanes |= cells;
  _patterns.Note(cells);
}

bool Draft::LayPaths() {
  if (_brief.IsGiven(kPath)) return FollowGivenPaths();
  std::vector<Route> routes;
  for (int path = 0; path < kPaths; ++path) {
    const std::size_t before = routes.size();
    if (CountOf(_bill.figures, kBall + path) > 0) routes.push_back(GolfRoute(path));
    if (CountOf(_bill.figures, kWeeder + path) > 0) routes.push_back(WeederRoute(path));
    const bool isAskedFor =
        _brief.BindsOf(kPath).census.contains(path + 1) || (path == 0 && _brief.BindsOf(kPath).used == true);
    if (isAskedFor && std::none_of(routes.begin() + before, routes.end(),
                                   [](const Route& route) { return route.sheet == kPath; })) {
      routes.push_back(GolfRoute(path));  // a way that nobody takes
      routes.back().start = 0;
    }
  }

  std::vector<Spot> last;
  for (std::size_t i = 0; i < routes.size(); ++i) {
    const Route& route = routes[i];
    Cells room = _free - _lanes - _brief.site.perches - (_bill.voids > 0 ? _brief.sky : Cells()) - _gaps;
    std::vector<Spot> way;
    for (const Spot at : last) way.push_back(*_patterns.Twin(Cells::At(at)).begin());
    if (std::ssize(way) != route.Length() ||
        !std::ranges::all_of(way, [&](Spot at) { return room.Has(at); }) ||
        (route.turns >= 0 && route.turns != routes[i - 1].turns)) {
      const bool hasTwin = i + 1 < routes.size() && routes[i + 1].Length() == route.Length();
      way = FindWay(route, room, hasTwin);
    }
    if (way.empty()) return false;
    Mark(route, way);
    last = way;
  }
  return true;
}

// Alone it is its own mirror image if it can be; of two each keeps to its side.
std::vector<Spot> Draft::FindWay(const Route& route, Cells room, bool hasTwin) {
  std::vector<Spot> best;
  float bestCost = 0;
  for (int tries = 0; tries < 300 || (best.empty() && tries < 1500); ++tries) {
    const int length = route.Length();
    const int turns =
        route.turns >= 0 ? route.turns : std::min(_random.Range(length / 9, length / 4 + 2), length - 2);
    const std::vector<Spot> way = Wander(length, turns, room);
    if (way.empty()) continue;
    Cells cells;
    for (const Spot at : way) cells |= Cells::At(at);
    const Cells twin = _patterns.Twin(cells);
    const float lopsided = hasTwin ? 3.0f * (twin - (room - cells)).Count() : (cells - twin).Count();
    const float cost = lopsided + (cells & (Cells::Row(level.Rows - 1) | _brief.site.entries)).Count() +
                       turns + _random.Range(0.0f, 4.0f);
    if (best.empty() || cost < bestCost) best = way, bestCost = cost;
  }
  return best;
}

// The ball stands at the upper end of a path that is there already, and the hole at the other.
bool Draft::FollowGivenPaths() {
  for (int path = 0; path < kPaths; ++path) {
    const int mark = path + 1;
    Cells marked, between;
    for (const Spot at : _brief.area) {
      const int code = level.MapPath.Get(at.column, at.row);
      if (code / 10 == mark && code != 11 * mark) between |= Cells::At(at);
      if (code == mark || code == 11 * mark || code / 100 == mark) marked |= Cells::At(at);
    }
    const Cells way = marked | between;
    _lanes |= way;
    if (CountOf(_bill.figures, kBall + path) < 1) continue;
    std::vector<Spot> ends;
    for (const Spot at : way) {
      const Cells around = Cells::At(at).WithNeighbors();
      if ((around & way).Count() > 2) continue;
      const Cells beyond =
          between ? (around & _free) - (way - Cells::At(at)).WithNeighbors() - way : Cells::At(at);
      if (beyond) ends.push_back(beyond.Nth(_random.Range(0, beyond.Count())));
    }
    if (ends.size() != 2) return false;
    const auto rank = [&](Spot at) { return std::pair(level.MapPath.Get(at.column, at.row), -at.row); };
    std::ranges::sort(ends, {}, rank);
    Put(kMap, Cells::At(ends[0]), kBall + path);
    Put(kMap, Cells::At(ends[1]), kGolfHole + path);
  }
  return true;
}

}  // namespace workshop
