#pragma once

#include <deque>

#include "engine/local/Orders.h"
#include "engine/outside/Advertising.h"
#include "engine/outside/Consent.h"
#include "engine/outside/ServicePanels.h"

namespace engine {

// Adverts without advertisers. It has the videos that a player asks for; those that nobody asks for only if
// it is told so.
class LocalAdvertising : public Advertising {
 public:
  explicit LocalAdvertising(const LocalGround& ground) : _ground(ground) {}

  Answer<Reply> Initialise() override;
  void Mute(bool on) override { muted = on; }
  void PassConsent(NetworkConsent consent) override { consents.Add(std::move(consent)); }
  std::unique_ptr<Advert> Load(AdRequest request, AdListener listener) override;

  std::deque<AdOutcome> script;  // how the next adverts end without a panel; afterwards all are watched
  std::int64_t micros = 1500;    // what a shown advert is said to earn
  bool fillsAll = false;
  bool repeatsRewards = false;  // as some networks do
  int batch = 0;                // raising it lets all that was loaded expire

  // What it was told.
  bool muted = false;
  Recent<AdRequest> requests;
  Recent<NetworkConsent> consents;

 private:
  const LocalGround& _ground;
};

// Asks for consent if told that the law wants it.
class LocalConsent : public Consent {
 public:
  explicit LocalConsent(const LocalGround& ground);

  Answer<Reply> Update() override;
  ConsentStatus Status() const override { return _status; }
  bool MayAskForAdverts() const override;
  Answer<Reply> ShowFormIfRequired() override;
  void Reset() override;

  bool required = false;
  bool givesConsent = true;  // how the form ends without a panel
  bool formFails = false;

 private:
  void Set(ConsentStatus status);

  const LocalGround& _ground;
  ConsentStatus _status = ConsentStatus::Unknown;
};

}  // namespace engine
