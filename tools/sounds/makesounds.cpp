// Makes the game's sounds and music from the recipes in assets/sounds/*.txt, which explain themselves.
//
//   build/dev/makesounds                  makes every clip whose recipe lies in assets/sounds
//   build/dev/makesounds coinAdd WhipSound    makes only these
#include <fmt/format.h>
#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <map>
#include <numbers>
#include <optional>
#include <random>
#include <set>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

namespace {

// Reads recipes, adds up their notes as sine waves and filtered noise, and writes each clip as an
// Ogg Vorbis file. ReadRecipes turns the lines into Recipes; for each wanted one, Make has a
// Player mix all layers into one Stereo, adds echoes, sets the loudness and calls WriteOgg. A
// recipe with a "loop" above 0 becomes stereo music of a fixed length whose end runs into its
// start; any other becomes a mono effect that is as long as its notes need. The echoes come before
// the measuring, because they add to the loudness. Errors are exceptions that end the run in main;
// clips written before that stay.
constexpr int kRate = 48000;
constexpr double kTau = 2 * std::numbers::pi;
// Also the highest pitch that ParsePitch accepts. It has to stay below half of kRate, 24000: a
// sine above that would come out at a wrong pitch, and the tangent in AddAir would turn negative.
constexpr double kHighest = 16000;  // partials above are left out

// How loud a clip's loudest tenth of a second (music: its average) is, as ears weigh it; "loud" scales it.
constexpr double kEffectLevel = 0.12;
constexpr double kMusicLevel = 0.06;
// No sample may be larger after Make has set the gain. This goes before the level: a short, sharp
// sound can end up quieter than its level asks.
constexpr double kPeak = 0.8;

using Samples = std::vector<float>;

// Both sides have the same length. Of an effect, Make writes the left side alone.
struct Stereo {
  Samples left, right;
};

// ---- What a recipe says -------------------------------------------------------------------------------

struct Note {
  // The pitch glides from one to the other over the note; for a steady note they are equal. Both
  // have to be above 0, since the glide divides by one and takes a power of their ratio.
  double from = 0, to = 0;  // Hz
};
using Chord = std::vector<Note>;  // empty: a rest

using Options = std::map<std::string, double>;

struct Layer {
  std::string instrument;
  // "loud", "sharp" and "pan" are plain numbers, not times.
  Options options;  // times in beats
  // An effect plays them through once, and a loop begins again with the first until its time is
  // up.
  std::vector<Chord> chords;
};

struct Recipe {
  std::string name;
  Options options;
  std::vector<Layer> layers;
};

// ---- Instruments --------------------------------------------------------------------------------------

struct Partial {
  double ratio, loud, life;  // life: how long it rings, as a share of the note
};

// Without partials it is noise, which AddAir makes.
struct Instrument {
  std::vector<Partial> partials;
  double rise = 0.001;     // seconds until it is at its loudest
  double knock = 0;        // the mallet's touch
  bool sustained = false;  // holds its tone, then fades; others ring down from the start
};

// The parser knows a new layer by these names, so a name must not be a word that a recipe uses for
// something else. Two partials close together beat: "glass" at 440 Hz has 440 and 441.76, which
// swell and fade about 1.8 times a second.
const std::map<std::string, Instrument>& Instruments() {
  static const std::map<std::string, Instrument> all{
      {"bell", {{{1, 1, 1}, {2, .35, .7}, {3, .14, .45}, {4.2, .10, .3}, {5.4, .06, .2}, {6.8, .03, .15}}}},
      {"glass", {{{1, 1, 1}, {1.004, .5, .9}, {2.32, .22, .45}, {4.25, .08, .22}, {6.63, .03, .12}}, .004}},
      {"marimba", {{{1, 1, 1}, {3.93, .22, .25}, {9.2, .05, .1}}, .002, .10}},
      {"wood", {{{1, 1, 1}, {2.42, .45, .5}, {4.3, .18, .3}}, .001, .35}},
      {"harp",
       {{{1, 1, 1}, {2, .45, .7}, {3, .24, .5}, {4, .13, .4}, {5, .08, .32}, {6, .05, .26}, {7, .03, .2}},
        .002,
        .03}},
      {"bass", {{{1, 1, 1}, {2, .35, .6}, {3, .10, .4}}, .01}},
      {"tone", {{{1, 1, 1}, {2, .06, .8}}, .004}},
      {"flute", {{{1, 1, 1}, {2, .22, 1}, {3, .07, 1}, {4, .02, 1}}, .04, 0, true}},
      {"pad",
       {{{.997, .5, 1}, {1.003, .5, 1}, {1.996, .2, 1}, {2.004, .2, 1}, {3, .12, 1}, {4.01, .05, 1}},
        .35,
        0,
        true}},
      {"air", {}},  // noise around the note; "sharp" makes it narrower
  };
  return all;
}

// One Player serves all layers of a recipe, and its random numbers run on from layer to layer. A
// change in one layer can therefore alter the noise and the timing of those after it. It keeps a
// reference to the recipe and a pointer to the output, so both have to outlive it.
class Player {
 public:
  Player(const Recipe& recipe, Stereo* out, bool loop) : _recipe(recipe), _out(out), _loop(loop) {}

  void Play(const Layer& layer) {
    // In seconds. Without a tempo a beat is one second, so the times of such a recipe can be read
    // as seconds.
    const double beat = 60 / Option(_recipe.options, "tempo", 60);
    const double step = Option(layer.options, "step", 0) * beat;
    // This matters in a loop alone; an effect ends with its last chord.
    const double end =
        std::min(Option(_recipe.options, "loop", 0), Option(layer.options, "until", 1e9)) * beat;
    double at = Option(layer.options, "at", 0) * beat;
    // Many small steps add up to a rounding error. Without the .001 a note could start just before
    // the end, on top of the first one. At tempo 120, "loop" 8 and "step" .5, the end is at 4 s
    // and a step takes .25 s: 16 notes, the last at 3.75 s. In an effect without "step" all chords
    // sound at once.
    for (size_t i = 0; _loop ? at < end - .001 : i < layer.chords.size(); ++i, at += step) {
      const Chord& chord = layer.chords[i % layer.chords.size()];
      // The loudness is divided by the root of the number of notes, so a chord carries about the
      // power of a single note: each of four is half as loud.
      for (const Note& note : chord) PlayNote(layer, note, at, beat, std::sqrt(double(chord.size())));
      // Time would stand still, and the loop would not end.
      if (_loop && step <= 0) throw std::runtime_error("in a loop, \"step\" is needed");
    }
  }

  static double Option(const Options& options, const char* name, double otherwise) {
    const auto found = options.find(name);
    return found == options.end() ? otherwise : found->second;
  }

 private:
  void PlayNote(const Layer& layer, Note note, double at, double beat, double company) {
    const Instrument& instrument = Instruments().at(layer.instrument);
    const double length = Option(layer.options, "long", .4) * beat;
    // The option is in beats but the instrument's own rise in seconds, so that one is divided by
    // the beat first and comes out unchanged. The limit lets short notes reach full loudness: a
    // "pad" of .2 s rises in .18 s, not .35.
    const double rise = std::min(Option(layer.options, "rise", instrument.rise / beat) * beat, length * .9);
    double loud = Option(layer.options, "loud", 1) / company;
    if (_loop) {  // a player's hand is never quite even
      loud *= std::uniform_real_distribution(.82, 1.)(_hand);
      // The note may come up to 12 ms late but not early, so a note at 0 doesn't start before the
      // clip.
      at += std::uniform_real_distribution(0., .012)(_hand);
    }

    Samples sound(static_cast<size_t>(length * kRate));
    if (instrument.partials.empty()) AddAir(note, Option(layer.options, "sharp", 1), length, &sound);
    for (const Partial& partial : instrument.partials) AddPartial(note, partial, instrument, length, &sound);
    if (instrument.knock > 0) AddKnock(note, instrument.knock, &sound);
    for (size_t i = 0; i < sound.size(); ++i) {
      const double t = double(i) / kRate;
      // A sustained note of 1 s fades over its last .4 s. The others have nearly rung out by then,
      // and the 8 ms merely keep their end from clicking.
      sound[i] *= float(loud * Swell(t, rise) * Fade(length - t, instrument.sustained ? length * .4 : .008));
    }
    Mix(sound, at, Option(layer.options, "pan", 0));
  }

  // Half a cosine wave from 0 to 1, flat at both ends and .5 in the middle. With a rise of 0 the
  // first test fails, so nothing is divided by it.
  static double Swell(double t, double rise) {
    return t < rise ? .5 - .5 * std::cos(kTau / 2 * t / rise) : 1;
  }
  // The same curve backwards, by the time that is left. Rounding can make that slightly negative,
  // hence the limit.
  static double Fade(double left, double fall) { return Swell(std::max(left, 0.), fall); }

  static void AddPartial(Note note, Partial partial, const Instrument& instrument, double length,
                         Samples* out) {
    // The phase is added up step by step because the pitch can change. A sine of pitch times time
    // would run off the wanted pitch in a glide.
    double phase = 0;
    for (size_t i = 0; i < out->size(); ++i) {
      const double t = double(i) / kRate;
      // Equal times make equal intervals: from 220 to 880 Hz it passes 440 halfway.
      const double pitch = partial.ratio * note.from * std::pow(note.to / note.from, t / length);
      // The partial ends here for the rest of the note, so one that begins too high and glides
      // down isn't heard at all.
      if (pitch > kHighest) return;
      phase += kTau * pitch / kRate;
      // e to the -6.9 is about .001, so after its `life` a partial is 60 dB quieter.
      const double ring = instrument.sustained ? 1 : std::exp(-6.9 * t / (length * partial.life));
      (*out)[i] += float(partial.loud * ring * std::sin(phase));
    }
  }

  void AddKnock(Note note, double loud, Samples* out) {
    double low = 0;
    // The share of each new noise value that gets through: a low-pass at about twice the note's
    // pitch, so high notes have a brighter knock. At 440 Hz it is about .115; above some 3800 Hz
    // it would pass 1, where the filter no longer smooths.
    const double soft = std::min(1., kTau * note.from * 2 / kRate);
    // At most the first 20 ms; the knock falls to about a third every 3 ms.
    for (size_t i = 0; i < std::min<size_t>(out->size(), kRate / 50); ++i) {
      low += soft * (_noise(_hand) - low);
      (*out)[i] += float(loud * 2 * low * std::exp(-double(i) / (kRate * .003)));
    }
  }

  void AddAir(Note note, double sharp, double length, Samples* out) {
    double low[2]{}, band[2]{};  // what two trapezoidal integrators hold: they are stable at every pitch
    for (size_t i = 0; i < out->size(); ++i) {
      const double t = double(i) / kRate;
      const double pitch = note.from * std::pow(note.to / note.from, t / length);
      // The filter's pitch, bent so that it is exact at this sample rate. It is worked out anew
      // for each sample because the pitch may glide.
      const double g = std::tan(kTau / 2 * pitch / kRate);
      double sound = _noise(_hand);
      for (int stage : {0, 1}) {  // twice, or it hisses
        // 1 / sharp is the damping: the larger "sharp" is, the narrower the band. Dividing by it
        // again below keeps the middle of the band equally loud.
        const double passed = (band[stage] + g * (sound - low[stage])) / (1 + g * (g + 1 / sharp));
        const double below = low[stage] + g * passed;
        band[stage] = 2 * passed - band[stage];
        low[stage] = 2 * below - low[stage];
        sound = passed / sharp;
      }
      // A band's width grows with its pitch and shrinks with "sharp", and the noise that passes
      // grows with the width. The factor is 1 at 1000 Hz with "sharp" 1, and .5 at 4000 Hz.
      const double even = std::sqrt(1000 * sharp / pitch);  // as loud at every pitch and width
      (*out)[i] += float(2 * even * sound * std::exp(-6.9 * t / length));
    }
  }

  void Mix(const Samples& sound, double at, double pan) {
    const size_t start = size_t(at * kRate);
    // The squares add up to 1, so a sound keeps its power wherever it stands: .71 on both sides at
    // 0, and all on the left at -1. "pan" has to lie between -1 and 1, or one root has no value.
    const float left = float(std::sqrt((1 - pan) / 2)), right = float(std::sqrt((1 + pan) / 2));
    // A loop has its full length before the first note, and must not grow.
    if (!_loop && _out->left.size() < start + sound.size()) {
      _out->left.resize(start + sound.size());
      _out->right.resize(start + sound.size());
    }
    for (size_t i = 0; i < sound.size(); ++i) {  // what rings past the end of a loop is heard at its start
      // In a loop of 4 s, a note of .4 s at 3.9 s puts its last .3 s at the start. An effect has
      // been made long enough above, so there the remainder changes nothing.
      const size_t place = (start + i) % _out->left.size();
      _out->left[place] += left * sound[i];
      _out->right[place] += right * sound[i];
    }
  }

  const Recipe& _recipe;
  Stereo* _out;
  bool _loop;
  // The fixed seed gives the same samples from the same recipe at every run.
  std::minstd_rand _hand{1};
  std::uniform_real_distribution<double> _noise{-1, 1};
};

// ---- Room, loudness -----------------------------------------------------------------------------------

// Echoes that thin out and darken: eight combs side by side, then four all-passes.
class Room {
 public:
  // The sizes are delays in samples: 1215 is about 25 ms. The offset makes the echoes of the right
  // side differ from the left, so that music sounds wide.
  explicit Room(int offset) {
    for (int size : {1215, 1293, 1390, 1476, 1548, 1623, 1695, 1760})
      _combs.push_back({Samples(size + offset)});
    for (int size : {605, 480, 371, 245}) _passes.push_back({Samples(size + offset)});
  }

  float Step(float in) {
    float out = 0;
    for (Line& comb : _combs) {
      float& slot = comb.Next();
      out += slot;
      // Each round mixes the echo with the one before, which takes away high tones first; .8 of it
      // goes back in, so the echoes die away. `out` has to take the slot before it is overwritten.
      comb.dark = slot * .7f + comb.dark * .3f;
      slot = in + comb.dark * .8f;
    }
    for (Line& pass : _passes) {
      float& slot = pass.Next();
      const float old = slot;
      // The slot needs what came into this pass, so it is written before `out` changes.
      slot = out + old * .5f;
      out = old - out;
    }
    // Eight combs were added up; 8 * .12 is about 1.
    return out * .12f;
  }

 private:
  struct Line {
    Samples samples;
    size_t at = 0;
    float dark = 0;
    // Moves on and gives the oldest value, which the caller reads and then overwrites. It must be
    // called once per sample, or the delay changes.
    float& Next() { return samples[at = (at + 1) % samples.size()]; }
  };
  std::vector<Line> _combs, _passes;
};

void AddRoom(Samples* samples, float wet, bool loop, int offset) {
  if (wet <= 0) return;
  Room room(offset);
  if (loop) {
    // The answers are dropped; this run just fills the delays, so that the end of the loop echoes
    // into its start.
    for (float sample : *samples) room.Step(sample);  // the loop before this one still echoes
  } else {
    // One second of silence for the echoes to ring in. Finish cuts off what isn't needed.
    samples->resize(samples->size() + kRate);
  }
  for (float& sample : *samples) sample += wet * room.Step(sample);
}

// The level as ears weigh it (ITU-R BS.1770, at 48 kHz), of the loudest window.
double Loudness(const Samples& samples, size_t window) {
  struct Filter {
    double b0, b1, b2, a1, a2, z1 = 0, z2 = 0;
    double Step(double in) {
      const double out = b0 * in + z1;
      z1 = b1 * in - a1 * out + z2;
      z2 = b2 * in - a2 * out;
      return out;
    }
  };
  // These numbers fit 48000 samples a second alone; with another kRate they would have to be
  // worked out again.
  Filter head{1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585};
  Filter low{1, -2, 1, -1.99004745483398, 0.99007225036621};
  std::vector<double> power;
  for (float sample : samples) power.push_back(std::pow(low.Step(head.Step(sample)), 2));
  double sum = 0, most = 0;
  for (size_t i = 0; i < power.size(); ++i) {
    // A running sum: the newest value comes in and the one that leaves the window goes out. A
    // sound shorter than the window is still divided by the whole window, as if silence followed
    // it.
    sum += power[i] - (i >= window ? power[i - window] : 0);
    most = std::max(most, sum);
  }
  return std::sqrt(most / double(window));
}

float Peak(const Samples& samples) {
  float peak = 0;
  for (float sample : samples) peak = std::max(peak, std::abs(sample));
  return peak;
}

// Clean ends: silence where the encoder needs it to begin without a click, and no tail that nobody hears.
void Finish(Samples* samples) {
  samples->insert(samples->begin(), kRate / 500, 0);
  // .4 percent of the peak, about 48 dB below it.
  const float silence = Peak(*samples) * .004f;
  while (!samples->empty() && std::abs(samples->back()) < silence) samples->pop_back();
  const size_t fade = std::min<size_t>(samples->size(), kRate / 30);
  // The last sample is multiplied by 0, and the factor grows towards the front over about 33 ms.
  for (size_t i = 0; i < fade; ++i) (*samples)[samples->size() - 1 - i] *= float(i) / float(fade);
}

// ---- Reading and writing ------------------------------------------------------------------------------

double ParseNumber(const std::string& text) {
  double value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The whole text has to be the number, so "4x" is refused.
  if (error != std::errc() || end != text.data() + text.size())
    throw std::runtime_error("neither a note nor a number: " + text);
  return value;
}

// "A4", "F#5", "Bb3", or a frequency in Hz.
double ParsePitch(const std::string& text) {
  static const std::map<char, int> steps{{'C', 0}, {'D', 2}, {'E', 4}, {'F', 5},
                                         {'G', 7}, {'A', 9}, {'B', 11}};
  const auto step = text.empty() ? steps.end() : steps.find(text[0]);
  double hertz = 0;
  if (step == steps.end()) {
    hertz = ParseNumber(text);
  } else {
    const bool shifted = text.size() > 1 && (text[1] == '#' || text[1] == 'b');
    const int semitone = step->second + (shifted ? (text[1] == '#' ? 1 : -1) : 0);
    // A4 is 440 Hz, and octaves begin at C. Bb3 is semitone 11 - 1 = 10, so the power is 3 - 4 + 1
    // / 12, which makes about 233 Hz.
    hertz = 440 * std::pow(2, ParseNumber(text.substr(shifted ? 2 : 1)) - 4 + (semitone - 9) / 12.);
  }
  if (hertz < 20 || hertz > kHighest) throw std::runtime_error("nobody hears " + text);
  return hertz;
}

Chord ParseChord(const std::string& text) {
  Chord chord;
  // A rest still takes its step, but plays nothing.
  if (text == ".") return chord;
  std::istringstream notes(text);
  for (std::string note; std::getline(notes, note, '+');) {
    // "C4+E4>G4" is two notes: a steady C4, and one that glides from E4 to G4.
    const size_t slide = note.find('>');
    const double from = ParsePitch(note.substr(0, slide));
    chord.push_back({from, slide == std::string::npos ? from : ParsePitch(note.substr(slide + 1))});
  }
  return chord;
}

void ParseLine(const std::string& line, std::vector<Recipe>* recipes) {
  static const std::set<std::string> known{"tempo", "loop", "room", "loud",  "at", "until",
                                           "step",  "long", "rise", "sharp", "pan"};
  // A remark needs two spaces before its "#", so that the sharp in "F#5" doesn't begin one.
  std::istringstream words(line.substr(0, line.find("  #")));
  std::string word;
  words >> word;
  if (word.empty() || word[0] == '#') return;

  // Set just for a clip's first line, which is how the loop below tells the two sorts of lines
  // apart. It points into the last recipe, so no recipe may be added before the line is done.
  Options* options = nullptr;
  if (line[0] != ' ') {
    recipes->push_back({.name = word});
    options = &recipes->back().options;
    words >> word;
  } else if (recipes->empty()) {
    throw std::runtime_error("a layer before the first clip");
  } else if (Instruments().contains(word)) {
    // An indented line that doesn't start with an instrument goes on with the last layer, adding
    // chords or options.
    recipes->back().layers.push_back({.instrument = word});
    words >> word;
  }
  // With a layer already there, a misspelt instrument gets past this and is refused as a note
  // instead.
  if (!options && recipes->back().layers.empty()) throw std::runtime_error("no such instrument: " + word);

  for (; words; words >> word) {
    if (known.contains(word)) {
      const std::string name = word;
      // If the line ends here, `word` still holds the option's name, and ParseNumber refuses it.
      words >> word;
      (options ? *options : recipes->back().layers.back().options)[name] = ParseNumber(word);
    } else if (options) {
      throw std::runtime_error("a clip's first line has no \"" + word + "\"");
    } else if (word != "|") {
      // A "|" is skipped and takes no time; it just makes a recipe easier to read.
      recipes->back().layers.back().chords.push_back(ParseChord(word));
    }
  }
}

std::vector<Recipe> ReadRecipes(const std::filesystem::path& file) {
  std::vector<Recipe> recipes;
  std::ifstream in(file);
  if (!in) throw std::runtime_error("cannot read " + file.string() + "; run this in the project's folder");
  std::string line;
  for (int number = 1; std::getline(in, line); ++number) {
    try {
      ParseLine(line, &recipes);
    } catch (const std::exception& error) {
      // Adds the file and the line, which the parsers don't know.
      throw std::runtime_error(fmt::format("{}:{}: {}", file.string(), number, error.what()));
    }
  }
  return recipes;
}

void WriteOgg(const std::filesystem::path& file, const std::vector<const Samples*>& channels) {
  vorbis_info info;
  vorbis_info_init(&info);
  if (vorbis_encode_init_vbr(&info, long(channels.size()), kRate, channels.size() > 1 ? .3f : .4f) != 0) {
    throw std::runtime_error("the encoder refuses " + file.string());
  }
  vorbis_comment comment;
  vorbis_comment_init(&comment);
  vorbis_dsp_state state;
  vorbis_analysis_init(&state, &info);
  vorbis_block block;
  vorbis_block_init(&state, &block);
  ogg_stream_state stream;
  ogg_stream_init(&stream, 1);  // always the same number, so that the same recipe makes the same file

  std::ofstream out(file, std::ios::binary);
  ogg_page page;
  const auto write = [&] {
    out.write(reinterpret_cast<char*>(page.header), page.header_len);
    out.write(reinterpret_cast<char*>(page.body), page.body_len);
  };
  std::array<ogg_packet, 3> heads;
  vorbis_analysis_headerout(&state, &comment, &heads[0], &heads[1], &heads[2]);
  // The three head packets come first, and the flush below ends their page, because the format
  // wants sound to begin on a new one.
  for (ogg_packet& head : heads) ogg_stream_packetin(&stream, &head);
  while (ogg_stream_flush(&stream, &page)) write();

  const size_t length = channels[0]->size();
  // `count` starts at 1 just to enter the loop. 2500 samples go in as 1024, 1024, 452 and 0; the
  // pass with 0 has to happen, since it lets the encoder give out the rest and mark the last
  // packet.
  for (size_t done = 0, count = 1; count > 0; done += count) {
    count = std::min<size_t>(1024, length - done);
    float** buffer = vorbis_analysis_buffer(&state, 1024);
    for (size_t c = 0; c < channels.size(); ++c) std::copy_n(channels[c]->data() + done, count, buffer[c]);
    vorbis_analysis_wrote(&state, int(count));  // nothing more: the end
    while (vorbis_analysis_blockout(&state, &block) == 1) {
      vorbis_analysis(&block, nullptr);
      vorbis_bitrate_addblock(&block);
      ogg_packet packet;
      while (vorbis_bitrate_flushpacket(&state, &packet)) {
        ogg_stream_packetin(&stream, &packet);
        while (ogg_stream_pageout(&stream, &page)) write();
      }
    }
  }
  while (ogg_stream_flush(&stream, &page)) write();

  // `info` goes last, since the encoder's state refers to it.
  ogg_stream_clear(&stream);
  vorbis_block_clear(&block);
  vorbis_dsp_clear(&state);
  vorbis_comment_clear(&comment);
  vorbis_info_clear(&info);
  // A stream keeps its error, so one look here also finds a file that couldn't be opened.
  if (!out) throw std::runtime_error("cannot write " + file.string());
}

void Make(const Recipe& recipe, const std::filesystem::path& folder) {
  const double beats = Player::Option(recipe.options, "loop", 0);
  const bool loop = beats > 0;
  Stereo sound;
  if (loop) {
    const double beat = 60 / Player::Option(recipe.options, "tempo", 60);
    // 32 beats at tempo 120 are 16 s, or 768000 samples. Mix wraps around this length, so it has
    // to be set before any layer plays.
    sound.left.resize(size_t(beats * beat * kRate));
    sound.right.resize(sound.left.size());
  }
  Player player(recipe, &sound, loop);
  for (const Layer& layer : recipe.layers) player.Play(layer);
  if (sound.left.empty()) throw std::runtime_error(recipe.name + " has no notes");

  const float wet = float(Player::Option(recipe.options, "room", loop ? .3 : .1));
  AddRoom(&sound.left, wet, loop, 0);
  if (loop) AddRoom(&sound.right, wet, loop, 23);
  // A loop isn't trimmed: that would change its length and break the seam.
  if (!loop) Finish(&sound.left);

  const double target = (loop ? kMusicLevel : kEffectLevel) * Player::Option(recipe.options, "loud", 1);
  // For music the window is the whole clip, which makes this the average; for an effect it is a
  // tenth of a second.
  const double level = Loudness(sound.left, loop ? sound.left.size() : kRate / 10);
  const float peak = std::max(Peak(sound.left), Peak(sound.right));
  // The smaller gain wins. An effect with level .05 and peak .5 would need 2.4 for its level, but
  // gets 1.6, which brings its peak to .8. Both sides share one gain, so the places of the notes
  // stay as they are.
  const float gain = float(std::min(target / level, kPeak / peak));
  for (Samples* side : {&sound.left, &sound.right}) {
    for (float& sample : *side) sample *= gain;
  }
  if (loop) {
    WriteOgg(folder / (recipe.name + ".ogg"), {&sound.left, &sound.right});
  } else {
    WriteOgg(folder / (recipe.name + ".ogg"), {&sound.left});
  }
  fmt::print("{:<22} {:6.2f} s  level {:5.1f} dB  peak {:5.1f} dB\n", recipe.name,
             double(sound.left.size()) / kRate, 20 * std::log10(level * gain), 20 * std::log10(peak * gain));
}

}  // namespace

int main(int count, char** arguments) try {
  const std::filesystem::path folder = "assets/sounds";
  std::set<std::string> wanted(arguments + 1, arguments + count);
  const bool all = wanted.empty();
  for (const char* file : {"effects.txt", "music.txt"}) {
    for (const Recipe& recipe : ReadRecipes(folder / file)) {
      // A name is erased once its clip is due, so those left at the end had no recipe. They make
      // the answer 1, though the other clips are made.
      if (all || wanted.erase(recipe.name) > 0) Make(recipe, folder);
    }
  }
  for (const std::string& name : wanted) fmt::print(stderr, "no recipe for {}\n", name);
  return wanted.empty() ? 0 : 1;
} catch (const std::exception& error) {
  fmt::print(stderr, "{}\n", error.what());
  return 1;
}
