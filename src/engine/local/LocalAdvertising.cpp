#include "engine/local/LocalAdvertising.h"

namespace engine {
namespace {

constexpr const char* kConsentFile = "consent.json";

// An advert's events reach its listener between frames, as long as the advert is there.
class LocalAdvert : public Advert {
 public:
  LocalAdvert(const LocalGround& ground, LocalAdvertising& owner, AdFormat format, AdListener listener)
      : _ground(ground),
        _owner(owner),
        _format(format),
        _batch(owner.batch),
        _state(std::make_shared<State>()) {
    _state->listener = std::move(listener);
    std::string error = ground.TakeError();
    if (error.empty() && format != AdFormat::Rewarded && !owner.fillsAll) error = "no fill";
    ground.answers.Add(
        [state = std::weak_ptr(_state), error] {
          if (const auto advert = state.lock()) {
            advert->loaded = error.empty();
            const AdEvent::What what = advert->loaded ? AdEvent::What::Loaded : AdEvent::What::Failed;
            advert->listener({.what = what, .error = error});
          }
        },
        ground.orders.delay);
  }
  ~LocalAdvert() override { Hide(); }

  bool CanShow() const override { return _state->loaded && _batch == _owner.batch; }
  std::string Network() const override { return "local"; }

  void Show() override {
    if (!CanShow()) return Raise({.what = AdEvent::What::Failed, .error = "not loaded"});
    if (_format == AdFormat::Banner) return ShowBanner();
    _state->loaded = false;  // seen once only
    const AdOutcome scripted = NextOutcome();
    if (scripted == AdOutcome::Failed) return Raise({.what = AdEvent::What::Failed, .error = "did not open"});
    ReportShown();
    if (!_ground.orders.panels) return End(scripted);
    const std::weak_ptr state(_state);
    _ground.orders.panels->PlayAdvert(
        [this, state] {
          if (!state.expired()) Raise({.what = AdEvent::What::Clicked});
        },
        [this, state](AdOutcome outcome) {
          if (!state.expired()) End(outcome);
        });
  }

  void Hide() override {
    if (std::exchange(_bannerShown, false) && _ground.orders.panels) _ground.orders.panels->ShowBanner(false);
  }

 private:
  struct State {
    AdListener listener;
    bool loaded = false;
  };

  void Raise(AdEvent event) {
    _ground.answers.Add([state = std::weak_ptr(_state), event = std::move(event)] {
      if (const auto advert = state.lock()) advert->listener(event);
    });
  }

  void ShowBanner() {
    if (std::exchange(_bannerShown, true)) return;
    if (_ground.orders.panels) _ground.orders.panels->ShowBanner(true);
    ReportShown();
  }

  void ReportShown() {
    if (_format != AdFormat::Banner) Raise({.what = AdEvent::What::Opened});
    Raise({.what = AdEvent::What::Shown});
    Raise({.what = AdEvent::What::Paid,
           .micros = _owner.micros,
           .currency = "USD",
           .precision = AdEvent::Precision::Estimated});
  }

  AdOutcome NextOutcome() {
    if (_owner.script.empty()) return AdOutcome::Watched;
    const AdOutcome outcome = _owner.script.front();
    _owner.script.pop_front();
    return outcome;
  }

  void End(AdOutcome outcome) {
    const bool rewards = _format == AdFormat::Rewarded || _format == AdFormat::RewardedFullScreen;
    if (rewards && outcome == AdOutcome::Watched) {
      const AdEvent reward{.what = AdEvent::What::Rewarded, .amount = 1, .reward = "coins"};
      Raise(reward);
      if (_owner.repeatsRewards) Raise(reward);
    }
    Raise({.what = AdEvent::What::Closed});
  }

  const LocalGround& _ground;
  LocalAdvertising& _owner;
  AdFormat _format;
  int _batch;
  bool _bannerShown = false;
  std::shared_ptr<State> _state;
};

}  // namespace

Answer<Reply> LocalAdvertising::Initialise() {
  return _ground.Later(R"({"local":true})", LocalGround::Needs::Nothing);
}

std::unique_ptr<Advert> LocalAdvertising::Load(AdRequest request, AdListener listener) {
  requests.Add(request);
  return std::make_unique<LocalAdvert>(_ground, *this, request.format, std::move(listener));
}

LocalConsent::LocalConsent(const LocalGround& ground) : _ground(ground) {
  const int kept = _ground.Load(kConsentFile)["status"].Int();
  if (kept >= 0 && kept <= static_cast<int>(ConsentStatus::Obtained))
    _status = static_cast<ConsentStatus>(kept);
}

Answer<Reply> LocalConsent::Update() {
  const Answer<Reply> answer = _ground.Later();
  answer.Then([this](const Reply& reply) {
    if (reply && _status != ConsentStatus::Obtained)
      Set(required ? ConsentStatus::Required : ConsentStatus::NotRequired);
  });
  return answer;
}

bool LocalConsent::MayAskForAdverts() const {
  return _status == ConsentStatus::NotRequired || _status == ConsentStatus::Obtained;
}

Answer<Reply> LocalConsent::ShowFormIfRequired() {
  if (_status != ConsentStatus::Required) return _ground.answers.Later(Reply{});
  if (formFails) return _ground.Refuse("the form did not load");
  const Answer<Reply> answer;
  const auto closed = [this, answer](bool given) {
    if (given) Set(ConsentStatus::Obtained);
    _ground.answers.Add([answer] { answer.Give({}); });
  };
  if (_ground.orders.panels)
    _ground.orders.panels->AskConsent(closed);
  else
    closed(givesConsent);
  return answer;
}

void LocalConsent::Reset() { Set(ConsentStatus::Unknown); }

void LocalConsent::Set(ConsentStatus status) {
  if (std::exchange(_status, status) == status) return;
  _ground.Save(kConsentFile, Json::Object().Set("status", static_cast<int>(status)));
}

}  // namespace engine
