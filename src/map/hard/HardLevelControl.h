#pragma once

#include <array>
#include <memory>
#include <string>

#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"

class HardLevel;
class LocalizationText;
class RewardRow;
namespace engine {
class Image;
class Text;
}  // namespace engine

// One of the three levels in a chapter's window.
class HardLevelButtonControl : public Component {
 public:
  Look<SceneObject> StarBg;
  std::array<Look<SceneObject>, 3> StarPic;
  Look<engine::Image> BtnPic;
  Look<engine::Text> NameText;
  Look<Animator> ClickBtn;
  int levelId = 0;
  std::string levelName;
  std::shared_ptr<HardLevel> hardLevel;
  bool isOpen = false;

  void Init(std::size_t index, int level, std::string name, std::shared_ptr<HardLevel> chapter, bool open);
  void ShowStar(int num);
  void SetBtnPic(std::string pic);
  void OpenLevelWin();
};

// The window of a chapter of hard levels: a road to a chest, on which a ghost stands behind each level. It is
// a part of the map, hidden while it isn't open.
class HardLevelControl : public Component, public engine::BackHandler {
 public:
  enum Standing { Passed, Current, Locked };

  std::shared_ptr<HardLevel> hardLevel;
  bool IsFirst = false;  // the player comes from winning a level for the first time, and sees the road open

  std::array<float, 3> DeadTime{1, 1, 2};
  std::array<Look<engine::Image>, 3> RoadPic;
  std::array<Look<SceneObject>, 3> GhostPic;
  std::array<Ref<HardLevelButtonControl>, 3> LevelBtnList;
  std::array<std::string, 3> LevelBtnRes;      // by Standing
  std::array<Look<engine::Image>, 2> GiftBox;  // closed and opened
  Look<RewardRow> GiftItem;
  Look<SceneObject> HeadPic, HeadPicDi;  // the player's figure, and the light at its feet
  Look<SceneObject> OpenEffect, ItemWin;
  Look<LocalizationText> id;  // the title

  void Init(std::shared_ptr<HardLevel> chapter, bool isFirst);
  void UpdateData();
  void UpdateHeadPos(int level);
  void UpdateBtnPic(int level);
  Steps RoadMove(int index);
  void GetGiftBtn();
  void ShowItemWin() { ItemWin->SetActive(true); }
  void CloseItemWin() { ItemWin->SetActive(false); }
  void CloseWin();
  bool OnBack() override;

 protected:
  void Deactivated() override;

 private:
  engine::Vec3 PlaceOf(int level) const;
  void OpenChest();
  Steps Leave();
};
