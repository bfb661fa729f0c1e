// Draws the boards of the catalogue that are left to a tool, and writes them into assets/levels. The same
// arguments draw the same boards.

#include <fmt/format.h>

#include <algorithm>
#include <set>
#include <thread>

#include "InParallel.h"
#include "engine/base/Text.h"
#include "engine/files/Files.h"
#include "levels/Catalogue.h"
#include "levels/LevelFields.h"
#include "workshop/check/News.h"
#include "workshop/run/LevelText.h"
#include "workshop/run/Tune.h"

using namespace workshop;
using engine::Json;

namespace {

constexpr const char* kHelp = R"(workshop [options] LEVEL | FROM-TO ...

Draws a board for each of these levels that has none, or one with a fault. Boards that are given or made by hand
are left alone.

  --anew       also for those that have a sound one
  --tune N     the pilot plays the board, and up to N others, until one lies in the level's band
  --tries N    how often it plays a board, at most (32)
  --ease N     from 0, as hard as it gets, to 140; where tuning begins (50)
  --seed N     another one draws other boards (1)
  --jobs N     levels at a time (all cores)
)";

const std::filesystem::path kFolder = TESSMERE_ASSETS "/levels";

struct Options {
  std::set<int> levels;
  bool anew = false;
  int tune = 0, tries = 32, ease = 50, seed = 1, jobs = static_cast<int>(std::thread::hardware_concurrency());
};

bool Read(const std::vector<std::string>& arguments, Options& options) {
  const std::map<std::string, int*> numbers = {{"--tune", &options.tune},
                                               {"--tries", &options.tries},
                                               {"--ease", &options.ease},
                                               {"--seed", &options.seed},
                                               {"--jobs", &options.jobs}};
  for (std::size_t i = 0; i < arguments.size(); ++i) {
    if (arguments[i] == "--anew") {
      options.anew = true;
    } else if (const auto number = numbers.find(arguments[i]); number != numbers.end()) {
      if (++i == arguments.size() || (*number->second = engine::ToInt(arguments[i], -1)) < 0) return false;
    } else {
      const std::vector<std::string> ends = engine::Split(arguments[i], '-');
      if (ends.empty() || engine::ToInt(ends.front()) < 1) return false;
      for (int level = engine::ToInt(ends.front()); level <= engine::ToInt(ends.back()); ++level)
        options.levels.insert(level);
    }
  }
  return !options.levels.empty() && options.jobs > 0 && options.tries > 0;
}

std::filesystem::path PathOf(std::string_view file) { return kFolder / fmt::format("{}.json", file); }

Catalogue OpenCatalogue() {
  return Catalogue([](std::string_view file) { return engine::ReadFile(PathOf(file)); });
}

Taste LearnTaste(Catalogue& catalogue) {
  std::vector<LevelData> examples;
  for (int number = 101; number <= kLastOfRoad; ++number) {
    const Json* entry = catalogue.File(Catalogue::FileOf(number)).Find(number);
    if (entry && (*entry)["Board"].Text() == "given") examples.push_back(catalogue.Record(number));
  }
  return Taste(examples);
}

// A board that is the tool's to draw: in a level's own entry, or in its mend.
struct Job {
  int level;
  std::string file;
  bool isDrawn;
  bool borrows;  // a layer of another level

  bool IsMend() const { return file == Catalogue::kMends; }
};

std::vector<Job> FindJobs(Catalogue& catalogue, const std::set<int>& levels) {
  std::vector<Job> jobs;
  for (const int level : levels) {
    for (const std::string& file : {Catalogue::FileOf(level), std::string(Catalogue::kMends)}) {
      const Json* entry = catalogue.File(file).Find(level);
      if (!entry) continue;
      const bool isDrawn = (*entry)["Board"].Text() == "tool";
      const bool waits = entry->Has("Draw") || (entry->Has("Binds") && !entry->Has("Map") &&
                                                !entry->Has("BoardOf") && !entry->Has("SameAs"));
      const bool borrows = std::ranges::any_of(
          kLayers, [&](const MapLayer& layer) { return (*entry)[layer.name].IsNumber(); });
      if (isDrawn || waits) jobs.push_back({level, file, isDrawn, borrows});
    }
  }
  return jobs;
}

// In the middle of an odd number of columns no thing two cells wide can stand. A new board of a mend has the
// width that suits it, unless the mend says which.
Brief BriefFor(Catalogue& catalogue, const Job& job, const Taste& taste, const Options& options) {
  Brief brief(catalogue, job.level, job.IsMend());
  if (!job.IsMend() || (job.isDrawn && !options.anew) || brief.width % 2 == 0) return brief;
  const Json mend = *catalogue.File(job.file).Find(job.level);
  for (const char* field : {"Columns", "FixColumns"}) {
    if (mend.Has(field) || mend["Draw"].Has(field)) return brief;
  }
  const Site& site = brief.site;
  const Cells droppers = CellsOfList(brief.level.DropperLocations);
  const Cells listed = droppers | site.exits | site.perches | site.buried | site.curtained;
  if (listed & Cells::Column(brief.width - 1)) return brief;

  const Brief narrow(catalogue, job.level, true, true);
  const Aim aim{.ease = options.ease / 100.0f};
  const Drawing wide = Draw(brief, taste, aim, options.seed), other = Draw(narrow, taste, aim, options.seed);
  return other.board && (!wide.board || other.demerits < wide.demerits) ? narrow : brief;
}

// A line of report, and then the members of the new board, if there is one.
std::string Work(Catalogue& catalogue, const Job& job, const Taste& taste, const Options& options) {
  const Brief brief = BriefFor(catalogue, job, taste, options);
  std::optional<LevelData> present;
  if (job.isDrawn && !(options.anew && brief.isPlayed))
    present = brief.isPlayed ? catalogue.Mended(job.level) : catalogue.Record(job.level);
  if (present && !brief.Faults(*present).empty()) present.reset();

  if (options.tune > 0 && brief.isPlayed && job.level <= kLastOfRoad) {
    const Tuned tuned = Tune(brief, taste, present,
                             {.candidates = options.tune,
                              .tries = options.tries,
                              .ease = options.ease / 100.0f,
                              .seed = static_cast<std::uint64_t>(options.seed)});
    return tuned.report + "\n" + (tuned.board ? TextOf(*tuned.board, brief) : "");
  }
  if (present) return "\n";
  const Drawing drawing = Draw(brief, taste, {.ease = options.ease / 100.0f}, options.seed);
  return drawing.board ? "drawn\n" + TextOf(*drawing.board, brief)
                       : fmt::format("no board: {}\n", drawing.trouble);
}

struct Outcome {
  int reports = 0, failures = 0;
};

Outcome Run(const Options& options, bool borrowers) {
  Catalogue catalogue = OpenCatalogue();
  const Taste taste = LearnTaste(catalogue);
  std::vector<Job> jobs = FindJobs(catalogue, options.levels);
  std::erase_if(jobs, [&](const Job& job) { return job.borrows != borrowers; });
  Outcome outcome;
  IsNews(catalogue, {}, kMap, kJewel);  // reads the road once, and not in each process
  InParallel::Run(
      std::ssize(jobs), options.jobs, [&](int index) { return Work(catalogue, jobs[index], taste, options); },
      [&](int index, std::optional<std::string> answer) {
        const Job& job = jobs[index];
        const std::string text = answer.value_or("no board: crashed\n"),
                          report = text.substr(0, text.find('\n'));
        if (!report.empty()) fmt::print("{} {:4}  {}\n", job.IsMend() ? "mend " : "level", job.level, report);
        outcome.reports += !report.empty();
        if (text.size() > report.size() + 1)
          WriteBoard(PathOf(job.file), job.level, text.substr(report.size() + 1));
        outcome.failures += report.starts_with("no board") || report.starts_with("wrong");
      });
  return outcome;
}

}  // namespace

int main(int count, char** arguments) {
  Options options;
  if (!Read({arguments + 1, arguments + count}, options)) {
    std::fputs(kHelp, stderr);
    return 2;
  }
  LearnStuff();
  const Outcome lenders = Run(options, false), borrowers = Run(options, true);
  if (lenders.reports + borrowers.reports == 0)
    fmt::print("nothing to draw: a board that is sound, given or made by hand stays\n");
  return lenders.failures + borrowers.failures > 0 ? 1 : 0;
}
