#include "hud/entry/WinBuffItemWinControl.h"

#include <algorithm>
#include <utility>

#include "core/sound/SoundManager.h"
#include "core/windows/Popup.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "hud/bar/Header.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

constexpr double kJumpTime = 0.7;

// Once only: what has become a special stays as it is.
void Apply(const JewelChange& change) {
  const Ref<Jewel>& jewel = change.jewel;
  if (jewel && jewel->Object().ActiveInScene() && jewel->PowerUp == Jewel::kPlain)
    jewel->SetPowerUp({.powerup = change.Power, .horizontal = change.Horizontal});
}

}  // namespace

void WinBuffItemWinControl::UpdateItemIcon(int id, int index, const JewelChange& change) {
  WinBuffEffect->SetActive(false);
  if (panelObjList.empty()) return;
  const std::size_t slot = static_cast<std::size_t>(indexIcon) % panelObjList.size();
  const Ref<JewelForwardWinBuffControl> token =
      JewelForwardWinBuffControl::Add(*panelObjList[slot], id, index, change);
  if (!token) return;
  panelObjList[slot]->SetActive(true);
  JewelForwardList.push_back(token);
  ++indexIcon;
}

// The show belongs to the window, whoever asked for it.
Steps WinBuffItemWinControl::PlayAction(std::vector<JewelChange> changes) {
  Start(Show(std::move(changes)), "Show");
  co_return;
}

Steps WinBuffItemWinControl::Show(std::vector<JewelChange> changes) {
  if (!changes.empty()) {
    WinBuffEffect->SetActive(true);
    SoundManager::current()->WinBuffOpen();
    co_await Seconds(WaitToFlyTime);
  }
  for (const JewelChange& change : changes) {
    const auto token = std::ranges::find_if(
        JewelForwardList,
        [&](const Ref<JewelForwardWinBuffControl>& each) { return each && each->Index == change.Index; });
    if (token == JewelForwardList.end()) continue;
    (*token)->TakeOff("JewelForwardJump_A");
    co_await Seconds(WaitEjectTime);
    Start(Eject(*token, change), "Eject");
  }
  if (!changes.empty()) co_await Seconds(kJumpTime);
  for (const JewelChange& change : changes) Apply(change);  // those without a token, too

  GameManager::current->WinBuffGiftClose = true;
  if (!changes.empty()) {
    SoundManager::current()->WinBuffClose();
    if (const Ref<Animator> box = WinBuffEffect->Get<Animator>()) box->Play("GiftBoxWinBuffClose");
    co_await Seconds(CloseTime);
  }
  CloseWin();
}

Steps WinBuffItemWinControl::Eject(Ref<JewelForwardWinBuffControl> token, JewelChange change) {
  const Ref<SceneObject> target = token->IsMoves() ? MovesCounter()
                                  : change.jewel   ? Ref<SceneObject>(change.jewel->Object())
                                                   : nullptr;
  SoundManager::current()->WinBuffItem();
  if (target) {
    const engine::Vec3 start = token->Object().Position();
    const engine::Vec3 end = target->Position();
    const engine::Vec3 top = (start + end) * 0.5f + engine::Vec3{0, 5};
    co_await engine::Tween::Value(token, 0, 1, kJumpTime, [=](float t) {
      if (token) token->Object().SetPosition(Header::GetBezierPoint(t, start, top, end));
    }).Ease(engine::Ease::Linear);
  }
  Apply(change);
  if (token) token->Get<Animator>()->Play("JewelForwardJumpend_A");
}

void WinBuffItemWinControl::CloseWin() {
  if (prop) prop->Close();
}
