#pragma once

#include <SDL_ttf.h>

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "engine/draw/Fonts.h"

namespace engine {

// A piece of a line that one face writes.
struct Word {
  std::string text;  // with the spaces behind it
  int face = 0;
};
using Line = std::vector<Word>;

// The faces that write the game's texts, wherever this machine keeps them, and which of them writes what.
class Faces {
 public:
  static constexpr int kMeasured = 64;  // lines are measured and broken at this size, then drawn at any

  // Which of them may write a text.
  struct Choice {
    int first = 0;
    int eastern;  // the one of the large faces that it may take
    bool bold;

    Choice(const std::string& text, const TextStyle& style);
    bool Allows(int face) const;
  };

  Faces();
  ~Faces();

  // One face writes the word, unless none knows all its letters: the Thai one has no question mark.
  Line For(const std::string& word, const Choice& choice);

  int Width(const Word& word, bool bold, int size = kMeasured);
  int Width(const Line& line, bool bold, int size = kMeasured);

  TTF_Font* Open(int face, bool bold, int size = kMeasured, int outline = 0);  // none where it is missing

  static bool IsTall(int face);  // taller than its line
  static bool IsFromRight(int face);

  void Tidy();  // once a frame

 private:
  // A face is open once for each size and outline in use, because it keeps the letters that it has drawn
  // until one of them changes. The eastern ones take long to open, and some megabytes each: they stay open,
  // one to measure, one to write and one to outline in all sizes.
  struct OpenFace {
    std::unique_ptr<TTF_Font, void (*)(TTF_Font*)> font;
    int size, outline;
    long used = 0;
  };

  int Best(std::string_view word, const Choice& choice);
  bool Knows(int face, std::string_view word, bool bold);
  void TellMissing(std::string_view letter, const Choice& choice);

  std::map<std::tuple<int, bool, int, int>, OpenFace> _open;
  std::set<int> _missed;
  long _frame = 0;
};

}  // namespace engine
