#include "engine/draw/Pictures.h"

#include <algorithm>
#include <fstream>
#include <sstream>
#include <thread>
#include <utility>

#include "engine/base/Log.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/VectorArt.h"
#include "engine/files/Assets.h"
#include "engine/scene/Missing.h"
#include "engine/scene/WorldValue.h"

namespace engine {
namespace {

using Time = std::chrono::steady_clock;

constexpr int kLarge = 200 * 200;  // pixels; drawing more than that takes a while
constexpr int kSketch = 96;        // pixels along its longer side
constexpr int kLongest = 4096;
constexpr std::size_t kMemory = 2 * 1024 * 1024;      // pixels that are kept though nobody looks at them
constexpr long kIdle = 8;                             // frames after which a size is no longer looked at
constexpr std::chrono::microseconds kPatience(1500);  // a frame
constexpr long kRest = 3;                             // frames in which a size has to stay the same
constexpr float kNear = 0.7f;                         // of the size that is asked for: good enough in motion

// Vector art keeps its proportions; a stretched picture is drawn large enough first.
Bitmap Rasterised(const std::filesystem::path& file, Vec2 own, int width, int height) {
  const float across = static_cast<float>(width) / own.x, down = static_cast<float>(height) / own.y;
  // The larger scale, so that the stretching afterwards only shrinks: a 128 x 128 picture wanted
  // at 256 x 128 is drawn at 256 x 256 and then squeezed in height.
  const float scale = std::max(across, down);
  if (std::min(across, down) > scale * kInProportion) return ReadSvg(file, width, height);
  const auto pixels = [&](float units) { return std::clamp(RoundToInt(units * scale), 1, kLongest); };
  const Bitmap image = ReadSvg(file, pixels(own.x), pixels(own.y));
  return image ? Sliced(image, {}, width, height) : Bitmap();
}

// Reads only the first 2048 bytes, so the view box has to stand within them.
Vec2 SvgSize(const std::filesystem::path& file) {
  std::string head(2048, '\0');
  std::ifstream in(file);
  in.read(head.data(), static_cast<std::streamsize>(head.size()));
  const Rect box = ViewBox(head);
  return {box.width, box.height};
}

// Each picture carries the count at which it was made. A Pictures object remembers the last count
// it has taken, and so takes each picture once, and again when it is replaced.
struct Made {
  struct Picture {
    long number;
    Bitmap image;
  };
  long count = 0;
  std::map<std::string, Picture> pictures;
};
const WorldValue<Made> made;

}  // namespace

Pictures::Pictures(const Assets& assets, Fonts& fonts) : _assets(assets), _fonts(fonts) {
  ReadFrames();
  TakeMade();
}

void Pictures::ReadFrames() {
  std::istringstream in(_assets.Text("sprites/frames").value_or(""));
  for (std::string line; std::getline(in, line);) {
    std::istringstream words(line);
    std::string name;
    float across, down;
    // The border runs left, bottom, right, top, so one width serves both sides and one height both
    // top and bottom. Lines without a name and two numbers are skipped, as are those that begin
    // with #.
    if (words >> name >> across >> down && name[0] != '#') _frames[name] = {across, down, across, down};
  }
}

// Looks for the file only the first time; a missing one is remembered too, so it is noted and
// logged once. The reference stays good while other sprites are added, as an unordered_map doesn't
// move its elements.
Pictures::Sprite& Pictures::Find(const std::string& name) {
  const auto [found, isNew] = _sprites.try_emplace(name);
  Sprite& sprite = found->second;
  if (!isNew) return sprite;
  const auto file = _assets.File("sprites/" + name, {".svg", ".png"});
  if (!file) {
    sprite.missing = true;
    Missing::Note(Missing::Kind::Picture, name);
    Log::Info("The sprite \"{}\" is not drawn yet; a tile with its name stands in.", name);
  } else if (file->extension() == ".svg") {
    sprite.file = *file;
    sprite.size = SvgSize(*file);
    if (const auto frame = _frames.find(name); frame != _frames.end()) sprite.border = frame->second;
  } else {
    sprite.pixels = ReadBitmap(*file);
    sprite.size = {static_cast<float>(sprite.pixels.width), static_cast<float>(sprite.pixels.height)};
  }
  return sprite;
}

bool Pictures::Exists(const std::string& name) { return !Find(name).missing; }

Vec2 Pictures::Size(const std::string& name) { return Find(name).size; }

const Bitmap& Pictures::At(const std::string& name, int width, int height, float scale) {
  _isSketch = false;
  Sprite& sprite = Find(name);
  // At least 1, as StandIn divides by these.
  width = std::clamp(width, 1, kLongest);
  height = std::clamp(height, 1, kLongest);
  // A picture from a bitmap file or from the program comes in its own size, whatever was asked
  // for.
  if (sprite.pixels) return sprite.pixels;
  // A scale of 1.5 becomes 1500. It is at least 1 for a framed sprite, because 0 marks one that is
  // drawn whole.
  const Measure measure{width, height, sprite.border ? std::max(1, static_cast<int>(scale * 1000)) : 0};
  // This adds the size even while it has no image, so that its frames of waiting can be counted.
  // The reference outlives the further sizes that are added below, since a std::map leaves its
  // elements in place.
  Drawn& drawn = Ask(sprite, measure);
  if (drawn.image) return drawn.image;
  const bool isLate = _spent >= kPatience;
  // While a size keeps changing, each one would be drawn for a single frame only. So a new size
  // waits for kRest frames if something near can stand in; once the time is used up, half that
  // nearness is enough.
  if (_hurries && (isLate || _frame - drawn.wanted < kRest)) {
    if (const Bitmap* near = StandIn(sprite, measure, isLate ? kNear / 2 : kNear)) return *near;
  }
  if (sprite.border) {
    const Bitmap& plain = Unframed(sprite, name, scale);
    // A window that opens asks for many at once: the later ones are stretched whole for a frame or two.
    if (_hurries && isLate) return plain;
    // The first touch of a large one's memory can take as long as a frame: that, too, is done in the
    // background.
    const Bitmap* near = _hurries && width * height > kLarge ? StandIn(sprite, measure, kNear / 2) : nullptr;
    // With nothing to stand in, it has to be done now, however large.
    if (!near) return drawn.image = Framed(sprite, plain, width, height);
    // The task captures everything by value: the kept image may be forgotten while it runs.
    Order(name, measure, [plain, edge = EdgeOf(sprite, plain), width, height] {
      return Sliced(plain, edge, width, height);
    });
    return *near;
  }
  return _hurries && !sprite.missing ? InAHurry(sprite, name, measure) : Whole(sprite, name, width, height);
}

Pictures::Drawn& Pictures::Ask(Sprite& sprite, const Measure& measure) {
  Drawn& drawn = sprite.drawn[measure];
  // A size that wasn't asked for in the frame before starts its rest anew. First wanted in frame
  // 10 and then in each one, it has rested enough in frame 13.
  if (drawn.wanted < 0 || drawn.used < _frame - 1) drawn.wanted = _frame;
  drawn.used = _frame;
  return drawn;
}

// The drawn size that comes nearest, if it has at least that share of the wanted one. Much larger ones would
// flicker, and a frame must have the same shape.
const Bitmap* Pictures::StandIn(Sprite& sprite, const Measure& measure, float least) {
  const auto share = [](int has, int wanted) { return static_cast<float>(has) / static_cast<float>(wanted); };
  Drawn* best = nullptr;
  float bestFit = least;
  for (auto& [size, other] : sprite.drawn) {
    // Framed and whole images never stand in for each other.
    if (!other.image || (size.frameScale == 0) != (measure.frameScale == 0)) continue;
    const float across = share(size.width, measure.width), down = share(size.height, measure.height);
    // The edges must have grown in step with the size, within a tenth, or they would look thicker
    // or thinner than they should.
    if (measure.frameScale != 0) {
      const float edges = share(size.frameScale, measure.frameScale);
      if (std::abs(across / edges - 1) > 0.1f || std::abs(down / edges - 1) > 0.1f) continue;
    }
    // Too small and too large both lower the fit. For a wanted 100 x 100, an 80 x 80 image gives
    // 0.8 and a 200 x 200 one 0.7, which is just refused where more than 0.7 is needed.
    const float fit = std::min({across, down, 1.4f / across, 1.4f / down});
    if (fit <= bestFit) continue;
    best = &other;
    bestFit = fit;
  }
  if (!best) return nullptr;
  // Counts as used, so Forget doesn't take it away while it stands in.
  best->used = _frame;
  return &best->image;
}

const Bitmap& Pictures::Whole(Sprite& sprite, const std::string& name, int width, int height) {
  Drawn& drawn = Ask(sprite, {width, height, 0});
  if (!drawn.image) drawn.image = Render(sprite, name, width, height);
  return drawn.image;
}

const Bitmap& Pictures::InAHurry(Sprite& sprite, const std::string& name, const Measure& measure) {
  const int width = measure.width, height = measure.height;
  if (width * height <= kLarge && _spent < kPatience) return Whole(sprite, name, width, height);
  const Bitmap* any = StandIn(sprite, measure, 0);
  if (!any) {  // this also shows whether its file can be read
    // A sketch keeps the proportions and is never larger than the picture itself: 960 x 480 gives
    // 96 x 48.
    const float scale = static_cast<float>(kSketch) / static_cast<float>(std::max({width, height, kSketch}));
    const auto pixels = [&](int full) { return std::max(1, RoundToInt(static_cast<float>(full) * scale)); };
    any = &Whole(sprite, name, pixels(width), pixels(height));
  }
  if (width * height <= kLarge || sprite.missing) return *any;
  Order(name, measure, [file = sprite.file, size = sprite.size, width, height] {
    return Rasterised(file, size, width, height);
  });
  // What is shown counts as a sketch if no size comes nearer than kNear; Await relies on this
  // right after At.
  _isSketch = !StandIn(sprite, measure, kNear);
  return *any;
}

// Each that is being drawn takes some megabytes more than its pixels, so there are but a few at a time.
void Pictures::Order(const std::string& name, const Measure& measure, std::function<Bitmap()> draw) {
  // hardware_concurrency may return 0 where it can't tell; the lower bound makes that one.
  static const std::size_t kHands = std::clamp(std::thread::hardware_concurrency() / 2, 1u, 3u);
  const auto isThis = [&](const Ordered& order) { return order.name == name && order.measure == measure; };
  // A refused order isn't queued. While the picture is still shown, At comes by here again in a
  // later frame.
  if (_orders.size() >= kHands || std::ranges::any_of(_orders, isThis)) return;
  _orders.push_back({name, measure, std::async(std::launch::async, std::move(draw))});
}

void Pictures::TakeOrders() {
  using namespace std::chrono_literals;
  std::erase_if(_orders, [&](Ordered& order) {
    // Waits for no time at all, so this only asks whether the task is done and never holds up the
    // frame.
    if (order.image.wait_for(0s) != std::future_status::ready) return false;
    // Ask also marks the size as used now, or a picture that took long could be forgotten as soon
    // as it arrives.
    Ask(_sprites[order.name], order.measure).image = order.image.get();
    return true;
  });
}

// Draws the whole picture at the scale of its edges, not at the size of the frame, so that Sliced
// need not resize the edges: 128 units at 1.5 are 192 pixels.
const Bitmap& Pictures::Unframed(Sprite& sprite, const std::string& name, float scale) {
  const auto pixels = [&](float units) { return std::clamp(RoundToInt(units * scale), 1, kLongest); };
  return Whole(sprite, name, pixels(sprite.size.x), pixels(sprite.size.y));
}

// An edge of 16 units in a picture of 128 becomes 24 pixels when that picture is 192 wide.
Border Pictures::EdgeOf(const Sprite& sprite, const Bitmap& picture) {
  const float x = static_cast<float>(picture.width) / sprite.size.x;
  const float y = static_cast<float>(picture.height) / sprite.size.y;
  const Border& edge = sprite.border;
  return {edge.left * x, edge.bottom * y, edge.right * x, edge.top * y};
}

Bitmap Pictures::Framed(const Sprite& sprite, const Bitmap& source, int width, int height) {
  const Time::time_point begun = Time::now();
  Bitmap image = Sliced(source, EdgeOf(sprite, source), width, height);
  _spent += Time::now() - begun;
  return image;
}

Bitmap Pictures::Render(Sprite& sprite, const std::string& name, int width, int height) {
  const Time::time_point begun = Time::now();
  Bitmap image = sprite.missing ? Bitmap() : Rasterised(sprite.file, sprite.size, width, height);
  _spent += Time::now() - begun;
  // A file that can't be read counts as missing from here on; every later size is then a tile,
  // without another attempt.
  sprite.missing = !image;
  return image ? std::move(image) : Tile(name, width, height);
}

// A soft round tile; its colour comes from the name, so that two kinds are told apart at a glance.
Bitmap Pictures::Tile(const std::string& name, int width, int height) {
  Bitmap tile(width, height);
  const float w = static_cast<float>(width), h = static_cast<float>(height), round = std::min(w, h) * 0.2f;
  const std::size_t hue = std::hash<std::string>{}(name) % 360;
  const auto part = [&](std::size_t shift) {
    // Each channel swings between 0.26 and 0.58, a third of the circle apart from the others;
    // 0.01745 turns degrees into radians.
    return 0.42f + 0.16f * std::cos(static_cast<float>((hue + shift) % 360) * 0.01745f);
  };
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // How far the pixel's centre lies beyond the straight part, towards a rounded corner. In a
      // tile of 100 x 100 the corner radius is 20, and the cover fades from full to none between
      // 45.5 and 46.5 pixels from the middle.
      const float dx = std::max(std::abs(static_cast<float>(x) + 0.5f - w / 2) - w * 0.46f + round, 0.f);
      const float dy = std::max(std::abs(static_cast<float>(y) + 0.5f - h / 2) - h * 0.46f + round, 0.f);
      const float cover = std::clamp(round - std::hypot(dx, dy) + 0.5f, 0.f, 1.f) * 0.85f;
      const auto byte = [](float v) { return static_cast<std::uint32_t>(v * 255); };
      // The colours are multiplied by the cover, as blending expects them.
      tile.Row(y)[x] = byte(cover) << 24 | byte(part(0) * cover) << 16 | byte(part(240) * cover) << 8 |
                       byte(part(120) * cover);
    }
  }
  // Without a slash find_last_of gives npos, and adding 1 makes that 0: the whole name.
  std::string label = name.substr(name.find_last_of('/') + 1);
  std::replace(label.begin(), label.end(), '_', ' ');
  TextStyle style{.size = std::clamp(h * 0.22f, 7.f, 40.f), .wrap = w * 0.84f};
  const Vec2 size = _fonts.Measure(label, style);
  // Only ever shrinks the text; the lower bounds of 1 keep an empty label from dividing by zero.
  const float fit = std::min({1.f, w * 0.84f / std::max(size.x, 1.f), h * 0.9f / std::max(size.y, 1.f)});
  const auto text = _fonts.Write(label, style, fit);
  Painter(tile).Draw(text.image, text.area, Affine::At({w / 2, h / 2}, fit));
  return tile;
}

void Pictures::Add(const std::string& name, Bitmap image) {
  Sprite& sprite = _sprites[name];
  // Drops the sizes, border and missing mark of the one before, which would otherwise outlive it.
  sprite = {};
  // Read before the image is moved away.
  sprite.size = {static_cast<float>(image.width), static_cast<float>(image.height)};
  sprite.pixels = std::move(image);
}

void Pictures::Make(const std::string& name, Bitmap image) {
  made->pictures.insert_or_assign(name, Made::Picture{++made->count, std::move(image)});
}

void Pictures::TakeMade() {
  if (_taken == made->count) return;
  for (const auto& [name, picture] : made->pictures) {
    if (picture.number > _taken) Add(name, picture.image);
  }
  _taken = made->count;
}

void Pictures::Tidy() {
  TakeMade();
  TakeOrders();
  turned.Tidy();
  _spent = {};
  // Takes over the wish of the frame that ends and clears it for the next one.
  _awaits = std::exchange(_willAwait, false);
  if (++_frame % kIdle == 0) Forget();
}

// Of the sizes that aren't shown now, the largest go first: small ones cost little, and stand in for them.
void Pictures::Forget() {
  std::vector<Drawn*> idle;
  std::size_t pixels = 0;
  for (auto& [name, sprite] : _sprites) {
    // Sizes that were asked for but never drawn, or whose image was taken below in an earlier
    // round, leave the map here.
    std::erase_if(sprite.drawn,
                  [&](const auto& entry) { return !entry.second.image && entry.second.used < _frame - 1; });
    for (auto& [size, drawn] : sprite.drawn) {
      if (drawn.used >= _frame - kIdle) continue;
      idle.push_back(&drawn);
      pixels += drawn.image.pixels.size();
    }
  }
  if (pixels <= kMemory) return;
  std::ranges::sort(idle, std::greater(), [](const Drawn* drawn) { return drawn->image.pixels.size(); });
  // Needs no check for the end: `pixels` is the sum over this very list, so it falls to 0 at the
  // latest with the last one.
  for (auto drawn = idle.begin(); pixels > kMemory; ++drawn)
    pixels -= std::exchange((*drawn)->image, {}).pixels.size();
}

}  // namespace engine
