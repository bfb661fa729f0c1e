#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"

class PopupOpener;
class SceneTransition;

namespace engine {
class Text;
class TextInput;
}  // namespace engine

// The start of the game: finds out where the player left off and goes there without a click. Services start
// meanwhile, one a frame, behind the curtain.
class levelBtn : public Component, public engine::BackHandler {
 public:
  static inline const Current<levelBtn> current;

  bool LoadLevelOpen = false;
  Ref<SceneTransition> toMap;
  Look<SceneObject> BgMusic;
  Look<SceneObject> versionText;
  Look<SceneObject> PlayBtn;  // shown with the notice that the game is too old for the save

  void OnClickLeve(bool PlayBtnMusic) { OnClickLeveWait(PlayBtnMusic); }
  void OnClickLeveWait(bool PlayBtnMusic);  // to the level or to the map
  void OnClickLeve2();                      // always to the level
  void ShowQuitWin();
  bool OnBack() override;
  void OnSocialLikeClick();  // opens the game's page

  // --- Read-outs for developers ---
  Look<SceneObject> ShowReporterObj;  // the lines of the log, and all that follows
  Look<engine::Text> LanguageText;
  Look<engine::TextInput> CloudText;  // the name of a remote value
  void GetCloudValueDouble();
  void GetCloudInit();
  void GetCloudToken();

 protected:
  void Created() override { current = this; }
  void Started() override;

 private:
  Steps DeferredBootInit();
  Steps OpenSocialPage();
  void ReadVersion();
  void SwitchMusic();
  void ComeBack();
  bool RefuseNewerSave();
  void GoToLevel();
  void GoToMap();

  bool FirstLoadingBoo = true;  // the way from the start is still to be chosen
};
