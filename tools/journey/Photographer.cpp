#include "journey/Photographer.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <set>

#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Text.h"
#include "journey/Diary.h"
#include "tutorial/guide/HintManager.h"

namespace {

// Most gifts have no title. An award of several things, unlimited lives, and a race or a boss's chest at
// stake have no number.
constexpr std::string_view kMayBeBlank[] = {
    "Stage/GiftName", "Stage/Info", "LimitedTimeGift/Panel/Words", "Award/Num",
    "WinBuff/Text",   "Prize/Text", "ShopLife/Heart/Count",        "ShopLife/State/Timer"};

std::string WithoutNumbers(std::string name) {
  std::erase_if(name, [](unsigned char letter) { return std::isdigit(letter); });
  return name;
}

}  // namespace

Photographer::Photographer(Diary& diary, std::string folder) : _diary(diary), _folder(std::move(folder)) {}
Photographer::~Photographer() = default;

// A window with other buttons counts as another one.
bool Photographer::Lingers(const Target& front, const std::vector<Target>& all) {
  if (!front.window) return !Sight::IsCovered() && Lingers(engine::scenes().Name(), "");
  std::set<std::string> buttons;
  for (const Target& target : all) {
    if (target.window != front.window) continue;
    buttons.insert(WithoutNumbers(target.object->Name()));
  }
  return Lingers(front.WindowName(), fmt::format("{}", fmt::join(buttons, " ")), front.window);
}

bool Photographer::Lingers(const HintManager& lesson) {
  return lesson.HintMessagesObj->ActiveInScene() &&
         Lingers(fmt::format("Lesson{}", LevelFactory::CurrentLevel.get()), "");
}

bool Photographer::Lingers(const std::string& name, const std::string& looks,
                           const Ref<SceneObject>& window) {
  constexpr int kSettles = 80, kMostAlike = 5;
  const std::string key = name + ": " + looks;
  if (_diary.CountOf("looks", key) > 0 || _diary.CountOf("window", name) >= kMostAlike) return false;
  const bool isAnother = std::exchange(_window, window) != window;
  if (std::exchange(_awaited, key) != key || isAnother) _due = _diary.frames + kSettles;
  if (_diary.frames < _due) return true;
  _diary.Count("looks", key);
  const int number = _diary.Count("window", name);
  Take(number == 1 ? name : fmt::format("{}-{}", name, number));
  if (window) LookForWords(*window);
  return false;
}

// A price, a number or a time that nobody has written.
void Photographer::LookForWords(const SceneObject& window) {
  for (const Ref<engine::Text>& text : window.GetAllInChildren<engine::Text>()) {
    if (!text->Shown().empty()) continue;
    const SceneObject& label = text->Object();
    const std::string place =
        WithoutNumbers(Sight::NameOf(window) + "/" + label.Parent()->Name() + "/" + label.Name());
    if (std::ranges::none_of(kMayBeBlank, [&](std::string_view end) { return place.ends_with(end); }))
      _diary.Fault(place + " is blank");
  }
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
