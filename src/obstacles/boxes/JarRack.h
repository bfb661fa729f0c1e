#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "obstacles/Staged.h"

class Tinted;

// Two by two cells of jars, each of which wants one hit of its colour; a line or a bomb takes the first that
// is left. Lids may lie over them, and any hit takes one off.
class JarRack : public Staged {
 public:
  struct JarInfo {
    Look<Tinted> go;
    Look<Animator> ani;
    std::string_view color{};
    bool beComplete = false;
  };
  std::vector<JarInfo> allchildInfoList;
  std::vector<Look<Animator>> JarTopObj;  // the lowest first
  std::string ShakeName;                  // the clip of a hit

  void SetLives(int lives, int leaves) override;  // one for each jar and each lid
  bool IsAllComplete() const;
  void AddLids(SceneObject& body, const std::string& clip);  // for the template

 protected:
  JarRack() { HitTime = 0.2f; }
  void SetColors(std::span<const std::string_view> colors);  // in turn, as often as it takes
  bool Takes(const Hit& hit) override { return Lids() > 0 || Choose(hit); }
  void Strike(const Hit& hit) override;
  virtual void Complete(const JarInfo& jar) = 0;

 private:
  int Lids() const { return HitLives - static_cast<int>(allchildInfoList.size()); }
  JarInfo* Choose(const Hit& hit);
};
