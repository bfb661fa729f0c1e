#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Engine.h"
#include "engine/draw/Visual.h"

class CircleOutline;
class GradientText;

// A window on a canvas. It comes up with a clip, in front of a sheet that dims the rest. Once it is closed it
// takes no more clicks, and a moment later it is gone. Behind another window it isn't drawn, lest its title
// and buttons look out; only scenery is.
class Popup : public engine::Surrounding {
 public:
  engine::Color backgroundColor{10 / 255.f, 10 / 255.f, 10 / 255.f, 0.6f};
  Ref<SceneObject> m_background;
  std::string ActiveName;  // with "Open" and "Close" behind it, the names of its clips
  float CloseTime = 0.2f;
  bool OpenFadeIn = false;
  float OpenFadeInTime = 1;
  bool CloseFadeOut = false;
  float CloseFadeOutTime = 1;
  std::string ParentCanvasName = "Canvas";
  bool mayLieBehind = false;  // it was opened while others were, and leaves them in front
  bool hasScenery = false;    // all but its `Signs`

  // The window must lie on that canvas already.
  void Open(bool NotAddBg = false, std::string_view canvas = "Canvas");
  void Close();
  void Dismiss();  // the player closes it, and hears that
  bool IsClosing() const { return _closing; }

  void AddBackground();
  void RemoveBackground();  // what lies behind is bright again
  bool IsInTheWay() const { return !_cleared; }
  float Seen() const;  // from 0 to 1: what is left of it behind the others
  void Enter(engine::DrawScope& scope) const override;

  // For windows that end in a way of their own when the player closes them.
  void MenuCloseClickAudio();

 protected:
  void Activated() override;
  void Deactivated() override;

 private:
  void PlayClose();
  void FadeHeadline();
  float ShowsOlder() const;
  void TakeOverSheet();

  bool _closing = false;
  bool _cleared = false;
  float _hidesAt = 1;   // the alpha of its sheet
  float _lastSeen = 1;  // when it was closed

 public:
  // --- Neither the game nor a tool calls these ---
  // The first outline and the first gradient fade while the window closes.
  std::vector<Ref<CircleOutline>> circleOutlines;
  std::vector<Ref<GradientText>> Gradients;

  void ButtonClickAudio();
  void ButtonClickBuyItemAudio();
  void Hide();  // hides it at once; it can be shown again
  void MenuOpenClickAudio();
};

// The words, counters and buttons of a window with scenery. They lie below this.
class Signs : public engine::Surrounding {
 public:
  void Enter(engine::DrawScope& scope) const override;
};
