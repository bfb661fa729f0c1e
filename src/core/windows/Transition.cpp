#include "core/windows/Transition.h"

#include <algorithm>
#include <optional>

#include "core/bus/EventSystem.h"
#include "core/sound/BackgroundMusic.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/draw/Surroundings.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Build.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/start/LoadingImageControl.h"

using engine::Animator;

namespace {

constexpr int kCurtainOrder = 300;
constexpr int kIcons = 9;
constexpr float kStartProgress = 0.02f;
constexpr float kWaitedProgress = 0.9f;  // the rest fills up once the wait is over
constexpr float kFillSeconds = 0.2f;

// While it stands, no other change begins and no window opens, and the music dies away.
class CurtainUp {
 public:
  CurtainUp() {
    GameData::instance()->IsLoadingShow = true;
    if (BackgroundMusic::Instance) BackgroundMusic::Instance->FadeOut();
  }
  ~CurtainUp() {
    if (GameData::current) GameData::current->IsLoadingShow = false;
    const bool stays = !engine::scenes().IsChanging();  // something went wrong
    if (stays && BackgroundMusic::Instance) BackgroundMusic::Instance->FadeIn();
  }
  CurtainUp(const CurtainUp&) = delete;
  CurtainUp& operator=(const CurtainUp&) = delete;
};

}  // namespace

void Transition::Created() {
  SceneObject& canvas = SceneObject::Make("TransitionCanvas");
  canvas.KeepAcrossScenes();
  engine::Canvas& sheet = canvas.Add<engine::Canvas>();
  sheet.layer = engine::SortingLayer::UILayer;  // above all windows
  sheet.order = kCurtainOrder;
  sheet.scales = false;
  m_canvas = canvas;
}

void Transition::LoadLevel(std::string_view scenename, float duration, engine::Color color, int BgType,
                           std::string_view OpenWin) {
  if (m_canvas.get()) m_canvas.get()->SetActive(true);
  Ref<SceneObject> object = SceneObject::Find("Transition");
  if (!object) object = SceneObject::Make("Transition");
  Ref<Transition> transition = object->Get<Transition>();
  if (!transition) transition = object->Add<Transition>();
  if (object->Parent() != m_canvas.get().get()) object->SetParent(m_canvas.get().get(), false);
  transition->StartFade(scenename, duration, color, BgType, OpenWin);
}

void Transition::StartFade(std::string_view level, float, engine::Color, int BgType,
                           std::string_view OpenWin) {
  if (GameData::instance()->IsLoadingShow) return;
  s_next = std::string(level);
  Start(Change(std::string(level), std::string(OpenWin), BgType));
}

bool Transition::LeadsTo(std::string_view scene) {
  return (GameData::instance()->IsLoadingShow || engine::scenes().IsChanging()) && s_next.get() == scene;
}

// In unscaled time: a stopped game still gets out of the curtain.
Steps Transition::Change(std::string level, std::string openWin, int BgType) {
  std::optional<CurtainUp> up(std::in_place);
  ShowPicture(BgType);
  const bool hadPicture = static_cast<bool>(loadingImage);
  const double jewelEnds = engine::clock().Unscaled() + PlayJewel();
  const bool showProgress = std::exchange(s_showProgressFirstLoadInProcess.get(), false);
  Start(DrawAhead(std::string(kBackdrop) + level), "DrawAhead");
  Picture()->SetProgressVisible(showProgress);
  Picture()->SetProgress(kStartProgress);

  const float wait = Configure::instance()->LoadingmaxWaitSeconds;
  if (showProgress) {
    co_await FillBar(kStartProgress, kWaitedProgress, wait);
    co_await FillBar(kWaitedProgress, 1, kFillSeconds);
  } else {
    co_await UnscaledSeconds(wait);
  }
  while (engine::clock().Unscaled() < jewelEnds) co_await NextFrame();
  if (hadPicture && !loadingImage) co_return;  // somebody took the curtain away

  engine::scenes().Load(level);
  Picture()->Ani->Play("DarkToLight2");
  up.reset();
  co_await UnscaledSeconds(0.05);
  // Not before: nobody in the new scene would listen yet.
  if (openWin == "ShopLife") EventSystem::PushDelayEvent(EventNameConfig::EVENT_LIFEBUTTON_CLICK, true);
  Picture()->SetProgressVisible(false);
}

Look<LoadingImageControl> Transition::Picture() const {
  return loadingImage ? loadingImage->Get<LoadingImageControl>() : nullptr;
}

void Transition::ShowPicture(int BgType) {
  if (loadingImage) loadingImage->Destroy();
  loadingImage = engine::Instantiate(Configure::CurtainPicture(), {.parent = m_canvas.get().get()});
  if (!loadingImage) return;
  if (BgType == 2) Picture()->Ani->Play("DarkToLight");
  const int icon = engine::random().show.Range(0, kIcons);
  engine::Instantiate(std::string(Configure::LoadingIcon()) + std::to_string(icon),
                      {.parent = Picture()->LoadingIcon.get()});
}

// The next scene's backdrop is drawn on a sheet that nobody sees. Else the game would stand still for it when
// the curtain opens.
Steps Transition::DrawAhead(std::string backdrop) {
  const auto isUp = [] { return GameData::instance()->IsLoadingShow; };
  co_await UnscaledSeconds(0.1);  // the curtain's own picture comes first
  if (!isUp() || !engine::templates().Has(backdrop)) co_return;
  const Ref<SceneObject> sheet = engine::ui::AddCanvas("Ahead").Object();
  sheet->Add<engine::CanvasGroup>().alpha = 0;
  sheet->Add<engine::StaysReady>();
  engine::Instantiate(backdrop, {.parent = sheet.get()});
  co_await While(isUp);
  if (sheet && !engine::scenes().IsChanging()) sheet->Destroy();  // the old scene stays after all
}

// The icon dances at least once. Gives the seconds that this takes.
double Transition::PlayJewel() {
  const Look<Animator> jewel = Picture()->LoadingIcon->GetInChildren<Animator>();
  const char* clip = jewel->Has("loading_jewel 2") ? "loading_jewel 2" : "loading_jewel";
  if (!jewel->Has(clip)) return 0;
  jewel->Play(clip);
  return jewel->Length(clip);
}

Steps Transition::FillBar(float from, float to, float seconds) {
  for (float elapsed = 0; elapsed < seconds;) {
    elapsed += engine::clock().UnscaledDelta();
    Picture()->SetProgress(engine::Lerp(from, to, std::min(1.0f, elapsed / seconds)));
    co_await NextFrame();
  }
}
