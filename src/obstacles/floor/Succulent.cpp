#include "obstacles/floor/Succulent.h"

#include "board/PathDataManager.h"
#include "core/sound/SoundManager.h"
#include "obstacles/floor/SucculentLand.h"

void Succulent::Init(bool isDie) {
  rootAnim->Play(isDie ? "Succulentshengzhang" : "Succulentdaiji");
  if (isDie) SoundManager::current()->PlayOnAudioSource("SucculentGrowSound");
}

void Succulent::TakeHit(const Hit&) {
  PathDataManager& paths = *PathDataManager::Instance();
  ++paths.IsHaveSucculentHitCount;
  paths.SetSucclentLandState(SucculentLand::KeyOf(column, row), false);
  DestroyThis();
}
