// A player's whole life, played by a program. Each sitting is a process of its own, so a kill is a real one.

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <functional>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/PrivateFolder.h"
#include "engine/files/Store.h"
#include "engine/scene/Missing.h"
#include "journey/Sitting.h"

namespace fs = std::filesystem;

namespace {

// In the sitting's process.
[[noreturn]] void Sit(const Plan& plan, Diary& diary, const fs::path& page) {
  engine::Log::Listen([&diary](const engine::LogLine& line) {
    if (line.level == engine::LogLevel::Error) diary.Fault(line.text);
    if (line.level == engine::LogLevel::Warning) diary.Whisper(line.text);
  });
  const auto keepDiary = [&] { engine::WriteFile(page, diary.Write(), engine::Power::StaysOn); };
  {
    Sitting sitting(plan, diary);
    if (sitting.Play() == Sitting::End::Kill) {
      ++diary.kills;
      diary.Whisper("killed");
      keepDiary();
      std::raise(SIGKILL);
    }
  }
  keepDiary();
  std::exit(0);  // the sanitizers look for leaks now
}

// False: the game has crashed.
bool SitApart(const Plan& plan, Diary& diary, const fs::path& page) {
  fs::remove(page);
  std::fflush(nullptr);
  const pid_t child = fork();
  if (child == 0) Sit(plan, diary, page);
  int status = 0;
  if (child < 0 || waitpid(child, &status, 0) != child) return false;
  const std::optional<std::string> written = engine::ReadFile(page);
  if (written) diary.Read(*written);
  if (written && (status == 0 || (WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL))) return true;
  diary.Fault(
      fmt::format("the game has crashed ({})", WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : "exit"));
  return false;
}

std::string Listed(const std::map<std::string, int>& counts) {
  std::vector<std::string> entries;
  for (const auto& [name, count] : counts) entries.push_back(fmt::format("{} {}", count, name));
  return fmt::format("{}", fmt::join(entries, ", "));
}

// The best of some tries, since the machine may be busy.
double MillisecondsOf(const std::function<void()>& work) {
  constexpr int kTries = 10;
  std::chrono::duration<double, std::milli> best = std::chrono::hours(1);
  for (int i = 0; i < kTries; ++i) {
    const auto start = std::chrono::steady_clock::now();
    work();
    best = std::min<decltype(best)>(best, std::chrono::steady_clock::now() - start);
  }
  return best.count();
}

// What the save that the journey has left costs a start, and every frame that changes it.
void TellOfSave(const fs::path& save) {
  const engine::PrivateFolder folder;
  const std::string text = engine::ReadFile(save).value_or("");
  engine::WriteFile(folder / "store", text);
  std::optional<engine::Store> store;
  const double load = MillisecondsOf([&] { store.emplace(folder / "store"); });
  const double flush = MillisecondsOf([&] {
    store->SetInt("flushes", store->GetInt("flushes") + 1);
    store->Write();
  });
  fmt::print("The save has {} kB; it loads in {:.1f} ms and is flushed in {:.1f} ms.\n", text.size() >> 10,
             load, flush);
}

void Report(const Plan& plan, const Diary& diary, engine::DateTime began) {
  fmt::print("\nWon level {} with {} stars, in {:.0f} days, {} sittings and {} frames.\n", diary.won,
             diary.stars, (diary.now - began).TotalDays(), diary.sittings, diary.frames);
  fmt::print("Levels begun: {}.\n", Listed(diary.Under("levels")));
  fmt::print("Met {} windows and tapped {} different things; gave the last life {} times.\n",
             diary.Under("window").size(), diary.Under("tap").size(), diary.lastLives);
  fmt::print("Killed {} times; {} frames of random input.\n", diary.kills, diary.randomFrames);
  for (std::size_t item = 0; item < diary.purse.size(); ++item) {
    fmt::print("  {:16} given {:8}  spent {:8}  held {:7}\n", Books::NameOf(item), diary.given[item],
               diary.spent[item], diary.purse[item]);
  }
  TellOfSave(fs::path(plan.dataFolder) / "store");
  if (plan.verbose) fmt::print("Taps: {}.\n", Listed(diary.Under("tap")));
  for (const auto& [entry, count] : diary.Under("missing"))
    fmt::print(
        "missing {}\n",
        engine::Missing{static_cast<engine::Missing::Kind>(entry[0] - '0'), entry.substr(1)}.Describe());
  for (const auto& [what, count] : diary.Under("fault")) fmt::print("{:5} x {}\n", count, what);
  fmt::print("{} faults; {} things are missing.\n", diary.faults, diary.Under("missing").size());
}

}  // namespace

int main(int count, char** arguments) {
  constexpr int kMostFaults = 200;
  std::optional<Plan> plan = Plan::Read({arguments + 1, arguments + count});
  if (!plan || (fs::exists(plan->dataFolder) && !fs::is_empty(plan->dataFolder))) {
    std::fputs(Plan::kHelp, stderr);
    return 2;
  }
  const engine::PrivateFolder scratch;
  if (plan->dataFolder.empty()) plan->dataFolder = scratch / "data";
  engine::WriteFile(fs::path(plan->dataFolder) / "settings.json",
                    R"({"web": {"log": "https://journey/log"}})");

  Diary diary;
  diary.verbose = plan->verbose;
  diary.dice.Seed(static_cast<std::uint64_t>(plan->seed));
  diary.won = plan->from - 1;
  const engine::DateTime began = diary.now =
      engine::DateTime(2027, 1, 1, 9).AddDays(diary.dice.Range(0, 365));
  while (!Sitting::IsAllDone(*plan, diary) && diary.faults < kMostFaults &&
         SitApart(*plan, diary, scratch / "diary")) {
    diary.now = diary.now + Sitting::TimeAway(diary);
  }
  Report(*plan, diary, began);
  return diary.faults == 0 && diary.Under("missing").empty() ? 0 : 1;
}
