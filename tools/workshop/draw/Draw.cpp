#include "workshop/draw/Draw.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <cmath>
#include <map>

#include "workshop/draw/Draft.h"
#include "workshop/draw/Judge.h"
#include "workshop/draw/PartButtons.h"

namespace workshop {
namespace {

constexpr int kRounds = 40, kBills = 90, kDraftsOfBill = 12;

// Most boards mirror, though fewer where their lists don't.
Symmetry ChooseSymmetry(const Brief& brief, engine::Random& random) {
  const Cells listed = (brief.needed | brief.sky | brief.site.curtained) & brief.area;
  const bool isMirrored = (listed ^ listed.Mirrored(brief.width)).Count() <= 2;
  return random.Chance(isMirrored ? 0.85f : 0.65f) ? Symmetry::Mirror
         : random.Chance(0.5f)                     ? Symmetry::Flip
                                                   : Symmetry::None;
}

// Those that fit what is fixed. Each level has its own choice of them, so that neighbours differ.
std::vector<Idea> IdeasFor(const Brief& brief, const Taste& taste) {
  constexpr double kGolden = 0.6180339887, kSilver = 0.4142135624, kShare = 0.35;
  constexpr int kMostAgainst = 3;
  std::vector<Idea> ideas;
  for (std::size_t i = 0; i < taste.Ideas().size(); ++i) {
    if (std::fmod(i * kSilver + brief.level.LevelNumber * kGolden, 1) > kShare) continue;
    const Idea idea = taste.Ideas()[i].FittedTo(brief.width, brief.height);
    const Cells against = (brief.needed - idea.cells) | (brief.sky & idea.cells);
    if (against.Count() <= kMostAgainst) ideas.push_back(idea);
  }
  return ideas;
}

// One with about so many voids.
const Idea* ChooseIdea(const std::vector<Idea>& ideas, const Brief& brief, const Bill& bill,
                       engine::Random& random) {
  const int leeway = bill.fixedVoids ? 3 : 7;
  const Idea* chosen = nullptr;
  float sum = 0;
  for (const Idea& idea : ideas) {
    const int off = std::abs((brief.area - idea.cells).Count() - bill.voids);
    const float weight = off > leeway ? 0 : 1.0f / (1 + off);
    if (weight > 0 && random.Real() * (sum += weight) <= weight) chosen = &idea;
  }
  return chosen;
}

Symmetry SymmetryOf(const Idea& idea) { return idea.Mirrors() ? Symmetry::Mirror : Symmetry::None; }

}  // namespace

Drawing Draw(const Brief& brief, const Taste& taste, Aim aim, std::uint64_t seed) {
  engine::Random random(seed * 100003 + brief.level.LevelNumber);
  Drawing drawing{.board = {}, .trouble = "what it needs finds no room"};
  std::size_t fewestFaults = kEndless;
  const std::vector<Idea> ideas = IdeasFor(brief, taste);
  for (int round = 0; round < kRounds; ++round) {
    const auto growth = static_cast<Growth>(random.Range(0, static_cast<int>(Growth::Count)));
    const Manner manner = ChooseManner(brief.level.LevelNumber, random);
    std::multimap<float, Draft> drafts;
    for (int bills = 0; bills < kBills; ++bills) {
      const std::optional<Bill> bill = MakeBill(
          brief, round < kRounds / 4 ? std::max(0.0f, aim.ease + random.Range(-0.15f, 0.15f)) : random.Real(),
          random);
      for (int i = 0; bill && i < kDraftsOfBill; ++i) {
        const Idea* idea = i % 3 ? ChooseIdea(ideas, brief, *bill, random) : nullptr;
        const Symmetry symmetry = idea ? SymmetryOf(*idea) : ChooseSymmetry(brief, random);
        const Patterns patterns(brief.width, brief.height, symmetry, growth, taste, random);
        Draft draft(brief, *bill, patterns, manner, idea, aim.ease, random);
        if (!draft.LayOut()) continue;
        const float demerits = Demerits(draft.level, brief, taste, aim);
        drafts.emplace(demerits, std::move(draft));
      }
    }
    for (auto& [demerits, draft] : drafts) {
      draft.SpreadColors();
      PartButtons(draft.level, brief);
      const std::vector<std::string> faults = brief.Faults(draft.level);
      if (faults.empty()) return {.board = draft.level, .trouble = {}, .demerits = demerits};
      if (faults.size() < fewestFaults)
        fewestFaults = faults.size(), drawing.trouble = fmt::format("{}", fmt::join(faults, "; "));
    }
  }
  return drawing;
}

}  // namespace workshop
