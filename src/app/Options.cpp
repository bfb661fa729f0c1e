#include "app/Options.h"

#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <string_view>

namespace {

constexpr const char* kHelp = R"(Tessmere, a match-three game.

  --headless          play without a window, as fast as the machine can
  --frames N          stop after N frames of 1/60 second
  --screenshot FILE   write the last frame as PNG
  --seed N            the same boards each time
  --scene NAME        begin in this scene
  --level N           begin in this level
  --data-dir DIR      keep the player's data there
  --verbose           tell what the game does, not only what goes wrong
  --help              this text
)";

[[noreturn]] void Refuse(std::string_view argument, const char* why) {
  std::fprintf(stderr, "tessmere: %.*s %s; --help explains\n", static_cast<int>(argument.size()),
               argument.data(), why);
  std::exit(2);
}

template <class Number>
void ReadNumber(std::string_view name, std::string_view text, Number& number) {
  const char* end = text.data() + text.size();
  const auto result = std::from_chars(text.data(), end, number);
  if (result.ec != std::errc() || result.ptr != end || number < 0) Refuse(name, "needs a number");
}

}  // namespace

Options ReadOptions(int count, char** arguments) {
  Options options;
  for (int i = 1; i < count; ++i) {
    const std::string_view name = arguments[i];
    if (name == "--help") {
      std::fputs(kHelp, stdout);
      std::exit(0);
    }
    if (name == "--headless" || name == "--verbose") {
      (name == "--headless" ? options.headless : options.verbose) = true;
      continue;
    }
    const std::string_view value = i + 1 < count ? arguments[i + 1] : "";
    if (name == "--seed")
      ReadNumber(name, value, options.seed.emplace());
    else if (name == "--frames")
      ReadNumber(name, value, options.frames);
    else if (name == "--level")
      ReadNumber(name, value, options.level.emplace());
    else if (name == "--screenshot")
      options.screenshot = value;
    else if (name == "--data-dir")
      options.dataFolder = value;
    else if (name == "--scene")
      options.scene = value;
    else
      Refuse(name, "is unknown");
    if (value.empty()) Refuse(name, "needs a value");
    ++i;
  }
  return options;
}
