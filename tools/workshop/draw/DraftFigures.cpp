#include <algorithm>
#include <cmath>

#include "workshop/draw/Draft.h"

// Large items, snakes with their bodies, and teleporters: all are rectangles, and stand in pairs and in
// ranks.
namespace workshop {

bool Draft::LayFigures() {
  _keepsLanes = _random.Chance(0.8f);
  _headsFirst = _random.Chance(0.8f);
  std::vector<std::vector<Figure>> groups = {LargeItems(), Tails(_random.Chance(0.55f))};
  if (_random.Chance(0.5f)) std::swap(groups[0], groups[1]);
  if (!Arrange(Teleporters())) return false;
  const Cells places = _places;
  const bool areLaid = std::ranges::all_of(groups, [&](const std::vector<Figure>& group) {
    int size = 0;
    for (const Figure& figure : group) size += figure.width * figure.height;
    const Cells field = size ? TakeField(size) : Cells();
    _places = field ? field : places;
    return Arrange(group);
  });
  _places = places;
  return areLaid;
}

std::vector<Draft::Figure> Draft::LargeItems() const {
  std::vector<Figure> figures;
  for (const auto [code, count] : _bill.figures) {
    const Stuff& stuff = StuffOf(kMap, code);
    if (stuff.Area() > 1 && count > 0)
      figures.insert(figures.end(), count, {code, stuff.width, stuff.height});
  }
  return figures;
}

// Bodies that are counted are shared out evenly, or in stairs.
std::vector<Draft::Figure> Draft::Tails(bool upright) {
  std::vector<Figure> figures;
  const bool isCounted = !_brief.BindsOf(kMap).census.empty();
  const int stair = _random.Chance(0.4f) ? 1 : 0;
  for (const auto [code, heads] : _bill.figures) {
    if (StuffOf(kMap, code).role != Role::Head || heads < 1) continue;
    const int bodies =
        isCounted && _bill.figures.contains(code + 1) ? _bill.figures.at(code + 1) : heads * _bill.tailLength;
    std::vector<int> lengths(heads, bodies / heads);
    const int over = bodies % heads;
    for (int i = 0; i < over; ++i) ++lengths[over % 2 == 1 ? heads - 1 - i : i];
    if (stair && heads >= 4 && lengths[2] > 1) ++lengths[0], ++lengths[1], --lengths[2], --lengths[3];
    for (const int length : lengths) {
      const bool stands = length + 1 > _brief.width || (length + 1 <= _brief.height && upright);
      figures.push_back({code, stands ? 1 : length + 1, stands ? length + 1 : 1});
    }
  }
  return figures;
}

std::vector<Draft::Figure> Draft::Teleporters() {
  std::vector<Figure> figures;
  const int gap = _random.Range(1, 3);
  for (const auto [code, count] : _bill.figures) {
    if (StuffOf(kMap, code).role == Role::Teleporter && code % 2 == 1 && count > 0)
      figures.insert(figures.end(), count, {code, 1, gap + 2});
  }
  return figures;
}

bool Draft::Fits(Cells box) const {
  const Cells kept = _brief.site.perches | _brief.seats | (_keepsLanes ? _lanes : Cells()) |
                     (_bill.voids >= _brief.sky.Count() ? _brief.sky : Cells());
  return (_free - kept).Holds(box);
}

std::optional<Spot> Draft::FindPlace(const Figure& figure, bool paired) {
  const Cells outside = Cells::Box(0, 0, Cells::kSide, Cells::kSide) - _free;
  const float lowness = _places ? 0 : _random.Range(0.0f, 0.9f), snugness = _random.Range(0.0f, 0.6f);
  std::optional<Spot> best;
  float bestCost = 0;
  for (const Spot at : Cells::Box(0, 0, _brief.width - figure.width + 1, _brief.height - figure.height + 1)) {
    const Cells box = Cells::Box(at.column, at.row, figure.width, figure.height), twin = _patterns.Twin(box);
    if (!Fits(box) || (paired && (box & twin || !Fits(twin)))) continue;
    const float cost = lowness * at.row - snugness * (box.WithNeighbors() & outside).Count() +
                       (paired ? 0 : 2.0f * (box - twin).Count()) +
                       (box & (_brief.site.Passages() | Cells::Row(level.Rows - 1))).Count() -
                       0.7f * (box & (_brief.site.buried | Shut())).Count() - (box & _places).Count() +
                       _random.Range(0.0f, 3.0f);
    if (!best || cost < bestCost) best = at, bestCost = cost;
  }
  return best;
}

// Each next one stands a step from the last, as long as there is room.
bool Draft::Arrange(std::vector<Figure> figures) {
  if (_random.Chance(0.5f)) std::ranges::reverse(figures);
  std::ranges::stable_sort(figures, std::greater(),
                           [](const Figure& one) { return std::pair(one.width * one.height, one.width); });
  if (!figures.empty() && _patterns.symmetry == Symmetry::None &&
      StuffOf(kMap, figures[0].code).role == Role::Head)
    _random.Shuffle(figures);
  const int spacing = _random.Chance(0.65f) ? 0 : 1, slant = _random.Chance(0.6f) ? 0 : _random.Range(-2, 3);
  const bool sideways = _random.Chance(0.5f);
  std::optional<Spot> last;
  Cells all;
  for (std::size_t i = 0; i < figures.size(); ++i) {
    const Figure& figure = figures[i];
    const auto alike = std::count_if(figures.begin() + i, figures.end(), [&](const Figure& other) {
      return other.width == figure.width && other.height == figure.height;
    });
    const bool mayPair = _patterns.symmetry != Symmetry::None && alike % 2 == 0 &&
                         figures[i + 1].width == figure.width && figures[i + 1].height == figure.height;
    const auto boxAt = [&](Spot at) { return Cells::Box(at.column, at.row, figure.width, figure.height); };
    const auto suits = [&](Spot at) {
      const Cells box = boxAt(at), twin = _patterns.Twin(box);
      return box.Count() == figure.width * figure.height && Fits(box) &&
             (mayPair ? !(box & twin) && Fits(twin) : box == twin);
    };
    std::optional<Spot> place;
    if (last) {
      const bool beside = figure.width != figure.height ? figure.width < figure.height : sideways;
      const int across = figure.width + spacing, up = figure.height + spacing;
      for (const int way : {1, -1}) {
        const Spot next = beside ? Spot{last->column + way * across, last->row + slant}
                                 : Spot{last->column + slant, last->row + way * up};
        if (!place && suits(next)) place = next;
      }
    }
    if (!place) place = FindPlace(figure, mayPair);
    const bool paired = mayPair && place;
    if (!place) place = FindPlace(figure, false);
    if (!place) return false;
    last = place;
    all |= paired ? _patterns.Paired(boxAt(*place)) : boxAt(*place);
    Stamp(figure, *place);
    if (paired) Stamp(figures[++i], *_patterns.Twin(boxAt(*place)).begin());
  }
  if (all) _patterns.Note(all);
  return true;
}

void Draft::Stamp(const Figure& figure, Spot at) {
  const Cells box = Cells::Box(at.column, at.row, figure.width, figure.height);
  const Cells first = Cells::At(at),
              last = Cells::At(at.column + figure.width - 1, at.row + figure.height - 1);
  const Role role = StuffOf(kMap, figure.code).role;
  if (role == Role::Teleporter) {
    Put(kMap, last, figure.code);
    Put(kMap, first, figure.code + 1);
    _gaps |= box - first - last;
  } else if (role == Role::Head) {
    const bool isAtRight = figure.height == 1 && 2 * at.column + figure.width > _brief.width;
    Put(kMap, box, figure.code + 1);
    Put(kMap, isAtRight == _headsFirst ? last : first, figure.code);
  } else {
    for (const Spot cell : box - first) Put(kMap, Cells::At(cell), FillerFor(figure.code));
    Put(kMap, first, figure.code);
  }
}

// Each kind has its own filler, unless the level knows only another.
int Draft::FillerFor(int code) {
  const std::string& family = StuffOf(kMap, code).family;
  const bool takes53 = code == 52 || family == "Lawn" || family == "ColorJar" || family == "lottery";
  const int own = family == "Gem" ? 1053 : family == "Snake" ? 37 : takes53 ? 53 : 55;
  const bool isCounted = !_brief.BindsOf(kMap).census.empty();
  for (const int filler : {own, 53, 55, 1053, 37}) {
    if (!_brief.Allows(kMap, filler) || (isCounted && _bill.figures[filler] < 1)) continue;
    if (isCounted) --_bill.figures[filler];
    return filler;
  }
  return own;
}

}  // namespace workshop
