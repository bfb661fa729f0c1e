#pragma once

#include <string>
#include <string_view>

#include "obstacles/covers/Drape.h"

namespace engine {
class Sprite;
class WorldText;
}  // namespace engine

// Hides a part of the board until enough of one thing was cleared anywhere else. No hit harms it.
class Curtain : public Drape {
 public:
  static constexpr float AniTime = 1.5f;  // it opens for so long

  int CurtainWidth = 1, CurtainHeight = 1;
  std::string TargetName;
  int TargetNum = 0;  // still to be taken
  int ShowNum = 0;    // and to arrive
  std::string HitSound;
  Look<engine::Sprite> CurtainPic;
  Look<engine::WorldText> TargetText;
  Look<Animator> plate;             // carries these two
  std::vector<Look<Animator>> Ani;  // its cloth, part by part

  void SetInfo(std::string_view target, int count);  // "b" stands for blue, "l" for lily pads
  void UpdateNum() { --TargetNum; }                  // one more was taken,
  void UpdateShowNum();                              // and has arrived
  int GetTargetNum() const { return TargetNum; }
  const std::string& GetTargetName() const { return TargetName; }
  void OnTouchAni() override;

 protected:
  bool Yields(const Hit&) override { return false; }
  void TakeHit(const Hit&) override {}
  virtual Steps PlayFull();
  Steps Open();
};
