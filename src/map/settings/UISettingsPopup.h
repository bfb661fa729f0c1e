#pragma once

#include <string>
#include <vector>

#include "core/bus/Subscriber.h"
#include "map/developer/DeveloperControls.h"

class LocalizationText;
class PopupOpener;
namespace engine {
class Image;
}

// One kind of booster that the player holds; a tap tells what it does.
class SystemItemControl : public Component {
 public:
  int id = 0;
  Look<engine::Image> ItemBg;
  Look<engine::Text> ItemNum;
  Look<SceneObject> IconObj;

  void SetInfo(int anId, std::string sprite, int num);
  void Click();
};

// The bubble that tells it. Its tail goes to the booster; its words stay in the middle of the window.
class ItemInfoControl : public Component {
 public:
  void PlayShow();
};

// The settings: music, sound and hints, the player's boosters, and the doors to profile, language and
// privacy. It has the developers' controls, too, but no place that shows them.
class UISettingsPopup : public Subscriber<DeveloperControls> {
 public:
  UISettingsPopup();

  Ref<SceneObject> IconObj, SideObj;
  Look<engine::Text> NameText, CurVersion, ABVersion;
  Ref<PopupOpener> LanguagePopup, PrivocyPolicyPopup, SocialPopup;
  std::vector<Ref<SceneObject>> ItemListPackage;  // each with a SystemItemControl
  std::vector<std::string> IconRes;               // by ITEM_ID
  Look<SceneObject> NoItemsObj, ItemInfoObj, Hint_Tips;
  Look<LocalizationText> ItemInfoText, Hint_TipsText;
  Look<SceneObject> _EURuleButton, GM_BTN;

  void EventProcess(std::string_view cmd, const Value& p) override;
  void ShowTips(int id, engine::Vec3 position);
  void SetIconSide();

  void EditHeadInfo();
  void LanguageButtonClick();
  void PrivocyPolicyButtonClick();
  void SocialButtonClick();
  void OnEURuleButtonClick();
  void PingfenButtonClick();
  void SendEmail();
  void VersionBtn();  // in a developers' build, five taps bring back their buttons
  void OpenGM();

  void ButtonClickAudio();

 protected:
  void Created() override;
  void Update() override;

 private:
  void ShowBoosters();
  void ShowVersions();

  Ref<SceneObject> CurIcon, CurSide;
  std::pair<int, int> _worn{-1, -1};  // the face and the frame that are shown
  int ClickNum = 0;

 public:
  // --- Neither the game nor a tool calls these ---
  void GoToMap();
  void OpenPrivacy();
  void OpenService();
  void Replay();  // the map opens the window of the level chosen last
  void CloseButtonClick() { ButtonClickAudio(); }
};
