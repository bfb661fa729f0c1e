#pragma once

#include "obstacles/boxes/JarRack.h"

// A shelf of four jars. Each one that is hit flies to the counter, and with the last the shelf bursts.
class EleColorJar : public JarRack {
 public:
  void SetColor(int colorType);  // 3 to 7: all blue, green, red, pink, yellow; otherwise one of four each

 protected:
  void Complete(const JarInfo& jar) override;
};
