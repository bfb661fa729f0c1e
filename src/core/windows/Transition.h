#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "engine/scene/WorldValue.h"

class LoadingImageControl;

// Changes the scene behind the loading curtain, the one way to do so. A change that is asked for while the
// curtain is up is ignored.
class Transition : public Component {
 public:
  static inline const engine::WorldValue<Ref<SceneObject>> m_canvas;  // of the curtain, above all else
  static inline const engine::WorldValue<bool> s_showProgressFirstLoadInProcess{true};
  Ref<SceneObject> loadingImage;  // of the current or the last change

  // With a scene's name behind it, the template of what that scene shows behind all else.
  static constexpr std::string_view kBackdrop = "Backdrop/";

  static void LoadLevel(std::string_view scenename, float duration, engine::Color color, int BgType,
                        std::string_view OpenWin);
  static bool LeadsTo(std::string_view scene);  // the curtain is up, and that is behind it
  void StartFade(std::string_view level, float duration, engine::Color fadeColor, int BgType,
                 std::string_view OpenWin);

 protected:
  void Created() override;

 private:
  Steps Change(std::string level, std::string openWin, int BgType);
  void ShowPicture(int BgType);
  Steps DrawAhead(std::string backdrop);
  double PlayJewel();  // its length in seconds
  Steps FillBar(float from, float to, float seconds);
  Look<LoadingImageControl> Picture() const;

  static inline const engine::WorldValue<std::string> s_next;
};
