// Plays a level in a real window with the desktop's own mouse and keyboard, which xdotool moves: pause and
// back, drags and pairs of clicks until it is won, and on to the map. Without a desktop: xvfb-run by_mouse

#include <fmt/format.h>

#include <cstdlib>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "app/Rooms.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/device/Window.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "hud/bar/HeaderMoves.h"
#include "map/road/MapScene.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "play/Judge.h"
#include "state/save/GameData.h"

namespace {

constexpr int kLevel = 6;

// The game in its window, and somebody in front of it.
class Desk {
 public:
  void Wait(long frames) { _window.Run(_world, _renderer, engine::clock().Frame() + frames); }

  void WaitFor(std::string_view what, const std::function<bool()>& isThere) {
    constexpr long kPatience = 40 * 60;
    for (long waited = 0; !isThere(); ++waited) {
      if (waited == kPatience) throw std::runtime_error(fmt::format("waited in vain for {}", what));
      Wait(1);
    }
  }

  void Click(engine::Vec3 place) {
    Do(PointAt(place) + kPress);
    Do("mouseup 1");
  }

  void Click(std::string_view button) {
    WaitFor(button, [&] { return bool(SceneObject::Find(button)); });
    Wait(90);  // its window is still on its way
    const Ref<SceneObject> object = SceneObject::Find(button);
    Click(object->World().Apply(engine::UiRect::Of(*object)->Area().Center()));
  }

  void Drag(engine::Vec3 from, engine::Vec3 to) {
    Do(PointAt(from) + kPress);
    Do(PointAt(to));
    Do("mouseup 1");
  }

  void PressEscape() { Do(PointAt({}) + " key Escape"); }

  // The button goes up while nobody sees the window.
  void HideWhilePressed() {
    Do(PointAt({}) + " mousedown 1 sleep 0.2 windowunmap %1 mouseup 1 sleep 0.5 windowmap %1 &");
    Wait(90);
  }

  // The button goes up elsewhere, after another window has taken the keyboard.
  void LeaveWhilePressed() {
    Do(PointAt({}) + kPress + " sleep 0.2 windowfocus 1 sleep 0.2 mousemove 0 0 mouseup 1 &");
    Wait(90);
    WaitFor("the button to be let go", [] { return !engine::input().GetMouse().down; });
  }

 private:
  // Each press brings the player back from elsewhere (1), and counts all the same.
  static constexpr const char* kPress = " windowfocus 1 windowfocus %1 mousedown 1";

  static std::string PointAt(engine::Vec3 place) {
    const engine::Vec3 pixel = engine::SceneToPixels().Apply(place);
    return fmt::format("search --onlyvisible --name '^Tessmere$' mousemove --window %1 {:.0f} {:.0f}",
                       pixel.x, engine::screen().height - pixel.y);
  }

  void Do(const std::string& orders) {
    if (std::system(("xdotool " + orders).c_str()) != 0)
      throw std::runtime_error("xdotool failed: " + orders);
    Wait(4);
  }

  engine::World _world{{.seed = 1, .templates = AddRooms}};
  engine::Window _window{"Tessmere"};
  engine::Renderer _renderer;
};

bool IsWon() { return GameManager::current->GameMode == GameModes::LevelCleared; }

bool Rests() {
  const Ref<GameManager> game = GameManager::current.get();
  return game && game->level && game->TakesGestures() && game->NotNeedWait() && game->CanTriggerAutoMatch();
}

// A board may rest for a frame between two matches.
void WaitForRest(Desk& desk) {
  int frames = 0;
  desk.WaitFor("the board to rest", [&] { return (frames = Rests() ? frames + 1 : 0) > 20 || IsWon(); });
}

void MakeMove(Desk& desk, bool drags) {
  const int before = HeaderMoves::current->MoveCount;
  const Match move = Judge(*GameManager::current->level).BestMove();
  const engine::Vec3 from = move.jewels[0]->Object().Position();
  if (move.length() == 1) {
    desk.Click(from);
    desk.Click(from);
  } else if (const engine::Vec3 to = move.jewels[1]->Object().Position(); drags) {
    desk.Drag(from, to);
  } else {
    desk.Click(from);
    desk.Click(to);
  }
  desk.WaitFor(drags ? "a drag to count" : "two clicks to count",
               [&] { return HeaderMoves::current->MoveCount < before; });
}

int Play() {
  Desk desk;
  LevelFactory::CurrentLevel = GameData::instance()->openedLevel = kLevel;
  engine::scenes().Load("PlayNew");
  desk.WaitFor("the level", Rests);

  desk.PressEscape();
  desk.WaitFor("the pause", [] { return !Rests(); });
  desk.Wait(60);
  desk.PressEscape();
  WaitForRest(desk);
  desk.HideWhilePressed();
  desk.LeaveWhilePressed();

  int moves = 0;
  for (WaitForRest(desk); !IsWon(); WaitForRest(desk)) MakeMove(desk, moves++ % 2 == 0);
  desk.Click("NextBtn");
  desk.WaitFor("the map", [] { return bool(MapScene::instance); });
  return moves;
}

}  // namespace

int main() {
  int errors = 0;
  engine::Log::Listen([&errors](const engine::LogLine& line) {
    if (line.level != engine::LogLevel::Error) return;
    fmt::print(stderr, "{}\n", line.text);
    ++errors;
  });
  try {
    fmt::print("level {} was won in {} moves of the mouse\n", kLevel, Play());
  } catch (...) {
    engine::Log::Error("{}", engine::ErrorText());
  }
  return errors == 0 ? 0 : 1;
}
