#include "obstacles/boxes/JarRack.h"

#include <algorithm>

#include "obstacles/Tinted.h"
#include "pieces/Jewel.h"

void JarRack::AddLids(SceneObject& body, const std::string& clip) {
  for (const int lid : {1, 2}) {
    const std::string number = std::to_string(lid);
    JarTopObj.emplace_back(
        AddLid(body, {.picture = "obstacles/lid_" + number, .order = 4 + lid}, clip + number));
  }
}

void JarRack::SetColors(std::span<const std::string_view> colors) {
  std::size_t next = 0;
  for (JarInfo& jar : allchildInfoList) {
    jar.color = colors[next++ % colors.size()];
    jar.go->SetColor(jar.color);
  }
}

void JarRack::SetLives(int lives, int) {
  HitLives = lives;
  for (int lid = 0; lid < static_cast<int>(JarTopObj.size()); ++lid)
    JarTopObj[lid]->Object().SetActive(lid < Lids());
}

bool JarRack::IsAllComplete() const { return std::ranges::all_of(allchildInfoList, &JarInfo::beComplete); }

JarRack::JarInfo* JarRack::Choose(const Hit& hit) {
  const auto first = [this](const auto& fits) -> JarInfo* {
    for (JarInfo& jar : allchildInfoList) {
      if (!jar.beComplete && fits(jar.color)) return &jar;
    }
    return nullptr;
  };
  if (JarInfo* jar =
          first([&](std::string_view color) { return hit.jewel && hit.jewel->Object().tag == color; }))
    return jar;
  if (JarInfo* jar = first([&](std::string_view color) { return hit.color2 == color; })) return jar;
  return first([&](std::string_view) { return IsEffectHit(hit); });
}

void JarRack::Strike(const Hit& hit) {
  if (Lids() > 0) {
    --HitLives;
    JarTopObj[Lids()]->Play();
    return Jolt(ShakeName, "CrateBreakSound");
  }
  JarInfo& jar = *Choose(hit);
  jar.beComplete = true;
  Jolt(ShakeName, HitSound);
  Complete(jar);
}
