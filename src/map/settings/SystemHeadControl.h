#pragma once

#include <string_view>

#include "engine/Engine.h"

class LocalizationText;
namespace engine {
class TextInput;
class Toggle;
}  // namespace engine

// The window in which the player writes a name and picks a face and a frame.
class SystemHeadControl : public Component {
 public:
  static constexpr int kLongestName = 20;  // in units of 16 bits

  Look<SceneObject> IconObj, SideObj;   // the two tabs
  Ref<SceneObject> IconList, SideList;  // their cells
  Ref<SceneObject> CurIconObj, CurSideObj;
  Ref<SceneObject> CurIcon, CurSide;  // what is tried on
  Ref<engine::TextInput> NameEdit;
  Look<SceneObject> NameTips;
  Look<LocalizationText> NameTipsText;
  Look<SceneObject> OkBtn, OkGrayBtn;

  void Init();
  void ToggleIcon() { ShowTab(true); }
  void ToggleSide() { ShowTab(false); }
  void AddIcon(int id);
  void AddSide(int id);
  void IconLockClick(int id);
  void SideLockClick(int id);
  void ShowOk();         // live while nothing locked is tried on
  bool NameEditClick();  // stores a good name, and answers whether it was one
  void NameIsError();
  void OkClick();

 protected:
  void Started() override { Init(); }

 private:
  void ShowTab(bool faces);
  void Tell(std::string_view key);
};

// A cell of its grids. What a season has yet to give can be tried on, but not kept.
class HeadChoice : public Component {
 public:
  int Id = 0;
  bool IsOpen = false;
  Look<SceneObject> LockObj;
  Ref<engine::Toggle> ToggleBtn;

  void LockType();
  void OnClick_Toggle(bool isOn);

 protected:
  enum Kind { Face, Frame };
  explicit HeadChoice(Kind kind) : _kind(kind) {}

 private:
  Kind _kind;
};

class HeadIconControl : public HeadChoice {
 public:
  HeadIconControl() : HeadChoice(Face) {}
};

class HeadSideControl : public HeadChoice {
 public:
  HeadSideControl() : HeadChoice(Frame) {}
};

void BuildProfileWindow(SceneObject& window);
