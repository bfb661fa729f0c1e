// Measures what has to be fast. Scenes have names, so that a slower one can be talked about.

#include <benchmark/benchmark.h>
#include <malloc.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <numeric>
#include <string>
#include <thread>
#include <vector>

#include "app/Rooms.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Renderer.h"
#include "engine/files/Assets.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Collider.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "levels/MixedLevel.h"
#include "map/MapWindows.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "play/Pilot.h"
#include "shop/spin/WheelWindow.h"

namespace {

using namespace engine;

constexpr const char* kJewels[] = {"jewels/jewel_blue",   "jewels/jewel_red",  "jewels/jewel_green",
                                   "jewels/jewel_yellow", "jewels/jewel_pink", "jewels/jewel_white"};

// A whole picture of a level: background, 200 sprites and 20 texts, at half the reference size.
void DrawFullLevel(benchmark::State& state) {
  Fonts fonts;
  const Assets assets(TESSMERE_ASSETS);
  Pictures pictures(assets, fonts);
  Bitmap frame(540, 960);
  const Bitmap background(540, 960, 0xff3b2372);
  const float turn = state.range(0) ? 0.3f : 0.f;
  int moves = 0;
  for (auto _ : state) {
    Painter painter(frame);
    painter.Draw(background, {0, 0, 540, 960}, {});
    for (int i = 0; i < 200; ++i) {
      const Vec2 cell{54.f + static_cast<float>(i % 9) * 54, 54.f + static_cast<float>(i / 9 % 14) * 54};
      const float angle = i % 4 == 0 ? turn : 0;
      const Affine place{
          .a = std::cos(angle), .b = std::sin(angle), .c = -std::sin(angle), .d = std::cos(angle), .p = cell};
      painter.Draw(pictures.At(kJewels[i % 6], 54, 54), {-27, -27, 54, 54}, place);
    }
    ++moves;
    for (int i = 0; i < 20; ++i) {
      const std::string number = i == 0 ? std::to_string(moves) : "Moves " + std::to_string(i);
      const auto text = fonts.Write(number, {.size = 40, .outlineWidth = 4}, 0.5f);
      const Vec2 place{100.f + static_cast<float>(i % 4) * 100, 900.f - static_cast<float>(i / 4) * 30};
      painter.Draw(text.image, text.area, Affine::At(place, 0.5f));
    }
    pictures.Tidy();
    fonts.Tidy();
    benchmark::DoNotOptimize(frame.pixels.data());
  }
}
BENCHMARK(DrawFullLevel)->ArgName("turning")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

// The scene of a level as a player sees it, gathered, sorted and drawn.
void DrawLevelScene(benchmark::State& state) {
  World world({.templates = AddRooms});
  screen().Resize(static_cast<float>(state.range(0)), static_cast<float>(state.range(0)) * 16 / 9);
  scenes().Load("PlayNew");
  world.Run(2);
  Renderer renderer;
  renderer.Draw();
  for (auto _ : state) {
    Camera::main->background.r = Camera::main->background.r == 0 ? 0.1f : 0;  // so that all of it is painted
    benchmark::DoNotOptimize(renderer.Draw().pixels.data());
  }
}
BENCHMARK(DrawLevelScene)->ArgName("width")->Arg(540)->Arg(1080)->Unit(benchmark::kMillisecond);

// Frames as the window draws them, one by one in real time. What counts is the slowest, in the time of the
// drawing thread alone: other programs on the machine don't spoil it.
class Film {
 public:
  Film(int level, Vec2 window) : Film(window) {
    LevelFactory::CurrentLevel = level;
    scenes().Load("PlayNew");
    _renderer.Hurry();
    _world.RunUntil([] { return GameManager::current && GameManager::current->TakesGestures(); });
    _world.Run(1);
    Shoot(60);
  }

  Film(std::string_view scene, Vec2 window) : Film(window) {
    scenes().Load(std::string(scene));
    _renderer.Hurry();
    _world.Run(2);
  }

  void Measure(benchmark::State& state, int frames) {
    for (auto _ : state) {
      const std::vector<double> times = Shoot(frames);
      const double all = std::accumulate(times.begin(), times.end(), 0.0);
      state.SetIterationTime(all / 1000 / frames);
      state.counters["worst_ms"] = std::ranges::max(times);
      state.counters["late"] =
          static_cast<double>(std::ranges::count_if(times, [](double ms) { return ms > 16; }));
    }
  }
  std::vector<double> Shoot(int frames) {
    std::vector<double> times;
    for (int frame = 0; frame < frames; ++frame) {
      const auto next = std::chrono::steady_clock::now() + std::chrono::duration<double>(Clock::kFrame);
      _world.Step();
      const double begun = Milliseconds();
      _renderer.Draw();
      times.push_back(Milliseconds() - begun);
      std::this_thread::sleep_until(next);
    }
    return times;
  }

  World& TheWorld() { return _world; }

 private:
  // Large blocks of memory go back at once, as in the game. The upright picture stands in the middle, and the
  // world around it.
  explicit Film(Vec2 window) {
    constexpr int kLarge = 512 << 10;  // bytes
    mallopt(M_MMAP_THRESHOLD, kLarge);
    mallopt(M_TRIM_THRESHOLD, 2 * kLarge);
    const float width = std::floor(std::min(window.x, window.y * 9 / 16));
    screen().Resize(width, window.y);
    const int beside = static_cast<int>(window.x - width);
    screen().margins = {.left = beside / 2, .right = beside - beside / 2};
  }

  static double Milliseconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
  }

  World _world{{.templates = AddRooms}};
  Renderer _renderer;
};

constexpr Vec2 kUpright{1080, 1920}, kWide{1920, 1080};

void AsFilm(benchmark::internal::Benchmark* film) {
  film->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);
}

// Nothing happens but that its specials breathe.
void FilmRestingLevel(benchmark::State& state) {
  Film film(15, kUpright);
  int power = Jewel::kLine;
  for (const Ref<Jewel>& piece :
       GameManager::current->level->GetRandomNonePowerUpJewelList(static_cast<int>(state.range(0)))) {
    piece->SetPowerUp({.powerup = power, .horizontal = true});
    power = power == Jewel::kLine ? Jewel::kBomb : Jewel::kLine;
  }
  film.Shoot(120);
  film.Measure(state, 240);
}
BENCHMARK(FilmRestingLevel)->ArgName("specials")->Arg(0)->Arg(2)->Arg(8)->Apply(AsFilm);

// Two specials side by side in the middle of level 15, swapped.
void FilmBlast(benchmark::State& state, int first, int second, Vec2 window) {
  Film film(15, window);
  GameManager& game = *GameManager::current;
  const Match move = game.level->GetHintList();
  const Cell cells[] = {{move.jewels[0]->column, move.jewels[0]->row},
                        {move.jewels[1]->column, move.jewels[1]->row}};
  const auto piece = [&](int which) { return game.level->GetJewel(cells[which].Column, cells[which].Row); };
  piece(0)->SetPowerUp({.powerup = first});
  piece(1)->SetPowerUp({.powerup = second});
  film.TheWorld().Run(1);
  game.SwipeJewels(piece(0), piece(1));
  film.Measure(state, 300);
}
BENCHMARK_CAPTURE(FilmBlast, orb_and_bomb, Jewel::kOrb, Jewel::kBomb, kUpright)->Apply(AsFilm);
BENCHMARK_CAPTURE(FilmBlast, line_and_bomb, Jewel::kLine, Jewel::kBomb, kUpright)->Apply(AsFilm);
BENCHMARK_CAPTURE(FilmBlast, two_bombs, Jewel::kBomb, Jewel::kBomb, kUpright)->Apply(AsFilm);
BENCHMARK_CAPTURE(FilmBlast, two_orbs, Jewel::kOrb, Jewel::kOrb, kUpright)->Apply(AsFilm);
BENCHMARK_CAPTURE(FilmBlast, two_orbs_wide, Jewel::kOrb, Jewel::kOrb, kWide)->Apply(AsFilm);

// From the banner of a win until the result has counted its score.
void FilmResult(benchmark::State& state, Vec2 window) {
  Film film(15, window);
  GameManager::current->GM_PassLevel();
  GameManager::current->QuickEndFun();
  film.Measure(state, 420);
}
BENCHMARK_CAPTURE(FilmResult, upright, kUpright)->Apply(AsFilm);
BENCHMARK_CAPTURE(FilmResult, wide, kWide)->Apply(AsFilm);

// The lucky wheel turns in front of the map.
void FilmWheel(benchmark::State& state) {
  Film film("LevelMap 1", {540, 960});
  const Ref<SceneObject> window = OpenWindow(MapWindows::kLuckySpinNew);
  film.Shoot(60);
  window->Get<WheelWindow>()->StopButtonClick();
  film.Measure(state, 330);
}
BENCHMARK(FilmWheel)->Apply(AsFilm);

// A frame of a level on which something always falls: every third of a second a piece goes.
void PlayBusyLevel(benchmark::State& state) {
  constexpr int kNumber = 9902, kSide = 9, kPause = 20;
  World world({.templates = AddRooms});
  LevelFactory::Add({.first = kNumber, .last = kNumber, .GetLevel = [](int number) {
                       LevelData level;
                       level.LevelNumber = number;
                       level.Map = Grid<int>(kSide, kSide, 1);
                       level.MapTop = level.MapDown = level.MapPath = Grid<int>(kSide, kSide);
                       return level;
                     }});
  LevelFactory::CurrentLevel = kNumber;
  scenes().Load("PlayNew");
  world.Run(5);
  int frame = 0;
  for (auto _ : state) {
    if (++frame % kPause == 0) {
      const int cell = frame / kPause * 7 % (kSide * kSide);
      if (const Ref<Jewel> jewel = GameManager::current->level->GetJewel(cell % kSide, cell / kSide))
        jewel->OnHit({});
    }
    world.Step();
  }
}
BENCHMARK(PlayBusyLevel)->Unit(benchmark::kMicrosecond);

// The pilot plays boards on which all kinds meet. `speed` is in times real time.
void PlayMixedBoards(benchmark::State& state) {
  constexpr int kNumber = 9902, kMoves = 30;
  std::uint64_t seed = 0;
  double seconds = 0;
  for (auto _ : state) {
    state.PauseTiming();
    World world({.seed = ++seed, .templates = AddRooms});
    LevelData level = MixedLevel(kNumber, seed);
    level.MaxMoves = kMoves;
    LevelFactory::Add({.first = kNumber, .last = kNumber, .GetLevel = [&level](int) { return level; }});
    state.ResumeTiming();
    seconds += static_cast<double>(Pilot(world).Play(kNumber).frames) * Clock::kFrame;
  }
  state.counters["speed"] = benchmark::Counter(seconds, benchmark::Counter::kIsRate);
}
BENCHMARK(PlayMixedBoards)->Iterations(50)->Unit(benchmark::kMillisecond);

// Frames of a board in motion: what moves costs time, what rests must not.
void MoveTweens(benchmark::State& state) {
  World world;
  std::vector<SceneObject*> jewels;
  for (int i = 0; i < 200; ++i) jewels.push_back(&SceneObject::Make("jewel"));
  for (SceneObject* jewel : jewels) Tween::Move(jewel, {1, 2}, 1e9);
  for (auto _ : state) world.Step();
}
BENCHMARK(MoveTweens)->Unit(benchmark::kMicrosecond);

void RestAnimators(benchmark::State& state) {
  World world;
  const ClipTable clips = {
      {.name = "Idle", .length = 2, .loop = true, .motion = {Motion::Breathe(), Motion::Float()}}};
  for (int i = 0; i < 100; ++i) SceneObject::Make("jewel").Add<Animator>().Use(clips, "Idle");
  for (auto _ : state) world.Step();
}
BENCHMARK(RestAnimators)->Unit(benchmark::kMicrosecond);

// Short clips and tweens that are started all the time, as on a busy board.
void StartTweensAndClips(benchmark::State& state) {
  World world;
  const ClipTable clips = {{.name = "Pop", .length = 0.2, .motion = {Motion::Pop()}}};
  std::vector<Animator*> jewels;
  for (int i = 0; i < 100; ++i) jewels.push_back(&SceneObject::Make("jewel").Add<Animator>().Use(clips));
  std::size_t next = 0;
  for (auto _ : state) {
    for (int i = 0; i < 10; ++i) {
      Animator* jewel = jewels[next++ % jewels.size()];
      jewel->Play("Pop");
      Tween::MoveY(jewel, static_cast<float>(next % 9), 0.2).Ease(Ease::OutCubic);
    }
    world.Step();
  }
}
BENCHMARK(StartTweensAndClips)->Unit(benchmark::kMicrosecond);

void TestLaserAgainstABoard(benchmark::State& state) {
  World world;
  for (int i = 0; i < 81; ++i) {
    SceneObject& jewel = SceneObject::Make("jewel");
    jewel.SetPosition({static_cast<float>(i % 9), static_cast<float>(i / 9)});
    jewel.Add<BoxCollider>();
  }
  SceneObject::Make("laser").Add<BoxCollider>().area = true;
  for (auto _ : state) world.Step();
}
BENCHMARK(TestLaserAgainstABoard)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
