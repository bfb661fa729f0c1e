#pragma once

#include <string>
#include <vector>

#include "obstacles/Block.h"

namespace engine {
class Sprite;
}

// A tile of a picture. Hits turn it until it stands upright. When all tiles do, the picture is revealed: it
// stays, or each tile gives way to what it has hidden.
class Puzzle : public Block {
 public:
  bool IsButterflyAttack = false;  // something flies to it
  Ref<SceneObject> Child;          // a chain over it
  int index = 0;                   // in its picture
  int degree = 0;                  // it is upright when this and `PuzzleDegree` make whole turns
  int PuzzleDegree = 0;
  std::string Replacement;             // an item, or a name that chooses one by `index`
  std::vector<std::string> Scrambled;  // the tiles of its picture
  Look<engine::Sprite> spriteRenderer, HighLightObj, frame;
  Look<Animator> anim;

  void SetIndex(int _index);
  void SetDegree(int puzzleDegree);  // and turns it away from there, by chance
  void AddChain() { AddLayer("UI/Play/Blocks/ChainLayer"); }
  void AddChainLock() { AddLayer("UI/Play/Blocks/LockLayer"); }

  bool IsResolved() const;
  void Reveal();  // the picture is complete

  void SetHitCoolDown() override {}
  void OnTouchAni() override;

 protected:
  void TakeHit(const Hit& hit) override;
  bool Yields(const Hit&) override { return !IsResolved(); }

 private:
  void AddLayer(const std::string& path);
  Steps Rotate(int by);
  void OnSolved();
  Steps WaitReveal();
  void PlaceReplacement() const;

  bool IsRotating = false;
  bool IsDestroy = false;  // its reveal has begun
};
