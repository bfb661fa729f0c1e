#include "shop/videos/VideoOfferButton.h"

#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "services/adverts/Videos.h"
#include "shop/awards/Notices.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;

void VideoOfferButton::ShowFree() { Show(Face::Free, true); }

void VideoOfferButton::ShowVideo() {
  const bool ready = Videos::IsReady();
  Show(ready ? Face::Video : Face::Loading, ready);
}

void VideoOfferButton::ShowWait(std::string timeLeft) {
  NextFreeTurnTimerText->text = std::move(timeLeft);
  Show(Face::Wait, false);
}

void VideoOfferButton::ShowBusy() {
  Show(_face, false);
  Get<engine::Button>()->interactable = false;
}

void VideoOfferButton::Show(Face face, bool lit) {
  _face = face;
  _lit = lit;
  FreeObj->SetActive(face == Face::Free);
  AdObj->SetActive(face == Face::Video || face == Face::Loading);
  const bool turns = face == Face::Loading && Videos::MayCome();
  VideoSign->SetActive(!turns);
  LoadingObj->SetActive(turns);
  NextTimeObj->SetActive(face == Face::Wait);
  Get<engine::Button>()->interactable = lit || (face == Face::Loading && onLoading);
  ground->sprite = lit ? "ui/button_green" : "ui/button_violet";
  ground->color = lit ? engine::Color{} : engine::Color::Rgb(0xa8a0c0);
}

// A button calls a moment after it was pressed, when its window may be closing.
void VideoOfferButton::Click() {
  if (Object().GetInParents<Popup>()->IsClosing()) return;
  if (_lit) return onUse();
  if (_face == Face::Loading && onLoading) onLoading();
}

VideoOfferButton& AddVideoOfferButton(const ui::Parent& parent, std::string_view name, const ui::Place& place,
                                      const VideoOfferWords& words) {
  static const engine::ClipTable turns = {
      {.name = "Turn", .length = 1.2, .loop = true, .motion = {engine::Motion::Spin(-1)}}};
  AnimatedButton& button = ui::AddButton<AnimatedButton>(parent, name, place);
  VideoOfferButton& offer = button.Object().Add<VideoOfferButton>();
  button.onClick.Add(&offer, &VideoOfferButton::Click);
  offer.ground = button.Get<engine::Image>();

  const float side = place.size.y * 0.58f;
  const ui::Place sign{.anchor = ui::kLeft, .at = {side / 2 + 30, 6}, .size = {side, side}};
  const ui::Place beside{.anchor = ui::kAll, .at = {side / 2, 6}, .size = {-side - 76, -40}};
  const engine::TextStyle letters{.size = place.size.y * 0.38f, .outlineWidth = 6};
  offer.FreeObj =
      AddLabel(button, "Free", {.anchor = ui::kAll, .at = {0, 6}, .size = {-70, -40}}, words.free, letters)
          .Object();

  SceneObject& video = ui::AddRect(button, "Ad", ui::Filling()).Object();
  offer.AdObj = video;
  offer.VideoSign = AddPicture(video, "Video", sign, "ui/video").Object();
  offer.LoadingObj = AddPicture(video, "Loading", sign, "wheel/loading").Object();
  offer.LoadingObj->Add<Animator>().Use(turns, "Turn");
  AddLabel(video, "Text", beside, words.video, letters);

  SceneObject& wait = ui::AddRect(button, "NextTime", ui::Filling()).Object();
  offer.NextTimeObj = wait;
  AddPicture(wait, "Clock", sign, "ui/clock");
  offer.NextFreeTurnTimerText = AddFigure(wait, "Time", beside, letters.size);
  offer.ShowFree();
  return offer;
}

void OpenVideoLoad() {
  if (!SceneObject::Find("LogIn_4(Clone)")) OpenWindow(Configure::VideoLoad(), "CanvasH");
}

void BuildVideoLoad(SceneObject& window) {
  BuildPlainNotice(window, {"IDS_COMMON_ERRORSHOW_TITLE", "ui/video", "IDS_VIDEO_LOADING"});
}
