// Lists what the game asks for and does without: pictures, sounds, clips, templates, texts, and Looks that
// no template sets. It shows every scene, builds every template and plays levels. The list should be empty.

#include "engine/scene/Missing.h"

#include <fmt/format.h>

#include <cstdio>
#include <filesystem>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "app/Rooms.h"
#include "board/LevelData.h"
#include "board/LevelFactory.h"
#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Screen.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "levels/MixedLevel.h"
#include "play/Pilot.h"

namespace {

using engine::Missing;

constexpr const char* kHelp =
    "missing [FROM TO]    also plays the levels FROM to TO (1 to 30) that have a board, and as many mixed "
    "ones\n";

std::set<Missing> found;

// Pictures are asked for only when somebody draws.
class Onlooker : public Component {
 public:
  void Glance() { _renderer.Draw(); }

 protected:
  void Started() override {
    Every(0.4, [this] { Glance(); });
  }

 private:
  engine::Renderer _renderer;
};

void InAWorld(const std::function<void(engine::World&, Onlooker&)>& visit) {
  engine::World world({.templates = AddWholeGame});
  engine::screen().Resize(135, 240);  // what is drawn matters, not how large
  SceneObject& seat = SceneObject::Make("Onlooker");
  seat.KeepAcrossScenes();
  visit(world, seat.Add<Onlooker>());
  found.insert(Missing::All().begin(), Missing::All().end());
}

void Unhide(const Ref<SceneObject>& object) {
  if (object) object->SetActive(true);
  for (int i = 0; object && i < object->ChildCount(); ++i) Unhide(object->Child(i));
}

void ShowScenes(engine::World& world, Onlooker&) {
  for (const std::string& scene : engine::templates().SceneNames()) {
    engine::scenes().Load(scene);
    world.Run(2);
  }
}

// Over a level, which many of them ask about.
void ShowTemplates(engine::World& world, Onlooker& onlooker) {
  for (const std::string& path : engine::templates().Paths()) {
    if (engine::scenes().Name() != "PlayNew") {
      engine::scenes().Load("PlayNew");
      world.Run(0.1);
    }
    const Ref<SceneObject> shown = engine::Instantiate(path, {.parent = SceneObject::Find("Canvas").get()});
    world.Run(0.1);
    Unhide(shown);
    onlooker.Glance();
    if (shown) shown->Destroy();
  }
}

void PlayLevels(int from, int to) {
  std::vector<int> levels;
  InAWorld([&](engine::World&, Onlooker&) {
    for (int level = from; level <= to; ++level) {
      if (LevelFactory::HasLayout(level)) levels.push_back(level);
    }
  });
  for (const int level : levels) {
    InAWorld([level](engine::World& world, Onlooker&) {
      Pilot(world).Play(level);
      world.Run(5);  // the result
    });
  }
}

// On these all kinds of obstacles are hit, also those that the first levels don't have.
void PlayMixedBoards(int from, int to) {
  constexpr int kNumber = 9902, kMoves = 25;
  for (int seed = from; seed <= to; ++seed) {
    InAWorld([seed](engine::World& world, Onlooker&) {
      LevelData level = MixedLevel(kNumber, seed);
      level.MaxMoves = kMoves;
      LevelFactory::Add({.first = kNumber, .last = kNumber, .GetLevel = [level](int) { return level; }});
      Pilot(world).Play(kNumber);
    });
  }
}

// "0x1234 Animator" becomes "src/pieces/Jewel.cpp:12 Animator".
std::string InTheSource(const std::string& look) {
  const std::size_t gap = look.find(' ');
  const std::string command =
      fmt::format("addr2line -e /proc/{}/exe {}", std::filesystem::read_symlink("/proc/self").string(),
                  look.substr(0, gap));
  const std::unique_ptr<FILE, int (*)(FILE*)> lines(popen(command.c_str(), "r"), pclose);
  char text[512] = "";
  if (!lines || !std::fgets(text, sizeof text, lines.get())) return look;
  const std::string_view line = text;
  const std::size_t begin = line.find("src/");
  if (begin == line.npos) return look;
  return std::string(line.substr(begin, line.find_first_of(" \n", begin) - begin)) + look.substr(gap);
}

}  // namespace

int main(int count, char** arguments) {
  const int from = count == 3 ? engine::ToInt(arguments[1]) : 1;
  const int to = count == 3 ? engine::ToInt(arguments[2]) : 30;
  if ((count != 1 && count != 3) || from < 1 || to > LevelFactory::TotalLevels) {
    std::fputs(kHelp, stderr);
    return 2;
  }
  engine::Log::Listen([](const engine::LogLine&) {});  // out of its place many a template complains
  InAWorld(ShowScenes);
  InAWorld(ShowTemplates);
  PlayLevels(from, to);
  PlayMixedBoards(from, to);

  constexpr const char* kKinds[] = {"picture", "sound", "clip", "template", "text", "look"};
  std::set<Missing> listed;
  for (const auto& [kind, name] : found)
    listed.insert({kind, kind == Missing::Kind::Look ? InTheSource(name) : name});
  for (const auto& [kind, name] : listed) fmt::print("{:9}{}\n", kKinds[static_cast<int>(kind)], name);
  fmt::print("{} things are missing.\n", listed.size());
  return listed.empty() ? 0 : 1;
}
