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
}

void Popup::RemoveBackground() {
  _cleared = true;
  if (m_background) Tween::Fade(m_background->Get<engine::Image>(), 0, kBrightenSeconds);
}

// Where nothing is left of it, it still asks for its pictures: they are there when it comes into sight again.
void Popup::Enter(engine::DrawScope& scope) const {
  const float seen = Seen(isStage);
  if (seen > 0) {
    scope.tint.a *= seen;
  } else {
    scope.clip = engine::Rect{};
  }
}

void Popup::ShineThrough() {
  for (const Ref<Popup>& newer : PopupManager::Instance()->After(*this)) newer->_showsAll = true;
}

float Popup::Seen(bool scenery) const {
  float seen = 1;
  for (const Ref<Popup>& newer : PopupManager::Instance()->After(*this)) seen *= newer->Shows(scenery);
  return seen;
}

// The older one goes when the sheet is almost as dark as it gets, so what lies behind both never shines up.
float Popup::Shows(bool scenery) const {
  constexpr float kLastOfSheet = 0.15f;
  if (_showsAll || mayLieBehind || !m_background || (scenery && !isStage)) return 1;
  const float sheet = m_background->Get<engine::Image>()->color.a;
  return std::clamp((backgroundColor.a - sheet) / kLastOfSheet, 0.f, 1.f);
}

void Popup::Close() {
  if (std::exchange(_closing, true)) return;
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
