#include "journey/Prices.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "core/windows/Popup.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "journey/Diary.h"
#include "journey/Sight.h"
#include "state/save/GameData.h"

namespace {

constexpr long kMoment = 20;  // frames, from a press to what it does

// A number beside a coin. On cells of rewards and on purses that is no price.
long PriceOn(const SceneObject& button) {
  const Ref<engine::Image> plate = button.Get<engine::Image>();
  if (!plate || !plate->sprite.starts_with("ui/button")) return 0;
  const auto images = button.GetAllInChildren<engine::Image>();
  if (std::ranges::none_of(images, [](const auto& image) { return image->sprite == "ui/coin"; })) return 0;
  for (const Ref<engine::Text>& text : button.GetAllInChildren<engine::Text>()) {
    if (const int price = engine::ToInt(text->text); price > 0) return price;
  }
  return 0;
}

}  // namespace

void Prices::Excuse() {
  _isKnown = false;
  _excusedAt = engine::clock().Frame();
}

// A button calls a moment after it was pressed, so another one's press may still be on its way.
void Prices::Tap(const Target& target) {
  const long now = engine::clock().Frame();
  _isKnown = !_excusedAt || now - *_excusedAt > kMoment;
  _shownBefore = now - _tappedAt <= kMoment ? _shown : 0;
  _tappedAt = now;
  _button = target.Name();
  _tapped = target.window ? Ref<SceneObject>(*target.object) : nullptr;  // the map's purse is a button, too
  ReadPrice();
  if (target.window && target.window->Name().starts_with("Service")) {  // an advert of the window behind it
    _isFirstInWindow = false;
    return;
  }
  _isFirstInWindow = _window != target.window;
  _window = target.window;
}

void Prices::ReadPrice() {
  const long price = _tapped ? PriceOn(*_tapped) : 0;
  _shown = price <= GameData::instance()->playerCoin ? price : 0;  // else it leads to the shop
  if (price > 0) _tapped = nullptr;                                // a new window fills it in late
}

// A window that closes has accepted the tap, unless an earlier one has closed it: a video may take a while.
void Prices::Check(long spent) {
  if (_tapped && spent == 0 && engine::clock().Frame() - _tappedAt <= kMoment) ReadPrice();
  const Ref<Popup> popup = _window ? _window->Get<Popup>() : nullptr;
  const bool closes = !_window || (popup && popup->IsClosing());
  const bool isAccepted = spent > 0 || (closes && _isFirstInWindow);
  if (!_isKnown || !isAccepted) return;
  if (spent > 0 && spent == std::exchange(_shownBefore, 0)) return;
  _tapped = nullptr;
  const long shown = std::exchange(_shown, 0);
  if (shown != std::max(0L, spent))
    _diary.Fault(fmt::format("{} has shown a price of {} and taken {}", _button, shown, spent));
}
