#include <algorithm>
#include <set>

#include "board/Colors.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "play/GameManager.h"

namespace {

using colors::kByCode;

// Cells whose codes name a colour, in a row of codes that begins at `first`.
struct ColoredCodes {
  int first, count, step;
  const std::array<std::string_view, 6>& colors;
};
constexpr ColoredCodes kColoredCodes[] = {
    {400, 5, 1, kByCode},    {2053, 6, 1, kByCode},   {2153, 6, 1, kByCode},
    {100053, 6, 1, kByCode}, {100013, 6, 1, kByCode}, {100023, 6, 1, kByCode},
    {-3, 6, -1, kByCode},    {-13, 6, -1, kByCode},   {-23, 6, -1, colors::kByPicture},
};
constexpr int kCodesOfAllColors[] = {407, 600, 602, 603};

using NeededColors = std::set<std::string, std::less<>>;

void AddColorsOfCell(NeededColors& needed, int code) {
  if (std::ranges::find(kCodesOfAllColors, code) != std::end(kCodesOfAllColors))
    needed.insert(colors::kDealt.begin(), colors::kDealt.end());
  for (const ColoredCodes& codes : kColoredCodes) {
    const int index = (code - codes.first) * codes.step;
    if (index >= 0 && index < codes.count) needed.emplace(codes.colors[index]);
  }
}

// "Curtain:r" waits for red pieces.
void AddColorOfCurtain(NeededColors& needed, std::string_view name) {
  const std::size_t colon = name.find(':');
  if (name.find("Curtain") == name.npos || colon == name.npos) return;
  name.remove_prefix(colon + 1);
  const std::string_view letter = name.substr(0, name.find(':'));
  for (const std::string_view color : kByCode) {
    if (letter == color.substr(0, 1)) needed.emplace(color);
  }
}

// Rocket guns and birds of a colour.
void AddColorOfDrop(NeededColors& needed, int code) {
  for (const int first : {633, 673}) {
    if (code >= first && code < first + 5) needed.emplace(kByCode[code - first]);
  }
}

NeededColors ColorsNeededBy(const Level& level) {
  NeededColors needed;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) AddColorsOfCell(needed, level.Map.Get(column, row));
  }
  for (const SC& cell : level.SuperCell) needed.insert(cell.targetName);
  for (const DropLocation& item : level.AllDrop) AddColorOfCurtain(needed, item.dropName);
  for (const DropperLocation& dropper : level.DropperLocations) {
    for (const int code : dropper.dropList) AddColorOfDrop(needed, code);
  }
  return needed;
}

template <class Names>
std::vector<std::string> Candidates(const Names& colors, int count, std::span<const std::string> ignore) {
  std::vector<std::string> candidates;
  for (int i = 0; i < std::min(count, static_cast<int>(colors.size())); ++i) {
    if (std::ranges::find(ignore, colors[i]) == ignore.end()) candidates.emplace_back(colors[i]);
  }
  return candidates;
}

constexpr int kMostColors = 6;  // that new pieces have: no orbs
constexpr int kShare = 20;      // of each colour in the draw

}  // namespace

// Those that the level needs come first, so that they are never the ones that stop falling.
void PoolManager::UpdateColor(std::span<const std::string> changeColor,
                              std::span<const std::string> ObstacleName) {
  GameManager& game = *GameManager::current;
  NeededColors needed = ColorsNeededBy(*game.level);
  for (std::size_t i = 0; i + 1 < ObstacleName.size() && i < 6; i += 2) needed.insert(ObstacleName[i]);

  ColorsDrop.assign(changeColor.begin(), changeColor.end());
  std::erase(ColorsDrop, "");
  const auto others = std::stable_partition(ColorsDrop.begin(), ColorsDrop.end(),
                                            [&](const std::string& color) { return needed.contains(color); });
  game.SetMustColorNum(static_cast<int>(others - ColorsDrop.begin()));
}

std::string PoolManager::GetRandomColor(std::span<const std::string> ignore, int jewelTypes,
                                        bool IsDropDecay) const {
  const GameManager& game = *GameManager::current;
  int count = std::min({jewelTypes, kMostColors, static_cast<int>(ColorsDrop.size())});
  if (game.GetDropDecayOne() && game.GetMustColorNum() < count) --count;
  const std::vector<std::string> candidates = Candidates(ColorsDrop, count, ignore);
  if (candidates.empty()) return {};

  engine::Random& random = engine::random().board;
  const int colors = static_cast<int>(candidates.size());
  if (!IsDropDecay) return candidates[random.Range(0, colors)];
  const int total = kShare * colors;
  const int least = std::min(total, std::max(kShare * game.GetMustColorNum(), game.GetDropDecayMax()));
  const int draw = random.Range(0, std::clamp(total - game.GetDropDecay(), least, total));
  return candidates[draw == 0 ? 0 : (draw - 1) / kShare];
}

std::string PoolManager::GetRandomColorByCloud(std::span<const std::string> ignore, int jewelTypes) const {
  const std::vector<std::string> candidates = Candidates(Colors, std::min(jewelTypes, kMostColors), ignore);
  return candidates.empty()
             ? std::string()
             : candidates[engine::random().board.Range(0, static_cast<int>(candidates.size()))];
}

std::string_view PoolManager::GetCrashClipName(std::string_view color) {
  constexpr std::string_view kClips[] = {"jewelcrashblue", "jewelcrashgreen", "jewelcrashred",
                                         "jewelcrashpink", "jewelcrashyellow"};
  for (const std::string_view clip : kClips) {
    if (!color.empty() && clip.substr(std::string_view("jewelcrash").size()) == color) return clip;
  }
  return {};
}
