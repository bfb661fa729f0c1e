#pragma once

#include <optional>
#include <string_view>

// Levels that play themselves one after the other, for developers. The level's end writes their results down.
namespace AutoRun {

struct Plan {
  int first = 1, last = 10;
  int passes = 1;  // over all of them
  int tries = 1;   // of a level that is lost
};

// An empty text leaves the value as a new plan has it. None: a text is no number, or there is nothing to
// play.
std::optional<Plan> Read(std::string_view first, std::string_view last, std::string_view passes,
                         std::string_view tries);

void Begin(const Plan& plan);   // through the window of its first level
bool BeginPassTest(int first);  // to the end of that part of the catalogue; false: no level is there
void Hurry(float speed);        // until the end
void End();
bool IsUnderWay();
bool PlaysItself();  // the level does, in a run or a pass test

int FirstPlayable(int from, int last);  // beyond `last` if none is
void MailResults(std::string_view file);

}  // namespace AutoRun
