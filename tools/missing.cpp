// Lists what the game asks for and does without: pictures, sounds, clips, templates, texts, and Looks that
// no template sets. It reads every name that the sources and tables spell out, shows every scene, builds
// every template and plays levels. The list must be empty: a short run is one of the tests.

#include "engine/scene/Missing.h"

#include <fmt/format.h>

#include <cctype>
#include <cstdio>
#include <filesystem>
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "Quotes.h"
#include "app/Rooms.h"
#include "board/LevelData.h"
#include "board/LevelFactory.h"
#include "core/text/ByteReader.h"
#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Screen.h"
#include "engine/draw/Renderer.h"
#include "engine/files/Assets.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "levels/MixedLevel.h"
#include "play/Pilot.h"

namespace {

using engine::Missing;

constexpr const char* kHelp =
    "missing [FROM TO]    also plays the levels FROM to TO (1 to 30) that have a board, and as many mixed "
    "ones\n";

// Paths of Configure, or their beginnings, that lead to no template because nothing opens them.
constexpr std::string_view kNeverOpened[] = {
    "Prefab/Effect/",                          // a touched obstacle plays a clip of its own
    "UI/Play/Blocks/RubberDuck/DuckItems_",    // what is thrown is built from its code
    "UI/LevelMap/AwardDaily/SeasonItemPopup",  // the season's window builds its cells
    "UI/LevelMap/AwardDaily/SeasonTopPic",     // and its picture,
    "UI/LevelMap/PuzzleCollect/PuzzleFrag",    // the album its cards
};

using Names = std::set<std::string, std::less<>>;

std::set<Missing> found;
Names clipsSeen;  // in templates

// --- What is written: also in code that no run comes by ---

// As the game names them: below the folder, without their ending.
Names FilesIn(const std::string& folder) {
  const std::filesystem::path root = TESSMERE_ASSETS "/" + folder;
  Names names;
  for (const auto& file : std::filesystem::recursive_directory_iterator(root)) {
    if (file.is_regular_file()) names.insert(file.path().lexically_relative(root).replace_extension());
  }
  return names;
}

// Code adds a number or a colour to many a name: "jewels/bomb_", "album/picture_{}". Half a word is no name.
void Expect(Missing::Kind kind, const Names& names, std::string_view name) {
  const std::string_view fixed = name.substr(0, name.find('{'));
  const auto isLetter = [](char c) { return std::isalpha(static_cast<unsigned char>(c)) != 0; };
  for (auto it = names.lower_bound(fixed); it != names.end() && it->starts_with(fixed); ++it) {
    if (fixed.empty() || !isLetter(fixed.back()) || !isLetter((*it)[fixed.size()])) return;
  }
  found.insert({kind, std::string(name)});
}

bool LiesInAFolderOf(const Names& names, std::string_view text) {
  const std::string_view folder = text.substr(0, text.find('/') + 1);
  const auto next = names.lower_bound(folder);
  return !folder.empty() && next != names.end() && next->starts_with(folder);
}

bool IsSound(const Quote& quote) {
  const std::string_view name = quote.text;
  return name.substr(0, name.find_last_not_of("_0123456789") + 1).ends_with("Sound") ||
         name.starts_with("Mumble_") || name.starts_with("MessageSounds_") ||
         quote.Follows(
             {"PlaySound(", "PlayOnAudioSource(", "BackgroundMusic::Make(", ".sound = ", "Music = "});
}

bool IsClipToPlay(const Quote& quote) {
  return quote.Follows({">Play(", ".Play(", ">Loop(", ".Loop(", ">Then(", "Exit::With("});
}

void CheckNames(const std::vector<Quote>& quotes) {
  using enum Missing::Kind;
  const Names pictures = FilesIn("sprites"), sounds = FilesIn("sounds");
  const std::vector<std::string> paths = engine::templates().Paths();
  Names templates(paths.begin(), paths.end()), texts;
  for (const std::string_view path : kNeverOpened) templates.emplace(path);
  for (const auto& entry : ByteReader(*engine::assets().Text("LanguageConf/en")).ReadDictionary())
    texts.insert(entry.first);

  for (const Quote& quote : quotes) {
    if (quote.text.starts_with("IDS_")) Expect(Text, texts, quote.text);
    if (LiesInAFolderOf(pictures, quote.text)) Expect(Picture, pictures, quote.text);
    if (LiesInAFolderOf(templates, quote.text)) Expect(Template, templates, quote.text);
    if (IsSound(quote)) Expect(Sound, sounds, quote.text);
  }
}

// Which object has to know a clip shows only when it plays. Here it is enough that some table may.
void CheckClips(const std::vector<Quote>& quotes) {
  Names defined = clipsSeen;
  for (const Quote& quote : quotes) {
    if (!IsClipToPlay(quote)) defined.insert(quote.text);
  }
  for (const Quote& quote : quotes) {
    if (IsClipToPlay(quote)) Expect(Missing::Kind::Clip, defined, quote.text);
  }
}

void ReadSources() {
  const engine::World world({.templates = AddWholeGame});
  std::vector<Quote> quotes;
  for (const char* folder : {TESSMERE_ASSETS "/../src", TESSMERE_ASSETS "/DB"}) AddQuotes(folder, quotes);
  CheckNames(quotes);
  CheckClips(quotes);
}

// --- What runs ---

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
  engine::screen().Resize(135, 240);                       // what is drawn matters, not how large
  engine::screen().margins = {.left = 360, .right = 360};  // as far as there are wings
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
    if (!shown) continue;
    for (const Ref<Animator>& animator : shown->GetAllInChildren<Animator>(true)) {
      for (const engine::Clip& clip : animator->Clips()) clipsSeen.insert(clip.name);
    }
    shown->Destroy();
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

}  // namespace

int main(int count, char** arguments) {
  const int from = count == 3 ? engine::ToInt(arguments[1]) : 1;
  const int to = count == 3 ? engine::ToInt(arguments[2]) : 30;
  if ((count != 1 && count != 3) || from < 1 || from > to || to > LevelFactory::TotalLevels) {
    std::fputs(kHelp, stderr);
    return 2;
  }
  engine::Log::Listen([](const engine::LogLine&) {});  // out of its place many a template complains
  InAWorld(ShowScenes);
  InAWorld(ShowTemplates);
  ReadSources();
  PlayLevels(from, to);
  PlayMixedBoards(from, to);

  std::set<std::string> listed;  // one line of the source can lie at several addresses
  for (const Missing& missing : found) listed.insert(missing.Describe());
  for (const std::string& line : listed) fmt::print("{}\n", line);
  fmt::print("{} things are missing.\n", listed.size());
  return listed.empty() ? 0 : 1;
}
