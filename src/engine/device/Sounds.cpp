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

void Sounds::PlayOnce(std::string_view clip, float volume) {
  const Clip& found = Find(clip);
  if (found.length == 0) return;
  Note(clip, volume);
  const long frame = clock().Frame();
  const auto isSame = [&](const Once& each) { return each.clip == &found && each.frame == frame; };
  if (!_speakers || std::ranges::any_of(_once, isSame)) return;  // twice at once is only louder
  const int voice = _speakers->Play({.file = found.file, .volume = volume * _volume});
  _once.push_back({&found, volume, voice, frame, _now + found.length});
}

void Sounds::Play(SoundSource& source) {
  Stop(source);
  const Clip& clip = Find(source.clip);
  if (clip.length == 0 || !source.Object().ActiveInScene()) return;
  Note(source.clip, source.volume);
  source._end =
      source.loop ? std::numeric_limits<double>::infinity() : _now + clip.length - Clock::kTolerance;
  _playing.emplace_back(source);
  if (_speakers) {
    source._voice = _speakers->Play(
        {.file = clip.file, .volume = Loudness(source), .loop = source.loop, .music = source.music});
  }
}

void Sounds::Stop(SoundSource& source) {
  if (_speakers && source._voice) _speakers->Stop(source._voice);
  source._voice = 0;
  source._end = 0;
  std::erase(_playing, &source);
}

void Sounds::SetPaused(bool paused) {
  _paused = paused;
  if (_speakers) _speakers->SetPaused(paused);
}

void Sounds::UseSpeakers(std::unique_ptr<Speakers> speakers) { _speakers = std::move(speakers); }

void Sounds::Advance() {
  if (_paused) return;
  _now += Clock::kFrame;
  std::erase_if(_playing, [](const Ref<SoundSource>& source) { return !source || !source->IsPlaying(); });
  std::erase_if(_once, [this](const Once& each) { return each.end < _now; });
  if (!_speakers) return;
  for (const Once& each : _once) _speakers->SetVolume(each.voice, each.volume * _volume);
  for (const Ref<SoundSource>& source : _playing) _speakers->SetVolume(source->_voice, Loudness(*source));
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

float Sounds::Loudness(const SoundSource& source) const {
  return source.music ? source.volume : source.volume * _volume;
}

void Sounds::Note(std::string_view clip, float volume) {
  if (_begun.size() >= kBegunKept) _begun.erase(_begun.begin(), _begun.begin() + kBegunKept / 2);
  _begun.push_back({std::string(clip), volume});
}

}  // namespace engine
