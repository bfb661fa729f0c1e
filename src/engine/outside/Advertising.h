#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/outside/Answer.h"

namespace engine {

enum class AdFormat { Banner, FullScreen, Rewarded, RewardedFullScreen, AppOpen };

struct AdEvent {
  // Closed is the last word of an advert that filled the screen: a reward comes before it.
  enum class What { Loaded, Failed, Opened, Shown, Clicked, Paid, Rewarded, Closed };
  enum class Precision { Unknown, Estimated, PublisherProvided, Precise };

  What what = What::Loaded;
  std::string error{};  // failed: to load before it was shown, to open afterwards

  std::int64_t micros = 0;  // paid: millionths of the currency
  std::string currency{};
  Precision precision = Precision::Unknown;

  double amount = 0;  // rewarded
  std::string reward{};
};
using AdListener = std::function<void(const AdEvent&)>;

// One advert, loading or loaded. Destroying it takes it off the screen, and its listener hears no more.
class Advert {
 public:
  virtual ~Advert() = default;
  virtual bool CanShow() const = 0;
  virtual void Show() = 0;                  // one that fills the screen stops the clock and the sounds
  virtual void Hide() = 0;                  // for banners; they can be shown again
  virtual std::string Network() const = 0;  // who sold the place
};

struct AdRequest {
  AdFormat format = AdFormat::Banner;
  std::string unit{};  // the place in the account that the advert is sold for
  std::vector<std::pair<std::string, std::string>> extras{};
};

// What one of the networks behind the service is told about the player's consent, in its own words.
struct NetworkConsent {
  int network = 0;
  std::string name{};
  std::string value{};

  bool operator==(const NetworkConsent&) const = default;
};

class Advertising {
 public:
  virtual ~Advertising() = default;
  virtual Answer<Reply> Initialise() = 0;  // the text is a JSON object: each network and whether it is ready
  virtual void Mute(bool muted) = 0;
  virtual void PassConsent(NetworkConsent consent) = 0;  // may throw
  virtual std::unique_ptr<Advert> Load(AdRequest request, AdListener listener) = 0;
};

}  // namespace engine
