#pragma once

#include <array>

#include "obstacles/Staged.h"

class Level;

// A button that takes one to four hits. Threads join it to the buttons of its group around it, and when one
// of them goes, all go, one after the other. The tens of a cell's code are its group.
class ButtonBlack : public Staged {
 public:
  static constexpr double explodeTime = 0.1;  // from one button to the next
  std::array<bool, 8> Connect{};              // up, right, down, left, then the corners from the upper right
  engine::Color threadColor;

  void SetLives(int lives, int leaves) override;
  void OnHitForce();
  static bool HaveConnect(const Ref<Block>& block);  // a thread has come undone there; true: a button goes
  static int CountThreads(const Level& level);       // and the buttons without one

 protected:
  void Started() override;
  void Strike(const Hit& hit) override;

 private:
  void SetConnect();
  void AddThread(Cell way);

 public:
  // --- Neither the game nor a tool calls these ---
  void SetHitCoolDown2() { CoolDown(0.2f); }
};
