#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/motion/Collider.h"

// What an effect's area tells of itself.
struct TriggerParams {
  std::string OwnerName;
  int TriggerType = -1;
};

// A component that hears of effects on its object or below it.
class EffectListener {
 public:
  virtual void OnEffectDestroy() {}                      // an effect is over
  virtual void OnEffectTrigger(const TriggerParams&) {}  // an effect's area has touched this object

 protected:
  ~EffectListener() = default;
};

// Ends a short-lived effect: a little before its clip does, or after `TimeTotal` if it has none. Pieces that
// come into the effect's area lie behind it until they leave.
class EffectManager : public Component, public engine::AreaHandler {
 public:
  bool AutoDestroy = true;       // off: it is only hidden, and lives its full time again when it is shown
  bool AddToPool = false;        // its pool hides it
  float TimeTotal = 0;           // seconds; 0 and no clip: until somebody stops it
  float TimeElapse = 0;          // since it was shown
  Look<SceneObject> ParentCell;  // goes together with it
  std::string OwnerName;
  int TriggerType = -1;  // from 0 on, the collider becomes an area that tells what it touches

  void DestorySceneObject();
  void StopEffect() { DestorySceneObject(); }
  void DestoryByKey() { Object().Destroy(); }
  void ShakeBomb();  // the whole board trembles

  void OnAreaEnter(engine::Collider& other) override;
  void OnAreaExit(engine::Collider& other) override;

 protected:
  void Activated() override;
  void Started() override;
  void Update() override;
  void Destroyed() override;

 private:
  bool IsOver() const;

  float TimeTotal2 = 0;  // the length of what it plays this time
};
