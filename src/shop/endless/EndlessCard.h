#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class EndlessWindow;
class LocalizationText;
class RewardRow;

// One offer of the endless treasure: what it holds, what it costs, and a lock until its turn has come.
class EndlessCard : public Component {
 public:
  int Id = -1;  // its place in the chain
  bool isLock = false;

  Look<Animator> ani, aniLock, getAni;
  Look<engine::Image> ground, picture;
  Ref<RewardRow> itemList;
  Look<engine::Image> getBtn;
  Look<SceneObject> lockBtn, okBtn, adsPic, ParticleLightObj;
  Look<LocalizationText> btnText;

  void Fill(int index, int current);
  void LockType(int current);  // claimed, current or locked
  void UnlockSuccess();
  void GetSuccess();  // its goods are the player's: they rise from it
  void Get();
  void NoShowParticleLight() { ParticleLightObj->SetActive(false); }
};

// Where the parts of a card lie.
struct EndlessCardLayout {
  engine::Vec2 size;
  engine::ui::Place picture, items, button;
};
void BuildEndlessCard(EndlessCard& card, const EndlessCardLayout& layout);
