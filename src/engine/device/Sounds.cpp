#include "engine/device/Sounds.h"

#include <algorithm>
#include <cstdint>
#include <cstring>
#include <fstream>
#include <limits>

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/device/Speakers.h"
#include "engine/files/Assets.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Missing.h"

namespace engine {
namespace {

constexpr std::size_t kBegunKept = 1000;
constexpr double kOneBlow = 0.08;  // seconds; what begins again sooner rattles
constexpr float kSmooth = 0.1f;    // change of loudness in a frame; a leap would click

// An Ogg Vorbis file says its rate in the first page and the number of its samples in the last one.
double LengthOf(const std::string& file) {
  constexpr std::size_t kRateAt = 40, kSamplesAt = 6, kLongestPage = 65307;
  std::ifstream in(file, std::ios::binary | std::ios::ate);
  const auto size = static_cast<std::size_t>(std::max<std::streamoff>(in.tellg(), 0));
  std::string head(std::min<std::size_t>(size, kRateAt + 4), '\0');
  std::string tail(std::min(size, kLongestPage), '\0');
  in.seekg(0).read(head.data(), static_cast<std::streamsize>(head.size()));
  in.seekg(static_cast<std::streamoff>(size - tail.size()));
  in.read(tail.data(), static_cast<std::streamsize>(tail.size()));
  const std::size_t page = tail.rfind("OggS");
  if (!in || head.size() < kRateAt + 4 || page == std::string::npos || tail.size() < page + kSamplesAt + 8) {
    return 0;
  }
  std::uint32_t rate = 0;
  std::int64_t samples = 0;
  std::memcpy(&rate, head.data() + kRateAt, sizeof rate);
  std::memcpy(&samples, tail.data() + page + kSamplesAt, sizeof samples);
  return rate > 0 && samples > 0 ? static_cast<double>(samples) / rate : 0;
}

}  // namespace

void SoundSource::Play() { sounds().Play(*this); }

void SoundSource::PlayUnlessPlaying() {
  if (!IsPlaying()) Play();
}

void SoundSource::Stop() { sounds().Stop(*this); }

bool SoundSource::IsPlaying() const { return sounds()._now < _end; }

void SoundSource::Activated() {
  if (playsWhenActivated) Play();
}

Sounds::Sounds() = default;
Sounds::~Sounds() = default;

double Sounds::Length(std::string_view clip) { return Find(clip).length; }

void Sounds::PlayOnce(std::string_view clip, float volume) { Begin(clip, nullptr, volume); }

void Sounds::Play(SoundSource& source) {
  if (source.Object().ActiveInScene()) Begin(source.clip, &source, source.volume);
}

void Sounds::Stop(SoundSource& source) {
  std::erase_if(_heard, [&](const Heard& sound) {
    if (sound.source != &source) return false;
    if (sound.voice) _speakers->Stop(sound.voice);
    return true;
  });
  source._end = 0;
}

void Sounds::Begin(std::string_view name, SoundSource* source, float volume) {
  ++_asked;
  const Clip& clip = Find(name);
  const auto isSameBlow = [&](const Heard& each) {
    return each.clip == &clip && each.source == source && _now - each.begun < kOneBlow;
  };
  if (clip.length == 0 || std::ranges::any_of(_heard, isSameBlow)) return;
  const bool loop = source && source->loop;
  if (loop) Stop(*source);  // it would never ring out
  Note(name, volume);

  Heard sound{.clip = &clip, .source = source, .volume = volume, .begun = _now};
  sound.end = loop ? std::numeric_limits<double>::infinity() : _now + clip.length - Clock::kTolerance;
  if (source) source->_end = sound.end;
  if (_speakers) {
    sound.loudness = Loudness(sound);
    sound.voice = _speakers->Play(
        {.file = clip.file, .volume = sound.loudness, .loop = loop, .music = source && source->music});
  }
  _heard.push_back(std::move(sound));
}

void Sounds::SetPaused(bool paused) {
  _paused = paused;
  FollowWindow();
}

void Sounds::FollowWindow() {
  if (_speakers) _speakers->SetPaused(_paused || world().Paused());
}

void Sounds::UseSpeakers(std::unique_ptr<Speakers> speakers) { _speakers = std::move(speakers); }

void Sounds::Advance() {
  if (_paused || world().Paused()) return;
  _now += Clock::kFrame;
  std::erase_if(_heard, [this](const Heard& sound) { return sound.end <= _now; });
  if (!_speakers) return;
  for (Heard& sound : _heard) {
    const float change = std::clamp(Loudness(sound) - sound.loudness, -kSmooth, kSmooth);
    if (change != 0) _speakers->SetVolume(sound.voice, sound.loudness += change);
  }
}

std::vector<Sounds::Begun> Sounds::TakeBegun() { return std::exchange(_begun, {}); }

const Sounds::Clip& Sounds::Find(std::string_view name) {
  const auto known = _clips.find(name);
  if (known != _clips.end()) return known->second;
  Clip& clip = _clips[std::string(name)];
  if (name.empty()) return clip;
  if (const auto file = assets().File("sounds/" + std::string(name), {".ogg"})) {
    clip = {.file = file->string(), .length = LengthOf(file->string())};
  }
  if (clip.length == 0 && Missing::Note(Missing::Kind::Sound, name))
    Log::Warning("there is no sound \"{}\"", name);
  return clip;
}

float Sounds::Loudness(const Heard& sound) const {
  const float volume = sound.source ? sound.source->volume : sound.volume;
  return sound.source && sound.source->music ? volume : volume * _volume;
}

void Sounds::Note(std::string_view clip, float volume) {
  if (_begun.size() >= kBegunKept) _begun.erase(_begun.begin(), _begun.begin() + kBegunKept / 2);
  _begun.push_back({std::string(clip), volume});
}

}  // namespace engine
