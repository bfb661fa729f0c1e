#include "core/windows/Popup.h"

#include <algorithm>

#include "core/sound/SoundManager.h"
#include "core/widgets/CircleOutline.h"
#include "core/widgets/GradientText.h"
#include "core/windows/ParticleLights.h"
#include "core/windows/PopupManager.h"
#include "engine/base/Log.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Build.h"

using engine::Animator;
using engine::CanvasGroup;
using engine::Color;
using engine::Ease;
using engine::Graphic;
using engine::Tween;

namespace {

constexpr float kDimSeconds = 0.3f;
constexpr float kBrightenSeconds = 0.2f;
constexpr float kLastOfSheet = 0.15f;  // while it gets so much darker, older windows go

// Where nothing is left of it, it still asks for its pictures: they are there when it comes into sight again.
void Show(engine::DrawScope& scope, float seen) {
  if (seen > 0) {
    scope.tint.a *= seen;
  } else {
    scope.clip = engine::Rect{};
  }
}

}  // namespace

void Popup::Activated() { PopupManager::Instance()->Add(*this); }

void Popup::Deactivated() { PopupManager::Instance()->Remove(*this); }

void Popup::Open(bool NotAddBg, std::string_view canvas) {
  ParentCanvasName = canvas;
  if (OpenFadeIn) {
    for (const Ref<Graphic>& graphic : Object().GetAllInChildren<Graphic>()) {
      const float alpha = std::exchange(graphic->color.a, 0.0f);
      Tween::Fade(graphic, alpha, OpenFadeInTime);
    }
  }
  const Ref<Animator> animator = Get<Animator>();
  if (animator && ActiveName == "Open" && animator->Has("Open")) {
    Object().SetLocalScale(0);
    Tween::Scale(Object(), 1, animator->Length("Open")).Ease(Ease::OutBack);
  }
  if (animator) animator->Play(ActiveName == "Open" ? "Open" : ActiveName + "Open");
  if (!NotAddBg) AddBackground();
}

void Popup::AddBackground() {
  const Ref<SceneObject> canvas = SceneObject::Find(ParentCanvasName);
  if (!canvas) return engine::Log::Error("{}: there is no canvas {}", Object().Name(), ParentCanvasName);
  engine::Image& sheet = engine::ui::AddImage(*canvas, "PopupBackground", engine::ui::Filling(), {},
                                              backgroundColor.WithAlpha(0));
  Tween::Fade(sheet, backgroundColor.a, kDimSeconds);
  m_background = sheet.Object();
  if (Object().Parent() == canvas.get()) m_background->SetSiblingIndex(Object().SiblingIndex());
  TakeOverSheet();
}

// From the window that has just closed: what lies behind both does not shine up between them.
void Popup::TakeOverSheet() {
  Ref<Popup> last;
  for (const Ref<Popup>& each : PopupManager::Instance()->All()) {
    if (each != this) last = each;
  }
  if (!last || !last->IsClosing() || !last->m_background) return;
  SceneObject& old = *last->m_background;
  if (old.Parent() != m_background->Parent()) return;
  Tween::KillAll(old);
  float& dark = old.Get<engine::Image>()->color.a;
  if (dark > last->backgroundColor.a - kLastOfSheet) _hidesAt = dark = last->backgroundColor.a;
  m_background->Get<engine::Image>()->color.a = dark;
  m_background->SetSiblingIndex(old.SiblingIndex());
  old.Destroy(engine::Clock::kFrame);  // the new one is drawn from the next frame on
}

void Popup::RemoveBackground() {
  _cleared = true;
  if (m_background) Tween::Fade(m_background->Get<engine::Image>(), 0, kBrightenSeconds);
}

void Popup::Enter(engine::DrawScope& scope) const {
  if (!hasScenery) Show(scope, Seen());
}

void Signs::Enter(engine::DrawScope& scope) const { Show(scope, Object().GetInParents<Popup>()->Seen()); }

// One that closes unseen, with those in front of it, does not flash up on its way.
float Popup::Seen() const {
  if (_closing) return _lastSeen;
  float seen = 1;
  for (const Ref<Popup>& newer : PopupManager::Instance()->After(*this)) seen *= newer->ShowsOlder();
  return seen;
}

// The older one goes when the sheet is almost as dark as it gets, so what lies behind both never shines up.
float Popup::ShowsOlder() const {
  if (mayLieBehind || !m_background) return 1;
  const float sheet = m_background->Get<engine::Image>()->color.a;
  const float darkest = _cleared ? backgroundColor.a : std::min(backgroundColor.a, _hidesAt);
  return std::clamp((darkest - sheet) / kLastOfSheet, 0.f, 1.f);
}

void Popup::Close() {
  if (_closing) return;
  _lastSeen = Seen();
  _closing = true;
  const Ref<CanvasGroup> group = Get<CanvasGroup>();
  (group ? *group : Object().Add<CanvasGroup>()).interactable = false;
  if (CloseFadeOut) {
    for (const Ref<Graphic>& graphic : Object().GetAllInChildren<Graphic>()) {
      Tween::Fade(graphic, 0, CloseFadeOutTime);
    }
  }
  for (const Ref<ParticleLights>& lights : Object().GetAll<ParticleLights>()) lights->NoShowParticleLight();
  PlayClose();
  RemoveBackground();
  FadeHeadline();
  if (m_background) m_background->Destroy(CloseTime);
  Object().Destroy(CloseTime);
}

void Popup::Dismiss() {
  MenuCloseClickAudio();
  Close();
}

void Popup::PlayClose() {
  for (const Ref<Animator>& animator : Object().GetAll<Animator>()) {
    if (animator->State() == ActiveName + "Open") animator->Play(ActiveName + "Close");
    if (ActiveName != "NewGift" && animator->Has("Gift_Hp_xiaoshi")) animator->Play("Gift_Hp_xiaoshi");
  }
}

void Popup::FadeHeadline() {
  const auto fade = [this](Component& effect, Color& color) {
    Tween::Value(effect, color.a, 0, CloseTime / 3, [&color](float alpha) { color.a = alpha; });
  };
  if (!Gradients.empty() && Gradients[0]) {
    fade(*Gradients[0], Gradients[0]->topColor);
    fade(*Gradients[0], Gradients[0]->bottomColor);
  }
  if (!circleOutlines.empty() && circleOutlines[0]) fade(*circleOutlines[0], circleOutlines[0]->effectColor);
}

void Popup::MenuCloseClickAudio() {
  if (!_closing) SoundManager::current()->MenuCloseClickAudio();
}

// --- Neither the game nor a tool calls these ---

void Popup::ButtonClickAudio() { SoundManager::current()->ButtonClickAudio(); }

void Popup::ButtonClickBuyItemAudio() { SoundManager::current()->ButtonClickBuyItemAudio(); }

void Popup::Hide() {
  RemoveBackground();
  if (m_background) m_background->Destroy(kBrightenSeconds);
  Object().SetActive(false);
}

void Popup::MenuOpenClickAudio() { SoundManager::current()->MenuOpenClickAudio(); }
