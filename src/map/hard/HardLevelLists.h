#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "core/bus/Subscriber.h"
#include "core/widgets/RecyclingList.h"
#include "engine/ui/Build.h"

class HardLevel;
class LocalizationText;

// The list of all chapters of the road, the last one on top, and above it the pirate king.
class HardLevelList : public RecyclingList {
 public:
  void ProvideData(SceneObject& cell, int idx) override;

 protected:
  void Started() override;
};

// A chapter in that list, with its stars and its chest; or the chest alone, in the list of chests.
class HardLevelMoreBoxBtnControl : public Component {
 public:
  // --- The chest ---

  std::shared_ptr<HardLevel> hardLevel;
  Look<engine::Text> id;
  Look<SceneObject> OpenObj, ClosedObj, PassedObj;  // to be won, not yet there, won
  Look<SceneObject> StarObj;

  void SetInfo(std::shared_ptr<HardLevel> chapter);
  void ShowBox(std::string_view bgType);
  void ClickHardLevel();

  // --- The chapter ---

  int index = 0;  // 0 is the first of the road
  bool isLocked = false;
  Look<SceneObject> LockBg, CollectBg, CollectedBg, ParkKingBg, LockPic;
  Look<SceneObject> StarsObj;
  Look<LocalizationText> LevelText;
  Look<engine::Text> StarText;
  Look<engine::Slider> StarBar;
  Look<engine::Image> MapSp;
  std::vector<std::string> MapSmallRes;  // sixteen lands, and the pirate king's

  static std::string ChangeLevel(int level);  // "0041"
  void ScrollCellIndex(int idx);
  void ShowBg(std::string_view bgType);
  void ShowBhChild(bool show) { StarsObj->SetActive(show); }
  void Click();

 private:
  bool IsPirateKing() const;
  void ShowStars();
};

// A window that makes way when a hard chapter is opened.
class HardLevelListWindow : public Subscriber<> {
 public:
  HardLevelListWindow() : Subscriber({EventNameConfig::EVENT_OPEN_HARDLEVEL}) {}
  void EventProcess(std::string_view cmd, const Value& p) override;
};

// The window of the list of chapters.
class HardLevelMoreControl : public HardLevelListWindow {
 public:
  void HardLevelWin();  // to the chests
  void TaskBtn();
};

// The window with the chests of all hard chapters. It opens where the player left it.
class HardLevelMoreBoxControl : public HardLevelListWindow {
 public:
  Ref<engine::UiRect> Content;  // lays its children out, and grows with them
  engine::Templates::Builder LevelBtnTemplate;

  void CloseWin();

 protected:
  void Started() override;
  void Deactivated() override { CloseWin(); }
};
