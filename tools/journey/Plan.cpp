#include "journey/Plan.h"

#include <algorithm>
#include <map>
#include <string_view>

#include "board/LevelFactory.h"
#include "core/text/Languages.h"
#include "engine/base/Text.h"

const char* const Plan::kHelp =
    R"(Lives a player's life from an empty data folder, by taps and swipes alone, and keeps the books.

  --to LEVEL         until this level is won (60, unless kills or random input are asked for)
  --from LEVEL       begin with a save that has come so far (1)
  --seed N           the same seed gives the same life (1)
  --kills N          until the game was killed so often, at random frames
  --random FRAMES    until so many frames of random input were mixed in
  --one-sitting      never close the game, only minimise it: shows what piles up in memory
  --travels          begin each sitting in another time zone
  --language CODE    the device's: en de ru ja th fr it es pt vi pl ko id tr uk hi zh-Hans zh-Hant
  --pictures FOLDER  save a picture of every new window there
  --data-dir FOLDER  keep the save there; it must be empty
  --verbose          tell every tap and every entry in the books

The result is 0 unless there was a fault, or something was missing.
)";

std::optional<Plan> Plan::Read(std::span<char*> arguments) {
  constexpr int kFirstChapters = 60;
  Plan plan;
  const std::map<std::string_view, bool*> flags = {
      {"--one-sitting", &plan.oneSitting}, {"--travels", &plan.travels}, {"--verbose", &plan.verbose}};
  const std::map<std::string_view, int*> numbers = {{"--from", &plan.from},
                                                    {"--to", &plan.to},
                                                    {"--seed", &plan.seed},
                                                    {"--kills", &plan.kills},
                                                    {"--random", &plan.randomFrames}};
  const std::map<std::string_view, std::string*> texts = {
      {"--language", &plan.language}, {"--pictures", &plan.pictures}, {"--data-dir", &plan.dataFolder}};
  for (std::size_t i = 0; i < arguments.size(); ++i) {
    const std::string_view name = arguments[i];
    if (flags.contains(name)) {
      *flags.at(name) = true;
    } else if (++i == arguments.size()) {
      return std::nullopt;
    } else if (texts.contains(name)) {
      *texts.at(name) = arguments[i];
    } else if (!numbers.contains(name) || (*numbers.at(name) = engine::ToInt(arguments[i], -1)) < 0) {
      return std::nullopt;
    }
  }
  if (plan.to == 0 && plan.kills == 0 && plan.randomFrames == 0) plan.to = kFirstChapters;
  const bool isSpoken = std::ranges::count(Languages::All(), plan.language, &Language::device) > 0;
  const bool isOnRoad = plan.from >= 1 && std::max(plan.from, plan.to) <= LevelFactory::TotalLevels;
  return isSpoken && isOnRoad ? std::optional(plan) : std::nullopt;
}
