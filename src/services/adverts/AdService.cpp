/*
 * Handles consent and the start of the advertising service, and then requests the first adverts.
 * Started launches two steps side by side: one asks for consent, the other starts the service and
 * repeats with growing delays if it fails. They meet in IsAllowed, which the start checks before
 * each try, and in isInit, without which no advert is loaded. Each change of consent goes through
 * FollowConsent, which passes it on and then drops or requests adverts.
 */
#include "services/adverts/AdService.h"

#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Store.h"
#include "engine/scene/Clock.h"
#include "services/social/SocialManager.h"
#include "state/reports/UserEventHandle.h"
#include "state/save/GameData.h"

using engine::ConsentStatus;
using engine::Log;
using engine::Reply;
using engine::services;
using Event = EventNameConfig;
using Step = UserEventHandle::AdEventStep;

namespace {

constexpr int MAX_RETRY_ATTEMPTS = 3;
constexpr double INITIAL_RETRY_DELAY = 5;
constexpr double kTimeLimit = 10;  // for the start, and for an answer about consent

// Ends in either case without saying which, so the caller has to check the condition again. The
// unscaled clock keeps the limit running when game time is slowed or stopped.
engine::Wait UntilOrTooLate(std::function<bool()> condition) {
  const double end = engine::clock().Unscaled() + kTimeLimit;
  return Until(
      [end, condition = std::move(condition)] { return condition() || engine::clock().Unscaled() >= end; });
}

}  // namespace

AdService::AdService()
    : Subscriber({Event::EVENT_ADSERVICE_BANNER_SHOW, Event::EVENT_ADSERVICE_BANNER_HIDE,
                  Event::EVENT_ADSERVICE_MUSIC_ON_OFF}) {}

void AdService::Started() {
  // A second instance gives up its events and leaves the work to the first.
  if (current) return UnRegistEventHandle();
  current = this;
  if (!services().advertising) return;
  ConsentUpdate();
  UserEventHandle::SendAdEvent(Step::Init, "");
  Start(InitializeAdsAsync(false), "start");
}

void AdService::Destroyed() {
  // The callbacks made in Load hold a plain pointer to this object, so waiting and shown adverts
  // are released with it.
  DropAll();
  _shown.clear();
}

void AdService::EventProcess(std::string_view cmd, const Value& p) {
  if (cmd == Event::EVENT_ADSERVICE_MUSIC_ON_OFF) return SetMusic(p.Bool());
  if (cmd == Event::EVENT_ADSERVICE_BANNER_HIDE) return HideBanner();
  // Of the three subscribed events only the request to show a banner is left here.
  bannerView.loaded ? ShowBanner() : BannerClearAndQuest();
}

void AdService::SetMusic(bool isOn) {
  if (services().advertising) services().advertising->Mute(!isOn);
}

void AdService::SetMusicInitialState() { SetMusic(engine::store().GetInt("music_on", 1) == 1); }

// --- Consent ---

bool AdService::IsAllowed() {
  return services().advertising && services().consent && services().consent->MayAskForAdverts();
}

void AdService::ConsentUpdate() {
  if (!services().consent) return;
  Stop("consent");
  _consentStatus = services().consent->Status();
  _asking = Start(AskForConsent(), "consent");
}

void AdService::ResetGDPR() {
  if (!services().consent) return;
  GameData::instance()->ShowLoading();
  _holdsOverlay = true;
  services().consent->Reset();
  ConsentUpdate();
  // Does not wait for the new answer: if adverts are no longer allowed after the reset, they go at
  // once.
  FollowConsent();
}

Steps AdService::AskForConsent() {
  // Taken before the question, so that the last line can tell a new permission from one that was
  // there already.
  const bool wasAllowed = IsAllowed();
  const engine::Answer<Reply> update = services().consent->Update();
  co_await UntilOrTooLate([update] { return update.Came(); });
  if (std::exchange(_holdsOverlay, false)) GameData::instance()->ClosePayLoading();
  // The time limit only frees the overlay; an answer that comes later is still awaited here.
  co_await OnConsentInfoUpdated(co_await update);

  // Who took his time over the form does not wait for the next retry.
  const bool hasTried = _isManualInitialized || _retryCount > 0;
  if (hasTried && !isInit && !wasAllowed && IsAllowed()) ManualRetryInitialization();
}

Steps AdService::OnConsentInfoUpdated(Reply update) {
  engine::Consent& consent = *services().consent;
  Reply reply = std::move(update);
  if (reply) reply = co_await consent.ShowFormIfRequired();
  if (!reply) {
    Log::Error("Consent: {}", reply.error);
    co_return;
  }
  // Has to come before the status is stored below, since IsGDPRObtained reads the old one. The
  // event thus marks the change to Obtained and is not repeated while it stays so.
  if (!IsGDPRObtained() && consent.Status() == ConsentStatus::Obtained)
    EventSystem::PushDelayEvent(Event::EVENT_GOT_GDPR);
  _consentStatus = consent.Status();
  FollowConsent();
}

// Whoever keeps something about the player hears the choice, and adverts go or come with it.
void AdService::FollowConsent() {
  MediationGDPR();
  SocialManager::ProcessCMP();
  if (!IsAllowed()) {
    // DropAll would release the banner too, but without the event that its bar is gone.
    if (bannerView.advert) DestroyBanner();
    DropAll();
  } else if (isInit) {
    // Formats that still hold an advert are passed over by MayLoad, so this only fills the gaps.
    Start(InitPostAdLoading());
  }
}

void AdService::MediationGDPR() {
  struct Flag {
    int network;
    const char *name, *given, *refused;
  };
  constexpr Flag kFlags[] = {{1, "user_consent", "true", "false"},
                             {1, "do_not_sell", "true", "true"},
                             {2, "gdpr_status", "true v1.0.0", "false v1.0.0"},
                             {2, "gdpr_message_version", "v1.0.0", "v1.0.0"},
                             {3, "gdpr_consent", "0", "1"},
                             {4, "gdpr.consent", "true", "false"},
                             {4, "privacy.consent", "true", "false"}};
  if (!services().advertising) return;
  // Where no consent is required, the networks get the same values as after a yes; an unknown
  // status counts as refused.
  const bool given = IsGDPRObtained() || _consentStatus == ConsentStatus::NotRequired;
  try {
    for (const Flag& flag : kFlags)
      services().advertising->PassConsent({flag.network, flag.name, given ? flag.given : flag.refused});
  } catch (const std::exception& error) {
    Log::Info("{}", error.what());
  }
}

// --- The start ---

Steps AdService::InitializeAdsAsync(bool isRetry) {
  co_await Seconds(1);
  // A fresh start begins a new series of tries, while a retry keeps the count that sets the next
  // delay.
  if (!isRetry) {
    _isManualInitialized = true;
    _retryCount = 0;
  }
  isInit = false;
  if (IsAllowed()) {
    services().advertising->Initialise().Then([self = Ref(this)](const Reply& status) {
      // The answer may come after the object has gone, hence the Ref and the test.
      if (self) self->HandleInitializationResult(status);
    });
  }
  // Without permission nothing was started above, so this waits out the ten seconds and takes the
  // path of failure, whose retries ask for permission again.
  co_await UntilOrTooLate([this] { return isInit; });
  if (!isInit) {
    HandleInitializationFailure();
    co_return;
  }
  SetMusicInitialState();
  co_await InitPostAdLoading();
}

void AdService::HandleInitializationResult(const Reply& status) {
  isInit = static_cast<bool>(status);
  if (!isInit) Log::Error("The advertising service did not start: {}", status.error);
  const engine::Json networks = engine::Json::Parse(status.text);
  for (const auto& [name, ready] : networks.Members())
    Log::Debug("Adapter {0} is {1}", name, ready.Bool() ? "Ready" : "NotReady");
  UserEventHandle::SendAdEvent(isInit ? Step::InitSuc : Step::InitFail, "");
}

// A player who has not consented is no error.
void AdService::HandleInitializationFailure() {
  if (IsAllowed()) Log::Error("The advertising service has not started in time");
  UserEventHandle::SendAdEvent(Step::InitFail, "");
  if (_retryCount >= MAX_RETRY_ATTEMPTS) {
    Log::Info("Max retry attempts reached. Ads disabled.");
    // Lets OnNetworkReconnected begin a new series.
    _isManualInitialized = false;
    return;
  }
  // The count rises before the shift, so the three delays are 10, 20 and 40 seconds.
  const double delay = INITIAL_RETRY_DELAY * (1 << ++_retryCount);
  Log::Info("Retrying initialization in {0} seconds (Attempt {1}/{2})", delay, _retryCount,
            MAX_RETRY_ATTEMPTS);
  Start(RetryInitialization(delay), "start");
}

Steps AdService::RetryInitialization(double delay) {
  co_await UnscaledSeconds(delay);
  co_await InitializeAdsAsync(true);
}

void AdService::ManualRetryInitialization() {
  if (_retryCount >= MAX_RETRY_ATTEMPTS) {
    Log::Info("Resetting retry counter");
    _retryCount = 0;
  }
  // A retry that is still waiting is stopped, so that two starts do not run side by side.
  Stop("start");
  Start(InitializeAdsAsync(false), "start");
}

// The frames between the requests keep the four loads from starting all at once.
Steps AdService::InitPostAdLoading() {
  RequestBanner();
  co_await NextFrame();
  RequestInterstitial();
  co_await NextFrame();
  RequestVideo();
  co_await NextFrame();
  RequestInterstitialVideo();
}

// --- Neither the game nor a tool calls these ---

void AdService::ConsentUpdateNext() {
  After(0.5, [this] { ConsentUpdate(); });
}

void AdService::OnNetworkReconnected() {
  if (!_isManualInitialized) ManualRetryInitialization();
}
