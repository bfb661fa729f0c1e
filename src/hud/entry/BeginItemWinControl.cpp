#include "hud/entry/BeginItemWinControl.h"

#include <algorithm>
#include <string>

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "core/windows/Popup.h"
#include "engine/motion/Tween.h"
#include "engine/ui/UiRect.h"
#include "hud/entry/JewelForwardUseControl.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

using EnumAll::ITEM_ID;

namespace {

// A jewel may have gone, or become a special by other means.
void Change(const Ref<SceneObject>& target, int power, bool horizontal) {
  const Ref<Jewel> jewel = target && GameManager::current ? target->Get<Jewel>() : nullptr;
  if (!jewel || power == Jewel::kPlain || !target->ActiveInScene() || jewel->PowerUp != Jewel::kPlain) return;
  jewel->SetPowerUp({.powerup = power, .horizontal = horizontal});
}

}  // namespace

Ref<JewelForwardUseControl> BeginItemWinControl::Add(int id, int index, const JewelChange& change) {
  const Ref<JewelForwardUseControl> token = JewelForwardUseControl::Add(*panelObj, id, index, change);
  if (!token) return nullptr;
  JewelForwardList.push_back(token);
  engine::UiRect::Of(*panelObj)->SetSize({100 + 170 * static_cast<float>(JewelForwardList.size()), 250});
  return token;
}

void BeginItemWinControl::UpdateItemIcon(int id, int index, const JewelChange& change) {
  Add(id, index, change);
}

Steps BeginItemWinControl::PlayAction(std::vector<JewelChange> changes) {
  for (const Ref<JewelForwardUseControl>& token : JewelForwardList) {
    const auto change = std::ranges::find(changes, token->Index, &JewelChange::Index);
    if (changes.empty()) {
      token->PosEndObj = MovesCounter();
    } else if (change == changes.end()) {
      token->PosEndObj = nullptr;
    } else if (!token->IsMoves()) {
      token->PosEndObj = change->jewel ? &change->jewel->Object() : nullptr;
    }
  }
  return Deliver(false);  // whoever listed the changes makes them
}

void BeginItemWinControl::UpdateItemIconNew(int id, int count) {
  const auto item = static_cast<ITEM_ID>(id);
  if (item == ITEM_ID::Item5 || item == ITEM_ID::Item8) {
    const Ref<JewelForwardUseControl> token = Add(id, 0, {});
    if (item == ITEM_ID::Item5 && (count == 2 || count == 3 || count == 6))
      token->Init("addMove" + std::to_string(5 * count), false, token->PosEndObj, 0);
    return;
  }
  const int power = item == ITEM_ID::Item3   ? Jewel::kBomb
                    : item == ITEM_ID::Item9 ? Jewel::kOrb
                                             : Jewel::kLine;
  int index = 0;
  for (const Ref<Jewel>& jewel : FindJewels(item == ITEM_ID::Item7 ? 3 : 1)) {
    Add(id, index, {.jewel = jewel, .Power = power, .Horizontal = index == 1});
    ++index;
  }
}

// Plain ones that no other token is meant for.
std::vector<Ref<Jewel>> BeginItemWinControl::FindJewels(int count) const {
  const int taken = static_cast<int>(JewelForwardList.size());
  std::vector<Ref<Jewel>> jewels = GameManager::current->level->GetRandomNonePowerUpJewelList(taken + count);
  std::erase_if(jewels, [this](const Ref<Jewel>& jewel) {
    return !jewel || std::ranges::any_of(JewelForwardList, [&](const Ref<JewelForwardUseControl>& token) {
      return token && token->PosEndObj.get() == &jewel->Object();
    });
  });
  if (static_cast<int>(jewels.size()) > count) jewels.resize(static_cast<std::size_t>(count));
  return jewels;
}

Steps BeginItemWinControl::PlayActionNew() { return Deliver(true); }

Steps BeginItemWinControl::Deliver(bool changesJewels) {
  const auto canFly = [](const Ref<JewelForwardUseControl>& token) { return token && token->PosEndObj; };
  if (std::ranges::any_of(JewelForwardList, canFly)) {
    co_await Seconds(WaitToFlyTime - 0.2);
    SoundManager::current()->WinBuffItem();
    co_await Seconds(0.2);
  }
  if (std::ranges::none_of(JewelForwardList, canFly)) {
    CloseWin();
    co_return;
  }
  prop->RemoveBackground();
  std::vector<engine::Vec3> places;  // as long as none has left the tray, which closes up behind them
  for (const Ref<JewelForwardUseControl>& token : JewelForwardList)
    places.push_back(token ? token->Object().Position() : engine::Vec3{});
  for (std::size_t i = 0; i < places.size(); ++i) {
    if (canFly(JewelForwardList[i])) Fly(JewelForwardList[i], places[i], changesJewels);
  }
  engine::Tween::Scale(panelObj, 0, 0.25).Ease(engine::Ease::InBack);
}

// It arrives in any case, even if its window has gone.
void BeginItemWinControl::Fly(const Ref<JewelForwardUseControl>& token, engine::Vec3 from,
                              bool changesJewels) {
  token->TakeOff("JewelForwardUse_A");
  token->Object().SetPosition(from);
  const auto arrive = [window = Ref<BeginItemWinControl>(this), item = Ref<SceneObject>(token->Object()),
                       target = token->PosEndObj, power = changesJewels ? token->PowerUp : Jewel::kPlain,
                       horizontal = token->Horizontal] {
    Change(target, power, horizontal);
    if (item) item->Destroy();
    if (window) window->CloseWin();
  };
  engine::Tween::Move(token, token->PosEndObj->Position(), BeginItemTime2)
      .Ease(engine::Ease::InOutQuad)
      .OnEnded(arrive);
}

void BeginItemWinControl::CloseWin() {
  if (prop) prop->Close();
}

bool BeginItemWinControl::IsDelivering() {
  const Ref<GameManager> game = GameManager::current;
  const Ref<SceneObject> window = game ? game->BeginItemWinObject : nullptr;
  return window && window->ActiveInScene() && !window->Get<Popup>()->IsClosing();
}
