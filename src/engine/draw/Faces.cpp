#include "engine/draw/Faces.h"

#include <SDL_ttf.h>
#include <fcntl.h>
#include <fontconfig/fontconfig.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <span>
#include <utility>

#include "engine/base/Log.h"
#include "engine/draw/Spelling.h"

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
FontFile NextBest(const Face& face, const std::string& name, bool bold) {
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
  if (isMissing) found->second = NextBest(face, name, bold);
  if (found->second.path.empty()) return nullptr;
  const std::span<const char> file = Mapped(found->second.path);
  if (file.empty()) return nullptr;
  SDL_RWops* source = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
  return TTF_OpenFontIndexRW(source, 1, size, found->second.number);
}

bool IsLarge(int face) { return face >= kJapanese; }

TTF_Font* OpenNew(int number, bool bold, int size, int outline) {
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

}  // namespace

Faces::Choice::Choice(const std::string& text, const TextStyle& style)
    : eastern(kSimplified), bold(style.bold) {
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

bool Faces::Choice::Allows(int face) const { return face >= first && (face < kJapanese || face == eastern); }

Faces::Faces() {
  if (TTF_Init() != 0) Log::Error("text can't be drawn: {}", TTF_GetError());
}

Faces::~Faces() {
  _open.clear();
  TTF_Quit();
}

TTF_Font* Faces::Open(int number, bool bold, int size, int outline) {
  const bool isForAll = IsLarge(number) && (size != kMeasured || outline > 0);
  const std::tuple key(number, bold, isForAll ? 0 : size, isForAll ? std::min(outline, 1) : outline);
  auto found = _open.find(key);
  if (found == _open.end()) {
    OpenFace face{{OpenNew(number, bold, size, outline), TTF_CloseFont}, size, outline};
    found = _open.emplace(key, std::move(face)).first;
  }
  OpenFace& face = found->second;
  if (!face.font) return nullptr;
  if (face.size != size) TTF_SetFontSize(face.font.get(), face.size = size);
  if (face.outline != outline) TTF_SetFontOutline(face.font.get(), face.outline = outline);
  face.used = _frame;
  return face.font.get();
}

bool Faces::IsTall(int face) { return face > kPlain; }
bool Faces::IsFromRight(int face) { return kFaces[face].fromRight; }

int Faces::Width(const Word& word, bool bold, int size) {
  int width = 0;
  if (TTF_Font* font = Open(word.face, bold, size)) TTF_SizeUTF8(font, word.text.c_str(), &width, nullptr);
  return width;
}

int Faces::Width(const Line& line, bool bold, int size) {
  int width = 0;
  for (const Word& word : line) width += Width(word, bold, size);
  return width;
}

// Only the letters of languages that the player reads are missed.
void Faces::TellMissing(std::string_view letter, const Choice& choice) {
  std::size_t end = 0;
  const char32_t c = NextLetter(letter, end);
  for (int number = 0; number < kFaceCount; ++number) {
    const Face& face = kFaces[number];
    if (!choice.Allows(number) || !FcCharSetHasChar(LettersOf(face), c)) continue;
    if (Knows(number, letter.substr(0, end), choice.bold) || !_missed.insert(number).second) continue;
    Log::Warning("Some texts can't be read: the font {} is missing. Install the package {}.",
                 choice.bold ? face.bold : face.plain, face.package);
  }
}

int Faces::Best(std::string_view word, const Choice& choice) {
  int best = choice.first, most = -1;
  for (int face = 0; face < kFaceCount; ++face) {
    TTF_Font* font = choice.Allows(face) ? Open(face, choice.bold) : nullptr;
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

bool Faces::Knows(int face, std::string_view word, bool bold) {
  TTF_Font* font = Open(face, bold);
  if (!font) return false;
  for (std::size_t at = 0; at < word.size();) {
    const char32_t c = NextLetter(word, at);
    if (c > ' ' && c != 0x200d && !TTF_GlyphIsProvided32(font, c)) return false;
  }
  return true;
}

Line Faces::For(const std::string& word, const Choice& choice) {
  const int face = Best(word, choice);
  if (Knows(face, word, choice.bold)) return {{word, face}};
  Line parts;
  for (std::size_t at = 0; at < word.size();) {
    const std::size_t start = at;
    SkipLetter(word, at);
    std::string letter = word.substr(start, at - start);
    const int own = Best(letter, choice);
    if (!Knows(own, letter, choice.bold)) TellMissing(letter, choice);
    if (parts.empty() || parts.back().face != own) {
      parts.push_back({std::move(letter), own});
    } else {
      parts.back().text += letter;
    }
  }
  return parts;
}

void Faces::Tidy() {
  constexpr long kIdle = 30;  // frames
  const long shown = _frame++;
  std::erase_if(_open, [&](const auto& entry) {
    return !IsLarge(std::get<0>(entry.first)) && entry.second.used < shown - kIdle;
  });
}

}  // namespace engine
