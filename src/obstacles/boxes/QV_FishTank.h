#pragma once

#include <string>
#include <vector>

#include "obstacles/Staged.h"
#include "obstacles/Tinted.h"

// One of those that swim in a tank.
class QV_Fish : public Component {
 public:
  Look<Tinted> body;
  Look<Animator> ani;

  void SetColor(std::string_view color) { body->SetColor(color); }
  const std::string& GetColor() const { return body->GetColor(); }
  void PlayIdle() { PlayIfAlive("Fish_Idle"); }
  void PlayHit() { PlayIfAlive("Fish_Hit1"); }  // it flinches at a colour that isn't its own
  void PlayTouch() { PlayHit(); }
  void BeCollect(SceneObject* root);  // it leaves its tank, and flies to the counter

 private:
  void PlayIfAlive(std::string_view clip);
  void End(std::string_view clip);

  bool alive = true;  // it still swims in its tank

 public:
  // --- Neither the game nor a tool calls these ---
  void BeHit() { End("Fish_Die"); }
};

// Three by three cells of water. A match of the fishes' colour or a blast frees one of them, and after each
// move they take another colour.
class QV_FishTank : public Staged {
 public:
  std::vector<Ref<QV_Fish>> fishList;  // those that are left
  std::string curColor;
  Look<Animator> fishgroup_ani;

  void SetLevel(int lives, int leaves);
  void ChangeFishColorToRandom();
  void UpdateFishColor();
  void OnMove(MoveStep& step) override;
  void OnTouchAni() override;

 protected:
  virtual void DrawColors();
  virtual const std::string& ColorAt(std::size_t) const { return curColor; }
  virtual std::size_t Leaver(const Hit&) const { return fishList.size() - 1; }
  bool Takes(const Hit& hit) override;
  void Refuse(const Hit& hit) override;
  void Strike(const Hit& hit) override;

 private:
  void PlayOnTouchAni();

  bool fishgroup_ani_turn = true;

 public:
  // --- Neither the game nor a tool calls these ---
  void SetFishColor(std::string_view color);
};

// Its starfish have two colours by turns, and one of the colour that hit it leaves.
class QV_FishTank_Bicolor : public QV_FishTank {
 public:
  std::string curColor2;

 protected:
  void DrawColors() override;
  const std::string& ColorAt(std::size_t place) const override {
    return place % 2 == 0 ? curColor : curColor2;
  }
  std::size_t Leaver(const Hit& hit) const override;
};
