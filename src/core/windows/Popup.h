#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Engine.h"

class CircleOutline;
class GradientText;

// A window on a canvas: it comes up with its clip in front of a sheet that dims the rest, and goes a moment
// after it was closed. From then on it takes no more clicks.
class Popup : public Component {
 public:
  engine::Color backgroundColor{10 / 255.f, 10 / 255.f, 10 / 255.f, 0.6f};
  Ref<SceneObject> m_background;
  std::string ActiveName;  // its clips are this and "Open", this and "Close"
  float CloseTime = 0.2f;
  bool OpenFadeIn = false;
  float OpenFadeInTime = 1;
  bool CloseFadeOut = false;
  float CloseFadeOutTime = 1;
  std::string ParentCanvasName = "Canvas";
  bool mayLieBehind = false;  // it was opened while others were, and leaves them in front
  std::vector<Ref<CircleOutline>> circleOutlines;  // the first of each fades while it closes
  std::vector<Ref<GradientText>> Gradients;

  void Open(bool NotAddBg = false, std::string_view canvas = "Canvas");  // it lies on that canvas already
  void Close();
  bool IsClosing() const { return _closing; }

  void AddBackground();
  void RemoveBackground();

  // For buttons.
  void MenuCloseClickAudio();

 protected:
  void Activated() override;
  void Deactivated() override;

 private:
  void PlayClose();
  void FadeHeadline();

  bool _closing = false;

 public:
  // --- Neither the game nor a tool calls these ---
  void ButtonClickAudio();
  void ButtonClickBuyItemAudio();
  void Hide();  // at once, and it can be shown again
  void MenuOpenClickAudio();
};
