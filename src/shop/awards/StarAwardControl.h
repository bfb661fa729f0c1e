#pragma once

#include <array>
#include <string>

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class LocalizationText;
class RewardRow;

// The next chest of stars: how many it needs, and what it holds.
class StarAwardControl : public Component {
 public:
  Ref<engine::Image> panel;
  Look<engine::Slider> process;
  Look<engine::Text> perText;
  Look<LocalizationText> collectNeedText, collectAllText, Btn2Text;
  Look<SceneObject> collectTextOkObj, Btn1, Btn2;
  Ref<RewardRow> StarAwardItem;

  void updateStarAward();
  void StarAwardResultButtonClick();
  void StarMoreButtonClick();

 protected:
  void Started() override { updateStarAward(); }

 private:
  void EndBelowChest();

  bool _claims = false;  // else the second button only closes it
};

// Grants a reward of stars and shows it, without ceremony.
class StarAwardResultControl : public Component {
 public:
  Ref<RewardRow> StarAwardItem;

  void SetInfo(std::string_view itemInfo);
  void CloseOtherWin();
};

// A look at the item that a video has brought.
class TreasureControl : public Component {
 public:
  Ref<RewardRow> ItemObj;

  // --- Neither the game nor a tool calls these ---
  void init(int level);  // only -1 has one
};

void BuildStarAward(SceneObject& window);
void BuildStarAwardResult(SceneObject& window);
