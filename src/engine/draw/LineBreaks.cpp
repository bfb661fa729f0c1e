#include "engine/draw/LineBreaks.h"

#include <thai/thwbrk.h>

#include <algorithm>
#include <memory>
#include <string_view>
#include <utility>

#include "engine/draw/Spelling.h"

namespace engine {
namespace {

bool IsThai(char32_t c) { return c >= 0xe00 && c < 0xe80; }
bool IsCjk(char32_t c) {
  return (c >= 0x2e80 && c < 0xa000) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xff00 && c < 0xfff0);
}
bool IsHiragana(char32_t c) { return c >= 0x3040 && c < 0x30a0; }
bool EndsOnly(char32_t c) {  // never begins a line
  return IsOneOf(U"、。，．！？：；）」』】〉》’”ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.!?:;)»—…ๆ", c);
}
bool OpensOnly(char32_t c) { return IsOneOf(U"（「『【〈《‘“(«", c); }

// A Japanese phrase ends with a stop, or with the hiragana of its endings and particles.
bool EndsPhrase(char32_t before, char32_t after) {
  return IsOneOf(U"、。！？：を", before) ||
         (IsHiragana(before) && !IsHiragana(after) && !IsOneOf(U"おごう", before));
}

// A line may break between these two letters.
bool MayBreak(char32_t before, char32_t after, bool isJapanese) {
  if (after == ' ' || IsMark(after) || EndsOnly(after) || OpensOnly(before)) return false;
  if (before == ' ') return true;
  return isJapanese ? EndsPhrase(before, after) : IsCjk(before) || IsCjk(after);
}

// How much a break behind this word cuts into the sense: 0 at the end of a sentence, 1 inside a clause.
float Harm(std::string_view word) {
  char32_t last = 0;
  for (std::size_t at = 0; at < word.size();) {
    if (const char32_t c = NextLetter(word, at); c != ' ') last = c;
  }
  if (IsOneOf(U".!?。！？।", last) || (IsThai(last) && word.ends_with(' '))) return 0;
  if (last >= '0' && last <= '9') return 2;  // a number belongs to what it counts
  return IsOneOf(U",:;—、，：", last) ? 0.5f : 1;
}

// Thai has no spaces between its words: a dictionary tells at which bytes of the text they begin.
std::vector<std::size_t> ThaiWordStarts(std::string_view text) {
  if (text.find('\xe0') == text.npos) return {};  // the first byte of each of its letters
  std::wstring letters;
  std::vector<std::size_t> bytes, starts;
  for (std::size_t at = 0; at < text.size();) {
    bytes.push_back(at);
    letters += static_cast<wchar_t>(NextLetter(text, at));
  }
  static const std::unique_ptr<ThBrk, void (*)(ThBrk*)> kDictionary(th_brk_new(nullptr), th_brk_delete);
  std::vector<int> breaks(letters.size());
  const int count = th_brk_wc_find_breaks(kDictionary.get(), letters.c_str(), breaks.data(), breaks.size());
  breaks.resize(static_cast<std::size_t>(std::max(count, 0)));
  for (const std::size_t i : breaks) {
    if (i > 0 && IsThai(letters[i - 1]) && IsThai(letters[i])) starts.push_back(bytes[i]);
  }
  return starts;
}

// The words of a paragraph, each with the spaces behind it: a line may break after each.
std::vector<std::string> Split(std::string_view text) {
  const std::vector<std::size_t> thaiWords = ThaiWordStarts(text);
  const bool isJapanese = HasKana(text);
  std::vector<std::string> words;
  char32_t before = 0;
  for (std::size_t at = 0; at < text.size();) {
    const std::size_t start = at;
    const char32_t c = NextLetter(text, at);
    if (start == 0 || MayBreak(before, c, isJapanese) || std::ranges::binary_search(thaiWords, start))
      words.emplace_back();
    words.back().append(text, start, at - start);
    if (c != ' ' || !OpensOnly(before)) before = c;  // « comme ceci »
  }
  return words;
}

// What line breaking knows of a word. Widths are shares of a full line.
struct Extent {
  float width, bare;  // spaces may stand out at the end of a line
  float harm;
};

// For each word that begins a line, the word that begins the next.
std::vector<std::size_t> LineEnds(const std::vector<Extent>& words) {
  constexpr float kSense = 0.2f;  // against evenness
  const std::size_t count = words.size();
  std::vector<std::size_t> ends(count);
  std::vector<std::pair<int, float>> best(count + 1);  // lines and flaw of all from this word on
  for (std::size_t first = count; first-- > 0;) {
    float before = 0;
    for (std::size_t last = first; last < count; before += words[last++].width) {
      const float width = before + words[last].bare;
      if (last > first && width > 1) break;
      const auto [lines, flaw] = best[last + 1];
      const std::pair tried(lines + 1, flaw + width * width + kSense * words[last].harm);
      if (last > first && tried > best[first]) continue;
      best[first] = tried;
      ends[first] = last + 1;
    }
  }
  return ends;
}

void Append(Line& line, const Line& more) {
  for (const Word& part : more) {
    if (!line.empty() && line.back().face == part.face) {
      line.back().text += part.text;
    } else {
      line.push_back(part);
    }
  }
}

Line WithoutLastSpaces(Line line) {
  while (!line.empty() && line.back().text.ends_with(' ')) line.back().text.pop_back();
  if (!line.empty() && line.back().text.empty()) line.pop_back();
  return line;
}

void AddParagraph(std::vector<Line>& lines, std::string_view text, const TextStyle& style,
                  const Faces::Choice& choice, Faces& faces) {
  const auto share = [&](const Line& word) {
    if (style.wrap <= 0) return 0.f;
    return static_cast<float>(faces.Width(word, style.bold)) * style.size / Faces::kMeasured / style.wrap;
  };
  std::vector<Line> words;
  std::vector<Extent> extents;
  for (const std::string& word : Split(text)) {
    const Line& parts = words.emplace_back(faces.For(word, choice));
    extents.push_back({share(parts), share(WithoutLastSpaces(parts)), Harm(word)});
  }
  if (words.empty()) lines.emplace_back();
  const std::vector<std::size_t> ends = LineEnds(extents);
  for (std::size_t first = 0; first < words.size(); first = ends[first]) {
    Line line;
    for (std::size_t i = first; i < ends[first]; ++i) Append(line, words[i]);
    line = WithoutLastSpaces(std::move(line));
    if (!line.empty() && Faces::IsFromRight(line.front().face)) std::ranges::reverse(line);
    lines.push_back(std::move(line));
  }
}

}  // namespace

std::vector<Line> BreakIntoLines(const std::string& text, const TextStyle& style, Faces& faces) {
  const Faces::Choice choice(text, style);
  std::vector<Line> lines;
  for (std::size_t start = 0, end = 0; end != text.npos; start = end + 1) {
    end = text.find('\n', start);
    AddParagraph(lines, std::string_view(text).substr(start, end - start), style, choice, faces);
  }
  return lines;
}

}  // namespace engine
