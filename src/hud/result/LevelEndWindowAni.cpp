#include "hud/result/LevelEndWindowAni.h"

#include "core/sound/SoundManager.h"
#include "hud/result/LevelEndWindow.h"

void LevelEndWindowAni::PlayStarAniEnd() {
  LevelEndWindow& result = *Object().GetInParents<LevelEndWindow>();
  int place = 0;
  for (const Look<SceneObject>& light : result.GoldPic) light->SetActive(place++ == result.showNum);
  result.showNum = (result.showNum + 1) % place;
}

void LevelEndWindowAni::PlayStarGoldGetMusic() { SoundManager::current()->CoinAddAudio(); }
