#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "engine/ui/Build.h"

// The button of something that is free at first, then costs a video, and has to be waited for in between.
class VideoOfferButton : public Component {
 public:
  void ShowFree();
  void ShowVideo();  // dim until one is loaded; a ring turns while one may come
  void ShowWait(std::string timeLeft);
  void ShowBusy();  // dim, whatever it showed

  std::function<void()> onUse;
  std::function<void()> onLoading;  // a tap while no video is loaded; may be none
  void Click();

  Look<engine::Image> ground;
  Look<SceneObject> FreeObj, AdObj, VideoSign, LoadingObj, NextTimeObj;
  Look<engine::Text> NextFreeTurnTimerText;

 private:
  enum class Face { Free, Video, Loading, Wait };

  void Show(Face face, bool lit);

  Face _face = Face::Wait;
  bool _lit = false;
};

struct VideoOfferWords {
  std::string_view free = "IDS_CONTINUE_FREE", video = "IDS_CONTINUE_VIDEO";
};
VideoOfferButton& AddVideoOfferButton(const engine::ui::Parent& parent, std::string_view name,
                                      const engine::ui::Place& place, const VideoOfferWords& words = {});

void OpenVideoLoad();  // tells that no video is ready yet
void BuildVideoLoad(SceneObject& window);
