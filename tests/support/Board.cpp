#include "support/Board.h"

#include <algorithm>
#include <sstream>

#include "app/Rooms.h"
#include "board/LevelFactory.h"
#include "board/ObstacleBuilder.h"
#include "board/PoolManager.h"
#include "engine/device/Window.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/files/Store.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "play/LevelScene.h"
#include "state/config/ConfigureKeys.h"
#include "support/Mode.h"

namespace {

constexpr int kLevelNumber = 9901;
constexpr std::string_view kColors[] = {"red", "green", "blue", "pink", "yellow"};

using Words = std::vector<std::vector<std::string>>;  // top row first

Words Split(const std::vector<std::string_view>& rows) {
  Words words;
  for (const std::string_view row : rows) {
    std::istringstream text{std::string(row)};
    std::vector<std::string>& line = words.emplace_back();
    for (std::string word; text >> word;) line.push_back(word);
  }
  return words;
}

std::string Join(const Words& words) {
  std::string text;
  for (const std::vector<std::string>& row : words) {
    for (const std::string& word : row) {
      text += word;
      if (&word != &row.back()) text.append(word.size() < 3 ? 3 - word.size() : 1, ' ');
    }
    text += '\n';
  }
  return text;
}

int CodeOf(const std::string& word) { return word == "#" ? 0 : word == "~" ? -2 : 1; }

std::string_view ColorOf(char letter) {
  for (const std::string_view color : kColors) {
    if (color[0] == letter) return color;
  }
  return letter == '@' ? "orb" : "";
}

LevelData Record(const Words& words, const Board::Options& options) {
  const int columns = static_cast<int>(words.front().size()), rows = static_cast<int>(words.size());
  LevelData level;
  level.LevelNumber = kLevelNumber;
  level.Columns = level.Rows = options.refill ? std::max(columns, rows) : std::max({7, columns, rows + 1});
  level.Map = level.MapTop = level.MapDown = level.MapPath = Grid<int>(level.Columns, level.Rows);
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < static_cast<int>(words[row].size()); ++column)
      level.Map.Set(column, rows - 1 - row, CodeOf(words[row][column]));
  }
  level.RealColumns = 0;
  level.FixColumns = 0;
  level.ObstacleName = {"blue", "999"};
  if (options.change) options.change(level);
  return level;
}

void Place(const std::string& word, int column, int row) {
  const std::string_view color = ColorOf(word[0]);
  if (color.empty()) {
    if (word != "." && word != "#" && word != "~")
      ADD_FAILURE() << "\"" << word << "\" can't be drawn: Put it";
    return;
  }
  const Ref<Jewel> jewel = PoolManager::current->GetPooledJewel(color);
  jewel->column = column;
  jewel->row = row;
  jewel->Object().SetPosition(engine::Vec3(static_cast<float>(column), static_cast<float>(row)));
  jewel->Object().SetActive(true);
  jewel->StopBounce();
  if (word.size() > 1)
    jewel->SetPowerUp({.powerup = word[1] == '*' ? Jewel::kBomb : Jewel::kLine,
                       .horizontal = word[1] == '-',
                       .appearEffect = false});
}

std::string WordOf(const Jewel& jewel) {
  if (jewel.PowerUp == Jewel::kOrb) return "@";
  std::string word(1, jewel.color.empty() ? '?' : jewel.color[0]);
  if (jewel.PowerUp == Jewel::kLine) word += jewel.Horizontal ? '-' : '|';
  if (jewel.PowerUp == Jewel::kBomb) word += '*';
  return word;
}

// Nothing falls into the other cells of a large item, as in a level.
void Fill(const std::vector<Cell>& cells, Cell anchor) {
  constexpr int kFree = 1, kFiller = 53;
  Level& level = *GameManager::current->level;
  for (const Cell cell : cells) {
    const auto [column, row] = cell;
    if (cell != anchor && level.Map.Get(column, row) == kFree && !level.GetJewel(column, row))
      level.Map.Set(column, row, kFiller);
  }
}

// Otherwise the board waits for a piece to land.
void RestIfNothingFalls() {
  GameManager& game = *GameManager::current;
  if (!game.IsLanded) game.SetIsLanded(PoolManager::current->AllJewelsLanded());
}

}  // namespace

Board::Board(const std::vector<std::string_view>& rows, const Options& options)
    : world({.seed = options.seed, .templates = [](engine::Templates& templates) {
               AddRooms(templates);
               templates.AddScene("Board",
                                  [] { AddLevel(SceneObject::Make("Camera").Add<engine::Camera>()); });
             }}) {
  const Words words = _words = Split(rows);
  _rows = static_cast<int>(words.size());
  _columns = static_cast<int>(words.front().size());
  LevelFactory::Add({.first = kLevelNumber, .last = kLevelNumber, .GetLevel = [words, options](int) {
                       return Record(words, options);
                     }});
  LevelFactory::CurrentLevel = kLevelNumber;
  engine::store().SetInt(ConfigureKeys::string_powersavingmode, options.savesPower);
  Restart();
}

void Board::Restart() {
  engine::scenes().Load("Board");
  world.Step();  // the scene is built,
  world.Step();  // and has started
  Game().adjustCamera();
  Game().PlaceMovers();
  Game().GameRunning = Game().allowHint = true;
  AnyMode::Set(GameModes::Play);

  // What has begun to fall in makes way for the board that was drawn.
  for (const Ref<Jewel>& jewel : PoolManager::current->GetJewels()) jewel->Object().SetActive(false);
  for (int row = 0; row < _rows; ++row) {
    for (int column = 0; column < static_cast<int>(_words[row].size()); ++column)
      Place(_words[row][column], column, _rows - 1 - row);
  }
  Game().SetIsLanded(PoolManager::current->AllJewelsLanded());
}

Board::~Board() = default;

void Board::Swipe(At from, Actions direction) {
  const int column = from.column + (direction == Right) - (direction == Left);
  const int row = from.row + (direction == Up) - (direction == Down);
  Game().SwipeJewels(Piece(from.column, from.row), Piece(column, row));
  Run();
}

void Board::Hit(At cell, CellHit hit) {
  hit.column = cell.column;
  hit.row = cell.row;
  if (const Ref<Jewel> jewel = Piece(cell.column, cell.row)) {
    jewel->OnHit({.is_effect_hit = hit.is_effect_hit, .powerup = hit.powerup});
  } else {
    Game().OnHit(hit);
  }
  Run();
}

void Board::Put(At cell, std::string_view name) {
  Game().AddItem({.name = std::string(name), .position = {cell.column, cell.row}});
  const Ref<Block> block = TheLevel().BlockMap.Get(cell.column, cell.row);
  if (block) Fill(block->Cells(), {cell.column, cell.row});
  RestIfNothingFalls();
}

void Board::Put(At cell, int code) {
  Game().CreateItem(code, cell.column, cell.row, true, false);
  RestIfNothingFalls();
}

void Board::Ask(const std::vector<std::string>& objectives, int count) {
  Level& level = TheLevel();
  level.ObstacleName.clear();
  for (const std::string& name : objectives) {
    level.ObstacleName.push_back(name);
    level.ObstacleName.push_back(std::to_string(count));
  }
  level.SetObjectives();
}

int Board::Counted(std::string_view objective) const {
  for (const Level::Objective& one : TheLevel().Objectives()) {
    if (one.name == objective) return std::abs(one.all - one.left);
  }
  ADD_FAILURE() << "The level doesn't ask for " << objective;
  return 0;
}

bool Board::Rests() const {
  return Game().HasSettled() && !Game().IsFly && Game().CanTriggerAutoMatch() &&
         PoolManager::current->JewelLockIds.empty() && PoolManager::current->AllJewelsLanded();
}

void Board::Run() {
  constexpr double kLimit = 30;
  if (world.RunUntil([&] { return Rests(); }, kLimit)) return;
  std::string moving;
  for (const Ref<Jewel>& jewel : PoolManager::current->GetJewels()) {
    if (jewel && jewel->IsActive && !jewel->IsJewelLanded())
      moving +=
          WordOf(*jewel) + " at (" + std::to_string(jewel->column) + ", " + std::to_string(jewel->row) + ") ";
  }
  ADD_FAILURE() << "The board does not come to rest.\n"
                << Text() << "Moving: " << moving << '\n'
                << world.Dump();
}

Ref<Jewel> Board::Piece(int column, int row) const { return TheLevel().GetJewel(column, row); }

Special Board::SpecialAt(int column, int row) const {
  const Ref<Jewel> jewel = Piece(column, row);
  return jewel ? static_cast<Special>(jewel->PowerUp) : Special::None;
}

std::string Board::Text() const {
  Words words(_rows);
  for (int row = _rows - 1; row >= 0; --row) {
    for (int column = 0; column < _columns; ++column) {
      const Ref<Jewel> jewel = Piece(column, row);
      const int code = TheLevel().getLevelMapCodeAtLocation(column, row);
      words[_rows - 1 - row].push_back(jewel        ? WordOf(*jewel)
                                       : code == 0  ? "#"
                                       : code == -2 ? "~"
                                       : code == 1  ? "."
                                                    : std::to_string(code));
    }
  }
  return Join(words);
}

testing::AssertionResult Board::IsBoard(const std::vector<std::string_view>& rows) const {
  const std::string expected = Join(Split(rows)), actual = Text();
  if (expected == actual) return testing::AssertionSuccess();
  return testing::AssertionFailure() << "the board is\n" << actual << "and should be\n" << expected;
}

void Board::Save(const std::string& file) const {
  Game().CreateBorder();
  engine::SavePng(engine::Renderer().Draw(), file);
}

void Board::Show(double seconds) {
  Game().CreateBorder();
  engine::Window window("Board");
  engine::Renderer renderer;
  window.Run(world, renderer, static_cast<long>(seconds / engine::Clock::kFrame));
}
