#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class Configure;
class Popup;
class SceneTransition;

// What developers can change in a running game, for the windows that offer it. An action whose entry holds no
// number changes nothing.
class DeveloperControls : public Component {
 public:
  using Entry = Look<engine::TextInput>;
  using Tick = Look<engine::Toggle>;

  static bool IsDeveloper();
  static void OpenPanel();  // only for them

  Ref<Popup> CurPopup;
  Ref<SceneTransition> toMap;
  Look<SceneObject> CommonObj, FpsObj, LevelObj, JewelObj;  // pages

  void SetSceneObjectShow(int type);
  void OnCommonClick() { SetSceneObjectShow(1); }
  void OnFpsClick() { SetSceneObjectShow(2); }
  void OnLevelClick() { SetSceneObjectShow(3); }
  void OnJewelClick() { SetSceneObjectShow(4); }

  // --- What the player has ---

  Entry WinBuffText, TaskIdText, TaskAddNumText;

  void OnClick_AddMoney();
  void OnClick_AddStar();
  void OnClick_AddLife();
  void OnClick_Win_Buff();
  void AddSeasonItem();
  void AddSeasonItemFull();
  void AddTask();
  void CleanAll3();  // the next start takes the save for one of version 3

  // --- Levels ---

  Entry LevelText, LevelStartText, LevelEndText, LoopText, FailText, PassStartLevelText;
  Tick m_AutoAcceptToggle6;  // results of levels played by hand are written down, too

  void OnClick_Level();
  void OnClick_AutoRunLevel();
  void StartTestPass();
  void OnClick_OpenLevelFile();
  void OnClick_OpenLevelFile2();
  void OnClick_AI();
  void OnClick_AutoAddToggle6(bool on);
  void PlayAgain();

  // --- The screen ---

  Tick m_AutoAcceptToggle1, m_AutoAcceptToggle2, m_AutoAcceptToggle3;  // 30, 60 and all pictures a second
  Tick m_AutoAcceptToggle4;                                            // saves power
  Tick m_AutoAcceptToggle5;                                            // as many as the entry says
  Entry FrameCustomText, ScreenWText, ScreenHText;

  void OnClick_AutoAddToggle1(bool on) { ChooseRate(on, 30); }
  void OnClick_AutoAddToggle2(bool on) { ChooseRate(on, 60); }
  void OnClick_AutoAddToggle3(bool on) { ChooseRate(on, -1); }
  void OnClick_AutoAddToggle4(bool on);
  void OnClick_AutoAddToggle5(bool on);
  void OnClick_SetFrameCustom();
  void OnSetResolutionClick();

  // --- How jewels fall ---

  Entry DropGravityAddText, DropgravityRegionText, GravityAddNumMultipleText, BounceHeightText;
  Entry GravityMiddleRegionText, DropStopTimeText, DropSpeedText, DropSpeedMaxText, DropGravityText;
  Tick DropContinuityToggle;

  struct Tuning {
    std::string_view button, name;  // the name is its key in the store, too
    Entry DeveloperControls::* entry;
    float& (*value)(Configure&);
    bool stored = true;
  };
  static std::span<const Tuning> Tunings();
  void Apply(const Tuning& tuning);
  void OnClick_DropContinuityToggle(bool on);

 protected:
  static std::optional<int> Number(const Entry& entry);
  static void Remember(std::string_view key, int value);
  static void LoadTuning();
  void ShowStored();  // in all ticks and entries

  int _coinsAtOnce = 50000;

 private:
  void ChooseRate(bool on, int rate);
  std::optional<int> CustomRate();
  void SetSeasonPoints(int points);
};
