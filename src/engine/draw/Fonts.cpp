#include "engine/draw/Fonts.h"

#include <SDL_ttf.h>
#include <fcntl.h>
#include <fontconfig/fontconfig.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <thai/thwbrk.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <map>
#include <memory>
#include <span>
#include <string_view>
#include <tuple>
#include <unordered_map>
#include <utility>

#include "engine/base/Log.h"
#include "engine/draw/MeshEffect.h"
#include "engine/draw/Painter.h"

namespace engine {
namespace {

// In the order in which they are tried: the first that knows every letter of a word writes it.
struct Face {
  const char* package;
  const char* bold;  // PostScript names
  const char* plain;
  const char* language;
  const char* script = nullptr;  // letters of these scripts change with their neighbours
  bool fromRight = false;
};
constexpr Face kFaces[] = {
    {"fonts-quicksand", "Quicksand-Bold", "Quicksand-Medium", "en"},
    {"fonts-noto-core", "NotoSans-Bold", "NotoSans-Regular", "ru"},
    {"fonts-noto-core", "NotoSansThai-Bold", "NotoSansThai-Regular", "th", "Thai"},
    {"fonts-noto-core", "NotoSansDevanagari-Bold", "NotoSansDevanagari-Regular", "hi", "Deva"},
    {"fonts-noto-core", "NotoSansArabic-Bold", "NotoSansArabic-Regular", "ar", "Arab", true},
    {"fonts-noto-core", "NotoSansHebrew-Bold", "NotoSansHebrew-Regular", "he", "Hebr", true},
    {"fonts-noto-cjk", "NotoSansCJKjp-Bold", "NotoSansCJKjp-Regular", "ja"},
    {"fonts-noto-cjk", "NotoSansCJKkr-Bold", "NotoSansCJKkr-Regular", "ko"},
    {"fonts-noto-cjk", "NotoSansCJKsc-Bold", "NotoSansCJKsc-Regular", "zh-cn"},
    {"fonts-noto-cjk", "NotoSansCJKtc-Bold", "NotoSansCJKtc-Regular", "zh-tw"},
};
constexpr int FaceOf(std::string_view language) {
  return static_cast<int>(std::ranges::find(kFaces, language, &Face::language) - std::begin(kFaces));
}
constexpr int kPlain = FaceOf("ru");
// The large ones stand last, and a text takes one of them.
constexpr int kJapanese = FaceOf("ja"), kKorean = FaceOf("ko"), kSimplified = FaceOf("zh-cn"),
              kTraditional = FaceOf("zh-tw");
constexpr int kFaceCount = std::size(kFaces);
constexpr int kMeasured = 64;  // lines are measured and broken at this size, then drawn at any

struct FontFile {
  std::string path;
  int number = 0;  // a file can hold one face for each country
};

using FontSystem = std::unique_ptr<FcConfig, void (*)(FcConfig*)>;
using FontPattern = std::unique_ptr<FcPattern, void (*)(FcPattern*)>;

std::string TextOf(const FcPattern* font, const char* property) {
  FcChar8* value = nullptr;
  FcPatternGetString(font, property, 0, &value);
  return value ? reinterpret_cast<const char*>(value) : "";
}

FontFile FileOf(const FcPattern* font) {
  FontFile file{TextOf(font, FC_FILE)};
  FcPatternGetInteger(font, FC_INDEX, 0, &file.number);
  return file;
}

// The faces of this machine, by their PostScript names.
std::map<std::string, FontFile> InstalledFaces() {
  std::map<std::string, FontFile> files;
  const FontSystem system(FcInitLoadConfigAndFonts(), FcConfigDestroy);
  const FcFontSet* all = system ? FcConfigGetFonts(system.get(), FcSetSystem) : nullptr;
  for (int i = 0; all && i < all->nfont; ++i)
    files.try_emplace(TextOf(all->fonts[i], FC_POSTSCRIPT_NAME), FileOf(all->fonts[i]));
  return files;
}

const FcCharSet* LettersOf(const Face& face) {
  return FcLangGetCharSet(reinterpret_cast<const FcChar8*>(face.language));
}

// What the system itself would take for a face that isn't there by its name: the same one, where all its
// weights lie in one file, or the one that knows most letters of the language.
FontFile Nearest(const Face& face, const std::string& name, bool bold) {
  static const FontSystem kSystem(FcInitLoadConfigAndFonts(), FcConfigDestroy);
  if (!kSystem) return {};
  const std::string family = name.substr(0, name.find('-'));  // blanks don't count
  const FontPattern wish(FcPatternCreate(), FcPatternDestroy);
  FcPatternAddString(wish.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>(family.c_str()));
  FcPatternAddString(wish.get(), FC_LANG, reinterpret_cast<const FcChar8*>(face.language));
  FcPatternAddCharSet(wish.get(), FC_CHARSET, LettersOf(face));
  FcPatternAddInteger(wish.get(), FC_WEIGHT, bold ? FC_WEIGHT_BOLD : FC_WEIGHT_MEDIUM);
  FcPatternAddBool(wish.get(), FC_VARIABLE, FcFalse);
  FcConfigSubstitute(kSystem.get(), wish.get(), FcMatchPattern);
  FcDefaultSubstitute(wish.get());
  FcResult result = FcResultNoMatch;
  const FontPattern font(FcFontMatch(kSystem.get(), wish.get(), &result), FcPatternDestroy);
  return font ? FileOf(font.get()) : FontFile();
}

// The file as it lies in the system's memory, for as long as the program runs: a face that reads from there
// opens at once, and writes twice as fast.
std::span<const char> Mapped(const std::string& path) {
  static std::map<std::string, std::span<const char>> files;
  const auto [found, isNew] = files.try_emplace(path);
  if (!isNew) return found->second;
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  struct stat about{};
  if (file >= 0 && fstat(file, &about) == 0 && about.st_size > 0) {
    const auto size = static_cast<std::size_t>(about.st_size);
    void* bytes = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0);
    if (bytes != MAP_FAILED) found->second = {static_cast<const char*>(bytes), size};
  }
  if (file >= 0) close(file);
  return found->second;
}

TTF_Font* OpenInstalled(const Face& face, bool bold, int size) {
  static std::map<std::string, FontFile> faces = InstalledFaces();
  const std::string name = bold ? face.bold : face.plain;
  const auto [found, isMissing] = faces.try_emplace(name);
  if (isMissing) found->second = Nearest(face, name, bold);
  if (found->second.path.empty()) return nullptr;
  const std::span<const char> file = Mapped(found->second.path);
  if (file.empty()) return nullptr;
  SDL_RWops* source = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
  return TTF_OpenFontIndexRW(source, 1, size, found->second.number);
}

char32_t NextLetter(std::string_view text, std::size_t& at) {
  const auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
  const unsigned first = byte(at++);
  const int more = first >= 0xf0 ? 3 : first >= 0xe0 ? 2 : first >= 0xc0 ? 1 : 0;
  char32_t letter = more == 3 ? first & 7 : more == 2 ? first & 15 : more == 1 ? first & 31 : first;
  for (int i = 0; i < more && (byte(at) & 0xc0) == 0x80; ++i) letter = letter << 6 | (byte(at++) & 63);
  return letter;
}

bool IsMark(char32_t c) {  // belongs to the letter before it
  return (c >= 0x300 && c < 0x370) || (c >= 0x591 && c <= 0x5c7 && c != 0x5be && c != 0x5c0 && c != 0x5c3) ||
         (c >= 0x64b && c <= 0x65f) || c == 0x670 || (c >= 0x900 && c <= 0x903) ||
         (c >= 0x93a && c <= 0x94f && c != 0x93d) || (c >= 0x962 && c <= 0x963) || c == 0xe31 ||
         (c >= 0xe33 && c <= 0xe3a) || (c >= 0xe47 && c <= 0xe4e) || c == 0x200d ||
         (c >= 0xfe00 && c <= 0xfe0f);
}
bool HasMark(std::string_view text) {
  for (std::size_t at = 0; at < text.size();) {
    if (IsMark(NextLetter(text, at))) return true;
  }
  return false;
}
// With its marks, and with what a Hindi half letter is bound to.
void SkipLetter(std::string_view text, std::size_t& at) {
  constexpr char32_t kHalf = 0x94d;
  char32_t last = NextLetter(text, at);
  for (std::size_t next = at; next < text.size(); at = next) {
    const char32_t c = NextLetter(text, next);
    if (!IsMark(c) && last != kHalf) return;
    last = c;
  }
}
bool IsThai(char32_t c) { return c >= 0xe00 && c < 0xe80; }
bool IsCjk(char32_t c) {
  return (c >= 0x2e80 && c < 0xa000) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xff00 && c < 0xfff0);
}
bool IsKana(char32_t c) { return c >= 0x3040 && c < 0x3100; }
bool IsHiragana(char32_t c) { return c >= 0x3040 && c < 0x30a0; }
bool IsOneOf(std::u32string_view signs, char32_t c) { return signs.find(c) != signs.npos; }
bool HasKana(std::string_view text) {
  for (std::size_t at = 0; at < text.size();) {
    if (IsKana(NextLetter(text, at))) return true;
  }
  return false;
}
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

// For each word that begins a line, the word that begins the next. The lines are as few as can be; among such
// they are even, and end with a sentence where one ends nearby.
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

// Which of the faces may write a text.
struct Choice {
  int first = 0;
  int eastern = kSimplified;
  bool bold = true;

  Choice(const std::string& text, const TextStyle& style) : bold(style.bold) {
    switch (style.letters) {
      case Letters::Round:
        if (HasKana(text)) eastern = kJapanese;
        return;
      case Letters::Plain:
        first = kPlain;
        return;
      case Letters::SimplifiedChinese:
        return;
      case Letters::TraditionalChinese:
        eastern = kTraditional;
        return;
      case Letters::Japanese:
        eastern = kJapanese;
        return;
      case Letters::Korean:
        eastern = kKorean;
        return;
    }
  }
  bool Allows(int face) const { return face >= first && (face < kJapanese || face == eastern); }
};

// From one line to the next.
float Step(const TextStyle& style) { return style.size * 1.2f * style.lineSpacing; }

struct Word {
  std::string text;  // with the spaces behind it
  int face = 0;
};
using Line = std::vector<Word>;

// Neighbours of one face are written as one.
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

struct Surface {
  SDL_Surface* surface;
  explicit Surface(SDL_Surface* s) : surface(s) {}
  ~Surface() { SDL_FreeSurface(surface); }
  Surface(const Surface&) = delete;
};

struct Page {
  Bitmap image;
  Mesh letters{};  // in pixels around the middle; only for texts with effects
  long used = 0;
};

// How large a visual wants its text, and how large it has got it.
struct Writer {
  float asked = 0, written = 0;
  long since = 0, used = 0;  // frames
};

// How far the middle of a line's letters lies above their feet, as a share of the size. Thai has no capitals:
// where no letter is tall or carries a mark, all of them are low.
float MiddleOf(const Line& line) {
  const auto isLow = [](char32_t c) {
    const bool isPlain = (c >= U'ก' && c <= U'ฮ') || c == U'ะ' || c == U'า' || c == U'เ' || c == U'แ';
    return c == U' ' || (isPlain && !IsOneOf(U"ปฝฟฬ", c));
  };
  for (const Word& word : line) {
    for (std::size_t at = 0; at < word.text.size();) {
      if (!isLow(NextLetter(word.text, at))) return 0.35f;
    }
  }
  return 0.29f;
}

// A piece of a line that one face writes, and its place on the page.
struct Run {
  const Word& word;
  int line, left, baseline;
};

// A face is open once for each size and outline in use, because it keeps the letters that it has drawn until
// one of them changes. The eastern ones take long to open, and some megabytes each: they stay open, one to
// measure, one to write and one to outline in all sizes.
struct OpenFace {
  std::unique_ptr<TTF_Font, void (*)(TTF_Font*)> font{nullptr, TTF_CloseFont};
  int size = 0, outline = 0;
  long used = 0;
};
bool IsLarge(int face) { return face >= kJapanese; }

}  // namespace

struct Fonts::Pages {
  std::map<std::tuple<int, bool, int, int>, OpenFace> faces;
  std::array<bool, kFaceCount> told{};
  std::unordered_map<std::string, Page> pages;
  Pixels spare;  // room of one that has just gone
  std::unordered_map<unsigned long, Writer> writers;
  bool hurries = false;
  int rewritten = 0;  // in this frame, only for a new size
  long frame = 0;

  Pages() {
    if (TTF_Init() != 0) Log::Error("text can't be drawn: {}", TTF_GetError());
  }
  ~Pages() {
    faces.clear();
    TTF_Quit();
  }

  TTF_Font* Font(int number, bool bold, int size = kMeasured, int outline = 0) {
    const bool isForAll = IsLarge(number) && (size != kMeasured || outline > 0);
    const auto [found, isNew] =
        faces.try_emplace({number, bold, isForAll ? 0 : size, isForAll ? std::min(outline, 1) : outline});
    OpenFace& face = found->second;
    if (isNew) {
      face.font.reset(Open(number, bold, size, outline));
      face.size = size;
      face.outline = outline;
    }
    if (!face.font) return nullptr;
    if (face.size != size) TTF_SetFontSize(face.font.get(), face.size = size);
    if (face.outline != outline) TTF_SetFontOutline(face.font.get(), face.outline = outline);
    face.used = frame;
    return face.font.get();
  }

  TTF_Font* Open(int number, bool bold, int size, int outline) {
    const Face& face = kFaces[number];
    TTF_Font* font = OpenInstalled(face, bold, size);
    if (font) {
      TTF_SetFontHinting(font, TTF_HINTING_NONE);
      TTF_SetFontOutline(font, outline);
      if (face.script) TTF_SetFontScriptName(font, face.script);
      if (face.fromRight) TTF_SetFontDirection(font, TTF_DIRECTION_RTL);
    }
    return font;
  }

  // Only the letters of languages that the player reads are missed.
  void TellMissing(std::string_view letter, const Choice& choice) {
    std::size_t end = 0;
    const char32_t c = NextLetter(letter, end);
    for (int number = 0; number < kFaceCount; ++number) {
      const Face& face = kFaces[number];
      if (!choice.Allows(number) || !FcCharSetHasChar(LettersOf(face), c)) continue;
      if (Knows(number, letter.substr(0, end), choice.bold)) continue;
      if (std::exchange(told[static_cast<std::size_t>(number)], true)) continue;
      Log::Warning("Some texts can't be read: the font {} is missing. Install the package {}.",
                   choice.bold ? face.bold : face.plain, face.package);
    }
  }

  int FaceFor(std::string_view word, const Choice& choice) {
    int best = choice.first, most = -1;
    for (int face = 0; face < kFaceCount; ++face) {
      TTF_Font* font = choice.Allows(face) ? Font(face, choice.bold) : nullptr;
      if (!font) continue;
      int known = 0, letters = 0;
      for (std::size_t at = 0; at < word.size();) {
        const char32_t c = NextLetter(word, at);
        if (c <= ' ' || c == 0x200d) continue;
        ++letters;
        known += TTF_GlyphIsProvided32(font, c) ? 1 : 0;
      }
      if (known == letters) return face;
      if (known > most) best = face, most = known;
    }
    return best;
  }

  bool Knows(int face, std::string_view word, bool bold) {
    TTF_Font* font = Font(face, bold);
    if (!font) return false;
    for (std::size_t at = 0; at < word.size();) {
      const char32_t c = NextLetter(word, at);
      if (c > ' ' && c != 0x200d && !TTF_GlyphIsProvided32(font, c)) return false;
    }
    return true;
  }

  // One face writes the word, unless none knows all its letters: the Thai one has no question mark.
  Line Faces(const std::string& word, const Choice& choice) {
    const int face = FaceFor(word, choice);
    if (Knows(face, word, choice.bold)) return {{word, face}};
    Line parts;
    for (std::size_t at = 0; at < word.size();) {
      const std::size_t start = at;
      SkipLetter(word, at);
      std::string letter = word.substr(start, at - start);
      const int own = FaceFor(letter, choice);
      if (!Knows(own, letter, choice.bold)) TellMissing(letter, choice);
      if (parts.empty() || parts.back().face != own) {
        parts.push_back({std::move(letter), own});
      } else {
        parts.back().text += letter;
      }
    }
    return parts;
  }

  int Width(const Word& word, const TextStyle& style, int size = kMeasured) {
    int width = 0;
    if (TTF_Font* font = Font(word.face, style.bold, size))
      TTF_SizeUTF8(font, word.text.c_str(), &width, nullptr);
    return width;
  }
  int Width(const Line& line, const TextStyle& style, int size = kMeasured) {
    int width = 0;
    for (const Word& word : line) width += Width(word, style, size);
    return width;
  }

  std::vector<Line> Break(const std::string& text, const TextStyle& style) {
    const Choice choice(text, style);
    std::vector<Line> lines;
    for (std::size_t start = 0, end = 0; end != text.npos; start = end + 1) {
      end = text.find('\n', start);
      AddParagraph(lines, std::string_view(text).substr(start, end - start), style, choice);
    }
    return lines;
  }

  void AddParagraph(std::vector<Line>& lines, std::string_view text, const TextStyle& style,
                    const Choice& choice) {
    const auto share = [&](const Line& word) {
      return style.wrap > 0 ? static_cast<float>(Width(word, style)) * style.size / kMeasured / style.wrap
                            : 0;
    };
    std::vector<Line> words;
    std::vector<Extent> extents;
    for (const std::string& word : Split(text)) {
      const Line& parts = words.emplace_back(Faces(word, choice));
      extents.push_back({share(parts), share(WithoutLastSpaces(parts)), Harm(word)});
    }
    if (words.empty()) lines.emplace_back();
    const std::vector<std::size_t> ends = LineEnds(extents);
    for (std::size_t first = 0; first < words.size(); first = ends[first]) {
      Line line;
      for (std::size_t i = first; i < ends[first]; ++i) Append(line, words[i]);
      line = WithoutLastSpaces(std::move(line));
      if (!line.empty() && kFaces[line.front().face].fromRight) std::ranges::reverse(line);
      lines.push_back(std::move(line));
    }
  }

  // Row by row: a second picture of the letters would cost more than putting them on the page.
  static void Lay(Bitmap& page, const SDL_Surface& letters, int left, int top, Color color) {
    const auto part = [](float v) {
      return static_cast<std::uint32_t>(std::clamp(v, 0.f, 1.f) * 255 + 0.5f);
    };
    const std::uint32_t r = part(color.r), g = part(color.g), b = part(color.b);
    Painter painter(page);
    Bitmap line(letters.w, 1);
    for (int y = 0; y < letters.h; ++y) {
      const auto* row = reinterpret_cast<const std::uint32_t*>(static_cast<const char*>(letters.pixels) +
                                                               std::ptrdiff_t{y} * letters.pitch);
      std::transform(row, row + letters.w, line.Row(0), [&](std::uint32_t pixel) {
        const std::uint32_t a = pixel >> 24;
        return a << 24 | (r * a / 255) << 16 | (g * a / 255) << 8 | (b * a / 255);
      });
      const Rect area{static_cast<float>(left), static_cast<float>(page.height - top - y - 1),
                      static_cast<float>(letters.w), 1};
      painter.Draw(line, area, {});
    }
  }

  Page Write(const std::string& text, const TextStyle& style, int size, int outline, bool withLetters) {
    const std::vector<Line> lines = Break(text, style);
    const float step = Step(style) * static_cast<float>(size) / style.size;
    int width = 0;
    for (const Line& line : lines) width = std::max(width, Width(line, style, size));

    // Some faces are taller than their line, and so are letters under a pile of marks. The usual ones hardly
    // are, and a page takes no more fresh memory than it needs.
    const bool isUsual = std::ranges::all_of(lines, [](const Line& line) {
      return std::ranges::all_of(line,
                                 [](const Word& word) { return word.face <= kPlain && !HasMark(word.text); });
    });
    const int margin = outline + (isUsual && style.lineSpacing >= 1 ? size / 8 + 2 : size / 2);
    std::vector<Run> runs;
    for (int i = 0; i < static_cast<int>(lines.size()); ++i) {
      const Line& line = lines[static_cast<std::size_t>(i)];
      const int free = width - Width(line, style, size);
      int x = margin + (style.align == Align::Left ? 0 : style.align == Align::Right ? free : free / 2);
      const float middle = step * (static_cast<float>(i) + 0.5f);
      const int baseline =
          margin + static_cast<int>(std::lround(middle + static_cast<float>(size) * MiddleOf(line)));
      for (const Word& word : line) {
        runs.push_back({word, i, x, baseline});
        x += Width(word, style, size);
      }
    }

    const float height = step * static_cast<float>(lines.size());
    Page page;
    page.image.width = width + 2 * margin;
    page.image.height = static_cast<int>(std::ceil(height)) + 2 * margin;
    page.image.pixels = std::exchange(spare, {});
    page.image.pixels.assign(
        static_cast<std::size_t>(page.image.width) * static_cast<std::size_t>(page.image.height), 0);
    const auto writeAll = [&](int border, Color color) {
      for (const Run& run : runs) {
        TTF_Font* font = Font(run.word.face, style.bold, size, border);
        if (!font) continue;
        const Surface letters(TTF_RenderUTF8_Blended(font, run.word.text.c_str(), {255, 255, 255, 255}));
        // The ascent of an outlined face has its border in it twice, the picture once.
        const int top = run.baseline - TTF_FontAscent(font) + border;
        if (letters.surface) Lay(page.image, *letters.surface, run.left - border, top, color);
      }
    };
    if (outline > 0) writeAll(outline, style.outline);
    writeAll(0, style.color);
    if (withLetters) page.letters = Quads(runs, page.image, style, size);
    return page;
  }

  // Four corners a letter. All letters of a line are as high as its highest and as deep as its deepest.
  Mesh Quads(const std::vector<Run>& runs, const Bitmap& page, const TextStyle& style, int size) {
    const auto inked = [&](int y) {
      return std::any_of(page.Row(y), page.Row(y) + page.width, [](auto p) { return p != 0; });
    };
    const Vec2 all{static_cast<float>(page.width), static_cast<float>(page.height)};
    Mesh letters;
    for (const Run& run : runs) {
      int top = std::max(run.baseline - size, 0), bottom = std::min(run.baseline + size / 2, page.height);
      while (top < bottom && !inked(top)) ++top;
      while (bottom > top && !inked(bottom - 1)) --bottom;
      int left = run.left;
      const std::string& text = run.word.text;
      for (std::size_t at = 0; at < text.size();) {
        SkipLetter(text, at);
        const int right = run.left + Width({text.substr(0, at), run.word.face}, style, size);
        const auto corner = [&](int x, int y) {
          const Vec2 place{static_cast<float>(x), all.y - static_cast<float>(y)};
          letters.push_back({place - all * 0.5f, {place.x / all.x, place.y / all.y}, style.color});
        };
        corner(left, bottom), corner(left, top), corner(right, top), corner(right, bottom);
        left = right;
      }
    }
    return letters;
  }
};

Fonts::Fonts() : _pages(std::make_unique<Pages>()) {}
Fonts::~Fonts() = default;

Vec2 Fonts::Measure(const std::string& text, const TextStyle& style) {
  const std::vector<Line> lines = _pages->Break(text, style);
  int width = 0;
  for (const Line& line : lines) width = std::max(width, _pages->Width(line, style));
  return {static_cast<float>(width) * style.size / kMeasured, Step(style) * static_cast<float>(lines.size())};
}

namespace {

// Letters come in whole sizes.
struct Sizes {
  int letters, outline;
  float unit;  // of the style, for one pixel

  Sizes(const TextStyle& style, float scale)
      : letters(std::clamp(static_cast<int>(std::lround(style.size * scale)), 4, 400)),
        outline(style.outlineWidth > 0
                    ? std::max(1, static_cast<int>(std::lround(style.outlineWidth * scale)))
                    : 0),
        unit(1 / scale) {
    // They are shown as they were drawn, crisp, unless that is far from what was asked for.
    const float whole = static_cast<float>(letters);
    if (std::abs(style.size * scale - whole) > 0.51f) unit = style.size / whole;
  }
};

std::string KeyOf(const std::string& text, const TextStyle& style, const Sizes& sizes) {
  const auto rgb = [](Color c) {
    return std::lround(c.r * 255) << 16 | std::lround(c.g * 255) << 8 | std::lround(c.b * 255);
  };
  return fmt::format("{} {} {:x} {:x} {} {} {} {:.3f} {:.3f} {}", sizes.letters, sizes.outline,
                     rgb(style.color), rgb(style.outline), static_cast<int>(style.letters),
                     static_cast<int>(style.align), style.bold, style.wrap / style.size, style.lineSpacing,
                     text);
}

Rect Around(Vec2 middle, Vec2 size) { return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y}; }

Vec2 SizeOf(const Bitmap& image) {
  return {static_cast<float>(image.width), static_cast<float>(image.height)};
}

}  // namespace

Fonts::Written Fonts::Write(const std::string& text, const TextStyle& style, float scale) {
  const Sizes sizes(style, scale);
  Page& page = _pages->pages[KeyOf(text, style, sizes)];
  if (!page.image) page = _pages->Write(text, style, sizes.letters, sizes.outline, false);
  page.used = _pages->frame;
  return {page.image, Around({}, SizeOf(page.image) * sizes.unit)};
}

Fonts::Written Fonts::Write(const std::string& text, const TextStyle& asked, float scale,
                            const MeshEffects& effects) {
  TextStyle style = asked;  // the effects bring the colours
  style.color = {};
  style.outlineWidth = 0;
  const Sizes sizes(style, scale);
  Page& plain = _pages->pages["letters " + KeyOf(text, style, sizes)];
  if (!plain.image) plain = _pages->Write(text, style, sizes.letters, 0, true);
  plain.used = _pages->frame;

  Mesh mesh = plain.letters;
  for (Vertex& corner : mesh) {
    corner.place = corner.place * sizes.unit;
    corner.tint = asked.color;
  }
  for (const MeshEffect* effect : effects) effect->ModifyMesh(mesh);
  if (mesh.empty()) return {plain.image, {}};

  // Painted once, and again when an effect has changed something.
  const std::string_view bytes(reinterpret_cast<const char*>(mesh.data()), mesh.size() * sizeof(Vertex));
  Vec2 low = mesh[0].place, high = low;
  for (const Vertex& corner : mesh) {
    low = {std::min(low.x, corner.place.x), std::min(low.y, corner.place.y)};
    high = {std::max(high.x, corner.place.x), std::max(high.y, corner.place.y)};
  }
  const Vec2 size = (high - low) * (1 / sizes.unit);
  Page& page =
      _pages->pages[fmt::format("{:x} {} {}", std::hash<std::string_view>()(bytes), sizes.letters, text)];
  if (!page.image) {
    constexpr float kLargest = 4000;
    page.image = Bitmap(static_cast<int>(std::min(size.x, kLargest)) + 2,
                        static_cast<int>(std::min(size.y, kLargest)) + 2);
    const Vec2 middle = (low + high) * 0.5f;
    for (Vertex& corner : mesh)
      corner.place = (corner.place - middle) * (1 / sizes.unit) + SizeOf(page.image) * 0.5f;
    Painter(page.image).DrawQuads(plain.image, mesh);
  }
  page.used = _pages->frame;
  return {page.image, Around((low + high) * 0.5f, SizeOf(page.image) * sizes.unit)};
}

void Fonts::Hurry() { _pages->hurries = true; }

float Fonts::ScaleFor(unsigned long writer, float scale) {
  constexpr long kRest = 3;  // frames
  constexpr int kMostInAFrame = 2;
  constexpr float kAhead = 1.6f;  // what grows is written for the frames that follow, too
  if (!_pages->hurries) return scale;
  Writer& known = _pages->writers[writer];
  known.used = _pages->frame;
  if (std::exchange(known.asked, scale) != scale) known.since = _pages->frame;
  const bool rests = _pages->frame - known.since >= kRest;
  const bool isNear = known.written > scale * 0.7f && known.written < scale * 2;
  const bool isDue = known.written != scale && (!isNear || rests);
  const bool isUnusable = known.written < scale * 0.25f || known.written > scale * 4;
  if (isUnusable || (isDue && _pages->rewritten++ < kMostInAFrame)) {
    const bool grows = !rests && known.written > 0 && known.written < scale;
    known.written = grows ? scale * kAhead : scale;
  }
  return known.written;
}

void Fonts::Tidy() {
  constexpr long kIdle = 30;  // frames
  const long shown = _pages->frame++;
  _pages->rewritten = 0;
  const auto isGone = [&](const auto& entry) { return entry.second.used < shown; };
  std::erase_if(_pages->writers, isGone);
  // The next number of a running counter takes the room of the last one: the first touch of fresh memory
  // costs more than the writing.
  _pages->spare = {};
  for (auto& entry : _pages->pages) {
    Pixels& pixels = entry.second.image.pixels;
    if (isGone(entry) && pixels.capacity() > _pages->spare.capacity()) _pages->spare.swap(pixels);
  }
  std::erase_if(_pages->pages, isGone);
  std::erase_if(_pages->faces, [&](const auto& entry) {
    return !IsLarge(std::get<0>(entry.first)) && entry.second.used < shown - kIdle;
  });
}

}  // namespace engine
