#pragma once

#include <string>

#include "engine/Engine.h"

// When adverts may be shown, and the shape of the device's screen. Part of GameData.
class GameDataDevice {
 public:
  int AdOpenLevel = 11;
  int AdOpenLevelIVedio = 10;
  bool IsShowBannerView = false;
  bool isShowIVedio = true;
  std::string VideoRequestType;  // why the video was asked for

  // A score that paces adverts between levels: an advert may come when it reaches ScoreNeed.
  float AdScore = 0;
  float ScoreNeed = 10;
  float FirstPass = 5.5f;
  float FirstFial = 2;
  float OldPass = 4.5f;
  float OldFial = 2;
  void SetAdScoreZero(int force = 0) { AdScore = 0; }

  // Videos offered before a level.
  int GoInMaxLevel = 0;
  std::string UseLevelVideoDay;
  int UseLevelVideoTimes = 0;
  bool InitVideoCanUseInLevelBool = false;
  void InitVideoCanUseInLevel();
  bool IsVideoCanUseInLevel();
  void UpdateVideoUseTimeInLevel();

  bool AdServiceIsHide() const;
  static bool IsLiuHai();  // a screen with a notch
  static void IsIosLiuHai(Ref<SceneObject> element, float x, float y);

  // --- Neither the game nor a tool calls these ---
  static std::string GetIP();
};
