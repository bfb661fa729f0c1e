#include "journey/Photographer.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <cctype>
#include <filesystem>
#include <set>

#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "journey/Diary.h"
#include "tutorial/guide/HintManager.h"

Photographer::Photographer(Diary& diary, std::string folder) : _diary(diary), _folder(std::move(folder)) {}
Photographer::~Photographer() = default;

// A window with other buttons counts as another one.
bool Photographer::Lingers(const Target& front, const std::vector<Target>& all) {
  if (!front.window) return !Sight::IsCovered() && Lingers(engine::scenes().Name(), "");
  std::set<std::string> buttons;
  for (const Target& target : all) {
    if (target.window != front.window) continue;
    std::string name = target.object->Name();
    std::erase_if(name, [](unsigned char letter) { return std::isdigit(letter); });
    buttons.insert(name);
  }
  return Lingers(front.WindowName(), fmt::format("{}", fmt::join(buttons, " ")));
}

bool Photographer::Lingers(const HintManager& lesson) {
  return lesson.HintMessagesObj->ActiveInScene() &&
         Lingers(fmt::format("Lesson{}", LevelFactory::CurrentLevel.get()), "");
}

bool Photographer::Lingers(const std::string& name, const std::string& looks) {
  constexpr int kSettles = 80, kMostAlike = 5;
  const std::string key = name + ": " + looks;
  if (_diary.CountOf("looks", key) > 0 || _diary.CountOf("window", name) >= kMostAlike) return false;
  if (std::exchange(_awaited, key) != key) _due = _diary.frames + kSettles;
  if (_diary.frames < _due) return true;
  _diary.Count("looks", key);
  const int number = _diary.Count("window", name);
  Take(number == 1 ? name : fmt::format("{}-{}", name, number));
  return false;
}

void Photographer::SeeBoard(int level) {
  constexpr int kEvery = 25;
  if (level % kEvery == 0 && _diary.Count("board", std::to_string(level)) == 1)
    Take(fmt::format("Level{}", level));
}

void Photographer::PutAway() { _renderer.reset(); }

void Photographer::Take(const std::string& name) {
  if (!_renderer) _renderer = std::make_unique<engine::Renderer>();
  const engine::Bitmap& picture = _renderer->Draw();
  if (_folder.empty()) return;
  std::error_code told;  // by SavePng
  std::filesystem::create_directories(_folder, told);
  engine::SavePng(picture, std::filesystem::path(_folder) / (name + ".png"));
}
