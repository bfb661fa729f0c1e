#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"

class BeginBoosterControl;
class FruitCounter;
class Level;
class LocalizationText;
class PopupOpener;
class SceneTransition;
class drop_itemControl;
namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

// Before a level: what it asks for, the boosters to begin with, and the way in. Over a lost level it offers
// another try.
class ObjectivesNewControl : public Subscriber<>, public engine::BackHandler {
 public:
  static constexpr int kBoosters = 3;

  ObjectivesNewControl();
  static bool IsOpen();  // whichever level's

  Look<LocalizationText> LevelNumberText;
  std::vector<Look<SceneObject>> Stars;  // none: the level has no stars to show
  Look<SceneObject> StarPic;             // their sockets
  Look<SceneObject> PirateKingPic;       // in their place
  std::vector<Look<SceneObject>> starToGold;
  std::vector<Look<FruitCounter>> TargetList;  // four objectives, fruit, a hidden picture
  Look<SceneObject> TargetListObj;
  Look<drop_itemControl> dropObj;
  std::array<Ref<BeginBoosterControl>, kBoosters> Boosters;
  Look<engine::Image> WinBuffPic, WinBuffPic2, AdItemObj;
  std::array<std::string, 3> WinBuffRes, AdItemIconRes;
  Look<SceneObject> StarBtnObj, PlayGameADBtn;  // Play alone, and beside a video
  Look<engine::Button> StartBtn;
  Look<SceneObject> PlayBtnText, PlayBtnText1;  // the first try, and another
  Look<SceneObject> InfiniteLifeObj, InfiniteLifeObj2, AdEffectObj, GuideHand, MaskPic;
  Look<engine::Text> livesLeft;  // for another try
  std::string VideoType;         // not empty: a video leads to this level
  Ref<SceneTransition> transition;
  Ref<PopupOpener> shoppropPopup;

  // --- The level and the way in: ObjectivesNewControl.cpp ---
  void PlayGameClick();
  void PlayGameClickByAd();
  void AdServiceVideoBack();
  void Close();
  void CloseWithFun();  // forgets the level; over a lost one it leads to the map
  void ShowMask(bool show) { MaskPic->SetActive(show); }
  void ShowAdPlayBtn(bool show);
  void CheckHaveLoadAd();
  void UpdateAdShow();
  void CheckWinBuff();
  bool OnBack() override;
  void EventProcess(std::string_view cmd, const Value& p) override;

  // --- The boosters: ObjectivesBoosters.cpp ---
  void SlotClick(int index);
  void ChooseItemClick(int index);  // arms or disarms it; without one the shop opens
  void ShopPropButtonClick(int boosterId);
  void ShowTips(int index);
  void updateItems();
  static bool CheckUpBooster(int index);

 protected:
  void Created() override;
  void Activated() override;
  void Started() override;
  void Deactivated() override;
  void Destroyed() override;

 private:
  void showTitle();
  void showObjectives();
  void ShowStars();
  void ShowDrop();
  void ShowPuzzleAdd();
  void ShowLives();
  void AutoLevel();
  bool IsRetry() const;
  void AskForLives();
  void LeaveLevel(std::string_view OpenWin);
  void PlayEffect();
  Steps ShowVideo();
  Steps PlayGame();

  void LendBoosters();
  void HandOverBoosters();
  Steps HintAtBoosters();

  std::shared_ptr<Level> level;
  Ref<SceneObject> TipsObj;
  int TipsShow = -1;
  int star = 0;
  bool IsShowAds = false;  // a video is under way, from the press to its reward: the window stays
  bool _drawsBooster = false;
  bool _leaves = false;

 public:
  // --- Neither the game nor a tool calls these ---
  Steps updateItemsWait();
};
