#pragma once

#include <string>

#include "obstacles/Block.h"

namespace engine {
class Sprite;
class WorldText;
}  // namespace engine

// Collects pieces of one kind, fires once when it is full, and is gone. A gun sends its rocket along a line;
// what a bird does goes by its colour, which is its tag. Hits do nothing to either.
class RocketGun : public Block {
 public:
  bool IsBird = false;
  std::string targetName;  // what it collects
  int targetNum = 6;
  int CurCollect = 0;
  int Direction = 1;  // of a gun: 1 up, 2 down, 3 left, 4 right

  bool IsShooted = false;
  bool IsAngry = false;        // a bird that is half full
  bool Solved = false;         // a blue bird is full, and waits for the others
  bool IsStriking = false;     // and now they all are
  std::string lightningColor;  // what an angry pink bird will strike beside pink

  float PerNum = 0.5f;
  float BirdDieWait = 1;
  float FlyCellTime = 0.16f;
  float FlyTime = 0.5f, FlyPos = 1.5f, FlyScale = 1.2f;  // how a yellow bird rises

  Look<Animator> Ani;  // of all that is seen of it
  std::string BirdSkeletonName = "Bird1";
  Look<engine::Sprite> Picture, Bar, Aura;
  std::string AngryPicture;
  Look<engine::WorldText> NumText;
  Look<SceneObject> Tuowei;  // a yellow bird's trail
  std::string HitSound, ShootSound, ClickSound, ClickSoundAngry;

  void SetInfo(std::string name, int number, int direction);
  const std::string& GetTargetName() const { return targetName; }
  bool GetFull() const { return CurCollect >= targetNum; }
  void UpdateNum();      // one more was collected,
  void UpdateShowNum();  // and has arrived
  void BirdBlueDieAni();
  void OnTouchAni() override;

  // From its last piece until its shot is over a gun keeps the turn from ending: `IsRocketGunHit`.
  static bool IsAnyBusy();

 protected:
  void Started() override;
  void Deactivated() override;
  bool Yields(const Hit&) override { return false; }
  void TakeHit(const Hit&) override {}

 private:
  void SetBusy(bool busy);
  void ShowCount();
  void SetNum(int all, int collected, bool init);  // of a bird
  Steps CountDown();
  void TurnAngry();
  void PinkBirdEffect();
  void ShowAura(std::string_view color);
  void PlayBird(std::string_view clip);
  void PlayIdle();

  Steps Fire();
  Steps PlayFull();
  Steps PlayFullBird2();
  Steps PlayFullBirdGreen();
  Steps PlayFullBirdRed();
  Steps PlayFullBirdYellow();
  Steps PlayFullBirdPink();
  Steps PlayFullBirdBlue();
  Steps BirdBlueDestroy();
  void StartToDie();
  void Burst();
  void Vacate();
  void AddSilverBeams() const;
  void HideBeams();
  bool IsOnLeaves() const;

  std::vector<Look<SceneObject>> OrbBarList;
  bool _busy = false;
  int _shown = 0, NumShowAdd = 0;  // its number, and the steps that it is behind
};
